namespace Sixways.LocalServer;

// What happens by itself.
internal sealed partial class Realm
{
    private const int RestAfterFailure = 60;

    // Alarms that have failed, and when they may try again by the machine's clock.
    private readonly Dictionary<string, long> resting = [];

    /// <summary>
    /// Lets happen what is due by now. A busy server needs no tick: every command sees to it first. The gate is free between two alarms, so
    /// that whoever starts the game after weeks is let in while the world catches up.
    /// </summary>
    public void Tick()
    {
        while (TryRunNext())
            Thread.Yield();
    }

    private bool TryRunNext()
    {
        if (!gate.TryEnter())
            return false;
        try
        {
            return !closed && RunNextAlarm();
        }
        finally
        {
            gate.Exit();
        }
    }

    private void RunAlarms()
    {
        while (RunNextAlarm()) { }
    }

    /// <summary>Each alarm has a turn of its own. One that fails is tried again a minute later.</summary>
    /// <returns>False when nothing is due.</returns>
    private bool RunNextAlarm()
    {
        foreach (var name in resting.Where(alarm => alarm.Value <= MachineSeconds).Select(alarm => alarm.Key).ToList())
            resting.Remove(name);
        var turn = new Turn(this);
        if (Alarms.Next(turn, turn.Now, resting.Keys) is not { } next)
            return false;
        try
        {
            turn.Run(next);
            Finish(turn, null);
        }
        catch (Exception error)
        {
            Options.Log($"The alarm {next.Name} failed: {Told(error)}");
            resting[next.Name] = MachineSeconds + RestAfterFailure;
        }
        finally
        {
            turn.Rollback();
        }
        return true;
    }
}
