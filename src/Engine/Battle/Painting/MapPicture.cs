using System.Diagnostics;
using Raylib_cs;

namespace Sixways.Engine.Battle;

/// <summary>
/// Draws a map once, with soft light and shadows, into a picture with depths. Each frame then only copies it, without the depths, which are
/// slow in software rendering.
/// </summary>
internal sealed class MapPicture(ScreenQuad quad)
{
    /// <summary>What an aim takes of the map's colours.</summary>
    public static readonly Vector3 Darkness = new(1.08f, 1.04f, 0.8f);

    private const int ShadowSize = 2048, LampLimit = 32;
    private const float ResizeSeconds = 0.3f;

    /// <summary>How much is drawn at once, and the time for it in a frame that has other things to show.</summary>
    private const int MostCorners = 60_000, Strips = 24;
    private static readonly TimeSpan Moment = TimeSpan.FromMilliseconds(20);

    /// <summary>The sun looks at the field from this far, and sees this box of it.</summary>
    private const float SunDistance = 60;

    private static readonly Matrix4x4 SunLens = Matrix4x4.CreateOrthographic(width: 56, height: 44, zNearPlane: 10, zFarPlane: 120);

    /// <summary>From places and depths between 0 and 1, as textures have them.</summary>
    private static readonly Matrix4x4 FromPicture = Matrix4x4.CreateScale(2) * Matrix4x4.CreateTranslation(-Vector3.One);

    private readonly ShaderProgram caster = new("solid.vs", "outline.fs"), surface = new("solid.vs", "scenery.fs");
    private readonly ShaderProgram finish = new("screen.vs", "finish.fs"), showCalm = new("picture.vs", "calm.fs");
    private readonly ShaderProgram showShaded = new("picture.vs", "picture.fs"), showBusy = new("picture.vs", "picture.fs", "FIGURES");
    private readonly MovingWater water = new(quad);
    private RenderTarget? picture;
    private uint colours;
    private (BattleMap? Map, StageView View, int Width, int Height) drawn, underWay;
    private IEnumerator<float>? painting;
    private (int Width, int Height) asked;
    private double askedSince;
    private Matrix4x4 toShadow;

    /// <summary>
    /// Paints the picture if needed. In software rendering this takes half a second, so it can be spread over several frames: call it in
    /// each one until it returns 1.
    /// </summary>
    /// <param name="atOnce">Paints all of it in this frame.</param>
    /// <returns>The share that is done.</returns>
    public float Prepare(BattleMap map, in StageView view, int width, int height, bool atOnce)
    {
        if (asked != (width, height))
            (asked, askedSince) = ((width, height), Clock.Real);
        // While the window is being resized the old picture is stretched, and a player has it until the new one is painted.
        var isThere = (drawn.Map, drawn.View) == (map, view);
        var isBeingResized = Clock.Real - askedSince < ResizeSeconds;
        if (isThere && ((drawn.Width, drawn.Height) == asked || isBeingResized || (atOnce && Application.MayDelayFrames)))
            return 1;

        var wanted = (map, view, width, height);
        if (painting == null || underWay != wanted)
        {
            painting?.Dispose();
            (painting, underWay) = (Paint(map, view, width, height).GetEnumerator(), wanted);
        }
        for (var begin = Stopwatch.GetTimestamp(); atOnce || Stopwatch.GetElapsedTime(begin) < Moment;)
        {
            if (!painting.MoveNext())
            {
                painting.Dispose();
                (painting, drawn) = (null, wanted);
                return 1;
            }
            if (!atOnce)
                FrameSurface.Await();
        }
        return isThere ? 1 : painting.Current;
    }

    /// <summary>Lets it show what moves in it at this time.</summary>
    public void Move(float seconds) => colours = water.Stir(picture!, seconds);

    /// <summary>Fills the target with the picture, the shadows that figures cast on it and the figures themselves.</summary>
    public void Show(FigureShadows shadows, FigurePicture figures, BusyTiles tiles, PictureCrop crop, float dim)
    {
        ShaderProgram Show(ShaderProgram shader) => crop.CutOut(shader.Use()).Set("dim", dim * Darkness).Reads("picture", 1, colours);
        ShaderProgram Shade(ShaderProgram shader) =>
            Show(shader).Set("toShadow", toShadow).Reads("depths", 2, picture!.Depths).Reads("shadows", 3, shadows.Picture);

        RenderState.Covering();
        Show(showCalm);
        tiles.Calm.Draw();
        MesaFences.Hold();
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

    private static void SetLamps(ShaderProgram shader, Lamp[] lamps)
    {
        shader.Set("lampCount", lamps.Length).Set<Vector3>("lamps", [.. lamps.Select(lamp => lamp.Position)]);
        shader.Set<Vector3>("lampColours", [.. lamps.Select(lamp => lamp.Colour)]);
    }

    /// <summary>Other things may be drawn after each step. It gives the share that is done.</summary>
    private IEnumerable<float> Paint(BattleMap map, StageView view, int width, int height)
    {
        using RenderTarget shadows = new(ShadowSize, ShadowSize), raw = new(width * 2, height * 2);
        var pieces = map.Meshes.Pieces(MostCorners);
        var steps = 2f * pieces.Count + Strips;
        var lamps = map.Lamps.Take(LampLimit).ToArray();
        map.Meshes.Upload();
        try
        {
            var sunView = Matrix4x4.CreateLookAt(map.Light.Sun * SunDistance, Vector3.Zero, Vector3.UnitY) * SunLens;
            shadows.Begin();
            foreach (var (index, piece) in pieces.Index())
            {
                shadows.GoOn();
                RenderState.Solid();
                caster.Use().Set("view", sunView);
                map.Meshes.Draw(piece);
                yield return index / steps;
            }
            raw.Begin();
            foreach (var (index, piece) in pieces.Index())
            {
                raw.GoOn();
                RenderState.Solid();
                map.Light.Apply(surface.Use().Set("view", view.Matrix).Set("sunView", sunView).Reads("shadows", 1, shadows.Depths));
                SetLamps(surface.Set("dullness", map.Dullness), lamps);
                map.Meshes.Draw(piece);
                yield return (pieces.Count + index) / steps;
            }
        }
        finally
        {
            map.Meshes.Unload();
        }
        Matrix4x4.Invert(view.Matrix, out var toWorld);
        var made = new RenderTarget(width, height);
        try
        {
            made.Begin();
            for (var strip = 0; strip < Strips; strip++)
            {
                made.GoOn();
                RenderState.Solid();
                Rlgl.EnableScissorTest();
                Rlgl.Scissor(0, height * strip / Strips, width, height * (strip + 1) / Strips - height * strip / Strips);
                finish.Use().Set("toWorld", toWorld).Set("toScreen", view.Matrix).Set("eye", view.Eye).Set("haze", map.Haze);
                finish.Set("sky", map.Light.SkyColour).Set("toGround", view.ToGround);
                SetLamps(finish, lamps);
                finish.Reads("colours", 1, raw.Colours).Reads("depths", 2, raw.Depths);
                quad.Draw();
                Rlgl.DisableScissorTest();
                yield return 1 - (Strips - strip) / steps;
            }
            if (map.HasWater)
                water.Find(raw);
            else
                water.Forget();
            // From here on the old picture is the one to be dropped.
            (made, picture) = (picture, made);
            toShadow = FromPicture * toWorld * FigureShadows.Fall(map.Light.SunOnFigures);
        }
        finally
        {
            made?.Dispose();
        }
    }
}
