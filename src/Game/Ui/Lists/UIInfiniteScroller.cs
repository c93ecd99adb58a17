namespace Sixways.Game.Ui;

/// <summary>
/// The content of a scroll view: so many items of one size, each made when it comes near the view and destroyed when it has left.
/// The first and the last always exist, so that the view knows its extent.
/// </summary>
public sealed class UIInfiniteScroller : Component
{
    /// <summary>The scroll view's object, and an item that carries a <see cref="UIInfiniteItem"/>.</summary>
    public SceneObject panel = null!, itemTemplate = null!;
    public int total = 100;

    /// <summary>How many items exist from the scroll position on.</summary>
    public int bundle = 3;
    public float cellWidth = 102, cellHeight = 102;

    /// <summary>How much further below a vertical list an item may lie before it goes.</summary>
    public float softness;
    public Arrangement arrangement;
    public OnItemHandler? onAddItemEventHandler, onDragDelItemEventHandler;

    private SceneObject?[] itemList = [];

    public delegate void OnItemHandler(SceneObject item, int index);

    public enum Arrangement { Horizontal, Vertical }

    private bool IsVertical => arrangement == Arrangement.Vertical;

    private float Cell => IsVertical ? cellHeight : cellWidth;

    private Vector3 Step => IsVertical ? new(0, -cellHeight, 0) : new(cellWidth, 0, 0);

    /// <summary>How far the view has gone from the first item.</summary>
    private float Scrolled => IsVertical ? panel.Transform.LocalPosition.Y + Transform.LocalPosition.Y : -panel.Transform.LocalPosition.X;

    /// <summary>Drops all items and begins anew with <see cref="total"/> of them.</summary>
    public void Reposition(bool bReStart = true)
    {
        foreach (var item in Object.Children.Where(child => child.Active))
            item.Destroy();
        var box = Object.GetOrAdd<HitBox>();
        box.Size = IsVertical ? new(cellWidth, cellHeight * total, 1) : new(cellWidth * total, cellHeight, 1);
        box.Centre = Step * (total - 1) / 2;
        itemList = new SceneObject?[Math.Max(0, total)];
        AddItem(0);
        AddItem(total - 1);
        if (bReStart)
            panel.Get<ScrollView>()!.Reset();
    }

    public void Clear()
    {
        total = 0;
        Reposition();
    }

    /// <summary>Does nothing for an item that exists, or beyond the list.</summary>
    public void AddItem(int seq)
    {
        if (seq < 0 || seq >= itemList.Length || itemList[seq].Alive())
            return;
        var item = itemList[seq] = itemTemplate.Copy(Object);
        item.Active = true;
        item.Transform.LocalPosition = Step * seq;
        onAddItemEventHandler?.Invoke(item, seq);
        item.Name = $"item_{seq}";
        item.Get<UIInfiniteItem>()!.Join(this, seq);
    }

    /// <summary>Both making and destroying ask this, so no item is made only to go again in the same place.</summary>
    internal bool Keeps(int seq)
    {
        var ahead = seq * Cell - Scrolled;
        return seq == 0 || seq == itemList.Length - 1 || (ahead >= -Cell && ahead <= Cell * bundle + (IsVertical ? softness : 0));
    }

    protected override void OnFrame()
    {
        var first = (int)(IsVertical ? MathF.Floor(Scrolled / Cell) : MathF.Ceiling(Scrolled / Cell));
        for (var seq = first - 1; seq < first + bundle; seq++)
        {
            if (Keeps(seq))
                AddItem(seq);
        }
    }
}
