/*
 * Hands out the step gifts of events, at the player's command or, for what is left over, when
 * EventOver is raised for a page. Both ways ask Of how often each gift was earned and compare that
 * with the page's "taken" list, which gets one entry of the gear number for each taking. The
 * command first sends arena gifts and swaps to the classes that handle them.
 */
namespace Sixways.LocalServer;

/// <summary>A step of an event with what it gives.</summary>
/// <param name="Earned">How often the player has earned it so far.</param>
public sealed record EventGift(int Gear, int Earned, IReadOnlyList<RewardInfo> Rewards)
{
    public EventGift(int gear, bool isEarned, IReadOnlyList<RewardInfo> rewards) : this(gear, isEarned ? 1 : 0, rewards) { }
}

/// <summary>The gifts for steps, and how one takes them. What is earned and not taken comes by letter when the event is over.</summary>
public static class EventGifts
{
    public static int TimesTaken(JsonValue page, int gear) => page["taken"].Count(taken => taken.GetInt() == gear);

    [Command(NetProtocol.GET_ACT_REWARD)]
    private static void Take(Player player, Arguments args)
    {
        var (id, gear) = (args.Int("eventId"), args.Int("gear"));
        var occasion = CalendarEvent.All.FirstOrDefault(occasion => occasion.Id == id) ?? throw new Refusal(Refused.BadArguments);
        if (occasion.Kind == EventKind.ArenaGifts)
            ArenaRewards.TakeToday(player, gear);
        else if (occasion.Kind == EventKind.Swap)
            Exchanges.Swap(player, EventBook.Require(player, id), gear);
        else
            Take(player, occasion, gear);
    }

    internal static void Take(Player player, CalendarEvent occasion, int gear)
    {
        var page = EventBook.Page(player, occasion);
        // Page has refused the command already if the player has no run of this event, so RunFor
        // has a value here.
        var gift = Of(player, occasion, EventBook.RunFor(player, occasion)!.Value, page).FirstOrDefault(gift => gift.Gear == gear)
            ?? throw new Refusal(Refused.BadArguments);
        var taken = TimesTaken(page, gear);
        // A gift earned twice and taken once passes; taken twice, it is refused as taken. One
        // neither earned nor taken gets past this check, and the next refuses it as a bad
        // argument.
        Refusal.If(taken > 0 && taken >= gift.Earned, Refused.EventGiftTaken);
        Refusal.If(gift.Earned == 0, Refused.BadArguments);
        page["taken"].Add(gear);
        player.Give(gift.Rewards, shown: true);
        if (occasion.Kind == EventKind.OnlineGifts)
            PermanentEvents.NoteOnlineGift(player, page, gear);
    }

    private static IEnumerable<EventGift> Of(Player player, CalendarEvent occasion, EventRun run, JsonValue page) => occasion.Kind switch
    {
        EventKind.SinglePayments or EventKind.PaidDays => RechargeEvents.GiftsOf(player, occasion, page),
        EventKind.Prayers => PrayerEvents.GiftsOf(player, occasion, run, page),
        { IsPermanent: true } => PermanentEvents.GiftsOf(player, occasion, page),
        { IsCounting: true, IsRanking: false } =>
            occasion.Steps.Select((step, index) => new EventGift(index + 1, page.GetLong("value") >= step.Value, step.Rewards)),
        _ => [],
    };

    [Hears]
    private static void TakeWhatIsLeft(Player player, EventOver over)
    {
        foreach (var gift in Of(player, over.Event, over.Run, over.Page).ToList())
        {
            // Earned three times and taken once, a gift is given twice more. Each is noted in the
            // page too, so another pass over the same page finds nothing left.
            for (var left = gift.Earned - TimesTaken(over.Page, gift.Gear); left > 0; left--)
            {
                over.Page["taken"].Add(gift.Gear);
                player.Give(gift.Rewards);
            }
        }
    }
}
