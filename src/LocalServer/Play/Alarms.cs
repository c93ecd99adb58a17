using System.Reflection;

namespace Sixways.LocalServer;

/// <summary>When each method marked with <see cref="AlarmAttribute"/> runs next. The moments are stored with the server's state.</summary>
internal static class Alarms
{
    /// <summary>Whoever comes back after longer finds the last of these days made up, and needn't wait for all the others.</summary>
    private const long LongestAbsence = 60 * Days.Day;

    public static string NameOf(MethodInfo method) => $"{method.DeclaringType!.Name}.{method.Name}";

    /// <summary>The earliest alarm that is due by then, leaving out those that rest.</summary>
    public static (string Name, long Moment)? Next(Turn turn, long until, ICollection<string> resting)
    {
        // The machine's clock has been put back: what was reckoned by the wrong one counts for nothing.
        if (turn.Shared("clock").GetLong("latest") - until is >= ClockPutBack.Least and var ahead)
            PutBack(turn, until, new(ahead));
        var set = Moments(turn);
        (string Name, long Moment)? next = null;
        foreach (var (name, alarm) in Catalogue.Alarms)
        {
            var moment = set.HasKey(name) ? Math.Max(set.GetLong(name), until - Math.Min(alarm.MakesUp, LongestAbsence)) : until;
            if (moment <= until && moment < (next?.Moment ?? long.MaxValue) && !resting.Contains(name))
                next = (name, moment);
        }
        return next;
    }

    public static void Run(Turn turn, string name, long moment)
    {
        turn.Shared("clock")["latest"] = Math.Max(moment, turn.Shared("clock").GetLong("latest"));
        Moments(turn)[name] = Math.Max(Catalogue.Alarms[name].Run(turn), moment + 1);
    }

    /// <summary>Lets an alarm run at this moment, unless it runs sooner.</summary>
    public static void Hasten(Turn turn, string name, long moment)
    {
        if (moment < Moments(turn).GetLong(name, long.MaxValue))
            Moments(turn)[name] = moment;
    }

    /// <summary>What was to come at the wrong clock's moments is reckoned anew, or comes as soon as it would have.</summary>
    public static void PutBack(Turn turn, long now, ClockPutBack clock)
    {
        Moments(turn).Clear();
        // The summit goes by its own calendar.
        foreach (var key in turn.SharedKeys.Where(key => key != SummitSeason.Key))
            clock.Move(turn.Shared(key), now);
    }

    private static JsonValue Moments(Turn turn) => turn.Shared("alarms");
}
