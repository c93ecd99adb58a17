/*
 * Draws are tested at two levels: the reward pool alone, drawn a million times for each altar, and
 * the server's answers to the requests of one player. The request tests share the bot that the
 * constructor makes. `Call` expects a notification and returns its entries, while `StatusOf` reads
 * only the status code and therefore serves for refusals. Xunit builds a new instance for each
 * test case, so a free call used up in one test is not missing in another.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>What a draw costs, when one is free, and what comes out.</summary>
public sealed class AltarServerTests : IDisposable
{
    private const int Diamonds = 10000, Gull = 70021, GullFragment = 7021;
    private const int CoinCall = 1, DiamondCall = 2, DiamondMake = 4, NewHero = 1, KnownHero = 2;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public AltarServerTests() => bot = server.NewPlayer();

    public static TheoryData<int> Altars => [1, 2, 3, 4, 5, 6];

    public void Dispose() => server.Dispose();

    /// <summary>A million draws: each thing by its rate, and no longer wait than the altar promises.</summary>
    [Theory]
    [MemberData(nameof(Altars))]
    public void EachThingComesByItsRateAndARareOneInTime(int altar)
    {
        const int Draws = 1_000_000, FarOff = 6;
        var pool = PackagedTables.Shipped.Lookup<AltarRows>().Pools[altar];
        var (luck, sinceRare, longest) = (new Random(7), 0, 0);
        var drawn = pool.Rewards.ToDictionary(reward => reward, _ => 0);
        for (var draw = 0; draw < Draws; draw++)
        {
            drawn[pool.Draw(luck, ref sinceRare)]++;
            // `sinceRare` is carried from draw to draw by reference. With a promise of 10, the
            // greatest value seen must be exactly 9, which also shows that the promise was put to
            // the test.
            longest = Math.Max(longest, sinceRare);
        }

        // Rare and common things are compared only among themselves, because a promised rare draw
        // shifts the balance between the two groups but not the shares within one. An expected
        // 10000 may be off by 600, six times its square root.
        foreach (var alike in pool.Rewards.ToLookup(AltarPool.IsRare))
        {
            var (all, rates) = (alike.Sum(reward => drawn[reward]), alike.Sum(reward => reward.Rate));
            Assert.All(alike, reward => Assert.Equal(
                (double)all * reward.Rate / rates, drawn[reward], tolerance: FarOff * Math.Sqrt((double)all * reward.Rate / rates)));
        }
        if (pool.Altar.MustRareCount > 0)
            Assert.Equal(pool.Altar.MustRareCount - 1, longest);
    }

    [Fact]
    public void TheFirstFreeCallBringsSomebodyNew()
    {
        Assert.Equal((NewHero, LocalServer.Altars.FirstFree), Call(DiamondCall, isFree: 1).Single());
        Assert.Equal(2, bot.Reload()["heroInfo"].GetLength());
    }

    [Fact]
    public void AFreeCallComesBackWithTimeAndThoseOfTheCoinAltarComeOneAfterTheOther()
    {
        Call(DiamondCall, isFree: 1);
        Assert.Equal(Refused.NotFreeYet, StatusOf(DiamondCall, isFree: 1));
        bot.Console("wait 86400");
        Call(DiamondCall, isFree: 1);

        // Five free calls need no waiting in between; the sixth is refused until the day changes.
        for (var call = 0; call < 5; call++)
            Call(CoinCall, isFree: 1);
        Assert.Equal(Refused.NoneLeftToday, StatusOf(CoinCall, isFree: 1));
        bot.Console("mock1Day");
        Call(CoinCall, isFree: 1);
    }

    [Fact]
    public void TenCallsCostAsMuchAsNine()
    {
        bot.Console("give 10000 5000");
        var reply = bot.Do(ON_CALL_ALTAR, Fields(DiamondCall, count: 10));
        // 1800 is nine times 200. At least 3200 diamonds are left afterwards, so the refusal of
        // nine calls below is about the count and not the price.
        Assert.Equal((-1800, 10), (reply.BagChange(Diamonds), reply.Notified(NetCall.ON_CALL_ALTAR).Single().GetLength()));
        Assert.Equal(Refused.NotEnoughCoins, StatusOf(CoinCall, count: 10));
        Assert.Equal(Refused.BadArguments, StatusOf(DiamondCall, count: 9));
        Assert.Equal(Refused.NotOpen, StatusOf(DiamondMake));
    }

    [Fact]
    public void AHeroWhoIsKnownComesAsFragments()
    {
        bot.Console("seed 3");
        bot.Console("give 10012 600");
        // The 600 items given cover 60 rounds of ten. The seed makes the draws repeatable, and the
        // first repeated Gull ends the test.
        for (var calls = 0; calls < 60; calls++)
        {
            var reply = bot.Do(ON_CALL_ALTAR, Fields(DiamondCall, count: 10, useItem: 1));
            var entries = reply.Notified(NetCall.ON_CALL_ALTAR).Single();
            if (entries.Any(entry => (entry.GetInt("type"), entry.GetInt("itemType")) == (KnownHero, Gull)))
            {
                Assert.True(reply.BagChange(GullFragment) >= 20);
                return;
            }
        }
        Assert.Fail("Nobody has come twice in 600 calls.");
    }

    private static JsonValue Fields(int altar, int count = 1, int isFree = 0, int useItem = 0) =>
        new() { ["drawType"] = altar, ["isFree"] = isFree, ["count"] = count, ["useItem"] = useItem };

    private static int CommandOf(int altar) => altar switch { <= 2 => ON_CALL_ALTAR, <= 4 => ON_MAKE_ALTAR, _ => ON_ARITFACT_ALTAR };

    private List<(int Kind, int Item)> Call(int altar, int isFree = 0, int useItem = 0) =>
        [.. bot.Do(CommandOf(altar), Fields(altar, isFree: isFree, useItem: useItem)).Notified(NetCall.ON_CALL_ALTAR).Single()
            .Select(entry => (entry.GetInt("type"), entry.GetInt("itemType")))];

    private int StatusOf(int altar, int count = 1, int isFree = 0) =>
        bot.Send(CommandOf(altar), Fields(altar, count, isFree)).GetInt("sc");
}
