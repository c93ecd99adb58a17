namespace Sixways.Engine;

/// <summary>Whether items run to the right and then into the next row, or downwards and then into the next column.</summary>
public enum Flow { Horizontal, Vertical }

/// <summary>By the order of the children, or by their names compared as text.</summary>
public enum Sort { Order, Name }

/// <summary>What grids and tables share: they place their children when they start and when they are asked to.</summary>
public abstract class Arrangement : Component
{
    private static readonly PerApplication<List<(Arrangement Asking, int Level)>> Waiting = new(() => []);

    [NotCopied] private bool waits;

    public Flow Flow { get; set; }

    /// <summary>The point of the whole that lies at the origin.</summary>
    public Pivot Pivot { get; set; }

    public Sort Sort { get; set; }
    public bool SkipHidden { get; set; } = true;

    /// <summary>By this the tutorial finds its targets in a container.</summary>
    public string GuideTag { get; set; } = "";

    /// <summary>The children in the order of their places.</summary>
    public IReadOnlyList<SceneObject> Items
    {
        get
        {
            var items = Object.Children.Where(child => child.Active || !SkipHidden);
            return [.. Sort == Sort.Name ? items.OrderBy(child => child.Name, StringComparer.Ordinal) : items];
        }
    }

    public void Arrange()
    {
        waits = false;
        if (Dead)
            return;
        if (Items is { Count: > 0 } items)
            Place(items);
        Object.Above<ScrollView>()?.UpdateBounds();
    }

    /// <summary>Arranges in this frame's layout stage, inner containers first.</summary>
    public void ArrangeSoon()
    {
        if (waits)
            return;
        waits = true;
        var level = 0;
        for (var above = Object.Parent; above != null; above = above.Parent)
            level++;
        Waiting.Value.Add((this, level));
    }

    public void HideAll()
    {
        foreach (var child in Object.ChildArray)
            child.Active = false;
    }

    protected override void OnStarted()
    {
        Arrange();
        // Children start after their parent, and may change their size or hide as they do.
        if (this is Table)
            ArrangeSoon();
    }

    private protected abstract void Place(IReadOnlyList<SceneObject> items);

    /// <summary>Column and row of an item; 0 items a line is one endless line.</summary>
    private protected (int Column, int Row) CellOf(int index, int perLine)
    {
        var (line, place) = perLine > 0 ? Math.DivRem(index, perLine) : (0, index);
        return Flow == Flow.Horizontal ? (place, line) : (line, place);
    }

    /// <summary>Where the upper left corner of a whole of this size lies.</summary>
    private protected Vector2 CornerOf(Vector2 whole) => (Vector2.UnitY - Pivot.Shares()) * whole;

    [StageWork(Stage.Layout)]
    private static void ArrangeWaiting()
    {
        var waiting = Waiting.Value;
        waiting.Sort(static (a, b) => b.Level.CompareTo(a.Level));
        foreach (var (asking, _) in waiting)
        {
            if (asking.waits && asking.Enabled)
                asking.Arrange();
            asking.waits = false;
        }
        waiting.Clear();
    }
}
