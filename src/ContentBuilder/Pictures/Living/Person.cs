using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>How a layer of a person moves; layers.txt explains it.</summary>
internal sealed record LayerKind(string Name, string Bone, float Depth, string Manner, float Amount)
{
    /// <summary>The layer of the eyes: whites, lids and the folds around them stay while the rest looks around.</summary>
    public const string Eyes = "eyes", White = "white", Lid = "lid", Iris = "iris", Fold = "rigid";

    private const char MouthMark = ':';

    /// <summary>The layers in the order of their file, each with its parts of the portraits, and their laughs, frowns and gasps.</summary>
    public static IEnumerable<(LayerKind Kind, (string Part, string? Laugh, string? Frown, string? Gasp)[] Parts)> Read(string root) =>
        RecipeLine.Read(root, People.LayersFile).Select(line => line.Follow(() => (
            new LayerKind(line[0], line[1], RecipeLine.Number(line[2]), line[3], RecipeLine.Number(line[4])),
            line.Words.Skip(5).Select(word => word.Split(MouthMark))
                .Select(names => (names[0], names.ElementAtOrDefault(1), names.ElementAtOrDefault(2), names.ElementAtOrDefault(3)))
                .ToArray())));

    /// <summary>Whether a shape of this layer moves with the gaze.</summary>
    public bool LooksAround(string stuff, Piece piece) => Name == Eyes && PartOfEye(stuff, piece) == Iris;

    /// <summary>An eye that is always shut stays as the folds do.</summary>
    public static string PartOfEye(string stuff, Piece piece) => stuff switch
    {
        "FFFFFF" or "FFE070!" when piece.IsPair => White,
        "2A1A20" when piece.IsPair => Lid,
        "skin-" when piece is { IsPair: true, IsLine: false } => Lid,
        "2A1A20" or "skin-" => Fold,
        _ => Iris,
    };
}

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

    /// <summary>The hand that the clips call the right one.</summary>
    public string Hand => Header.Words.ElementAtOrDefault(3) ?? "right";
}
