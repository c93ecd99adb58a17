namespace Sixways.LocalServer;

/// <summary>The gifts that are always there: for levels, for the growth fund, for minutes and for logins.</summary>
public static class PermanentEvents
{
    private const int FirstBuyers = 20, BuyersADay = 6;

    private static readonly Section HasFund = new("growthFund", "false") { Notify = Notify.Private };

    /// <summary>The online gifts that the player has taken today.</summary>
    private static readonly Section OnlineGifts = new("onlineRevRecord", "[]") { Daily = true };

    public static bool OwnsFund(Player player) => player[HasFund].GetBoolean();

    /// <summary>Opens the gifts of the growth fund, and those for all who hold it.</summary>
    public static void GiveFund(Player player) => player[HasFund] = true;

    internal static IEnumerable<EventGift> GiftsOf(Player player, CalendarEvent occasion, JsonValue page)
    {
        var rows = RowsOf(player, occasion.Id);
        if (occasion.Kind.NeedsFund && !OwnsFund(player))
            return rows.Select(row => new EventGift(row.Gear, 0, row.RewardInfo));
        var value = ValueOf(player, occasion.Kind, page);
        if (occasion.Kind != EventKind.OnlineGifts)
            return rows.Select(row => new EventGift(row.Gear, value >= row.Target, row.RewardInfo));
        // The minutes count for one gift after the other.
        var next = rows.Find(row => EventGifts.TimesTaken(page, row.Gear) == 0);
        return rows.Select(row => new EventGift(row.Gear, row == next && value >= row.Target * Days.Minute, row.RewardInfo));
    }

    internal static JsonValue Describe(Player player, CalendarEvent occasion)
    {
        var page = EventBook.Page(player, occasion);
        return new()
        {
            ["eventId"] = occasion.Id,
            ["currentValue"] = ValueOf(player, occasion.Kind, page),
            ["receiveInfo"] = page["taken"].DeepCopy(),
            ["bought"] = occasion.Kind.NeedsFund && OwnsFund(player),
            ["boughtCount"] = Buyers(player),
        };
    }

    /// <summary>The minutes for the next gift begin anew.</summary>
    internal static void NoteOnlineGift(Player player, JsonValue page, int gear)
    {
        page["since"] = OnlineTime.Today(player);
        player[OnlineGifts].Add(gear);
    }

    /// <summary>An online gift by its number alone.</summary>
    [Command(NetProtocol.ON_ONLINE_TIME_REWARD)]
    private static void TakeOnlineGift(Player player, Arguments args) =>
        EventGifts.Take(player, EventBook.Require(player, LongTimeActivityEventId.OnlineReward), args.Int("id"));

    private static List<PermanentActivityEntity> RowsOf(Player player, int id) =>
        [.. player.Tables.Load<GameConfigPermanentActivity>().Root.Where(row => row.Type == id)];

    private static long ValueOf(Player player, EventKind kind, JsonValue page) => kind switch
    {
        EventKind.SharedGifts => Buyers(player),
        EventKind.OnlineGifts => OnlineTime.Today(player) - page.GetLong("since"),
        EventKind.LoginGifts => Post.DaysWithLogin(player),
        _ => player.Level,
    };

    private static long Buyers(Player player) =>
        FirstBuyers + BuyersADay * player.Turn.Today + Profile.Named(player.Turn).Union([player]).Count(OwnsFund);
}
