namespace Sixways.Engine;

/// <summary>The delayed and repeated calls of all components, and the delayed ends of objects.</summary>
internal sealed class DelayedCalls
{
    private sealed class Entry(SceneObject home, Component? owner, Action call, TimeKind time, double due, float? every)
    {
        public readonly Component? Owner = owner;
        public readonly Action Call = call;
        public readonly TimeKind Time = time;
        public readonly float? Every = every;
        public double Due = due;
        public bool Over;

        public bool Waiting => !Over && !home.Dead && Owner is not { Dead: true };
    }

    private readonly List<Entry> entries = [];

    public void Add(SceneObject home, Component? owner, Action call, float delay, float? every, TimeKind? time)
    {
        var kind = time ?? home.Time;
        entries.Add(new(home, owner, call, kind, Clock.Now(kind) + (delay > 0 ? delay : 0), every));
    }

    public bool IsPending(Component owner, Action call) => entries.Exists(e => e.Owner == owner && e.Call == call && e.Waiting);

    /// <summary>Drops the waits for one call of the owner, or for all when none is named.</summary>
    public void Cancel(Component owner, Action? call)
    {
        foreach (var entry in entries)
            entry.Over |= entry.Owner == owner && (call == null || entry.Call == call);
    }

    public void Run()
    {
        for (int i = 0, count = entries.Count; i < count; i++)
            RunIfDue(entries[i]);
        entries.RemoveAll(static entry => !entry.Waiting);
    }

    private static void RunIfDue(Entry entry)
    {
        while (entry.Waiting && Clock.Now(entry.Time) >= entry.Due - Clock.Tolerance)
        {
            entry.Over = entry.Every == null;
            entry.Call.Call();
            // Without a period it repeats once a frame.
            if (entry.Every is not (> 0 and var every))
                return;
            entry.Due += every;
        }
    }
}
