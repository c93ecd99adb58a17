namespace Sixways.Engine;

/// <summary>Puts the origins of its children on equal cells. With the pivot at the top left, the first stands at its own.</summary>
public sealed class Grid : Arrangement
{
    public Vector2 Cell { get; set; } = new(100);

    public float CellWidth
    {
        get => Cell.X;
        set => Cell = Cell with { X = value };
    }

    public float CellHeight
    {
        get => Cell.Y;
        set => Cell = Cell with { Y = value };
    }

    /// <summary>0 is one endless line.</summary>
    public int PerLine { get; set; }

    private protected override void Place(IReadOnlyList<SceneObject> items)
    {
        var endOfFirstLine = PerLine > 0 ? Math.Min(PerLine, items.Count) - 1 : 0;
        var first = CornerOf(Vector2.Max(WayTo(endOfFirstLine), WayTo(items.Count - 1)));
        for (var i = 0; i < items.Count; i++)
        {
            var transform = items[i].Transform;
            transform.LocalPosition = new(first + WayTo(i) * new Vector2(1, -1), transform.LocalPosition.Z);
        }
    }

    private Vector2 WayTo(int index)
    {
        var (column, row) = CellOf(index, PerLine);
        return new Vector2(column, row) * Cell;
    }
}
