namespace Sixways.Game.Ui;

public static class TakeAllExtensions
{
    /// <summary>
    /// One press takes all that waits, one command after the other and the pressed one first. What an answer makes ready is taken as well;
    /// a refusal ends it. Until then this component takes no other press, and what has been taken is shown as one sum.
    /// <code>this.TakeAll(pressed, Gifts.Where(IsReady), (gift, then) => new SocketIOCommand(TAKE_GIFT, then) { ["id"] = gift
    /// }.Send());</code>
    /// </summary>
    /// <param name="waiting">Is asked anew after each answer.</param>
    /// <param name="take">Sends the command, and hands on what follows its success.</param>
    public static void TakeAll<T>(this Component screen, T pressed, IEnumerable<T> waiting, Action<T, Action<JsonValue>> take)
    {
        // What is taken may wait again, or still: a press takes it once.
        HashSet<T> taken = [pressed];
        Take(pressed);
        if (screen.Object.Get<WaitingButton>() is { IsWaiting: true } order)
            Received.Gather(() => !order.IsWaiting);

        void Take(T one) => screen.SendOnce(() => take(one, GoOn));

        void GoOn(JsonValue reply)
        {
            foreach (var next in waiting)
            {
                if (taken.Add(next))
                {
                    Take(next);
                    return;
                }
            }
        }
    }
}
