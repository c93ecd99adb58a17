/*
 * Follows the pointer once per input stage and turns its state into calls on the Touchable
 * controls of the object under it. Begin, Continue and End carry one press: the controls found at
 * its start hear its drags and its release, wherever the pointer has gone by then. A scroll view
 * under the press moves along until a control marks the press as taken. Click serves clicks by
 * pointer and by code alike.
 */
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Takes presses, drags, releases, clicks and the wheel to their controls.</summary>
internal sealed class TouchRouter
{
    /// <summary>
    /// Measured in a straight line from the start: a total of (6, 8) is just enough. A drag stays
    /// one even if the pointer returns, and so never ends in a click.
    /// </summary>
    private const float DragDistance = 10;

    private static readonly PerApplication<TouchRouter> Kept = new(() => new());

    /// <summary>
    /// Objects whose click is still running. A handler that clicks its own object again gets
    /// nothing, so it can't loop; clicking another object works.
    /// </summary>
    private readonly HashSet<SceneObject> clicking = [];
    /// <summary>
    /// Filled by Begin and emptied by End. A control disabled in between still hears the release.
    /// </summary>
    private readonly List<Touchable> hearing = [];
    private PointerPress? press;
    private SceneObject? hovered;
    private ScrollView? view;
    private bool mayClick;
    private MouseCursor cursor;

    public static TouchRouter Current => Kept.Value;

    public void Click(SceneObject o, bool byCode, string? data = null)
    {
        var listener = o.Get<ClickListener>();
        if (listener is { Rests: true } || !clicking.Add(o))
            return;
        if (listener != null && data != null)
            listener.GuideData = data;
        // The controls answer before the listener's handlers run, and before RunClick starts the
        // cool-down.
        foreach (var component in o.Components)
        {
            if (component is Touchable { Enabled: true } control)
                Tell(control, (byCode, data), static (control, click) => control.Clicked(click.byCode, click.data));
        }
        if (listener is { Enabled: true })
            listener.RunClick();
        clicking.Remove(o);
    }

    [StageWork(Stage.Input)]
    private static void Route() => Current.Step();

    private static void Tell<T>(Touchable control, T value, Action<Touchable, T> call)
    {
        try
        {
            // A control told earlier may have destroyed this one. A fault is logged here, so that
            // the remaining controls still hear the call.
            if (control.Alive())
                call(control, value);
        }
        catch (Exception fault)
        {
            Log.Fault(fault, control);
        }
    }

    private void TellAll<T>(T value, Action<Touchable, T> call)
    {
        foreach (var control in hearing)
            Tell(control, value, call);
    }

    private void Step()
    {
        var under = Interface.At(Pointer.Position);
        Pointer.OverInterface = under != null;
        if (Pointer.Pressed)
            Begin(under);
        else if (press != null)
            Continue(press, under);

        if (Pointer.Wheel != 0 && press == null)
            InterfaceOrder.Now.ViewAt(Interface.PointerPoint)?.ForWheel()?.Roll(Pointer.Wheel);
        // Comes last, so that a cool-down begun by this step's click ends the hovering at once.
        Hover(press is { IsDrag: true } || under?.Get<ClickListener>() is { Rests: true } ? null : under);
    }

    private void Begin(SceneObject? target)
    {
        press = new PointerPress { Target = target };
        view = InterfaceOrder.Now.ViewAt(Interface.PointerPoint);
        if (Keys.Focus is Input typing && typing.Object != target)
            typing.Focused = false;

        // A press that only stops a flying list does not choose the row that happens to pass.
        mayClick = view?.Catch() != true;
        // The view is kept even so: a drag that starts on empty ground or on a resting control
        // still scrolls the list.
        if (target == null || target.Get<ClickListener>() is { Rests: true })
        {
            mayClick = false;
            return;
        }
        hearing.AddRange(target.Components.OfType<Touchable>().Where(control => control.Enabled));
        TellAll(press, static (control, press) => control.Pressed(press, true));
    }

    private void Continue(PointerPress current, SceneObject? under)
    {
        // Brought up to date before any control is told, since they judge the drag by the total
        // and the seconds.
        current.Total = Pointer.Total;
        current.Seconds += Clock.RealStep;
        if (!current.IsDrag && current.Total.Length() >= DragDistance)
            BeginDrag(current);
        else if (current.IsDrag)
            Drag(current, Pointer.Moved);
        if (!Pointer.Held)
            End(current, under);
    }

    private void BeginDrag(PointerPress current)
    {
        current.IsDrag = true;
        // Controls come before the list: one that takes the press here leaves the list without a
        // drag.
        TellAll(current, static (control, press) => control.DragBegan(press));
        view = current.Taken || !view.Alive() ? null : view.ForDrag(current.Total);
        view?.BeginDrag();
        // Makes up for the way to the threshold: at a total of (0, 12) the first move is the whole
        // 12. Continue therefore doesn't add this step's movement as well.
        Drag(current, current.Total);
    }

    private void Drag(PointerPress current, Vector2 by)
    {
        if (by != Vector2.Zero && current.Target is { ActiveInTree: true })
            TellAll(by, static (control, by) => control.Dragged(by));
        // What has been picked up on the way no longer moves its list.
        if (current.Taken)
            LeaveView();
        if (view.Alive())
            view.Drag(by);
    }

    /// <summary>
    /// A click needs an untaken press without a drag. Its target must lie under the pointer or,
    /// failing that, under the starting point: at (103, 50) with a total of (3, 0), the second look
    /// is at (100, 50).
    /// </summary>
    private void End(PointerPress current, SceneObject? under)
    {
        press = null;
        if (current.IsDrag)
            TellAll(0, static (control, _) => control.DragEnded());
        TellAll(current, static (control, press) => control.Pressed(press, false));
        // Emptied before the click, and needed before the next press, since Begin only appends.
        hearing.Clear();
        LeaveView();

        // A pressed button may have shrunk from under the pointer; what has come to cover it, though, ends the click.
        if (mayClick && current is { IsDrag: false, Taken: false, Target: { ActiveInTree: true } target }
            && (under == target || Interface.At(Pointer.Position - current.Total) == target))
            Click(target, byCode: false);
    }

    private void LeaveView()
    {
        if (view.Alive())
            view.EndDrag();
        view = null;
    }

    private void Hover(SceneObject? over)
    {
        if (over == hovered)
            return;
        TellHover(hovered, false);
        TellHover(over, true);
        hovered = over;
        var wanted = over?.Get<Input>() != null ? MouseCursor.IBeam
            : over?.Get<PressLook>() != null || over?.Get<Toggle>() != null ? MouseCursor.PointingHand
            : MouseCursor.Default;
        if (wanted != cursor && Application.HasWindow)
            Raylib.SetMouseCursor(wanted);
        cursor = wanted;
    }

    /// <summary>
    /// Leaving is told to disabled controls too, so that one switched off under the pointer doesn't
    /// stay lit; entering only to enabled ones.
    /// </summary>
    private static void TellHover(SceneObject? o, bool over)
    {
        foreach (var component in o?.Components ?? [])
        {
            if (component is Touchable control && (control.Enabled || !over))
                Tell(control, over, static (control, over) => control.Hovered(over));
        }
    }
}
