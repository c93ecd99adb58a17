namespace Sixways.Game.Net;

/// <summary>
/// A command is sent once: while it waits its button is dead, and when it ends, in any way, the button lives again. So are all others of
/// the screen, since they reckon their orders from the same numbers. What an answer makes the client send at once, such as a question for
/// the new numbers, is a part of the order.
/// </summary>
public static class SendOnceExtensions
{
    /// <summary>
    /// Runs <paramref name="send"/> unless the button still waits, and holds the button until every command that was sent inside it,
    /// or by a callback of one, has ended: <c>buyButton.SendOnce(() => ShopManager.Instance.Buy(good));</c>
    /// What the screen notes about its order belongs inside, too: a press may send nothing.
    /// </summary>
    public static void SendOnce(this SceneObject button, Action send)
    {
        if (!button.Alive())
            WaitingButton.SendFromClosed(send);
        // What the button orders may have ended while a question stood open.
        else if (button.Get<ClickListener>()?.Refuses() != true)
            button.GetOrAdd<WaitingButton>().SendOnce(send);
    }

    /// <inheritdoc cref="SendOnce(SceneObject, Action)"/>
    public static void SendOnce(this Component button, Action send) => button.Object.SendOnce(send);

    /// <summary>An order of the screen has no answer yet. Until it comes, the screen should go on showing what the order was for.</summary>
    public static bool IsWaiting(this UIComponent part) => WaitingButton.OrdersOf(part.Object)?.IsWaiting == true;
}

/// <summary>
/// The orders of a screen that have no answer yet. They are known by its name: closed and opened again, it still waits for them.
/// </summary>
internal sealed class ScreenOrders
{
    private static readonly Dictionary<string, ScreenOrders> All = [];

    private int commands;

    static ScreenOrders() => RunState.OnReset(All.Clear);

    public bool IsWaiting => commands > 0;

    public static ScreenOrders Of(SceneObject screen)
    {
        var name = UIManager.NameOf(screen);
        return All.TryGetValue(name, out var orders) ? orders : All[name] = new();
    }

    public void Count(int change) => commands += change;
}

/// <summary>Counts the commands for which its button waits.</summary>
internal sealed class WaitingButton : Component
{
    // Most replies come sooner than this, and a button that blinked grey at every press would look broken.
    private const float GreyDelay = 0.15f;

    /// <summary>
    /// A question about this screen is being answered that was asked before the screen knew how its last order had ended.
    /// </summary>
    private static ScreenOrders? outdated;

    private static WaitingButton? sender;

    private int commands;
    private ScreenOrders? screen;

    /// <summary>The button whose order is being sent, or goes on, at this moment.</summary>
    public static WaitingButton? Sender => sender;

    /// <summary>Those of the whole screen around a part of it.</summary>
    public static ScreenOrders? OrdersOf(SceneObject part) => ScreenOf(part) is { } screen ? ScreenOrders.Of(screen) : null;

    /// <summary>The orders of this screen, if one still has no answer and nothing that opens now belongs to it.</summary>
    public static ScreenOrders? UnansweredOn(UIComponent? screen) =>
        Sender == null && screen != null && OrdersOf(screen.Object) is { IsWaiting: true } orders ? orders : null;

    /// <summary>
    /// Runs the answer to a question. What it orders on a screen is not sent if that screen still waited when the question was asked.
    /// </summary>
    /// <param name="waiting">What <see cref="UnansweredOn"/> said then.</param>
    public static void AnswerQuestion(ScreenOrders? waiting, Action answer) => RunWith(ref outdated, waiting, answer);

    public void SendOnce(Action send)
    {
        screen = OrdersOf(Object);
        if (screen != null && screen == outdated)
            return;
        // An order may go on with further commands: only another press has to wait.
        var goesOn = Sender != null && (Sender == this || (screen != null && Sender.screen == screen));
        if (!goesOn && (commands > 0 || screen?.IsWaiting == true))
            return;
        if (!goesOn)
            Pointer.EndClickOnceChanged();
        SendFor(this, send);
    }

    /// <summary>
    /// The screen has gone with its button. If its last order has closed it, a question that was asked before the answer came is idle.
    /// </summary>
    public static void SendFromClosed(Action send)
    {
        if (outdated == null)
            send();
    }

    /// <summary>What <paramref name="send"/> sends holds the button, if there is one.</summary>
    public static void SendFor(WaitingButton? button, Action send) => RunWith(ref sender, button, send);

    public void Hold()
    {
        screen?.Count(1);
        if (commands++ == 0 && this.Alive())
            After(GreyDelay, TurnGrey);
    }

    public void Release()
    {
        screen?.Count(-1);
        if (--commands > 0 || !this.Alive())
            return;
        Cancel(TurnGrey);
        Object.Get<ClickListener>()?.Waiting = false;
    }

    private static void RunWith<T>(ref T state, T value, Action run)
    {
        var outer = state;
        state = value;
        try
        {
            run();
        }
        finally
        {
            state = outer;
        }
    }

    private static SceneObject? ScreenOf(SceneObject? part) =>
        part == null ? null : ScreenOf(part.Parent) ?? part.Get<UIComponent>()?.Object;

    private void TurnGrey() => Object.Get<ClickListener>()?.Waiting = true;
}
