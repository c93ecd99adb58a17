namespace Sixways.Engine;

/// <summary>
/// Works around a fault of Mesa's software rendering, which crashed the game at random. Mesa splits its work where the picture that is
/// drawn on changes, and ends each part with a fence. It frees the fence when the last thread has reported there, though that thread has
/// yet to unlock it, and so writes into freed memory. A sync keeps the fence in memory until the next part is done: no thread begins that
/// one before all have left the first.
/// </summary>
internal static class MesaFences
{
    private const int CommandsComplete = 0x9117, Status = 0x9114, Signalled = 0x9119;

    /// <summary>A sync that is asked whether it is done lets go of its fence. So each part has one to ask, and one to hold.</summary>
    private static readonly Queue<(nint Holds, nint Tells)> later = [];

    private static nint oldest;

    /// <summary>For a new window; what the last one had has gone with it.</summary>
    public static void Forget()
    {
        later.Clear();
        oldest = 0;
    }

    /// <summary>
    /// Ends a part of the work. To be called before something else is drawn on, and before a picture is read that was just drawn on.
    /// </summary>
    public static void Hold()
    {
        if (!FrameSurface.IsSoftware)
            return;
        later.Enqueue((LibGl.NewSync(CommandsComplete, 0), LibGl.NewSync(CommandsComplete, 0)));
        while (later.TryPeek(out var next) && IsDone(next.Tells))
        {
            LibGl.DeleteSync(next.Tells);
            LibGl.DeleteSync(oldest);
            oldest = next.Holds;
            later.Dequeue();
        }
    }

    private static bool IsDone(nint sync)
    {
        LibGl.AskSync(sync, Status, 1, out _, out var status);
        return status == Signalled;
    }
}
