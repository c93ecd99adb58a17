using System.Globalization;

namespace Sixways.Engine;

/// <summary>A thing that drifts, waves or burns over a scenery: its sprite's middle and size, and the foot on which it stands.</summary>
public sealed record MovingPiece(string Thing, string Sprite, Vector2 Middle, Vector2 Size, Vector2 Foot);

/// <summary>Where things are on the painted sceneries, in interface points: counted from the picture's middle and upwards.</summary>
public static class SceneryLayout
{
    public const string Family = "moving", PiecesFile = "pieces.tsv";

    private static readonly Vector2 Middle = new(640, 360);

    /// <summary>The moving things of a layer ("town-clouds", "town-fliers", "town-moves", "town-lamps"), from far to near.</summary>
    public static IReadOnlyList<MovingPiece> Moving(string layer) =>
    [
        .. PackagedLook.Current.Rows($"{SpriteIndex.Folder}/{Family}/{PiecesFile}", row => (Layer: row[0], Piece: Read(row)))
            .Where(row => row.Layer == layer).Select(row => row.Piece),
    ];

    private static MovingPiece Read(string[] row) => new(row[1], row[2], Point(row, 3), Pair(row, 5), Point(row, 7));

    private static Vector2 Point(string[] row, int column) => (Pair(row, column) - Middle) * new Vector2(1, -1);

    private static Vector2 Pair(string[] row, int column) =>
        new(float.Parse(row[column], CultureInfo.InvariantCulture), float.Parse(row[column + 1], CultureInfo.InvariantCulture));
}
