using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>How a layer of a person moves; layers.txt explains it.</summary>
internal sealed record LayerKind(string Name, string Bone, float Depth, string Manner, float Amount);

/// <summary>What moves as one and is painted as one picture; an arm also has its joints.</summary>
internal sealed record Layer(LayerKind Kind, List<Piece> Pieces, SKPoint[]? Joints = null)
{
    /// <summary>Around its shapes, without their shadows and lights.</summary>
    public SKRect Body => Pieces.Select(piece => piece.Bounds).Aggregate(SKRect.Union);
}

/// <summary>A whole person: the head of the portrait on a body of its own.</summary>
internal sealed record Person(RecipeLine Header, RecipeLine Portrait, List<RecipeLine> Lines)
{
    public string Name => Header.Name;

    /// <summary>The hand that does what the clips tell the right one.</summary>
    public string Hand => Header.Words.ElementAtOrDefault(3) ?? "right";
}
