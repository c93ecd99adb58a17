namespace Sixways.Engine;

/// <summary>
/// Which drags pick an item up; the others scroll its list. With <see cref="OutOfRow"/> it comes along at any angle, as soon as the pointer
/// has left the row upwards.
/// </summary>
public enum DragLimit { None, Horizontal, Vertical, Hold, OutOfRow }

/// <summary>An object that the player picks up, carries and drops.</summary>
public class DragItem : Touchable
{
    private const float HoldSeconds = 1, LeastRise = 10, RowRise = 45;

    private static readonly PerApplication<List<DragItem>> InHand = new(() => []);

    [NotCopied] private ScrollView? stoppedView;
    [NotCopied] private HitBox? stoppedBox;
    [NotCopied] private DragItem? carried;
    [NotCopied] private Vector3 homePlace;
    [NotCopied] private int homeIndex;
    [NotCopied] private bool isClone;

    public static IReadOnlyList<DragItem> Carried => InHand.Value;

    public DragLimit Limit { get; set; }
    public bool Interactable { get; set; } = true;

    /// <summary>A copy is carried in the item's place, and destroyed at the release.</summary>
    public bool CloneOnDrag { get; set; }

    /// <summary>The press that began on it, while that lasts. An item that starts a drag its own way sets its <c>Taken</c>.</summary>
    public PointerPress? Press { get; private set; }

    /// <summary>The parent that it was picked up from, or dropped into.</summary>
    [field: NotCopied]
    public SceneObject? Home { get; private set; }

    /// <summary>The list that stands still while the item is carried; the nearest above unless another is named.</summary>
    public ScrollView? ScrollView { get; set; }

    public bool IsCarried => InHand.Value.Contains(this);

    /// <summary>Decides whether the drag that has just begun picks the item up.</summary>
    public virtual void OnDragStart()
    {
        if (!Interactable || !Enabled || Press is not { Taken: false } press || !Allows(press))
            return;
        press.Taken = true;
        StartDragging();
    }

    public virtual void StartDragging()
    {
        if (carried != null)
            return;
        Press?.Taken = true;
        carried = CloneOnDrag ? Object.Copy(Object.Parent).Get<DragItem>()! : this;
        carried.isClone = CloneOnDrag;
        carried.Press = Press;
        carried.OnCarryStart();
    }

    public virtual void OnCarryStart()
    {
        if (IsCarried)
            return;
        InHand.Value.Add(this);
        stoppedView = (ScrollView ?? Object.Above<ScrollView>()) is { Enabled: true } view ? view : null;
        stoppedBox = Object.Get<HitBox>() is { Enabled: true } box ? box : null;
        stoppedView?.Enabled = false;
        stoppedBox?.Enabled = false;
        Object.Get<MoveTween>()?.Enabled = false;
        Object.StopMotions();

        (Home, homePlace, homeIndex) = (Object.Parent, Transform.LocalPosition, Transform.Index);
        if (DragRoot.For(Object) is not { } root)
            return;
        Object.SetParent(root);
        Transform.LocalPosition = Transform.LocalPosition with { Z = 0 };
        ArrangeHome();
    }

    /// <param name="by">In screen units.</param>
    public virtual void OnCarryMove(Vector2 by) => Transform.Position += new Vector3(by, 0);

    /// <param name="surface">The topmost object under the pointer apart from the item's own branch.</param>
    public virtual void OnCarryRelease(SceneObject? surface)
    {
        PutDown(surface?.Above<DropTarget>());
        OnCarryEnd();
    }

    public virtual void OnCarryEnd() { }

    internal override void Pressed(PointerPress press, bool down)
    {
        if (!down && carried is { Dead: false } item)
        {
            new Action<SceneObject?>(item.OnCarryRelease).Call(Interface.At(Pointer.Position, item.Object));
            item.PutDown(null);
        }
        carried = null;
        Press = down ? press : null;
    }

    internal override void DragBegan(PointerPress press) => OnDragStart();

    internal override void Dragged(Vector2 by)
    {
        if (carried.Alive())
            carried.OnCarryMove(by);
    }

    // Not left to callbacks of the component, which derived items replace.
    [StageWork(Stage.Input, order: 1)]
    private static void DropLost()
    {
        for (var i = InHand.Value.Count - 1; i >= 0; i--)
        {
            var item = InHand.Value[i];
            if (!item.Dead && item.Object.ActiveInTree && item.Home is not { ActiveInTree: false } && Pointer.Held)
                continue;
            item.carried = null;
            item.PutDown(null);
        }
    }

    protected override void OnFrame()
    {
        if (Limit == DragLimit.Hold && Press is { IsDrag: false, Seconds: >= HoldSeconds })
            OnDragStart();
        // A slow sideways pull has hardly risen when the drag begins.
        else if (Limit == DragLimit.OutOfRow && Press is { IsDrag: true, Taken: false, Total.Y: >= RowRise })
            OnDragStart();
    }

    private bool Allows(PointerPress press)
    {
        var way = Vector2.Abs(press.Total);
        return Limit switch
        {
            DragLimit.Horizontal => way.X >= way.Y,
            DragLimit.Vertical => way.Y >= way.X,
            DragLimit.Hold => press.Seconds >= HoldSeconds,
            DragLimit.OutOfRow => press.Total.Y > 0 && (way.Y >= way.X || way.Y >= LeastRise),
            _ => true,
        };
    }

    private void PutDown(DropTarget? target)
    {
        if (!InHand.Value.Remove(this))
            return;
        stoppedBox?.Enabled = true;
        if (stoppedView is { } view)
            view.After(0, () => view.Enabled = true);
        if (isClone)
        {
            Object.Destroy();
            return;
        }
        if (target != null)
            Home = target.Into ?? target.Object;
        Object.SetParent(Home);
        if (target == null)
            (Transform.LocalPosition, Transform.Index) = (homePlace, homeIndex);
        else
            Transform.LocalPosition = Transform.LocalPosition with { Z = 0 };
        ArrangeHome();
    }

    private void ArrangeHome()
    {
        if (Home?.Get<Arrangement>() is { Enabled: true } arrangement)
            arrangement.ArrangeSoon();
    }
}

/// <summary>Takes the items that are dropped on its branch.</summary>
public sealed class DropTarget : Component
{
    /// <summary>Their new parent; without one, the target's own object.</summary>
    public SceneObject? Into { get; set; }
}

/// <summary>Holds items while they are carried, clear of the clip of their list.</summary>
public sealed class DragRoot : Component
{
    /// <summary>The root that is nearest to the item in the tree.</summary>
    internal static SceneObject? For(SceneObject item)
    {
        for (var above = item.Parent; above != null; above = above.Parent)
        {
            if (above.Below<DragRoot>() is { Enabled: true } root && !root.Object.IsWithin(item))
                return root.Object;
        }
        return null;
    }
}
