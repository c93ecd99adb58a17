using Raylib_cs;
using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>Collects what the cameras see and draws it straight into the window, at the window's own resolution.</summary>
internal sealed class FramePainter
{
    private readonly DrawList list = new();
    private readonly QuadPainter quads = new();
    private readonly List<Camera> cameras = [];
    private ScreenBlur? blur;

    /// <summary>Calls for quads in the last frame; a group of meshes counts as one.</summary>
    public int DrawCalls => list.Batches.Count;

    /// <summary>Draws to a part of the window from now on.</summary>
    public static void Target(Box area)
    {
        Rlgl.DisableFramebuffer();
        Rlgl.Viewport((int)area.X, (int)area.Y, (int)area.Width, (int)area.Height);
    }

    /// <param name="area">The pixels of the window that show the screen.</param>
    public void Draw(Box area)
    {
        Texture.FreeAbandoned();
        list.Clear();
        list.PixelScale = area.Height / Screen.Height;
        Collect();
        Target(area);
        Raylib.ClearBackground(Color.Black);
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
        quads.End();
    }

    private static Box InPixels(Box box, Box area)
    {
        var scale = area.Size / Screen.Size;
        return Box.Between(Vector2.Round(area.Min + box.Min * scale), Vector2.Round(area.Min + box.Max * scale));
    }

    private static void Scissor(Box box)
    {
        Rlgl.EnableScissorTest();
        Rlgl.Scissor((int)box.X, (int)box.Y, (int)box.Width, (int)box.Height);
    }

    private static void Wipe(Colour? colour)
    {
        Rlgl.EnableDepthMask();
        var paint = colour ?? default;
        var wipes = colour != null;
        Rlgl.ColorMask(wipes, wipes, wipes, wipes);
        Raylib.ClearBackground(new(paint.R, paint.G, paint.B, 1));
        Rlgl.ColorMask(true, true, true, true);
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

    private void DrawScene(Batch batch, Camera camera, Box area)
    {
        var viewport = InPixels(camera.Viewport, area);
        var shown = InPixels(batch.Key.Clip ?? Screen.Whole, area).Intersect(viewport).Intersect(area);
        if (shown.IsEmpty)
            return;
        quads.End();
        Target(viewport);
        Scissor(shown);
        Wipe(batch.Key.Style == BatchStyle.Camera && camera.Clear == Clear.Colour ? camera.Background : null);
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
        Target(area);
        quads.Begin();
    }
}
