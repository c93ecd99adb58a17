/*
 * Flattens the object tree into sorted lists for drawing and for finding what a touch reaches. Now
 * compares the tree's version with the last one seen and, if it differs, walks the tree again:
 * Enter handles an object's panel and widgets before its children, ListOthers the rest after them.
 * Drawables and cameras wait in a separate list until the walk is over, because their place may
 * depend on a widget anywhere in the tree. Both lists are then sorted back to front, so touch
 * searches run from the end.
 */
namespace Sixways.Engine;

/// <summary>
/// What the interface shows and what takes touches, back to front. It is rebuilt only when the tree or a depth has changed.
/// </summary>
internal sealed class InterfaceOrder
{
    /// <summary>One widget, box, mesh or camera with all that decides its place.</summary>
    public readonly record struct Entry(Component Item, Panel? Panel, int Depth, int TreeIndex, int Steps = 0, int Fade = -1);

    /// <summary>What a branch takes over from above.</summary>
    private readonly record struct Inherited(bool Shown, Panel? Panel, int Depth, int Fade, bool Rests = false);

    private static readonly PerApplication<InterfaceOrder> Kept = new(() => new());

    private readonly List<Entry> touched = [];
    private readonly List<Entry> placed = [];
    private int version = -1;
    private int objects;

    public static InterfaceOrder Now => Kept.Value.Refreshed();

    /// <summary>
    /// The same list is emptied and refilled at each rebuild, so its content holds only until the
    /// tree changes.
    /// </summary>
    public List<Entry> Drawn { get; } = [];

    /// <summary>Panels and widgets, parents first, each with the number of the one above it.</summary>
    public List<(IFading Own, int Above)> Fades { get; } = [];

    public HitBox? BoxAt(Vector2 point, SceneObject? except = null)
    {
        for (var i = touched.Count - 1; i >= 0; i--)
        {
            // A box in the excepted branch is passed over, and the search goes on with what lies
            // behind it.
            if (touched[i].Item is HitBox box && Reaches(touched[i], point) && (except == null || !box.Object.IsWithin(except)))
                return box;
        }
        return null;
    }

    /// <summary>The scroll view that a touch belongs to, also where it falls between the rows.</summary>
    public ScrollView? ViewAt(Vector2 point)
    {
        for (var i = touched.Count - 1; i >= 0; i--)
        {
            // The frontmost entry reached decides alone: if it has no scroll view above it, the
            // answer is null, even when one lies further back.
            if (Reaches(touched[i], point))
                return touched[i].Item.Object.Above<ScrollView>();
        }
        return null;
    }

    private static bool Reaches(in Entry entry, Vector2 point)
    {
        // An entry that is no box is a scroll view, and ListOthers adds those only with a panel,
        // so Panel is not null here.
        var covers = entry.Item is HitBox box ? box.Covers(point) : entry.Panel!.Clips;
        // Comparing with false lets null pass: without a panel or a clip area nothing limits the
        // touch.
        return covers && entry.Panel?.WorldClip?.Contains(point) != false;
    }

    private static int Compare(Entry a, Entry b)
    {
        if (a.Panel != b.Panel)
            return Rank(a.Panel).CompareTo(Rank(b.Panel));
        // At equal depth the later object in the tree lies in front. Steps sort things placed
        // around one widget, and Serial settles ties, as List.Sort is not stable.
        return (a.Depth, a.TreeIndex, a.Steps, a.Item.Serial).CompareTo((b.Depth, b.TreeIndex, b.Steps, b.Item.Serial));
    }

    /// <summary>
    /// Things without a panel rank as (0, 0, 0), so they lie in front of panels with a negative
    /// sorting order.
    /// </summary>
    private static (int, int, int) Rank(Panel? panel) => panel == null ? default : (panel.SortingOrder, panel.Depth, panel.Serial);

