namespace Sixways.LocalServer;

/// <summary>A festival event is being described to a client; whoever knows more of it adds that to <paramref name="Data"/>.</summary>
public sealed record TellingEvent(CalendarEvent Event, EventRun Run, JsonValue Page, JsonValue Data);

/// <summary>Tells the clients what runs, how far they are in it, and whatever changes there.</summary>
public static class EventNews
{
    private static readonly CalendarEvent[] permanent = [.. CalendarEvent.All.Where(occasion => occasion.Kind.IsPermanent)];

    private static readonly CalendarEvent[] festivals = [.. CalendarEvent.All.Where(occasion => occasion.Kind.IsFestival)];

    private static readonly CalendarEvent[] counting = [.. CalendarEvent.All.Where(occasion => occasion.Kind.IsCounting)];

    [Command(NetProtocol.LOAD_LONG_ACT)]
    private static void TellPermanent(Player player, Arguments args) => TellPermanent(player, permanent);

    [Command(NetProtocol.LOAD_FESTIVAL_ACT_LIST)]
    private static void TellFestivals(Player player, Arguments args) => TellFestivals(player, festivals);

    [Command(NetProtocol.OPERATIONAL_ACTIVITIES_INFO_LOAD)]
    private static void TellCounting(Player player, Arguments args) => TellCounting(player);

    /// <summary>Events begin and end at midnight. Whatever they count has to have its morning first.</summary>
    [Hears(Order = 50)]
    private static void TellOfToday(Player player, NewDay _) => TellAll(player);

    [Hears]
    private static void TellOfLevel(Player player, LevelGained gained)
    {
        if (player.IsOfTheCast || !CalendarEvent.All.Any(occasion => gained.Passes(occasion.Level)))
            return;
        TellAll(player);
        Days.TellTime(player);
    }

    /// <summary>The time sync switches the buttons that some events have in town.</summary>
    [Hears]
    private static void TellButtons(Player player, TellingTime time)
    {
        foreach (var (key, id) in EventButtons.Switches)
            time.Data[key] = EventBook.RunFor(player, CalendarEvent.Find(id)) == null ? 0 : 1;
        if (EventBook.RunFor(player, CalendarEvent.Find(OperateEvenType.PromotionGift)) is { } run)
            time.Data["promotion"] = $"{run.Begin},{run.End - 1}";
    }

    /// <summary>Whoever buys the growth fund opens its gifts, and those for all who hold it.</summary>
    [Hears(Order = 50)]
    private static void TellOfFund(Player player, Purchased purchase)
    {
        if (purchase.Product.Type == ProductType.GrowthFund)
            TellPermanent(player, permanent);
    }

    /// <summary>Whatever a command has changed in an event, the client hears with the answer.</summary>
    [Hears]
    private static void TellChanges(Player player, CommandDone _)
    {
        var (now, text) = (player[EventBook.Pages], player.Document.Before(EventBook.Pages.Key) ?? EventBook.Pages.Initial);
        if (now.ToJson() == text)
            return;
        var before = JsonValue.Parse(text);
        var changed = now.GetKeys().Where(id => !now[id].Equals(before[id])).Select(int.Parse).ToHashSet();
        TellPermanent(player, permanent.Where(occasion => changed.Contains(occasion.Id)));
        TellFestivals(player, festivals.Where(occasion => changed.Contains(occasion.Id)));
        if (counting.Any(occasion => changed.Contains(occasion.Id)))
            TellCounting(player);
        if (changed.Contains(OperateEvenType.PromotionGift))
            WeekendPacks.Tell(player);
    }

    private static void TellAll(Player player)
    {
        TellPermanent(player, permanent);
        TellFestivals(player, festivals);
        TellCounting(player);
        WeekendPacks.Tell(player);
        GreatSale.Tell(player);
    }

    private static void TellPermanent(Player player, IEnumerable<CalendarEvent> events) =>
        Tell(player, NetCall.ON_LONG_TIME_LOAD, events, PermanentEvents.Describe);

    private static void TellFestivals(Player player, IEnumerable<CalendarEvent> events) =>
        Tell(player, NetCall.ON_FESTIVAL_LOAD, events, DescribeFestival);

    /// <summary>
    /// The client forgets those that are missing here, so it always gets them all. It opens with the first: what is over comes last.
    /// </summary>
    private static void TellCounting(Player player) => Tell(player, NetCall.ON_OPERATE_LOAD,
        counting.OrderBy(occasion => !EventBook.Counts(player, occasion)), CountingEvents.Describe, evenNone: true);

    private static void Tell(
        Player player, int code, IEnumerable<CalendarEvent> events, Func<Player, CalendarEvent, JsonValue> describe, bool evenNone = false)
    {
        var running = events.Where(occasion => EventBook.RunFor(player, occasion) != null)
            .Select(occasion => describe(player, occasion)).ToList();
        if (evenNone || running.Count > 0)
            player.Tell(code, JsonValue.Array(running));
    }

    private static JsonValue DescribeFestival(Player player, CalendarEvent occasion)
    {
        var (run, page) = (EventBook.RunFor(player, occasion)!.Value, EventBook.Page(player, occasion));
        var data = new JsonValue
        {
            ["eventId"] = occasion.Id,
            ["beginTime"] = run.Begin,
            ["endTime"] = run.End,
            ["currentValue"] = page["value"],
            ["receiveInfo"] = page["taken"].DeepCopy(),
            ["show"] = occasion.Shown == "centre" ? 1 : 0,
            ["box"] = occasion.Shown == "altar" ? 1 : 0,
        };
        return player.Raise(new TellingEvent(occasion, run, page, data)).Data;
    }
}
