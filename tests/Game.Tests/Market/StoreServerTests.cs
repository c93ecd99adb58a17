/*
 * Checks the stores on the server alone, with a Bot that sends requests and no game window. Buy
 * and Refresh read from the reply what changed in the bag, Try returns only the status, and State
 * reads the server's record of a store. Console commands move the clock over daily limits, refresh
 * hours and the visits of the cart.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Market;

public sealed class StoreServerTests : IDisposable
{
    private const int Arena = (int)StoreType.ArenaStore, BlackMarket = (int)StoreType.NobodyStreetStore, Mall = (int)StoreType.Shop;
    /// <summary>
    /// Id of a fixed good that the mall sells and the arena's store does not.
    /// </summary>
    private const int Lunch = 102;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public StoreServerTests()
    {
        bot = server.NewPlayer();
        // The level opens the stores, and the gifts below are large enough that a refusal comes
        // from the rule under test and not from an empty purse.
        bot.Console("level 12");
        bot.Console("give 10000 90000");
        bot.Console("give 10001 900000");
        bot.Console("give 10006 90000");
        bot.Console("wait 60");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void AFixedGoodIsSoldUpToItsLimitAndAgainTheNextDay()
    {
        // The expected sums come from the shipped table and follow its changes. With a reward of
        // 5, a price of 20 and a limit of 2, the bag would gain 10 and lose 40 diamonds.
        var row = PackagedTables.Shipped.Load<GameConfigStoreGood>().Root.First(good => good.Id == Lunch);
        var bought = Buy(Mall, Lunch, row.LimitBuyCount);
        Assert.Equal((row.RewardNum * row.LimitBuyCount, -row.CostNum * row.LimitBuyCount),
            (bought.BagChange(row.RewardType), bought.BagChange(KnapsackType.Diamond)));
        Assert.Equal(Refused.NoneLeftToday, Try(Mall, Lunch));
        // The good is used up for today as well, but the wrong store must be reported as a bad
        // request and not as sold out.
        Assert.Equal(Refused.BadArguments, Try(Arena, Lunch));

        bot.Console("mock1Day");
        Assert.Equal(0, Try(Mall, Lunch));
    }

    [Fact]
    public void AStockedStoreSellsWhatItShowsAndChangesAtItsHourForNothing()
    {
        var state = State(Arena);
        var good = state["goodInfo"][0];
        Assert.Equal(-good["costInfo"][0].GetInt("num"), Buy(Arena, good.GetInt("goodId")).BagChange(10006));
        Assert.Equal(Refused.NoneLeftToday, Try(Arena, good.GetInt("goodId")));

        // A refresh before the hour costs 50. It counts as one of the player's own and brings
        // goods of which none are bought.
        Assert.Equal(-50, Refresh(Arena).BagChange(10006));
        Assert.Equal((1, 0), (State(Arena).GetInt("refreshedCount"), State(Arena)["goodInfo"].Sum(item => item.GetInt("hasBoughtCount"))));

        // The countdown of a client may end a little before or after the server's hour, or much later: the computer has slept.
        foreach (var early in (int[])[4, -4, -Days.Hour])
        {
            var hour = State(Arena).GetLong("nextRefreshTime");
            // A positive value is before the hour: 4 sets the clock four seconds early, -4 four
            // seconds late, and the last one an hour late.
            bot.Console($"clock {hour - early}");
            Assert.Equal(0, Refresh(Arena).BagChange(10006));
            // The next hour is a day after the old one and not after the request, so early or late
            // requests do not shift it.
            Assert.Equal(hour + Days.Day, State(Arena).GetLong("nextRefreshTime"));
        }
    }

    [Fact]
    public void WhoeverComesBackAfterTheHourCanHaveOtherGoodsAtOnce()
    {
        bot.Dispose();
        server.StayOff(2 * Days.Day);
        bot.Reload();
        // The price shows that the missed hours were settled on his return. Otherwise this request
        // would be the free change of goods.
        Assert.Equal(-50, Refresh(Arena).BagChange(10006));
    }

    [Fact]
    public void TheBlackMarketIsOpenWhileItsCartIsInTownAndForGoodFromItsVipLevel()
    {
        bot.Console("wait 90000");
        var good = State(BlackMarket)["goodInfo"][0].GetInt("goodId");
        Assert.Equal(Refused.NotOpen, Try(BlackMarket, good));
        bot.Console("cart 600");
        // The good is read anew, since the stock may have changed since the cart was away.
        Assert.Equal(0, Try(BlackMarket, State(BlackMarket)["goodInfo"][0].GetInt("goodId")));
        // The cart opens the market for buying only; refreshing stays closed without the VIP
        // level.
        Assert.Equal(Refused.NotOpen, bot.Ask(REFRESH_STORE, new() { ["storeType"] = BlackMarket }).GetInt("sc"));
        // One second longer than the cart stays.
        bot.Console("wait 601");
        Assert.Equal(Refused.NotOpen, Try(BlackMarket, good));

        // Written straight into the profile. From here the market is open with no cart in town,
        // and a refresh costs 20 diamonds.
        server.Running.Change(player => player[Profile.VipScore] = 100_000);
        Assert.Equal(-20, Refresh(BlackMarket).BagChange(KnapsackType.Diamond));
    }

    private static JsonValue Order(int store, int good, int count) => new() { ["goodId"] = good, ["storeType"] = store, ["count"] = count };

    private JsonValue Buy(int store, int good, int count = 1) => bot.Do(BUY_SHOP_ITEM, Order(store, good, count));

    /// <summary>
    /// Returns the status: 0 for a sale, otherwise one of the Refused codes.
    /// </summary>
    private int Try(int store, int good) => bot.Ask(BUY_SHOP_ITEM, Order(store, good, 1)).GetInt("sc");

    private JsonValue Refresh(int store) => bot.Do(REFRESH_STORE, new() { ["storeType"] = store });

    /// <summary>
    /// Copied inside Read, so that a state kept by a test does not change with later requests.
    /// </summary>
    private JsonValue State(int store) =>
        server.Running.Read(player => player[new Section("fixedTimeStoreInfo", "[]")].Find("storeType", store)!.DeepCopy());
}
