/*
 * Keeps a changing set of goods for each store that has a refreshType, stored per player in
 * States. KeepHours runs as time passes and restocks the stores whose next hour has come; Refresh
 * does so on the client's request, free at the hour and for a price in between. Both reach Stock,
 * which draws one good for each slot and fixes its price, and Buy later sells from what was laid
 * out. A store needs its state before anything else can find it, and only KeepHours creates one.
 */
namespace Sixways.LocalServer;

/// <summary>The stores that the server stocks: new goods at their hours, or at once for a price.</summary>
public static class StoreShelves
{
    /// <summary>Who asks for new goods this close to a store's hour has only seen the countdown end, and pays nothing.</summary>
    private const int Grace = 10;

    /// <summary>
    /// Prices are reckoned in tenths of the full price: 10 is the whole, 8 a fifth off.
    /// </summary>
    private const int Tenths = 10, OneGoodIsCheaper = 8;

    private static readonly Section States = new("fixedTimeStoreInfo", "[]")
    {
        Notify = Notify.Records("storeType", changed: NetCall.UPDATE_FIXTIME_STORE),
        DailyCounts = ["refreshedCount"],
    };

    // By refreshType.
    private static readonly Dictionary<int, int[]> Hours = new() { [1] = [0], [4] = [9, 12, 18, 21] };

    public static void Buy(Player player, int store, int id, int count)
    {
        var good = Find(player, store)["goodInfo"].Find("goodId", id) ?? throw new Refusal(Refused.BadArguments);
        // Counts from the last stocking, since new goods are laid out with 0 bought.
        var bought = good.GetInt("hasBoughtCount") + count;
        Refusal.If(bought > good.GetInt("allowBuyCount"), Refused.NoneLeftToday);
        good["hasBoughtCount"] = bought;
        // Takes the price stored with the good, so a reduction drawn at stocking holds until the
        // next one.
        player.Spend(good["costInfo"].Select(cost => new CostInfo { Type = cost.GetInt("type"), Num = cost.GetInt("num") }), count);
        player.Give(good["rewardInfo"].Select(item => new RewardInfo { Type = item.GetInt("type"), Num = item.GetInt("num") }),
            shown: true, times: count);
    }

    /// <summary>When the black market's cart leaves.</summary>
    public static long ClosesAt(Player player, int store) => player[States].Find("storeType", store).GetLong("closeTime");

    public static void OpenUntil(Player player, int store, long time)
    {
        // Creates the state if the store has none yet; Find would refuse without it.
        KeepHours(player);
        var state = Find(player, store);
        state["closeTime"] = time;
        Stock(player, state);
    }

    [Command(NetProtocol.REFRESH_STORE)]
    private static void Refresh(Player player, Arguments args)
    {
        var tables = player.Tables.Lookup<StoreTables>();
        var row = tables.Stores.GetValueOrDefault(args.Int("storeType"));
        if (row is null or { RefreshType: 0 })
            throw new Refusal(Refused.BadArguments);
        Stores.RequireOpen(player, row);
        // RequireOpen also lets in a player of lower VIP level while the cart is in town. Such a
        // player may buy, but not ask for new goods.
        Refusal.If(player.VipLevel < row.OpenVipLevel, Refused.NotOpen);
        var state = Find(player, row.StoreType);
        // The goods have just been changed by the hour, so the request is met already and costs
        // nothing.
        if (player.Now < state.GetLong("stockedAt") + Grace)
            return;
        // A client whose countdown ends a little early still gets the goods of the hour free: for
        // 12:00:00, from 11:59:50 on.
        if (player.Now >= state.GetLong("nextRefreshTime") - Grace)
        {
            StockForTheNextHours(player, row, state);
            return;
        }
        // The price is looked up by the refreshes counted so far, so the count may rise only
        // afterwards.
        player.Spend(row.RefreshCostInfo[0].Type, tables.RefreshPrice(row.StoreType, state.GetInt("refreshedCount")));
        state["refreshedCount"] = state.GetInt("refreshedCount") + 1;
        Stock(player, state);
    }

    [Hears]
    private static void Open(Player player, TimePassed _) => KeepHours(player);

    private static void KeepHours(Player player)
    {
        // A store without a state counts as due since 0, which is how it gets its first goods. The
        // list is complete before the loop starts to change the section that it was read from.
        var due = player.Document.Read(() => player.Tables.Lookup<StoreTables>().Stores.Values
            .Where(row => row.RefreshType != 0
                && player.Now >= (player[States].Find("storeType", row.StoreType)?.GetLong("nextRefreshTime") ?? 0)).ToList());
        foreach (var row in due)
        {
            var state = player[States].Find("storeType", row.StoreType);
            if (state == null)
                player[States].Add(state = new JsonValue { ["storeType"] = row.StoreType, ["closeTime"] = 0, ["refreshedCount"] = 0 });
            StockForTheNextHours(player, row, state);
        }
    }

