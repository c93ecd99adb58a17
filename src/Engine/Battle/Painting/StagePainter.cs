using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using Sixways.Engine.Portraits;

namespace Sixways.Engine.Battle;

/// <summary>Draws what the renderers have added: on a battle's map, or over the picture that is there.</summary>
internal sealed class StagePainter
{
    /// <summary>
    /// Figures in the interface are drawn at this multiple of their size, which smooths their edges without multisampling. Above this
    /// number of pixels half of it is enough, and four times as fast.
    /// </summary>
    private const int CloseScale = 4, MostClosePixels = 1_000_000;

    /// <summary>The dark line around figures: in units of the field, and from near as a share of the figure's scale.</summary>
    private const float FieldLine = 0.03f, CloseLine = 0.016f;

    /// <summary>The share of the field's darkness that the figures on it get.</summary>
    private const float DarknessOnFigures = 0.6f;

    private const int TargetStep = 256;

    /// <summary>An effect that lasts longer than this is dimmed when there are more than a few, but not below the least strength.</summary>
    private const float QuickSeconds = 0.5f, FewEffects = 6, LeastStrength = 0.3f;

    private readonly ScreenQuad quad = new();
    private readonly SpriteBatch sprites = new();
    private readonly FigurePainter smallFigures = new("small.vs", "small.fs"), closeFigures = new("solid.vs", "figure.fs", isNear: true);
    private readonly FigureRasterizer rasterizer = new();
    private readonly BusyTiles tiles = new();
    private readonly ShaderProgram copy = new("screen.vs", "copy.fs");
    private readonly FlatPainter flats;
    private readonly PortraitPainter persons = new();
    private readonly CutoutPainter cutouts;
    private readonly FloorShadows floor;
    private MapPicture? picture;
    private FigureShadows? shadows;
    private RenderTarget? fieldTarget, closeTarget;

    public StagePainter() => (flats, floor, cutouts) = (new(quad), new(sprites), new(persons, quad));

    /// <summary>Paints a battle's map for a moment.</summary>
    /// <returns>The share that is done.</returns>
    public float Prepare(BattleMap map, in StageView view, float beside, Pixels area) => Prepare(map, view, beside, area, atOnce: false);

    /// <summary>Draws a battle. The map was painted for the view; the crop enlarges and shakes it.</summary>
    /// <param name="beside">How much further the map is painted on either side, as a share of the view's width.</param>
    public void DrawField(
        StageContents contents, BattleMap map, in StageView view, PictureCrop crop, float beside, float dim, in StageTarget target)
    {
        var area = target.Area;
        var mapCrop = crop.OnPixels(area.Width, area.Height).OutOf((float)MapWidth(area, beside) / area.Width);
        shadows ??= new(sprites);
        Prepare(map, view, beside, area, atOnce: true);
        picture!.Move(Seconds);
        // Persons are drawn over the moving things of the map.
        var hasThings = contents.Figures.Exists(static figure => !figure.IsPainted);
        foreach (var thing in map.Moving)
            contents.Figures.Add(thing.At(Seconds) with { Tint = Vector3.One - dim * MapPicture.Darkness });
        shadows.Draw(contents.Figures, map.Light.SunOnFigures);
        FrameSurface.Advance();
        var cropped = view with { Matrix = view.Matrix * crop.Matrix };
        var (width, height) = ((int)(area.Width * RenderScale.Now), (int)(area.Height * RenderScale.Now));
        var look = new FigureLook(cropped, map.Light, FieldLine, dim * DarknessOnFigures, width, height);
        var figures = FrameSurface.IsSoftware && Vector256.IsHardwareAccelerated
            ? rasterizer.Draw(contents.Figures, look)
            : DrawOnCard(contents.Figures, look);

        cutouts.Paint(contents.Persons, cropped, area);
        var strays = contents.Effects.Count + contents.Strokes.Count > 0 ? cutouts.FindStrays(area) : 0;
        FrameSurface.Target(area);
        tiles.Split(contents.Figures, cropped, map.Light.SunOnFigures, map.LowestGround);
        picture.Show(shadows, figures, tiles, mapCrop, dim);
        RenderState.Over();
        flats.DrawBelow(figures, contents.Marks, cropped.Matrix, Seconds);
        var cover = picture.Cover(figures, area, mapCrop) with { Strays = strays };
        Quieten(contents.Effects, dim);
        // What lets figures stand before it: a painted one has no depth that could hide it.
        foreach (var effect in contents.Effects)
            sprites.Add(effect, cropped, areBelow: true);
        if (strays != 0)
            MesaFences.Hold();
        sprites.Draw(cropped.Matrix, cover with { Things = figures.Colours });
        var things = hasThings ? figures.Colours : 0;
        cutouts.Show(area, look, cover, things, standOut: false);
        DrawGlowing(contents, cropped, cover);
        RenderState.Over();
        cutouts.Show(area, look, cover, things: 0, standOut: true);
    }

