/*
 * Divides the screen into a 64 by 36 grid and sorts its tiles into three meshes by what the
 * figures cover. For each call, Split resets the shared grid, lets each figure raise the kind of
 * the tiles under its projected hull and shadow, and then turns the rows into rectangles. The
 * meshes are emptied before the rows are added and uploaded after the last one.
 */
namespace Sixways.Engine.Battle;

/// <summary>
/// Splits the picture into tiles with figures, tiles with only their shadows, and the rest. Each kind is much cheaper to draw than the one
/// before.
/// </summary>
internal sealed class BusyTiles
{
    private const int Across = 64, Down = 36;

    /// <summary>For outlines and for the soft edges of shadows, in tiles.</summary>
    private const float OutlineRoom = 0.15f, ShadowRoom = 0.9f;

    private static readonly Vector2 Count = new(Across, Down);

    private readonly Kind[] tiles = new Kind[Across * Down];

    /// <summary>
    /// The order matters: marking keeps the greater kind, and clearing the grid to zero makes each
    /// tile Calm.
    /// </summary>
    private enum Kind : byte { Calm, Shaded, Busy }

    public MeshBatch Calm { get; } = new();

    public MeshBatch Shaded { get; } = new();

    public MeshBatch Busy { get; } = new();

    public void Split(List<Figure> figures, in StageView view, Vector3 sun, float lowestGround)
    {
        Array.Clear(tiles);
        // Dividing by the sun's height gives a direction that rises by 1, as the shadow projection
        // needs; the height must not be 0.
        foreach (var figure in figures)
            Mark(figure, view, sun / sun.Y, lowestGround);
        Calm.Clear();
        Shaded.Clear();
        Busy.Clear();
        for (var row = 0; row < Down; row++)
            AddRuns(row);
        Calm.Upload();
        Shaded.Upload();
        Busy.Upload();
    }

    /// <summary>
    /// Maps grid corners to the screen's range from -1 to 1: column 16 of 64 lands at -0.5.
    /// </summary>
    private static PackedVertex Corner(int column, int row) => new(new(new Vector2(column, row) / Count * 2 - Vector2.One, 0), 0, 0, 0u);

    private void Mark(in Figure figure, in StageView view, Vector3 toSun, float lowestGround)
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var (leastShaded, mostShaded) = (least, most);
        foreach (var (bone, corner) in figure.Mesh.Hull)
        {
            var local = Vector3.Transform(corner, figure.Bones[bone]);
            var (place, above) = (Vector3.Transform(local, figure.Placement), Vector3.Transform(local, figure.Ground));
            // Going down along the sun's direction by the corner's height above the lowest ground
            // puts its shadow exactly at that height.
            var (seen, shadow) = (view.Project(place), view.Project(above - toSun * (above.Y - lowestGround)));
            (least, most) = (Vector2.Min(least, seen), Vector2.Max(most, seen));
            (leastShaded, mostShaded) = (Vector2.Min(leastShaded, shadow), Vector2.Max(mostShaded, shadow));
        }
        // A shadow also falls on what stands between the figure and the lowest ground.
        if (figure.CastsShadow)
            Mark(Vector2.Min(least, leastShaded), Vector2.Max(most, mostShaded), ShadowRoom, Kind.Shaded);
        if (!figure.IsPainted)
            Mark(least, most, OutlineRoom, Kind.Busy);
    }

    private void Mark(Vector2 least, Vector2 most, float room, Kind kind)
    {
        var from = Vector2.Clamp((least + Vector2.One) / 2 * Count - new Vector2(room), default, Count);
        // The extra 1 makes the end exclusive after truncation: an edge at 32 with room 0.15 gives
        // 33.15, so column 32 is the last. Off the screen, both bounds clamp to the same edge and
        // nothing is marked.
        var to = Vector2.Clamp((most + Vector2.One) / 2 * Count + new Vector2(room + 1), default, Count);
        for (var row = (int)from.Y; row < (int)to.Y; row++)
        {
            for (var column = (int)from.X; column < (int)to.X; column++)
            {
                ref var tile = ref tiles[row * Across + column];
                tile = tile > kind ? tile : kind;
            }
        }
    }

    /// <summary>Neighbours of one kind make one rectangle.</summary>
    private void AddRuns(int row)
    {
        var line = tiles.AsSpan(row * Across, Across);
        for (int start = 0, end; start < Across; start = end)
        {
            // The index found counts from start; -1 means that the run reaches the row's end.
            end = line[start..].IndexOfAnyExcept(line[start]) is >= 0 and var length ? start + length : Across;
            ReadOnlySpan<PackedVertex> corners = [Corner(start, row), Corner(end, row), Corner(end, row + 1), Corner(start, row + 1)];
            var pages = line[start] switch { Kind.Busy => Busy, Kind.Shaded => Shaded, _ => Calm };
            corners.CopyTo(pages.Add(corners.Length, [0, 1, 2, 0, 2, 3]));
        }
    }
}
