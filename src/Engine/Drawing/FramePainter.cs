using Raylib_cs;
using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>Collects what the cameras see and draws it straight into the window, at the window's own resolution.</summary>
internal sealed class FramePainter
{
    /// <summary>After so many frames without a change the window is drawn anyway, because the desktop may have lost its picture.</summary>
    private const int MostKept = 15;

    /// <summary>How long a frame waits for pictures that are still being read, in seconds.</summary>
    private const float LongestWait = 2;

    private readonly QuadPainter quads = new();
    private readonly List<Camera> cameras = [];
    private readonly Dissolve dissolve = new();
    private DrawList list = new(), last = new();
    private Box lastArea;
    private bool isBlank = true;
    private int kept;
    private float waited;
    private ScreenBlur? blur;

    public FramePainter() => FrameSurface.Choose(quads);

    /// <summary>Calls for quads in the last frame; a group of meshes counts as one.</summary>
    public int DrawCalls => list.Batches.Count;

    /// <summary>False when the frame would look like the last one, which then stays in the window.</summary>
    /// <param name="area">The pixels of the window that show the screen.</param>
    /// <param name="window">All of its pixels.</param>
    public bool Draw(Box area, Box window, bool always)
    {
        PictureRoom.Tidy();
        Texture.FreeAbandoned();
        (list, last) = (last, list);
        list.Clear();
        list.PixelScale = area.Height / Screen.Height;
        if (list.PixelScale != last.PixelScale)
            GlyphPages.Forget();
        Collect();
        // A screen that opens is shown once its scenery has been read, and the last picture stays until then.
        var waits = Application.MayDelayFrames && (AwaitsMap(area) | Dissolve.Holds() || list.AwaitsPictures());
        waited = waits ? waited + Clock.RealStep : 0;
        if (waits && waited < LongestWait)
        {
            kept = MostKept;
            dissolve.Wait();
            return false;
        }
        always |= dissolve.Prepare(Pixels.Of(area), isBlank);
        if (!always && ++kept < MostKept && area == lastArea && list.LooksLike(last))
            return false;
        (kept, lastArea, isBlank) = (0, area, list.Batches.Count == 0);
        FrameSurface.Turn();
        FrameSurface.Target(Pixels.Of(area));
        Wipe(Colour.Black);
        quads.Begin();
        foreach (var batch in list.Batches)
        {
            if (batch.Key.Style == BatchStyle.Blur)
                (blur ??= new()).Apply(quads, area);
            else if (batch.Camera == null)
                quads.Draw(batch);
            else
                DrawScene(batch, batch.Camera, area);
        }
        dissolve.Draw(quads);
        if (area.Size != window.Size)
            (blur ??= new()).Surround(quads, area, window);
        quads.End();
        return true;
    }

    private static Box InPixels(Box box, Box area)
    {
        var scale = area.Size / Screen.Size;
        return Box.Between(Vector2.Round(area.Min + box.Min * scale), Vector2.Round(area.Min + box.Max * scale));
    }

    /// <summary>Leaves the window's depths as they are, because nothing reads them.</summary>
    private static void Wipe(Colour colour)
    {
        Rlgl.DisableDepthMask();
        Raylib.ClearBackground(new(colour.R, colour.G, colour.B, 1));
    }

    private void Collect()
    {
        cameras.Clear();
        cameras.AddRange(Camera.Active);
        cameras.RemoveAll(static camera => !camera.ActiveAndEnabled || camera.Place != null);
        cameras.Sort(static (a, b) => (a.Order, a.Serial).CompareTo((b.Order, b.Serial)));
        foreach (var camera in cameras)
        {
            list.Viewer = camera;
            list.Add(camera);
            if (camera == Interface.Camera)
                InterfacePainter.Paint(list);
            if (camera.Blur)
                list.AddBlur(camera);
        }
        list.Viewer = null;
        DebugGui.Draw(list);
    }

    /// <summary>A battle's map is painted little by little, also while a loading bar lies over it.</summary>
    private bool AwaitsMap(Box area)
    {
        var awaits = false;
        foreach (var camera in cameras)
            awaits |= !ScenePainter.Prepare(camera, Pixels.Of(InPixels(camera.Viewport, area))) && list.Shows(camera);
        return awaits;
    }

    private void DrawScene(Batch batch, Camera camera, Box area)
    {
        var viewport = InPixels(camera.Viewport.Moved(-Screen.Size / 2).Scaled(batch.Zoom).Moved(Screen.Size / 2), area);
        var shown = InPixels(batch.Key.Clip ?? Screen.Whole, area).Intersect(viewport).Intersect(area);
        if (shown.IsEmpty)
            return;
        quads.End();
        FrameSurface.Target(Pixels.Of(viewport));
        FrameSurface.Scissor(Pixels.Of(shown));
        if (batch.Key.Style == BatchStyle.Camera && camera.Clear == Clear.Colour)
            Wipe(camera.Background);
        if (shown == viewport)
            Rlgl.DisableScissorTest();
        try
        {
            ScenePainter.Paint(new(camera, viewport, shown == viewport ? null : shown), batch.Meshes);
            Rlgl.DrawRenderBatchActive();
        }
        catch (Exception fault)
        {
            Log.Fault(fault, camera);
        }
        Rlgl.DisableScissorTest();
        FrameSurface.Target(Pixels.Of(area));
        quads.Begin();
    }
}
