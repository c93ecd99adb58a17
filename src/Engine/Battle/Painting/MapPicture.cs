namespace Sixways.Engine.Battle;

/// <summary>
/// Draws a map once, with soft light and shadows, into a picture with depth; each frame then costs one cheap copy. The copy has no
/// depths, which cost software rendering more than the colours.
/// </summary>
internal sealed class MapPicture(Square square)
{
    private const int ShadowSize = 2048, LampLimit = 32;
    private const float ResizeSeconds = 0.3f;

    /// <summary>The sun looks at the field from this far, and sees this box of it.</summary>
    private const float SunDistance = 60;

    private static readonly Matrix4x4 SunLens = Matrix4x4.CreateOrthographic(width: 56, height: 44, zNearPlane: 10, zFarPlane: 120);

    /// <summary>From places and depths that count from 0 to 1, as those of textures do.</summary>
    private static readonly Matrix4x4 FromPicture = Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-Vector3.One);

    private readonly Brush caster = new("solid.vs", "outline.fs"), surface = new("solid.vs", "scenery.fs");
    private readonly Brush finish = new("screen.vs", "finish.fs"), showCalm = new("picture.vs", "calm.fs");
    private readonly Brush showShaded = new("picture.vs", "picture.fs"), showBusy = new("picture.vs", "picture.fs", "FIGURES");
    private Canvas? picture;
    private (BattleMap? Map, StageView View, int Width, int Height) drawn;
    private (int Width, int Height) asked;
    private double askedSince;
    private Matrix4x4 toShadow;

    /// <summary>Makes the picture unless it is there. On software rendering this takes half a second.</summary>
    public void Prepare(BattleMap map, in StageView view, int width, int height)
    {
        if (asked != (width, height))
            (asked, askedSince) = ((width, height), Clock.Real);
        // While the window is being resized the old picture is stretched.
        if ((drawn.Map, drawn.View) == (map, view) && ((drawn.Width, drawn.Height) == asked || Clock.Real - askedSince < ResizeSeconds))
            return;

        drawn = (map, view, width, height);
        picture?.Dispose();
        picture = new(width, height);
        using var raw = new Canvas(width * 2, height * 2);
        DrawLit(map, view, raw);
        Matrix4x4.Invert(view.Matrix, out var toWorld);
        toShadow = FromPicture * toWorld * FigureShadows.Fall(map.Light.Sun);
        picture.Begin();
        finish.Use().Set("toWorld", toWorld).Set("eye", view.Eye).Set("haze", map.Haze);
        finish.Reads("colours", 1, raw.Colours).Reads("depths", 2, raw.Depths);
        square.Draw();
    }

    /// <summary>Fills the target with the picture, the shadows that figures cast on it and the figures themselves.</summary>
    public void Show(FigureShadows shadows, FigurePicture figures, BusyTiles tiles, PictureCrop crop, float dim)
    {
        Brush Show(Brush brush) => crop.CutOut(brush.Use()).Set("dim", dim).Reads("picture", 1, picture!.Colours);
        Brush Shade(Brush brush) =>
            Show(brush).Set("toShadow", toShadow).Reads("depths", 2, picture!.Depths).Reads("shadows", 3, shadows.Picture);

        Layering.Covering();
        Show(showCalm);
        tiles.Calm.Draw();
        Shade(showShaded);
        tiles.Shaded.Draw();
        Shade(showBusy).Reads("figures", 4, figures.Colours).Reads("figureDepths", 5, figures.Depths);
        tiles.Busy.Draw();
    }

    public Cover Cover(FigurePicture figures, Pixels area, PictureCrop crop)
    {
        var (corner, size) = FrameSurface.InShaders(area);
        return new(picture!.Depths, figures.Depths, corner, size, crop);
    }

    private void DrawLit(BattleMap map, in StageView view, Canvas into)
    {
        using var shadows = new Canvas(ShadowSize, ShadowSize);
        var sunView = Matrix4x4.CreateLookAt(map.Light.Sun * SunDistance, Vector3.Zero, Vector3.UnitY) * SunLens;
        map.Pages.Upload();
        shadows.Begin();
        Layering.Solid();
        caster.Use().Set("view", sunView);
        map.Pages.Draw();

        var lamps = map.Lamps.Take(LampLimit).ToArray();
        into.Begin();
        map.Light.Apply(surface.Use().Set("view", view.Matrix).Set("sunView", sunView).Reads("shadows", 1, shadows.Depths));
        surface.Set("lampCount", lamps.Length).Set<Vector3>("lamps", [.. lamps.Select(lamp => lamp.Position)]);
        surface.Set<Vector3>("lampColours", [.. lamps.Select(lamp => lamp.Colour)]);
        map.Pages.Draw();
        map.Pages.Unload();
    }
}
