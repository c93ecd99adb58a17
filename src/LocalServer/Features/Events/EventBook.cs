namespace Sixways.LocalServer;

/// <summary>What the players have done in each event. A page begins empty with each run of its event, and a daily one each morning.</summary>
public static class EventBook
{
    /// <summary>So long after the counting has ended, the gifts of a counting event can still be taken.</summary>
    public const int TimeToTake = Days.Day;

    internal static readonly Section Pages = new("eventPages", "{}") { Notify = Notify.Private };

    /// <summary>The run that the player is told of, if any.</summary>
    public static EventRun? RunFor(Player player, CalendarEvent occasion) =>
        player.Level >= occasion.Level && occasion.RunAt(player.Turn, player.Now) is { } run && player.Now < LastOf(occasion, run) ? run : null;

    /// <summary>Whether what the player does now counts.</summary>
    public static bool Counts(Player player, CalendarEvent occasion) => player.Level >= occasion.Level && occasion.IsOn(player.Turn);

    /// <summary>The page of an event that the player can see; any other refuses the command.</summary>
    public static JsonValue Page(Player player, CalendarEvent occasion)
    {
        var begin = PageBegin(player, occasion, RunFor(player, occasion) ?? throw new Refusal(Refused.NotOpen));
        var page = player[Pages].Get($"{occasion.Id}");
        return page.GetLong("begin") == begin
            ? page
            : player[Pages][$"{occasion.Id}"] = new() { ["begin"] = begin, ["value"] = 0, ["taken"] = JsonValue.Array() };
    }

    /// <summary>The page of a running event, by its id.</summary>
    public static JsonValue Page(Player player, int id) => Page(player, CalendarEvent.Find(id));

    /// <summary>Refuses the command unless the event runs, and the player is of its level.</summary>
    public static CalendarEvent Require(Player player, int id)
    {
        var occasion = CalendarEvent.All.FirstOrDefault(occasion => occasion.Id == id) ?? throw new Refusal(Refused.BadArguments);
        Refusal.Unless(Counts(player, occasion), Refused.NotOpen);
        return occasion;
    }

    /// <summary>Adds to what the running events of a kind count.</summary>
    public static void Count(Player player, EventKind kind, long amount)
    {
        foreach (var occasion in CalendarEvent.Running(player, kind))
            Page(player, occasion)["value"] = Page(player, occasion).GetLong("value") + amount;
    }

    /// <summary>In the morning: the pages that are over go, and whoever is left with something hears <see cref="EventOver"/>.</summary>
    [Hears]
    private static void Close(Player player, DayOver _)
    {
        foreach (var occasion in CalendarEvent.All.Where(occasion => player[Pages].HasKey($"{occasion.Id}")))
        {
            var page = player[Pages].Get($"{occasion.Id}");
            if (occasion.RunAt(player.Turn, page.GetLong("begin")) is not { } run || player.Now < EndOfPage(occasion, run, page.GetLong("begin")))
                continue;
            player.Raise(new EventOver(occasion, run, page));
            player[Pages].Remove($"{occasion.Id}");
        }
    }

    private static long LastOf(CalendarEvent occasion, EventRun run) => occasion.Kind.IsCounting ? run.End + TimeToTake : run.End;

    /// <summary>The last page of a daily event stays as long as the event is shown.</summary>
    private static long PageBegin(Player player, CalendarEvent occasion, EventRun run) => occasion.IsDaily
        ? Math.Min(player.Turn.StartOfDay(player.Now), run.End - Days.Day)
        : run.Begin;

    private static long EndOfPage(CalendarEvent occasion, EventRun run, long begin) =>
        occasion.IsDaily && begin + Days.Day < run.End ? begin + Days.Day : LastOf(occasion, run);
}

/// <summary>A player's page of an event is about to be thrown away.</summary>
public sealed record EventOver(CalendarEvent Event, EventRun Run, JsonValue Page);
