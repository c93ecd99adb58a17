using Sixways.Engine.Battle;

namespace Sixways.Engine;

/// <summary>
/// A mark for aims and bases in its tint. It spans -1 to 1 in its object's x and y, so <c>turn="90,0,0"</c> lays it down.
/// On a map it shows over all scenery and under all figures.
/// </summary>
public sealed class GroundMark : Renderer
{
    public MarkShape Shape { get; set; }

    /// <summary>How wide a sector opens.</summary>
    public float Degrees { get; set; } = 60;

    private protected override void Show(StageContents contents, Vector4 colour) =>
        contents.Marks.Add(new(Shape, Placement, colour, Degrees, Fill));
}
