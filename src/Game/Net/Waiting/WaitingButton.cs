namespace Sixways.Game.Net;

/// <summary>
/// A command is sent once: while it waits its button is dead, and when it ends, in any way, the button lives again. So are all others of the
/// screen, since they reckon their orders from the same numbers.
/// </summary>
public static class SendOnceExtensions
{
    /// <summary>
    /// Runs <paramref name="send"/> unless the button still waits, and holds the button until every command that was sent inside it
    /// has ended: <c>buyButton.SendOnce(() => ShopManager.Instance.Buy(good));</c>
    /// </summary>
    public static void SendOnce(this SceneObject button, Action send)
    {
        if (!button.Alive())
            send();
        // What the button orders may have ended while a question stood open.
        else if (button.Get<ClickListener>()?.Refuses() != true)
            button.GetOrAdd<WaitingButton>().SendOnce(send);
    }

    /// <inheritdoc cref="SendOnce(SceneObject, Action)"/>
    public static void SendOnce(this Component button, Action send) => button.Object.SendOnce(send);

    /// <summary>An order of the screen has no answer yet. Until it comes, the screen should go on showing what the order was for.</summary>
    public static bool IsWaiting(this UIComponent part) => WaitingButton.ScreenOf(part.Object)?.Get<WaitingButton>()?.IsWaiting == true;
}

/// <summary>Counts the commands for which its button waits, or all buttons of a screen.</summary>
internal sealed class WaitingButton : Component
{
    // Most replies come sooner than this, and a button that blinked grey at every press would look broken.
    private const float GreyDelay = 0.15f;

    private int commands;
    private WaitingButton? screen;

    /// <summary>The button whose commands are being sent at this moment.</summary>
    public static WaitingButton? Sender { get; private set; }

    public bool IsWaiting => commands > 0;

    /// <summary>The whole screen around a part of it.</summary>
    public static SceneObject? ScreenOf(SceneObject? part) => part == null ? null : ScreenOf(part.Parent) ?? part.Get<UIComponent>()?.Object;

    public void SendOnce(Action send)
    {
        screen = ScreenOf(Object)?.GetOrAdd<WaitingButton>();
        // An answer may send the next command at once; touches come after the screen has drawn what the answer has changed.
        if (IsWaiting || screen?.IsWaiting == true)
            return;
        var outer = Sender;
        Sender = this;
        try
        {
            send();
        }
        finally
        {
            Sender = outer;
        }
    }

    public void Hold()
    {
        CountOnScreen(1);
        if (commands++ == 0)
            After(GreyDelay, TurnGrey);
    }

    public void Release()
    {
        CountOnScreen(-1);
        if (--commands > 0 || !this.Alive())
            return;
        Cancel(TurnGrey);
        Object.Get<ClickListener>()?.Waiting = false;
    }

    private void CountOnScreen(int change)
    {
        if (screen != null)
            screen.commands += change;
    }

    private void TurnGrey() => Object.Get<ClickListener>()?.Waiting = true;
}
