namespace Sixways.Engine;

/// <summary>
/// Makes a few children serve as a long list: one that leaves the view at one end comes back at the other for another index.
/// Indices count to the right, and downwards into the negative.
/// </summary>
public class WrapContent : Component
{
    public int ItemSize { get; set; } = 100;

    /// <summary>When it equals <see cref="MaxIndex"/> the list has no ends.</summary>
    public int MinIndex { get; set; }

    public int MaxIndex { get; set; }

    /// <summary>Leaves out the children that are switched off when the items are gathered.</summary>
    public bool HideInactive { get; set; }

    /// <summary>Switches off the items that are out of view.</summary>
    public bool Cull { get; set; }

    /// <summary>True until it has started; until then, wrapping also fills the items that stay.</summary>
    [field: NotCopied]
    public bool FirstTime { get; set; } = true;

    public List<SceneObject> Items { get; set; } = [];

    /// <summary>Called with an item, its place in <see cref="Items"/> and the index that it now shows.</summary>
    public Action<SceneObject, int, int>? FillItem { get; set; }

    /// <summary>The view above; null when there is none that moves along one axis.</summary>
    public ScrollView? ScrollView => Object.Above<ScrollView>() is { Movement: not Movement.Unrestricted } view ? view : null;

    public bool IsHorizontal => ScrollView is { Movement: Movement.Horizontal };

    /// <summary>What the scroll view shows, in this object's space; right also while the screen is scaled to nothing.</summary>
    protected Box View
    {
        get
        {
            if (ScrollView is not { } view)
                return default;
            var toView = Matrix4x4.Identity;
            for (var o = Object; o != view.Object; o = o.Parent!)
                toView *= Extent.ToParent(o);
            return Matrix4x4.Invert(toView, out var back) ? view.Panel.LocalRect.Placed(back) : default;
        }
    }

    /// <summary>There are items, and all are alive.</summary>
    public bool IsChildrenNormal() => Items.Count > 0 && Items.TrueForAll(Life.Alive);

    /// <summary>Called at every move of the clip once the component has started.</summary>
    public virtual void OnMove(Panel p)
    {
        if (Enabled)
            Wrap();
    }

    public virtual void SortByOrder() => Gather(Object.Children);

    public virtual void SortByName() => Gather(Object.Children.OrderBy(child => child.Name, StringComparer.Ordinal));

    public virtual void ResetPlaces()
    {
        for (var i = 0; i < Items.Count; i++)
        {
            Items[i].Transform.LocalPosition = IsHorizontal ? new(i * ItemSize, 0, 0) : new(0, -i * ItemSize, 0);
            UpdateItem(Items[i], i);
        }
    }

    public virtual void Wrap()
    {
        if (ScrollView is not { } view || Items.Count == 0 || ItemSize <= 0)
            return;
        var axis = new Vector3(view.Axes, 0);
        var (middle, reach) = (Vector2.Dot(View.Centre, view.Axes), Vector2.Dot(View.Size, view.Axes) / 2 + ItemSize);
        var hasEnds = MinIndex != MaxIndex;

        // The items hold a run of neighbouring indices around the middle, which stops at the ends of the data.
        var wanted = (int)MathF.Round(middle / ItemSize - (Items.Count - 1) / 2f);
        var first = hasEnds ? Math.Max(MinIndex, Math.Min(wanted, MaxIndex - Items.Count + 1)) : wanted;
        for (var i = 0; i < Items.Count; i++)
        {
            var item = Items[i];
            var old = IndexOf(item);
            var index = first + ((old - first) % Items.Count + Items.Count) % Items.Count;
            if (hasEnds && index > MaxIndex)
                index = old;
            item.Transform.LocalPosition += axis * (index - old) * ItemSize;
            if (index != old || FirstTime)
                UpdateItem(item, i);
            if (Cull)
                item.Active = Math.Abs(index * ItemSize - middle) < reach;
        }
        view.KeepInside = hasEnds;
        view.UpdateBounds();
    }

    public virtual void UpdateItem(SceneObject item, int place) => FillItem.Call(item, place, IndexOf(item));

    protected override void OnStarted()
    {
        SortByOrder();
        Wrap();
        ScrollView?.Panel.ClipMoved += OnMove;
        FirstTime = false;
    }

    private int IndexOf(SceneObject item) => (int)MathF.Round(item.Transform.LocalPosition[IsHorizontal ? 0 : 1] / ItemSize);

    private void Gather(IEnumerable<SceneObject> children)
    {
        if (ScrollView == null)
            return;
        Items.Clear();
        Items.AddRange(children.Where(child => child.Active || !HideInactive));
        ResetPlaces();
    }
}
