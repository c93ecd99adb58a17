using System.Reflection;

namespace Sixways.Game.Player;

/// <summary>
/// The red dots of the functions. A change only marks a dot as stale; its reasons are asked when somebody wants to draw it, so a
/// hundred changes in one frame cost one answer.
/// </summary>
public sealed class RedDots : ISingletonManager<RedDots>
{
    private const BindingFlags Any = BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.Static;

    private static readonly ILookup<WndType, Reason> Reasons = (
        from type in typeof(RedDots).Assembly.GetTypes()
        from method in type.GetMethods(Any | BindingFlags.Instance | BindingFlags.DeclaredOnly)
        from mark in method.GetCustomAttributes<LightsAttribute>()
        select new Reason(mark, method)).ToLookup(reason => reason.Mark.Function);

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

    private sealed class Reason(LightsAttribute mark, MethodInfo method)
    {
        private readonly PropertyInfo? instance = method.DeclaringType!.GetProperty("Instance", Any | BindingFlags.FlattenHierarchy);

        public LightsAttribute Mark => mark;

        public bool Holds()
        {
            try
            {
                return (bool)method.Invoke(method.IsStatic ? null : instance!.GetValue(null), null)!;
            }
            catch (Exception failure)
            {
                WQDebug.LogException(failure, $"[RedDots] {method.DeclaringType}.{method.Name} failed");
                return false;
            }
        }
    }
}
