namespace Sixways.LocalServer;

// What happens by itself.
internal sealed partial class Realm
{
    private const int RestAfterFailure = 60;

    // Alarms that have failed, and when they may try again by the machine's clock.
    private readonly Dictionary<string, long> resting = [];

    /// <summary>Lets happen what is due by now. A busy server needs no tick: every command sees to it first.</summary>
    public void Tick()
    {
        if (!gate.TryEnter())
            return;
        try
        {
            if (!closed)
                RunAlarms();
        }
        finally
        {
            gate.Exit();
        }
    }

    /// <summary>One alarm after the other, each in a turn of its own. One that fails is tried again a minute later.</summary>
    private void RunAlarms()
    {
        foreach (var name in resting.Where(alarm => alarm.Value <= MachineSeconds).Select(alarm => alarm.Key).ToList())
            resting.Remove(name);
        while (true)
        {
            var turn = new Turn(this);
            if (Alarms.Next(turn, turn.Now, resting.Keys) is not { } next)
                return;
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
        }
    }
}