    /// <summary>
    /// Dims effects that last, the more of them there are. Quick ones are shown as they are, but dimmed while the player aims.
    /// </summary>
    private static void Quieten(List<PlacedEffect> effects, float dim)
    {
        foreach (ref var effect in CollectionsMarshal.AsSpan(effects))
        {
            if (dim > 0 && effect.IsHeld)
                effect = effect with { Tint = effect.Tint with { W = effect.Tint.W * (1 - dim) * (1 - dim) } };
        }
        var lasting = effects.Sum(static effect => Staying(effect));
        if (lasting <= FewEffects)
            return;
        var strength = MathF.Max(LeastStrength, FewEffects / lasting);
        foreach (ref var effect in CollectionsMarshal.AsSpan(effects))
            effect = effect with { Tint = effect.Tint with { W = effect.Tint.W * float.Lerp(1, strength, Staying(effect)) } };

        static float Staying(in PlacedEffect effect) => Math.Clamp(effect.Effect.Age - QuickSeconds, 0, 1);
    }

    private static int MapWidth(Pixels area, float beside) => area.Width + 2 * (int)(area.Width * beside);

    private float Prepare(BattleMap map, in StageView view, float beside, Pixels area, bool atOnce)
    {
        var width = MapWidth(area, beside);
        picture ??= new(quad);
        return picture.Prepare(map, view.Wider((float)width / area.Width), width, area.Height, atOnce);
    }

    private FigurePicture DrawOnCard(List<Figure> figures, in FigureLook look)
    {
        if (fieldTarget?.Width != look.Width || fieldTarget.Height != look.Height)
            Replace(ref fieldTarget, look.Width, look.Height);
        fieldTarget!.Begin();
        smallFigures.Draw(figures, look.View, look.Light, look.Line, look.Dim);
        return new(fieldTarget.Colours, fieldTarget.Depths);
    }

    /// <summary>Draws figures without a map. Only the pixels around them are touched.</summary>
    /// <param name="place">What is painted behind them, if anything is.</param>
    public void DrawClose(StageContents contents, in StageView view, in StageTarget target, float alpha, Ambience? place)
    {
        var light = place is { } known ? Light.Before(known, view) : Light.Indoors;
        var part = contents.Bounds(view, target.Area, light.Sun).Within(target.Clip);
        if (part.IsEmpty || alpha <= 0)
            return;

        var cropped = view with { Matrix = view.Matrix * target.Area.CropTo(part) };
        if (contents.Figures.Count == 0 && alpha >= 1)
        {
            FrameSurface.Target(part);
            RenderState.Over();
            persons.Draw(contents.Persons, cropped);
            flats.Draw(contents.Marks, cropped.Matrix, Seconds);
            DrawGlowing(contents, cropped);
            return;
        }

        var scale = (long)part.Width * part.Height * CloseScale * CloseScale > MostClosePixels ? CloseScale / 2 : CloseScale;
        var (width, height) = (part.Width * scale, part.Height * scale);
        if (closeTarget is null || closeTarget.Width < width || closeTarget.Height < height)
            Replace(ref closeTarget, Roomy(width, closeTarget?.Width ?? Screen.Width * 2),
                Roomy(height, closeTarget?.Height ?? Screen.Height * 2));
        closeTarget!.Begin(width, height);
        var lineWidth = contents.Figures is [var first, ..] ? StageSpace.ScaleOf(first.Placement) * CloseLine : 0;
        floor.Draw(contents.Figures, cropped, light.Sun);
        closeFigures.Draw(contents.Figures, cropped, light, lineWidth, dim: 0);
        persons.Draw(contents.Persons, cropped);
        RenderState.Among();
        flats.Draw(contents.Marks, cropped.Matrix, Seconds);
        DrawGlowing(contents, cropped);

        FrameSurface.Target(part);
        RenderState.Over();
        var used = new Vector2((float)width / closeTarget.Width, (float)height / closeTarget.Height);
        var step = new Vector2(1f / closeTarget.Width, 1f / closeTarget.Height) * scale / CloseScale;
        copy.Use().Reads("picture", 1, closeTarget.Colours).Set("used", used).Set("step", step).Set("alpha", alpha);
        quad.Draw();
    }

    /// <summary>Marks move on while an aim holds the battle still.</summary>
    private static float Seconds => (float)(Clock.SinceStart % 3600);

    /// <summary>
    /// A new render target takes several frames. So the first one, made behind the loading bar, has room for the whole screen.
    /// On a larger screen it grows in large steps. It never shrinks.
    /// </summary>
    private static int Roomy(int wanted, int least) => wanted <= least ? least : (wanted / TargetStep + 1) * TargetStep;

    private static void Replace(ref RenderTarget? old, int width, int height)
    {
        old?.Dispose();
        old = new(width, height);
    }

    /// <param name="cover">
    /// Hides things where the target has no depths to do it. What lets figures stand before it has been drawn there by then.
    /// </param>
    private void DrawGlowing(StageContents contents, in StageView view, Cover? cover = null)
    {
        flats.Draw(contents.Cards, view.Matrix, cover);
        foreach (var stroke in contents.Strokes)
            sprites.Add(stroke, view);
        foreach (var effect in contents.Effects)
            sprites.Add(effect, view, areBelow: cover == null ? null : false);
        sprites.Draw(view.Matrix, cover);
    }
}
