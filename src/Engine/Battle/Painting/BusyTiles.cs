namespace Sixways.Engine.Battle;

/// <summary>
/// Splits the picture into the tiles that figures or their shadows touch and the calm rest, which is much cheaper to draw.
/// </summary>
internal sealed class BusyTiles
{
    private const int Across = 64, Down = 36;

    /// <summary>For outlines and the soft edges of shadows, in tiles.</summary>
    private const float Room = 0.9f;

    private static readonly Vector2 Count = new(Across, Down);

    private readonly bool[] isBusy = new bool[Across * Down];

    public VertexPages Busy { get; } = new();

    public VertexPages Calm { get; } = new();

    public void Split(List<Figure> figures, in StageView view, Vector3 sun)
    {
        Array.Clear(isBusy);
        foreach (var figure in figures)
            Mark(figure, view, sun / sun.Y);
        Busy.Clear();
        Calm.Clear();
        for (var row = 0; row < Down; row++)
            AddRuns(row);
        Busy.Upload();
        Calm.Upload();
    }

    private static PackedVertex Corner(int column, int row) => new(new(new Vector2(column, row) / Count * 2 - Vector2.One, 0), 0, 0, 0u);

    private void Mark(in Figure figure, in StageView view, Vector3 toSun)
    {
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var (bone, corner) in figure.Mesh.Hull)
        {
            var place = Vector3.Transform(Vector3.Transform(corner, figure.Bones[bone]), figure.Placement);
            var (seen, shadow) = (view.Project(place), view.Project(place - toSun * place.Y));
            least = Vector2.Min(least, Vector2.Min(seen, shadow));
            most = Vector2.Max(most, Vector2.Max(seen, shadow));
        }
        var from = Vector2.Clamp((least + Vector2.One) / 2 * Count - new Vector2(Room), default, Count);
        var to = Vector2.Clamp((most + Vector2.One) / 2 * Count + new Vector2(Room + 1), default, Count);
        for (var row = (int)from.Y; row < (int)to.Y && from.X < to.X; row++)
            isBusy.AsSpan(row * Across + (int)from.X, (int)to.X - (int)from.X).Fill(true);
    }

    /// <summary>Neighbours of one kind make one rectangle.</summary>
    private void AddRuns(int row)
    {
        var tiles = isBusy.AsSpan(row * Across, Across);
        for (int start = 0, end; start < Across; start = end)
        {
            end = tiles[start..].IndexOf(!tiles[start]) is >= 0 and var length ? start + length : Across;
            ReadOnlySpan<PackedVertex> corners = [Corner(start, row), Corner(end, row), Corner(end, row + 1), Corner(start, row + 1)];
            corners.CopyTo((tiles[start] ? Busy : Calm).Add(corners.Length, [0, 1, 2, 0, 2, 3]));
        }
    }
}
