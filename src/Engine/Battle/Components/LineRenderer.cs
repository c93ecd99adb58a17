using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>A glowing line through points of the world, such as a rope or a chain of lightning.</summary>
public sealed class LineRenderer : Renderer
{
    public Vector3[] Points { get; set; } = [];
    public float Width { get; set; } = 0.1f;

    /// <summary>The colour at the first point.</summary>
    public Colour From { get; set; } = Colour.White;

    /// <summary>The colour at the last point.</summary>
    public Colour To { get; set; } = Colour.White;

    private protected override void Show(StageContents contents, Vector4 colour)
    {
        Vector4 At(int point) => Colour.Lerp(From, To, point / (Points.Length - 1f)).Vector * colour;

        for (var i = 1; i < Points.Length; i++)
            contents.Strokes.Add(new(StageSpace.Mirror(Points[i - 1]), StageSpace.Mirror(Points[i]), Width, At(i - 1), At(i)));
    }
}
