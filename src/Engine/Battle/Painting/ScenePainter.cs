using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>Draws what one camera sees, or what stands at one place of the interface: meshes that share a depth buffer.</summary>
internal static class ScenePainter
{
    /// <summary>How far before and behind a flat view things are still drawn: z never hides anything in the interface.</summary>
    private const float FlatDepth = 5000;

    private static readonly PerApplication<StagePainter> StagePainter = new(() => new());
    private static readonly StageContents StageContents = new();

    /// <summary>Paints the map of a battle for a moment, should this camera show one. False while something is missing.</summary>
    public static bool Prepare(Camera camera, Pixels area)
    {
        var seen = Drawable.Active.FindAll(drawable => drawable is Battlefield or Milestone && drawable.IsSeenBy(camera));
        if (seen.Find(drawable => drawable is Battlefield) is not Battlefield field || area.IsEmpty)
            return true;
        var isWhole = field.Prepare(StagePainter.Value, camera, seen, area);
        RenderState.End();
        return isWhole;
    }

    public static void Paint(Surface surface, IReadOnlyList<Drawable> drawables)
    {
        var area = Pixels.Of(surface.Viewport);
        var target = new StageTarget(area, surface.Clip is { } clip ? Pixels.Of(clip) : area);
        if (area.IsEmpty || drawables.Count == 0)
            return;

        Battlefield? field = null;
        for (var i = 0; i < drawables.Count; i++)
            field ??= drawables[i] as Battlefield;
        StageContents.Begin(fine: field == null);
        for (var i = 0; i < drawables.Count; i++)
            (drawables[i] as Renderer)?.Show(StageContents);

        Rlgl.DrawRenderBatchActive();
        Rlgl.DisableScissorTest();
        var camera = surface.Camera;
        if (field?.Draw(StagePainter.Value, StageContents, camera, drawables, target) != true)
        {
            var view = camera.Orthographic ? StageView.Of(camera, -FlatDepth, FlatDepth) : StageView.Of(camera, camera.Near, camera.Far);
            view = view with { Matrix = view.Matrix * PictureCrop.Of(camera, shake: default).Matrix };
            var stand = camera.Place?.Anchor.Object ?? drawables[0].Object;
            StagePainter.Value.DrawClose(StageContents, view, target, InterfaceAlpha(stand),
                StageContents.Figures.Count > 0 ? Behind(stand) : null);
        }
        RenderState.End();
    }

    /// <summary>The light of the nearest painted place behind an object of the interface.</summary>
    private static Ambience? Behind(SceneObject? o)
    {
        for (; o != null; o = o.Parent)
        {
            foreach (var sibling in o.Children)
            {
                // A scenery is a block, and its picture a part of it.
                var picture = sibling.Get<Picture>() ?? sibling.Child("picture")?.Get<Picture>();
                if (picture?.Texture?.Ambience is { } found)
                    return found;
            }
        }
        return null;
    }

    /// <summary>What stands in the interface fades with the panels and widgets above it.</summary>
    private static float InterfaceAlpha(SceneObject? o) =>
        o == null ? 1 : (o.Get<Panel>()?.Alpha ?? 1) * (o.Get<Widget>()?.Alpha ?? 1) * InterfaceAlpha(o.Parent);
}
