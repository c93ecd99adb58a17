namespace Sixways.Engine;

/// <summary>Lines its children up by their measured sizes: each column as wide, and each row as high, as its largest.</summary>
public sealed class Table : Arrangement
{
    /// <summary>Items a line; 0 is one endless line.</summary>
    public int Columns { get; set; }

    /// <summary>The room between two columns and between two rows.</summary>
    public Vector2 Gap { get; set; }

    /// <summary>Where an item stands in a cell that is larger than itself.</summary>
    public Pivot Align { get; set; } = Pivot.Left;

    private protected override void Place(IReadOnlyList<SceneObject> items)
    {
        var boxes = items.Select(item => Extent.Of(item) ?? Box.Around(item.Transform.LocalPosition.AsVector2(), Vector2.Zero)).ToArray();
        var cells = items.Select((_, index) => CellOf(index, Columns)).ToArray();
        var lefts = Edges(cells.Select((cell, index) => (cell.Column, boxes[index].Width)), Gap.X);
        var tops = Edges(cells.Select((cell, index) => (cell.Row, boxes[index].Height)), Gap.Y);
        var corner = CornerOf(new Vector2(lefts[^1], tops[^1]) - Gap);
        for (var i = 0; i < items.Count; i++)
        {
            var (column, row) = cells[i];
            var cell = Box.Between(new(lefts[column], Gap.Y - tops[row + 1]), new(lefts[column + 1] - Gap.X, -tops[row]));
            var place = corner + cell.Min + (cell.Size - boxes[i].Size) * Align.Shares();
            items[i].Transform.LocalPosition += new Vector3(place - boxes[i].Min, 0);
        }
    }

    /// <summary>Where each column or row begins, and where one more would.</summary>
    private static List<float> Edges(IEnumerable<(int Line, float Size)> sizes, float gap)
    {
        List<float> edges = [0];
        foreach (var line in sizes.GroupBy(item => item.Line, item => item.Size))
            edges.Add(edges[^1] + line.Max() + gap);
        return edges;
    }
}
