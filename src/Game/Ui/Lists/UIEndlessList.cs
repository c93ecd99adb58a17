namespace Sixways.Game.Ui;

/// <summary>
/// A scrolling list or grid of any length. Its box is what it shows; its first child is the pattern of a row and stands where the first
/// row shall. Only the rows that can be seen exist, so a row is filled anew from its data each time and remembers nothing.
/// </summary>
public sealed class UIEndlessList : Widget
{
    private const float SoftEdge = 8, Unseen = 12;

    /// <summary>Shown while the list has no rows.</summary>
    public SceneObject? empty;

    private UIWrapContentEx? wrap;
    private SceneObject preBuildObj = null!;
    private Widget extent = null!;
    private ListEnds? ends;
    private int openedAt = -1;
    private Action<SceneObject, int>? onInitItem;

    /// <summary>From one row to the next, to the right and downwards.</summary>
    public Vector2 Cell { get; set; } = new(101);

    public int PerLine { get; set; } = 1;

    public Movement Movement { get; set; } = Movement.Vertical;

    /// <summary>Rows that do not fill the list stand in its middle, and so does a single row that isn't full.</summary>
    public bool Centred { get; set; }

    /// <summary>The window that it stands in ends below the last row, or below what is shown without any.</summary>
    public bool EndsWindow { get; set; }

    public int Count => Wrap.Count;

    public ScrollView ScrollView => Wrap.ScrollView!;

    /// <summary>The rows that exist now, in the order of their data.</summary>
    public IReadOnlyList<SceneObject> Rows => Wrap.GetList();

    private UIWrapContentEx Wrap => wrap ??= Build();

    private bool IsHorizontal => Movement == Movement.Horizontal;

    /// <summary>How high the rows are together, or what stands in for them.</summary>
    public int UsedHeight => Count == 0 && empty?.Get<Widget>() is { } standIn
        ? standIn.Height
        : (int)Cell.Y * Math.Max(1, (Count + PerLine - 1) / PerLine);

    /// <summary>The way that the rows run.</summary>
    private Vector2 Onwards => IsHorizontal ? Vector2.UnitX : -Vector2.UnitY;

    private float ViewLength => IsHorizontal ? Width : Height;

    /// <summary>From the start of the view to the middle of the first row; as much is left behind the last.</summary>
    private float Margin => Vector2.Dot(preBuildObj.Transform.LocalPosition.AsVector2() - LocalRect.Centre, Onwards) + ViewLength / 2;

    private float Length => 2 * Margin + Math.Max(0, Wrap.Lines - 1) * Wrap.Step;

    /// <summary>Shows these data and stays where it was scrolled to, so a screen may call it at every redraw.</summary>
    public void Show<TRow, TData>(IReadOnlyList<TData> data, Action<TRow, TData> fill) where TRow : Component
    {
        // The caller's list may change before it draws again, while the player scrolls on.
        TData[] kept = [.. data];
        onInitItem = (row, index) => fill(row.Get<TRow>()!, kept[index]);
        UpdateCount(kept.Length);
    }

    /// <summary>The same with empty slots behind the data, which get null. They fill the last line; without data there are none.</summary>
    /// <param name="least">How many slots there are at least, the filled ones included.</param>
    public void ShowSlots<TRow, TData>(IReadOnlyList<TData> data, int least, Action<TRow, TData?> fill)
        where TRow : Component where TData : class
    {
        var slots = data.Count == 0 ? 0 : Math.Max(least, (data.Count + PerLine - 1) / PerLine * PerLine);
        Show([.. Enumerable.Range(0, slots).Select(data.At)], fill);
    }

    /// <summary>Shows so many rows from the start; the callback gets a row and the index that it shall show.</summary>
    public void Init(Action<SceneObject, int> onInitItem, int realCount)
    {
        this.onInitItem = onInitItem;
        Reposition(realCount);
    }

    /// <summary>A new count, and back to the start.</summary>
    public void Reposition(int realCount)
    {
        Wrap.Count = 0;
        ToStart();
        UpdateCount(realCount);
    }

