namespace Sixways.Engine;

/// <summary>On the content of a scroll view: after every drag it moves the nearest child to the view's middle.</summary>
public class CentreOnChild : Component
{
    /// <summary>The wheel turns one page in this time, however many notches it reports.</summary>
    private const float WheelPause = .2f;

    [NotCopied] private ScrollView? joined;
    [NotCopied] private Vector2? dragStart;
    [NotCopied] private double nextTurn;

    public event Action<SceneObject>? CentredOn;
    public event Action? Finished;

    public float Strength { get; set; } = 8;

    /// <summary>A drag of at least this length moves on to the next child even if the old one is still the nearest; 0 for never.</summary>
    public float NextPage { get; set; }

    [field: NotCopied]
    public SceneObject? Centred { get => field.Alive() ? field : null; private set; }

    /// <summary>The view above, which calls <see cref="OnDragFinished"/> from the first time that this is read.</summary>
    public ScrollView? ScrollView
    {
        get
        {
            if (joined != null || Object.Above<ScrollView>() is not { } view)
                return joined;
            view.PageBy(this);
            view.DragStarted += NoteDragStart;
            view.DragFinished += FinishDrag;
            return joined = view;
        }
    }

    private List<SceneObject> Pages => [.. (Object.Get<Grid>()?.Items ?? Object.Children).Where(child => child.Active)];

    /// <summary>Centres the child that is nearest to the middle, or its neighbour after a drag beyond <see cref="NextPage"/>.</summary>
    public virtual void Recentre()
    {
        var pages = Pages;
        if (ScrollView is not { } view || pages.MinBy(page => WayToMiddle(view, page).Length()) is not { } nearest)
            return;
        var dragged = view.Transform.LocalPosition.AsVector2() - dragStart ?? default;
        dragStart = null;
        if (NextPage > 0 && nearest == Centred && dragged.Length() > NextPage)
        {
            var ahead = pages.Where(page => page != nearest && Vector2.Dot(WayToMiddle(view, page), dragged) > 0);
            nearest = ahead.MinBy(page => WayToMiddle(view, page).Length()) ?? nearest;
        }
        SpringTo(nearest);
    }

    public virtual void CentreOn(SceneObject child) => SpringTo(child);

    public virtual void OnDragFinished() => Recentre();

    internal void Turn(int by)
    {
        var pages = Pages;
        var next = Math.Max(0, pages.IndexOf(Centred!)) + by;
        if (Clock.SinceStart < nextTurn || next < 0 || next >= pages.Count)
            return;
        nextTurn = Clock.SinceStart + WheelPause;
        CentreOn(pages[next]);
    }

    protected override void OnActivated() => _ = ScrollView;

    protected override void OnStarted()
    {
        if (Centred != null)
            return;
        if (Object.Get<Grid>() is { Enabled: true } grid)
            grid.Arrange();
        Recentre();
    }

    private static Vector2 WayToMiddle(ScrollView view, SceneObject page)
    {
        var place = Vector3.Zero;
        for (var o = page; o != null && o != view.Object; o = o.Parent)
            place = Vector3.Transform(place, Extent.ToParent(o));
        return (view.Panel.LocalRect.Centre - place.AsVector2()) * view.Transform.LocalScale.AsVector2() * view.Axes;
    }

    private void SpringTo(SceneObject child)
    {
        if (ScrollView is not { } view || !child.Alive())
            return;
        Centred = child;
        view.SpringTo(view.Transform.LocalPosition + new Vector3(WayToMiddle(view, child), 0), Strength, ReportFinished);
        CentredOn.Call(child);
    }

    private void ReportFinished() => Finished.Call();

    private void NoteDragStart() => dragStart = joined!.Transform.LocalPosition.AsVector2();

    private void FinishDrag()
    {
        if (Enabled)
            OnDragFinished();
    }
}
