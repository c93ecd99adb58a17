namespace Sixways.Game.Player;

/// <summary>
/// The red dots of the functions. A change only marks a dot as stale; its reasons are asked when somebody wants to draw it, so a
/// hundred changes in one frame cost one answer.
/// </summary>
public sealed class RedDots : ISingletonManager<RedDots>
{
    private static readonly ILookup<WndType, Reason> Reasons =
        Catalogue.Marked<LightsAttribute>().Select(found => new Reason(found.Mark, found.Method)).ToLookup(reason => reason.Mark.Function);

    private readonly Dictionary<WndType, bool> known = [];

    public RedDots()
    {
        foreach (var reasons in Reasons)
        {
            foreach (var message in reasons.SelectMany(reason => reason.Mark.Messages).Distinct())
                WQMsgDispatcher.RegisterMsg(message, _ => Touch(reasons.Key));
        }
    }

    /// <summary>Counts the changes: who draws dots draws them again when this has moved.</summary>
    public int Version { get; private set; }

    /// <summary>A function that is closed is never red.</summary>
    public bool IsLit(WndType function)
    {
        if (!known.TryGetValue(function, out var isLit))
            known[function] = isLit = GotoFucManager.Instance.IsLevelFull(function) && Reasons[function].Any(reason => reason.Holds());
        return isLit;
    }

    /// <summary>Something has changed that no message tells of.</summary>
    public void Touch(WndType function)
    {
        if (known.Remove(function))
            Version++;
    }

    public void TouchAll()
    {
        known.Clear();
        Version++;
    }

    private sealed class Reason(LightsAttribute mark, System.Reflection.MethodInfo method)
    {
        private readonly Func<object?> targetOf = Catalogue.TargetOf(method);

        public LightsAttribute Mark => mark;

        public bool Holds()
        {
            try
            {
                return (bool)method.Invoke(targetOf(), null)!;
            }
            catch (Exception failure)
            {
                WQDebug.LogException(failure, $"[RedDots] {method.DeclaringType}.{method.Name} failed");
                return false;
            }
        }
    }
}
