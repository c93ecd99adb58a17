using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>
/// A flat mark on the ground for aims and bases, from -1 to 1 in its object's x and y, so <c>turn="90,0,0"</c> lays it down. On a map it is
/// drawn over the scenery and under the figures.
/// </summary>
public sealed class GroundMark : Renderer
{
    public MarkShape Shape { get; set; }

    /// <summary>How wide a sector opens.</summary>
    public float Degrees { get; set; } = 60;

    private protected override void Show(StageContents contents, Vector4 colour) =>
        contents.Marks.Add(new(Shape, Placement, colour, Degrees, Fill));
}
