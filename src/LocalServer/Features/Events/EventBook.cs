namespace Sixways.LocalServer;

/// <summary>
/// What the players have done in each event. A page begins empty with each run of its event, and a daily one each morning.
/// </summary>
public static class EventBook
{
    /// <summary>So long after the counting has ended, the gifts of a counting event can still be taken.</summary>
    public const int TimeToTake = Days.Day;

    internal static readonly Section Pages = new("eventPages", "{}") { Notify = Notify.Private };

    /// <summary>The run that the player is told of, if any.</summary>
    public static EventRun? RunFor(Player player, CalendarEvent occasion) =>
        player.Level >= occasion.Level && occasion.RunAt(player.Turn, player.Now) is { } run && player.Now < LastOf(occasion, run)
            ? run
            : null;

    /// <summary>Whether what the player does now counts.</summary>
    public static bool Counts(Player player, CalendarEvent occasion) => player.Level >= occasion.Level && occasion.IsOn(player.Turn);

    /// <summary>The page of an event that the player can see; any other refuses the command.</summary>
    public static JsonValue Page(Player player, CalendarEvent occasion)
    {
        var begin = PageBegin(player, occasion, RunFor(player, occasion) ?? throw new Refusal(Refused.NotOpen));
        var page = player[Pages].Get($"{occasion.Id}");
        if (page.HasKey("begin") && BeginOf(player, page) == begin)
            return page;
        PutAway(player, occasion);
        return player[Pages][$"{occasion.Id}"] = Periods.Return(player, NameOf(occasion), begin)
            ?? new() { ["begin"] = begin, ["value"] = 0, ["taken"] = JsonValue.Array() };
    }

    /// <summary>The page of a running event, by its id.</summary>
    public static JsonValue Page(Player player, int id) => Page(player, CalendarEvent.Find(id));

    /// <summary>What all players of the server have reached in a run of an event.</summary>
    public static IEnumerable<(Player Player, long Score)> Scores(Player player, CalendarEvent occasion, EventRun run) =>
        Profile.Named(player.Turn).Union([player]).Select(other => (other, ScoreOf(other, occasion, run)));

    /// <summary>Also when the run is over, and the page has been put away.</summary>
    public static long ScoreOf(Player player, CalendarEvent occasion, EventRun run)
    {
        var (begin, page) = (player.Turn.Dates.DayOf(run.Begin), player[Pages].Get($"{occasion.Id}"));
        var isOpen = page.HasKey("begin") && BeginOf(player, page) == begin;
        return (isOpen ? page : Periods.Find(player, NameOf(occasion), begin))?.GetLong("value") ?? 0;
    }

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
            var begin = player.Turn.Dates.StartOf(BeginOf(player, page));
            if (occasion.RunAt(player.Turn, begin) is not { } run || player.Now < EndOfPage(occasion, run, begin))
                continue;
            player.Raise(new EventOver(occasion, run, page));
            page["isOver"] = true;
            PutAway(player, occasion);
        }
    }

    /// <summary>The number of the day on which a page began.</summary>
    internal static int BeginOf(Player player, JsonValue page) => player.Turn.Dates.ReadDay(page.GetLong("begin"));

    private static string NameOf(CalendarEvent occasion) => $"event {occasion.Id}";

    private static void PutAway(Player player, CalendarEvent occasion)
    {
        if (player[Pages].Get($"{occasion.Id}") is var page && page.HasKey("begin"))
            Periods.Leave(player, NameOf(occasion), BeginOf(player, page), page);
        player[Pages].Remove($"{occasion.Id}");
    }

    private static long LastOf(CalendarEvent occasion, EventRun run) => occasion.Kind.IsCounting ? run.End + TimeToTake : run.End;

    /// <summary>The last page of a daily event stays as long as the event is shown.</summary>
    private static int PageBegin(Player player, CalendarEvent occasion, EventRun run) =>
        player.Turn.Dates.DayOf(occasion.IsDaily ? Math.Min(player.Now, run.End - 1) : run.Begin);

    private static long EndOfPage(CalendarEvent occasion, EventRun run, long begin) =>
        occasion.IsDaily && begin + Days.Day < run.End ? begin + Days.Day : LastOf(occasion, run);
}

/// <summary>
/// A player's page of an event is over. It was so before when a fast clock had come to its end already: then places have been paid, and
/// what was sent is noted as taken.
/// </summary>
public sealed record EventOver(CalendarEvent Event, EventRun Run, JsonValue Page)
{
    public bool WasOverBefore => Page.GetBoolean("isOver");
}
