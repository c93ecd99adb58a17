using System.Runtime.InteropServices;

namespace Sixways.Engine;

/// <summary>
/// Mesa's software rendering parts its work wherever the picture that is drawn on changes. It frees a part's fence as soon as the last of
/// its threads has counted itself done there, though that thread has yet to unlock the fence: it then writes into memory that belongs to
/// somebody else by now, and the game crashes at any time later. A sync keeps the fence in memory. It is let go of when the part after it
/// is done, because no thread begins that one before all have left the first.
/// </summary>
internal static class MesaFences
{
    private const int CommandsComplete = 0x9117, Status = 0x9114, Signalled = 0x9119;

    /// <summary>Whoever asks a sync whether it is done lets go of its fence. So of each part's two, one is asked, and one holds.</summary>
    private static readonly Queue<(nint Holds, nint Tells)> later = [];

    private static nint oldest;

    /// <summary>For a new window; what the last one had has gone with it.</summary>
    public static void Forget()
    {
        later.Clear();
        oldest = 0;
    }

    /// <summary>
    /// Ends a part of the work. To be called before something else is drawn on, and before a picture is read that was drawn on just now,
    /// because Mesa parts its work there, too.
    /// </summary>
    public static void Hold()
    {
        if (!FrameSurface.OnProcessors)
            return;
        later.Enqueue((NewSync(CommandsComplete, 0), NewSync(CommandsComplete, 0)));
        while (later.TryPeek(out var next) && IsDone(next.Tells))
        {
            DeleteSync(next.Tells);
            DeleteSync(oldest);
            oldest = next.Holds;
            later.Dequeue();
        }
    }

    private static bool IsDone(nint sync)
    {
        AskSync(sync, Status, 1, out _, out var status);
        return status == Signalled;
    }

    [DllImport("libGL.so.1", EntryPoint = "glFenceSync")]
    private static extern nint NewSync(int condition, int flags);

    [DllImport("libGL.so.1", EntryPoint = "glDeleteSync")]
    private static extern void DeleteSync(nint sync);

    [DllImport("libGL.so.1", EntryPoint = "glGetSynciv")]
    private static extern void AskSync(nint sync, int what, int room, out int length, out int value);
}
