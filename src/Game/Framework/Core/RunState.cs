namespace Sixways.Game.Framework;

/// <summary>The one way for static state to start afresh when a process runs the game more than once, as tests do.</summary>
public static class RunState
{
    private static readonly List<Action> Resets = [];

    static RunState() => Application.Beginning += Reset;

    /// <summary>Registers what forgets a class's static state. Call it once, from the static constructor.</summary>
    public static void OnReset(Action reset)
    {
        lock (Resets)
            Resets.Add(reset);
    }

    private static void Reset()
    {
        Action[] resets;
        lock (Resets)
            resets = [.. Resets];
        foreach (var reset in resets)
            reset();
    }
}