    /// <summary>A new count; the list stays where it is, as far as its new end allows.</summary>
    public void UpdateCount(int count)
    {
        Wrap.Count = count;
        var needed = Math.Min(count, ((int)MathF.Ceiling(ViewLength / Wrap.Step) + 1) * Wrap.PerLine);
        while (Wrap.Items.Count < needed)
            Wrap.Add(preBuildObj.Copy(Wrap.Object));
        var slack = Centred && !EndsWindow ? Math.Max(0, ViewLength - Length) / 2 : 0;
        var aside = Centred && !IsHorizontal && count < PerLine ? (PerLine - count) * Cell.X / 2 : 0;
        Wrap.Transform.LocalPosition = preBuildObj.Transform.LocalPosition + new Vector3(Onwards * slack + Vector2.UnitX * aside, 0);
        extent.Size = IsHorizontal ? new(Length, 1) : new(1, Length);
        extent.Transform.LocalPosition = new(LocalRect.Centre + Onwards * (Length - ViewLength) / 2, 0);
        empty?.Active = count == 0;
        UpdateItem();
        if (Scrolled > Math.Max(0, Length - ViewLength) + Wrap.Step)
            ScrollTo(Scrolled);
        ScrollView.UpdateBounds();
        DrawEnds();
        if (EndsWindow)
            Object.Parent!.Get<Block>()!.EndAt(this, UsedHeight, empty);
    }

    /// <summary>Fills the rows again, as when another one is chosen.</summary>
    public void UpdateItem() => Wrap.ResetPlaces();

    public void ToStart()
    {
        openedAt = -1;
        ScrollTo(0);
    }

    /// <summary>
    /// The row that the player wants to see first, such as his own; below 0 for none. The list goes there when it has opened and when that
    /// has become another one, and otherwise stays where it was scrolled to.
    /// </summary>
    public void OpenAt(int index)
    {
        if (index == openedAt)
            return;
        openedAt = index;
        if (index >= 0)
            RepositionNow(index);
    }

    /// <summary>Scrolls as little as it takes for a row to be seen whole, clear of the list's ends.</summary>
    public void RepositionNow(int index)
    {
        var start = index / Wrap.PerLine * Wrap.Step;
        ScrollTo(Math.Min(start - ListEnds.Length, Math.Max(Scrolled, start + 2 * Margin + ListEnds.Length - ViewLength)));
    }

    /// <summary>The row that shows an index; null while that is far out of view.</summary>
    public SceneObject? GetItemObj(int index) => Wrap.GetItemObj(index);

    protected override void OnCreated()
    {
        base.OnCreated();
        _ = Wrap;
    }

    private void DrawEnds()
    {
        var left = Length - ViewLength - Scrolled;
        var (before, after) = (Count > 0 && Scrolled > Unseen, Count > 0 && left > Unseen);
        if (before || after)
            ends ??= ListEnds.Of(Object, ScrollView);
        ends?.Show(before, after);
    }

    private float Scrolled => Vector2.Dot(ScrollView.Panel.ClipOffset, Onwards);

    private void ScrollTo(float way)
    {
        way = Math.Clamp(way, 0, Math.Max(0, Length - ViewLength));
        ScrollView.Halt();
        ScrollView.MoveBy(new(Onwards * (Scrolled - way), 0));
    }

    private UIWrapContentEx Build()
    {
        preBuildObj = Object.Children[0];
        preBuildObj.Active = false;
        // A list in a copied row brings the view of its pattern along.
        Object.Child("view")?.DestroyNow();
        Object.Child("ends")?.DestroyNow();
        var view = SceneObject.Create("view", Object);
        var panel = view.Add<Panel>();
        panel.Depth = (Object.Above<Panel>()?.Depth ?? 0) + 1;
        panel.Clip = new(LocalRect.Centre.X, LocalRect.Centre.Y, Width, Height);
        panel.Soft = Vector2.Abs(Onwards) * SoftEdge;
        view.Add<ScrollView>().Movement = Movement;
        extent = SceneObject.Create("extent", view).Add<Widget>();
        extent.Size = Vector2.Zero;
        var rows = SceneObject.Create("rows", view).Add<UIWrapContentEx>();
        (rows.Cell, rows.PerLine) = (Cell, Math.Max(1, PerLine));
        rows.FillItem = (row, _, index) => onInitItem.Call(row, index);
        panel.ClipMoved += rows.OnMove;
        panel.ClipMoved += _ => DrawEnds();
        return rows;
    }
}