    /// <summary>Which hour it is has to be seen anew.</summary>
    [Hears]
    private static void ForgetHours(Player player, ClockPutBack _)
    {
        // With 0 each store is due at the next KeepHours, which works out its hour from the new
        // time.
        foreach (var state in player[States])
            state["nextRefreshTime"] = 0;
    }

    /// <summary>The goods of each hour come once. Those that a fast clock has brought before their time have lain here since.</summary>
    private static void StockForTheNextHours(Player player, StoreEntity row, JsonValue state)
    {
        state["nextRefreshTime"] = NextHour(player, row);
        // Whoever comes back finds the goods there, and has seen no countdown end.
        state["stockedAt"] = player.Turn.WasOnline(player) ? player.Now : 0;
        // A store that is due again within the same hour, as after a clock was put back, keeps its
        // goods; only one that has none is stocked regardless.
        if (Periods.Once(player, $"store {row.StoreType}", HoursSince1970(player, row)) || !state.HasKey("goodInfo"))
            Stock(player, state);
    }

    private static JsonValue Find(Player player, int store) =>
        player[States].Find("storeType", store) ?? throw new Refusal(Refused.BadArguments);

    /// <summary>
    /// Takes the first hour that lies more than the grace ahead, so a request at 11:59:52 leads to
    /// 18:00, not to 12:00 again. Three days are needed: at 23:59:55 a store with midnight as its
    /// only hour must skip the coming midnight for the one after. First relies on the hours being
    /// listed in ascending order.
    /// </summary>
    private static long NextHour(Player player, StoreEntity row)
    {
        var today = player.Turn.StartOfDay(player.Now);
        var moments =
            from day in Enumerable.Range(0, 3)
            from hour in Hours[row.RefreshType]
            select today + day * Days.Day + hour * Days.Hour;
        return moments.First(moment => moment > player.Now + Grace);
    }

    /// <summary>How many of the store's hours have struck, up to the present one.</summary>
    private static int HoursSince1970(Player player, StoreEntity row)
    {
        // Adds the same grace as NextHour, so that both agree on which hour it is. At 11:59:52 a
        // store with four hours counts 9 and 12 as struck, which gives four times the day's number
        // plus 2.
        var (now, hours) = (player.Now + Grace, Hours[row.RefreshType]);
        return Periods.Numbers(player).DayOf(now) * hours.Length
            + hours.Count(hour => player.Turn.StartOfDay(now) + hour * Days.Hour <= now);
    }

    /// <summary>The black market bargains over everything; elsewhere one thing is cheaper.</summary>
    private static void Stock(Player player, JsonValue state)
    {
        var store = state.GetInt("storeType");
        var slots = player.Tables.Lookup<StoreTables>().SlotsOf(store).ToList();
        var cheaper = player.Random.Next(slots.Count);
        // Replaces the whole list, and with it the counts of what was bought.
        state["goodInfo"] = JsonValue.Array(slots.Select((choices, place) =>
        {
            // The upper bound is exclusive, so the black market asks 6 to 9 tenths and nothing
            // there has its full price.
            var asked = store == (int)StoreType.NobodyStreetStore ? player.Random.Next(6, Tenths)
                : place == cheaper ? OneGoodIsCheaper
                : Tenths;
            return LayOut(choices[player.Random.Next(choices.Count)], asked);
        }));
    }

    /// <summary>
    /// Rounds the price up, so a good that costs something never becomes free: 7 at 8 tenths is (56
    /// + 9) / 10 = 6, and 1 stays 1.
    /// </summary>
    private static JsonValue LayOut(StoreGoodEntity row, int tenths)
    {
        var good = new JsonValue
        {
            ["goodId"] = row.Id,
            ["allowBuyCount"] = row.LimitBuyCount,
            ["hasBoughtCount"] = 0,
            ["rewardInfo"] = Json.Items([new RewardInfo { Type = row.RewardType, Num = row.RewardNum }]),
            ["costInfo"] = Json.Items([new RewardInfo { Type = row.CostType, Num = (row.CostNum * tenths + Tenths - 1) / Tenths }]),
        };
        if (tenths < Tenths)
            good["discount"] = tenths;
        return good;
    }
}
