namespace Sixways.LocalServer;

/// <summary>A good that only some may buy: the features of its limits tell how far the player is.</summary>
public sealed record AskingRank
{
    public int Storey { get; set; }

    public int GuildLevel { get; set; }

    public bool HasMonthCard { get; set; }
}

/// <summary>
/// Buying in the stores. Limits of fixed goods begin anew at midnight. The bargains of the 7-Day Goals are sold there alone.
/// </summary>
public static class Stores
{
    private const int MostAtOnce = 999;

    private static readonly Tally Purchases = new(64);

    private static readonly Section Bought = new("mallStoreInfo", "[]")
    {
        Notify = Notify.Records("goodId", changed: NetCall.UPDATE_GOOD_DATA),
        DailyCounts = ["boughtCount"],
    };

    [Command(NetProtocol.BUY_SHOP_ITEM)]
    private static void Buy(Player player, Arguments args)
    {
        // A count of none means one: some shelves sell a thing at a click.
        var (id, count) = (args.Int("goodId"), Math.Max(1, args.Int("count", 0, MostAtOnce)));
        var store = player.Tables.Lookup<StoreTables>().Stores.GetValueOrDefault(args.Int("storeType"))
            ?? throw new Refusal(Refused.BadArguments);
        Refusal.If(store.StoreType == (int)StoreType.SpecialPriceGoods, Refused.BadArguments);
        RequireOpen(player, store);
        if (store.RefreshType == 0)
            BuyFixed(player, store.StoreType, id, count);
        else
            StoreShelves.Buy(player, store.StoreType, id, count);
        player.Count(Purchases);
    }

    /// <summary>Whether the player may go in. Below its VIP level the black market is open only while its cart is in town.</summary>
    public static void RequireOpen(Player player, StoreEntity store)
    {
        if (store.Gate != 0)
            player.RequireOpen((WndType)store.Gate);
        if (store.StoreTab == StoreTabId.SocietyShop)
            Refusal.If((Guild.Of(player)?.Level ?? 0) < player.Settings.societyShopOpenLevel, Refused.NotOpen);
        Refusal.If(player.VipLevel < store.OpenVipLevel && !BlackMarketCart.IsInTown(player, store.StoreType), Refused.NotOpen);
    }

    [Hears]
    private static void TellGuildLevel(Player player, AskingRank asked) => asked.GuildLevel = Guild.Of(player)?.Level ?? 0;

    /// <summary>Sells a good that always lies there, within its limits.</summary>
    public static void BuyFixed(Player player, int store, int id, int count)
    {
        var good = player.Tables.Lookup<StoreTables>().Goods.GetValueOrDefault(store)?.Find(row => row.Id == id)
            ?? throw new Refusal(Refused.BadArguments);
        var rank = player.Raise(new AskingRank());
        Refusal.If(rank.Storey < good.LimitStorey || rank.GuildLevel < good.LimitSocietyLevel, Refused.NotOpen);
        Refusal.If(good.SubType == 1 && !rank.HasMonthCard, Refused.NotOpen);

        if (player[Bought].Find("goodId", id) is not { } record)
            player[Bought].Add(record = new JsonValue { ["storeType"] = store, ["goodId"] = id, ["boughtCount"] = 0 });
        var bought = record.GetInt("boughtCount") + count;
        Refusal.If(good.LimitBuyCount > 0 && bought > good.LimitBuyCount, Refused.NoneLeftToday);
        record["boughtCount"] = bought;
        player.Spend([new CostInfo { Type = good.CostType, Num = good.CostNum }], count);
        player.Give([new RewardInfo { Type = good.RewardType, Num = good.RewardNum }], shown: true, times: count);
    }
}
