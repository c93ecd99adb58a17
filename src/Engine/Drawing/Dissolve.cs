using Raylib_cs;

namespace Sixways.Engine;

/// <summary>
/// Lets the picture in the window fade away over those that follow. Only the eye is led from one screen to the next: the new one is
/// there at once, and takes touches from its first frame. A driven game whose frames nobody sees has none of it.
/// </summary>
public sealed class Dissolve
{
    /// <summary>A frame that took long must not swallow the change that it brought.</summary>
    private const float LongestStep = 1 / 30f;

    /// <summary>What was to come may have failed, and a window that stands still is worse than an empty field.</summary>
    private const int MostHeld = 20;

    private static readonly PerApplication<float> Asked = new(() => 0);
    private static readonly PerApplication<int> Held = new(() => 0);
    private static readonly PerApplication<bool> Covers = new(() => false);

    private uint colours;
    private uint frame;
    private Pixels kept;
    private float seconds;
    private float passed;
    private int lastFrame;

    /// <summary>The player still sees something of the screen before, or nothing else. What he shall watch from its start waits.</summary>
    public static bool IsUnderWay => Covers.Value || (Application.IsWatched && Asked.Value > 0);

    /// <summary>Of several calls in one frame the longest counts.</summary>
    public static void Begin(float seconds) => (Asked.Value, Held.Value) = (Math.Max(Asked.Value, seconds), 0);

    /// <summary>
    /// Keeps the picture in the window until <see cref="Begin"/>, for a few frames at most: what is between the two is half taken down.
    /// </summary>
    public static void Hold() => Held.Value = MostHeld;

    internal static bool Holds() => Held.Value > 0 && Held.Value-- > 0;

    /// <summary>To be called before a frame is drawn; true when something is to be laid over it, or was over the last one.</summary>
    /// <param name="isFirst">Whether there was nothing yet that could fade away.</param>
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
        Covers.Value = passed < seconds;
        return wasShown || passed < seconds;
    }

    /// <summary>To be called in place of <see cref="Prepare"/> when the window keeps its picture for one more frame.</summary>
    internal void Wait() => (lastFrame, Covers.Value) = (Clock.Frame, true);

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
            // Without alpha, whatever the figures of a battle have left in it.
            colours = Rlgl.LoadTexture(null, area.Width, area.Height, PixelFormat.UncompressedR8G8B8, 1);
        }
        frame = Rlgl.LoadFramebuffer();
        Rlgl.FramebufferAttach(frame, colours, FramebufferAttachType.ColorChannel0, FramebufferAttachTextureType.Texture2D, 0);
    }
}
