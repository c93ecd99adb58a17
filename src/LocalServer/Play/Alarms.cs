using System.Reflection;

namespace Sixways.LocalServer;

/// <summary>When each method marked with <see cref="AlarmAttribute"/> runs next. The moments are stored with the server's state.</summary>
internal static class Alarms
{
    /// <summary>
    /// Whoever comes back after longer finds the first and the last of these days made up, and needn't wait for all the others.
    /// </summary>
    private const long LongestAbsence = 60 * Days.Day;

    public static string NameOf(MethodInfo method) => $"{method.DeclaringType!.Name}.{method.Name}";

    /// <summary>The earliest alarm that is due by then, leaving out those that rest.</summary>
    public static (string Name, long Moment)? Next(Turn turn, long until, ICollection<string> resting)
    {
        Watch(turn, until);
        (string Name, long Moment)? next = null;
        foreach (var name in Catalogue.Alarms.Keys)
        {
            var moment = MomentOf(turn, name, until);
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

    /// <summary>
    /// What was to come at the wrong clock's moments is reckoned anew, or comes as soon as it would have. Where the clock had leapt from an
    /// earlier moment, the time since then has not been lived, and is made up.
    /// </summary>
    public static void PutBack(Turn turn, long now, ClockPutBack clock)
    {
        var known = turn.Shared("clock");
        var from = now < known.GetLong("leaptTo") ? Math.Min(now, known.GetLong("leaptFrom")) : now;
        foreach (var name in Catalogue.Alarms.Keys)
            Moments(turn)[name] = from;
        if (Lobby.OpenedAt(turn) > now)
            (known["opened"], known["openedAnew"]) = (Lobby.OpenedAt(turn), now);
        // The summit goes by its own calendar.
        foreach (var key in turn.SharedKeys.Where(key => key != SummitSeason.Key))
            clock.Move(key, turn.Shared(key), now);
        (known["latest"], known["leaptTo"]) = (now, now);
    }

    private static long MomentOf(Turn turn, string name, long until)
    {
        var moment = Moments(turn).GetLong(name, until);
        var makesUp = Catalogue.Alarms[name].MakesUp;
        // What players had begun before everybody left ends at its own moment, however long ago that was.
        if (moment >= turn.Shared("clock").GetLong("leaptFrom") + Days.Day)
            makesUp = Math.Min(makesUp, LongestAbsence);
        return Math.Max(moment, until - makesUp);
    }

    /// <summary>Compares the clock with the last moment that it has shown.</summary>
    private static void Watch(Turn turn, long now)
    {
        var clock = turn.Shared("clock");
        var latest = clock.GetLong("latest", now);
        if (latest - now >= ClockPutBack.Least)
            PutBack(turn, now, new(latest - now));
        else if (now - latest > Days.Hour)
            Leap(turn, latest, now);
        clock["latest"] = now;
    }

    /// <summary>
    /// The server was off, or the clock has been put ahead. If it had been slow for an evening, to before the server's opening, that is
    /// again when it was: else all others would have grown by all the time between.
    /// </summary>
    private static void Leap(Turn turn, long from, long to)
    {
        var clock = turn.Shared("clock");
        (clock["leaptFrom"], clock["leaptTo"]) = (from, to);
        if (clock.HasKey("opened") && from - clock.GetLong("openedAnew") < Days.Day && to >= clock.GetLong("opened"))
            turn.Shared("server")["openedAt"] = clock.GetLong("opened");
    }

    private static JsonValue Moments(Turn turn) => turn.Shared("alarms");
}
