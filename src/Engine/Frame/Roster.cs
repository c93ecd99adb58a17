namespace Sixways.Engine;

/// <summary>The components with one callback, in the order of their creation.</summary>
internal sealed class Roster(Callback callback)
{
    private readonly List<Component> members = [];
    private bool unsorted;

    /// <summary>Counts the runs of all rosters; a component switched on during a run sits that run out.</summary>
    public static long Round { get; private set; }

    public void Add(Component component)
    {
        unsorted |= members.Count > 0 && members[^1].Serial > component.Serial;
        members.Add(component);
    }

    public void Run()
    {
        if (unsorted)
            members.Sort(Component.ByCreation);
        unsorted = false;
        var round = ++Round;
        var anyDead = false;
        for (int i = 0, count = members.Count; i < count; i++)
        {
            var member = members[i];
            anyDead |= member.Dead;
            if (member.Started && member.ActiveAndEnabled && member.ActivatedInRound != round)
                member.Tell(callback);
        }
        if (anyDead)
            members.RemoveAll(static member => member.Dead);
    }
}
