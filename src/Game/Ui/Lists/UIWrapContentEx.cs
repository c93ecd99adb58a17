namespace Sixways.Game.Ui;

/// <summary>
/// Lets a few copies stand for a long list of lines. Copy n shows the indices that leave n when divided by the number of copies,
/// so only those that come into view are moved and filled. Each copy is named after its index.
/// </summary>
public sealed class UIWrapContentEx : WrapContent
{
    private const int Unused = -1;

    private readonly List<int> shown = [];

    /// <summary>From one item to the next, to the right and downwards.</summary>
    public Vector2 Cell { get; set; }

    public int PerLine { get; set; } = 1;

    public int Count { get; set; }

    public int Lines => (Count + PerLine - 1) / PerLine;

    public float Step => IsHorizontal ? Cell.X : Cell.Y;

    /// <summary>The copies in use, by their indices.</summary>
    public IReadOnlyList<SceneObject> GetList() =>
        [.. Enumerable.Range(0, shown.Count).Where(slot => shown[slot] != Unused).OrderBy(slot => shown[slot]).Select(slot => Items[slot])];

    /// <summary>Null while the index is far out of view.</summary>
    public SceneObject? GetItemObj(int index) => index >= 0 && shown.IndexOf(index) is >= 0 and var slot ? Items[slot] : null;

    public void Add(SceneObject copy)
    {
        Items.Add(copy);
        shown.Add(Unused);
    }

    public override void Wrap() => Lay(refill: false);

    /// <summary>Fills every copy anew.</summary>
    public override void ResetPlaces() => Lay(refill: true);

    public override void UpdateItem(SceneObject item, int place) => FillItem.Call(item, place, shown[place]);

    /// <summary>The list has laid the copies out already.</summary>
    protected override void OnStarted() => FirstTime = false;

    private void Lay(bool refill)
    {
        if (Items.Count == 0)
            return;
        var lines = (Items.Count + PerLine - 1) / PerLine;
        var middle = (IsHorizontal ? View.Centre.X : -View.Centre.Y) / Step;
        var first = PerLine * Math.Max(0, Math.Min((int)MathF.Round(middle - (lines - 1) / 2f), Lines - lines));
        for (var index = first; index < first + Items.Count; index++)
        {
            var (slot, wanted) = (index % Items.Count, index < Count ? index : Unused);
            var moves = shown[slot] != wanted;
            if (moves)
                Assign(slot, wanted);
            if (wanted != Unused && (moves || refill))
                UpdateItem(Items[slot], slot);
        }
    }

    private void Assign(int slot, int index)
    {
        var item = Items[slot];
        shown[slot] = index;
        item.Name = index == Unused ? "unused" : index.ToString();
        item.Active = index != Unused;
        // A copy that is still flying in would be drawn back to its old place.
        item.Get<MoveTween>()?.Destroy();
        var (line, place) = Math.DivRem(index, PerLine);
        item.Transform.LocalPosition = new((IsHorizontal ? new Vector2(line, -place) : new(place, -line)) * Cell, 0);
    }
}
