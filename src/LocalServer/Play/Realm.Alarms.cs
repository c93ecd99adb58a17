using System.Diagnostics;

namespace Sixways.LocalServer;

// What happens by itself.
internal sealed partial class Realm
{
    private const int RestAfterFailure = 60;

    /// <summary>So long may a player wait for alarms that run in one turn.</summary>
    private static readonly TimeSpan Breath = TimeSpan.FromMilliseconds(50);

    private readonly Lock ticking = new();

    // Alarms that have failed, and when they may try again by the machine's clock.
    private readonly Dictionary<string, long> resting = [];

    // So many alarms run in turns of their own, since one of them has failed.
    private int oneByOne;

    /// <summary>
    /// Lets happen what is due by now. The gate is free between two turns, so that whoever starts the game after weeks is let in while the
    /// world catches up.
    /// </summary>
    public void Tick()
    {
        // The timer doesn't wait for a long one.
        if (!ticking.TryEnter())
            return;
        try
        {
            // Whoever stands at the gate goes first.
            while (RunNext())
                Thread.Sleep(1);
        }
        finally
        {
            ticking.Exit();
        }
    }

    private bool RunNext()
    {
        lock (gate)
            return !closed && RunNextAlarms();
    }

    private void RunAlarms()
    {
        while (RunNextAlarms()) { }
    }

    /// <summary>
    /// Runs what is due, in one turn for as long as that takes no time to speak of: what they all read is then read and stored once.
    /// Whatever fails takes nothing else with it, since the others run again, each in a turn of its own.
    /// </summary>
    /// <returns>False when nothing is due.</returns>
    private bool RunNextAlarms()
    {
        foreach (var name in resting.Where(alarm => alarm.Value <= MachineSeconds).Select(alarm => alarm.Key).ToList())
            resting.Remove(name);
        var (turn, began, running) = (new Turn(this), Stopwatch.GetTimestamp(), "");
        var (present, count) = (turn.Now, 0);
        try
        {
            while (Alarms.Next(turn, present, resting.Keys) is { } next)
            {
                running = next.Name;
                turn.Run(next);
                count++;
                if (oneByOne > 0 || Stopwatch.GetElapsedTime(began) > Breath)
                    break;
            }
            if (count > 0)
                Finish(turn, null);
            oneByOne = Math.Max(0, oneByOne - 1);
        }
        catch (Exception) when (count > 0 && oneByOne == 0)
        {
            // Whoever has failed will then be alone, and can be named.
            oneByOne = count + 1;
        }
        catch (Exception error)
        {
            Options.Log($"The alarm {running} failed: {Told(error)}");
            resting[running] = MachineSeconds + RestAfterFailure;
            // What fails before any alarm has a name would fail again at once, and for ever.
            count = running == "" ? 0 : 1;
        }
        finally
        {
            turn.Rollback();
        }
        return count > 0;
    }
}
