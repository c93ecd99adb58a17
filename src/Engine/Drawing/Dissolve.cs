using Raylib_cs;

namespace Sixways.Engine;

/// <summary>
/// Fades from one screen to the next. The new screen is there at once and takes touches from its first frame; the old picture fades away
/// over it. Driven games without a window have no fades.
/// </summary>
public sealed class Dissolve
{
    /// <summary>A frame that took long must not swallow the change that it brought.</summary>
    private const float LongestStep = 1 / 30f;

    /// <summary>After so many frames the fade begins anyway, in case the next screen has failed.</summary>
    private const int MostHeld = 20;

    private static readonly PerApplication<float> Asked = new(() => 0);
    private static readonly PerApplication<int> Held = new(() => 0);

    private uint colours;
    private uint frame;
    private Pixels kept;
    private float seconds;
    private float passed;
    private int lastFrame;

    /// <summary>Of several calls in one frame the longest counts.</summary>
    public static void Begin(float seconds) => (Asked.Value, Held.Value) = (Math.Max(Asked.Value, seconds), 0);

    /// <summary>Keeps the picture in the window until <see cref="Begin"/>, for a few frames at most, to hide half-built screens.</summary>
    public static void Hold() => Held.Value = MostHeld;

    internal static bool Holds() => Held.Value > 0 && Held.Value-- > 0;

    /// <summary>To be called before a frame is drawn; true when something is to be laid over it, or was over the last one.</summary>
    /// <param name="isFirst">Whether this is the window's first frame.</param>
    internal bool Prepare(Pixels area, bool isFirst)
    {
        var wasShown = passed < seconds;
        var follows = Clock.Frame == lastFrame + 1 && area == kept;
        lastFrame = Clock.Frame;
        if (Asked.Value > 0 && follows && !isFirst)
        {
            if (FrameSurface.Lasts)
                Copy();
            (seconds, passed) = (Asked.Value, 0);
        }
        Asked.Value = 0;
        if (area != kept)
            Fit(area);
        passed += Math.Min(Clock.RealStep, LongestStep);
        return wasShown || passed < seconds;
    }

    /// <summary>To be called in place of <see cref="Prepare"/> when the window keeps its picture for one more frame.</summary>
    internal void Wait() => lastFrame = Clock.Frame;

    /// <summary>To be called when the frame has been drawn.</summary>
    internal void Draw(QuadPainter quads)
    {
        var left = seconds > 0 ? 1 - passed / seconds : 0;
        if (left > 0)
            quads.Lay(colours, left * left);
        else if (!FrameSurface.Lasts)
            Copy();
    }

    private void Copy() => FrameSurface.CopyTo(frame, kept, kept.Width, kept.Height);

    private void Fit(Pixels area)
    {
        if (frame != 0)
        {
            Rlgl.UnloadTexture(colours);
            Rlgl.UnloadFramebuffer(frame);
        }
        (kept, seconds) = (area, 0);
        unsafe
        {
            // Without alpha, because battles leave other values in it.
            colours = Rlgl.LoadTexture(null, area.Width, area.Height, PixelFormat.UncompressedR8G8B8, 1);
        }
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, colours, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }
}