    private InterfaceOrder Refreshed()
    {
        if (version == SceneObject.TreeVersion)
            return this;
        version = SceneObject.TreeVersion;
        objects = 0;
        Drawn.Clear();
        Fades.Clear();
        touched.Clear();
        placed.Clear();
        // Nothing is shown until an object sets the UI layer itself; -1 means that no fade lies
        // above.
        foreach (var top in World.Current.Tops.Live)
            Walk(top, new Inherited(false, null, 0, -1));
        foreach (var camera in Camera.Active)
        {
            if (camera is { ActiveAndEnabled: true, Place: { } place } && place.Anchor.Object.Layer == Layers.UI)
                placed.Add(new Entry(camera, null, 0, 0));
        }
        // This has to follow the walk, which gives the widgets the TreeIndex that is read here.
        foreach (var entry in placed)
            Drawn.Add(AtItsPlace(entry));
        Drawn.Sort(Compare);
        touched.Sort(Compare);
        return this;
    }

    /// <summary>Returns the least depth of the branch's widgets in this panel: the depth of a box without a widget.</summary>
    private int? Walk(SceneObject o, Inherited state)
    {
        if (!o.ActiveInTree)
            return null;
        var index = ++objects;
        var outerPanel = state.Panel;
        var ownDepth = Enter(o, index, ref state);
        var least = ownDepth;
        foreach (var child in o.LiveChildren)
        {
            // Comparing with null yields false, so the negated form also accepts the first depth
            // found: null, then 5, 3 and 4 leaves 3.
            if (Walk(child, state) is { } depth && !(least <= depth))
                least = depth;
        }
        // This comes after the children, since a box without its own widget takes the least depth
        // among them, and failing that the inherited one.
        if (state.Shown && state.Panel is not { Enabled: false })
            ListOthers(o, new Entry(null!, state.Panel, ownDepth ?? least ?? state.Depth, index), state.Rests);
        // Depths count only within one panel, so a branch that opens its own reports none to its
        // parent.
        return state.Panel == outerPanel ? least : null;
    }

    private int? Enter(SceneObject o, int index, ref Inherited state)
    {
        if (o.OwnLayer != null)
            state = state with { Shown = o.OwnLayer == Layers.UI };
        // A new panel starts again at depth 0. Resting passes down to everything below, even
        // through panels that do not rest themselves.
        if (o.Get<Panel>() is { } panel)
            state = new(state.Shown, panel, 0, AddFade(panel, state.Fade), state.Rests || panel.Resting);
        int? depth = null;
        foreach (var component in o.Components)
        {
            if (component is not Widget widget)
                continue;
            // A disabled widget is not drawn, but still gives its depth to boxes on the object. Of
            // several widgets the last one counts.
            depth = widget.Depth;
            widget.TreeIndex = index;
            state = state with { Depth = widget.Depth, Fade = AddFade(widget, state.Fade) };
            if (widget.Enabled && state.Shown && state.Panel is not { Enabled: false })
                Drawn.Add(new Entry(widget, state.Panel, widget.Depth, index, Fade: state.Fade));
        }
        return depth;
    }

    private int AddFade(IFading own, int above)
    {
        Fades.Add((own, above));
        return Fades.Count - 1;
    }

    private void ListOthers(SceneObject o, Entry here, bool rests)
    {
        foreach (var component in o.Components)
        {
            // Drawables are listed before resting is considered: a resting panel stays visible and
            // only takes no touches.
            if (component is Drawable { Enabled: true })
                placed.Add(here with { Item = component });
            else if (rests)
                continue;
            else if (component is HitBox { Enabled: true })
                touched.Add(here with { Item = component });
            else if (component is ScrollView { Enabled: true } && here.Panel?.Object == o)
                touched.Add(here with { Item = component, Depth = int.MinValue });
        }
    }

    private static Entry AtItsPlace(Entry entry)
    {
        // Without a living anchor the thing goes to the front of the panel it was found in.
        if (entry.Item.Object.Place is not { Anchor: var anchor, Steps: var steps } || !anchor.Alive())
            return entry with { Depth = int.MaxValue, TreeIndex = 0 };
        var panel = anchor.Object.Above<Panel>();
        // Near a widget, the thing shares its depth and tree index, and the widget itself has 0
        // steps: -1 lies just behind it, 1 just in front. Otherwise the sign of the steps picks
        // the back or front of the whole panel.
        return anchor is Widget widget && steps < Place.WholePanel
            ? new Entry(entry.Item, panel, widget.Depth, widget.TreeIndex, steps)
            : new Entry(entry.Item, panel, steps < 0 ? int.MinValue : int.MaxValue, 0, steps);
    }
}
