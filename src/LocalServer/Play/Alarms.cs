using System.Reflection;

namespace Sixways.LocalServer;

/// <summary>When each method marked with <see cref="AlarmAttribute"/> runs next. The moments are stored with the server's state.</summary>
internal static class Alarms
{
    public static string NameOf(MethodInfo method) => $"{method.DeclaringType!.Name}.{method.Name}";

    /// <summary>The earliest alarm that is due by then, leaving out those that rest.</summary>
    public static (string Name, long Moment)? Next(Turn turn, long until, ICollection<string> resting)
    {
        var set = Moments(turn);
        (string Name, long Moment)? next = null;
        foreach (var (name, alarm) in Catalogue.Alarms)
        {
            var moment = set.HasKey(name) ? Math.Max(set.GetLong(name), until - alarm.MakesUp) : until;
            if (moment <= until && moment < (next?.Moment ?? long.MaxValue) && !resting.Contains(name))
                next = (name, moment);
        }
        return next;
    }

    public static void Run(Turn turn, string name, long moment) =>
        Moments(turn)[name] = Math.Max(Catalogue.Alarms[name].Run(turn), moment + 1);

    /// <summary>Lets an alarm run at this moment, unless it runs sooner.</summary>
    public static void Hasten(Turn turn, string name, long moment)
    {
        if (moment < Moments(turn).GetLong(name, long.MaxValue))
            Moments(turn)[name] = moment;
    }

    /// <summary>The clock has been put back: what was to come is reckoned anew.</summary>
    public static void Forget(Turn turn) => Moments(turn).Clear();

    private static JsonValue Moments(Turn turn) => turn.Shared("alarms");
}
