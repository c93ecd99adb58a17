namespace Sixways.Engine.Battle;

/// <summary>
/// The floor below figures in the interface, with soft shadows around their feet. It is drawn as if seen from a little higher, because the
/// camera looks along it.
/// </summary>
internal sealed class FloorShadows(SpriteBatch sprites)
{
    /// <summary>How high a stretch of floor shows that leads to the eye, and how far shadows fall for each unit of height.</summary>
    private const float Rise = 0.26f, Slope = 0.32f;

    private const float Darkness = 190, Blur = 1.35f;

    /// <summary>At this height, as a share of the figure's scale, a shadow is half as strong.</summary>
    private const float HalfHeight = 0.8f;

    private static readonly int Shade = SpriteSheet.Find("shade");

    /// <summary>Where the shadow of a point lies on the picture of the floor.</summary>
    /// <param name="foot">Where its figure stands.</param>
    public static Vector3 Below(Vector3 point, Vector3 foot, in StageView view, Vector3 sun) => foot + Fall(point - foot, view, sun);

    public void Draw(List<Figure> figures, in StageView view, Vector3 sun)
    {
        foreach (var figure in figures)
        {
            if (!figure.CastsShadow)
                continue;
            var (foot, scale) = (figure.Placement.Translation, StageSpace.ScaleOf(figure.Bones[0] * figure.Placement));
            foreach (var (bone, centre, axes) in figure.Mesh.Lumps)
            {
                var matrix = figure.Bones[bone] * figure.Placement;
                var (place, spread) = (Vector3.Transform(centre, matrix), axes * matrix);
                var height = MathF.Max(0, Vector3.Dot(place - foot, view.Up)) / (scale * HalfHeight);
                var (x, y) = FigureShadows.Ellipse(
                    Flat(spread.X.AsVector3(), view, sun), Flat(spread.Y.AsVector3(), view, sun), Flat(spread.Z.AsVector3(), view, sun));
                sprites.Add(Shade, Below(place, foot, view, sun), Way(x * Blur, view), Way(y * Blur, view),
                    (uint)(Darkness * figure.Alpha / (1 + height * height)) << 24);
            }
        }
        RenderState.Over();
        sprites.Draw(view.Matrix);
    }

    private static Vector3 Fall(Vector3 way, in StageView view, Vector3 sun) => Way(Flat(way, view, sun), view);

    private static Vector3 Way(Vector2 flat, in StageView view) => view.Right * flat.X + view.Up * flat.Y;

    private static Vector2 Flat(Vector3 way, in StageView view, Vector3 sun) =>
        new(Vector3.Dot(way, view.Right) - Slope * Vector3.Dot(sun, view.Right) * Vector3.Dot(way, view.Up),
            -Rise * Vector3.Dot(way, view.ToEye));
}
