using Sixways.LocalServer;
using static BaseEntity.Types;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>What a draw costs, when one is free, and what comes out.</summary>
public sealed class AltarServerTests : IDisposable
{
    private const int Coins = 10001, Diamonds = 10000, Scrolls = 10012, Gull = 70021, GullFragment = 7021;
    private const int CoinCall = 1, DiamondCall = 2, DiamondMake = 4, NewHero = 1, KnownHero = 2;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public AltarServerTests() => bot = server.NewPlayer();

    public static TheoryData<int> Altars => [1, 2, 3, 4, 5, 6];

    public void Dispose() => server.Dispose();

    /// <summary>A million draws, by the method that the server draws with, against the chances that the screen shows.</summary>
    [Theory]
    [MemberData(nameof(Altars))]
    public void TheOddsShownAreTheOddsDrawn(int altar)
    {
        const int Draws = 1_000_000;
        var pool = PackagedTables.Shipped.Lookup<AltarRows>().Pools[altar];
        var (luck, sinceRare, sinceNewcomer, longest) = (new Random(7), 0, 0, 0);
        var drawn = pool.Rewards.ToDictionary(reward => reward, _ => 0);
        static bool Owns(int hero) => hero % 2 == 0;
        for (var draw = 0; draw < Draws; draw++)
        {
            drawn[pool.Draw(luck, ref sinceRare, ref sinceNewcomer, Owns)]++;
            longest = Math.Max(longest, sinceRare);
        }

        Assert.Equal(1, pool.Rewards.Sum(reward => pool.ChanceOf(reward, Owns)), 6);
        Assert.All(drawn, entry =>
        {
            var expected = Draws * pool.ChanceOf(entry.Key, Owns);
            Assert.InRange(entry.Value, expected - 5 * Math.Sqrt(expected), expected + 5 * Math.Sqrt(expected));
        });
        if (pool.Altar.MustRareCount > 0)
            Assert.Equal(pool.Altar.MustRareCount - 1, longest);
    }

    /// <summary>Those of a day, which come one after the other. In the long run they are as good as any.</summary>
    [Fact]
    public void NoFreeCallBringsWhatTheLastOneBroughtAndNoThingComesMoreThanTwiceInFive()
    {
        const int Calls = 200_000, InARow = 5;
        foreach (var pool in PackagedTables.Shipped.Lookup<AltarRows>().Pools.Values.Where(pool => pool.Altar.FreeCount > 1))
        {
            var (luck, lot, sinceRare, sinceNewcomer) = (new Random(7), (int?)null, 0, 0);
            var drawn = new List<DrawRewardEntity>();
            // A newcomer, who has one hero of each quality.
            static bool Owns(int hero) => hero is Roster.FirstHero or 70009;
            for (var call = 0; call < Calls; call++)
            {
                lot = pool.FreeLot(luck, lot, sinceRare);
                drawn.Add(pool.Draw(luck, ref sinceRare, ref sinceNewcomer, Owns, lot));
            }
            var things = drawn.Select((reward, call) => AltarPool.IsRare(reward) ? -call : reward.Id).ToList();
            Assert.All(Enumerable.Range(0, Calls - InARow), call =>
                Assert.True(things.Skip(call).Take(InARow).CountBy(thing => thing).Max(count => count.Value) <= 2));
            Assert.DoesNotContain(things.Zip(things.Skip(1)), pair => pair.First == pair.Second);
            Assert.All(drawn.CountBy(reward => reward), entry =>
                Assert.Equal(pool.ChanceOf(entry.Key, Owns), (double)entry.Value / Calls, tolerance: .005));
        }
    }

    /// <summary>Players who know everybody. Over many tens, all is as likely as in single draws.</summary>
    [Theory]
    [MemberData(nameof(Altars))]
    public void TenCallsAtOnceGiveWhatTheChancesPromise(int altar)
    {
        const int Tens = 50_000, Ten = 10;
        var pool = PackagedTables.Shipped.Lookup<AltarRows>().Pools[altar];
        var (luck, place, sinceRare, sinceNewcomer) = (new Random(7), (int?)null, 0, 0);
        var drawn = Enumerable.Range(0, Tens).SelectMany(_ => pool.TenLots(luck, ref place))
            .Select(lot => pool.Draw(luck, ref sinceRare, ref sinceNewcomer, _ => true, lot)).CountBy(reward => reward).ToDictionary();
        Assert.All(pool.Rewards, reward => Assert.Equal(
            pool.ChanceOf(reward, _ => true), (double)drawn.GetValueOrDefault(reward) / (Tens * Ten), tolerance: .002));
    }

    [Fact]
    public void NoTenAtTheHeroAltarIsADudAndEveryFifthBringsAnAHeroOrBetter()
    {
        const int Players = 300, Tens = 20, MostWait = 5, MostCommonHeroes = 4;
        var pool = PackagedTables.Shipped.Lookup<AltarRows>().Pools[DiamondCall];
        var heroes = PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes;
        var fragments = heroes.Values.ToLookup(hero => hero.DebrisId, hero => hero.Quality);
        var luck = new Random(7);
        for (var player = 0; player < Players; player++)
        {
            var (place, sinceRare, sinceNewcomer, waited) = ((int?)null, 0, 0, MostWait - 1);
            for (var ten = 0; ten < Tens; ten++)
            {
                var drawn = pool.TenLots(luck, ref place)
                    .Select(lot => pool.Draw(luck, ref sinceRare, ref sinceNewcomer, _ => true, lot).Id).ToList();
                var qualities = drawn.Where(heroes.ContainsKey).Select(hero => heroes[hero].Quality).ToList();
                Assert.InRange(qualities.Count(quality => quality == HeroQuality.B), 0, MostCommonHeroes);
                Assert.True(drawn.Count(thing => fragments[thing].Any(quality => quality >= HeroQuality.A)) >= 2);
                waited = qualities.Any(quality => quality >= HeroQuality.A) ? 0 : waited + 1;
                Assert.InRange(waited, 0, MostWait - 1);
            }
        }
    }

    [Fact]
    public void ANewcomersFiveFreeCallsDifferAndBeginAndEndWithAHero()
    {
        for (var player = 0; player < 20; player++)
        {
            using var newcomer = server.NewPlayer($"device {player}");
            var things = Enumerable.Range(0, 5).Select(_ => newcomer.Do(ON_CALL_ALTAR, Fields(CoinCall, isFree: 1))
                .Notified(NetCall.ON_CALL_ALTAR).Single().Single().GetInt("itemType")).ToList();
            Assert.DoesNotContain(things.Zip(things.Skip(1)), pair => pair.First == pair.Second);
            Assert.True(KnapsackType.IsHero(things[0]) && KnapsackType.IsHero(things[^1]) && things[0] != things[^1]);
        }
    }

    /// <summary>A thousand players who lack eleven heroes after a month draw until they have met all whom the altar has.</summary>
    [Fact]
    public void WhoeverLacksSomebodyMeetsHimWithinThePromisedDrawsAndTheRosterLastsForMonths()
    {
        const int Players = 1000, Ten = 10;
        int[] lacking = [70004, 70007, 70011, 70017, 70019, 70025, 70026, 70027, 70030, 70031, 70035];
        var pool = PackagedTables.Shipped.Lookup<AltarRows>().Pools[DiamondCall];
        var (luck, luckyTens, draws) = (new Random(7), 0, 0);
        for (var player = 0; player < Players; player++)
        {
            var (left, sinceRare, sinceNewcomer) = (lacking.ToHashSet(), luck.Next(pool.Altar.MustRareCount), 0);
            bool Owns(int hero) => !left.Contains(hero);
            for (int draw = 1, waited = 1; pool.HasNewcomers(Owns); draw++, draws++, waited++)
            {
                var reward = pool.Draw(luck, ref sinceRare, ref sinceNewcomer, Owns);
                luckyTens += draw <= Ten && left.Count == lacking.Length && left.Contains(reward.Id) ? 1 : 0;
                // A top hero who is known comes beside the one who was promised, not in his place.
                waited -= AltarPool.IsRare(reward) && Owns(reward.Id) ? 1 : 0;
                Assert.InRange(waited, 0, AltarPool.NewcomerEvery);
                if (left.Remove(reward.Id))
                    waited = 0;
            }
        }

        Assert.InRange(luckyTens, Players / 4, Players / 2);
        Assert.InRange(draws / Players, 200, 500);
    }

    [Fact]
    public void TheFirstFreeCallTheFirstScrollAndTheFirstDiamondsEachBringSomebody()
    {
        Assert.Equal((NewHero, LocalServer.Altars.FirstFree), Call(DiamondCall, isFree: 1).Single());
        Assert.Equal(Roster.FirstHero, bot.Reload()["heroInfo"][0].GetInt("heroId"));
        Assert.Equal((NewHero, LocalServer.Altars.FirstByScroll), Call(DiamondCall, useItem: 1).Single());
        Assert.Equal(0, bot.Count(Scrolls));
        bot.Console("give 10000 200");
        Assert.Equal((NewHero, LocalServer.Altars.FirstByDiamonds), Call(DiamondCall).Single());
        Assert.Equal(4, bot.Reload()["heroInfo"].GetLength());
    }

    [Fact]
    public void NobodyComesTwiceWhileSomebodyOfTheSameQualityIsMissing()
    {
        bot.Console("give 10012 300");
        var heroes = PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes;
        var pool = PackagedTables.Shipped.Lookup<AltarRows>().Pools[DiamondCall].Rewards.Where(reward => reward.Rate > 0).ToList();
        for (var calls = 0; calls < 30; calls++)
        {
            var owned = bot.Reload()["heroInfo"].Select(hero => hero.GetInt("heroId")).ToHashSet();
            var entries = bot.Do(ON_CALL_ALTAR, Fields(DiamondCall, count: 10, useItem: 1)).Notified(NetCall.ON_CALL_ALTAR).Single();
            foreach (var (kind, hero) in entries.Select(entry => (entry.GetInt("type"), entry.GetInt("itemType"))))
            {
                if (kind == NewHero)
                    owned.Add(hero);
                else if (kind == KnownHero)
                    Assert.DoesNotContain(pool, other => heroes.GetValueOrDefault(other.Id)?.Quality == heroes[hero].Quality
                        && !owned.Contains(other.Id));
            }
        }
    }

    [Fact]
    public void TheFirstFreeCallOfTheCoinAltarBringsAHeroAndTheTenthAfterItAnotherAtTheLatest()
    {
        for (var player = 0; player < 5; player++)
        {
            using var newcomer = server.NewPlayer($"device {player}");
            bool BringsAHero(int free)
            {
                var drawn = newcomer.Do(ON_CALL_ALTAR, Fields(CoinCall, isFree: free)).Notified(NetCall.ON_CALL_ALTAR).Single().Single();
                return KnapsackType.IsHero(drawn.GetInt("itemType"));
            }

            newcomer.Console("give 10001 50000");
            Assert.True(BringsAHero(free: 1));
            Assert.Contains(true, Enumerable.Range(0, 10).Select(_ => BringsAHero(free: 0)).ToList());
        }
    }

    [Fact]
    public void TheFirstTenCoinCallsAtOnceEndWithTheBestWhomTheAltarHas()
    {
        bot.Console("give 10001 90000");
        var heroes = PackagedTables.Shipped.Lookup<HeroGrowth>().Heroes;
        var last = bot.Do(ON_CALL_ALTAR, Fields(CoinCall, count: 10)).Notified(NetCall.ON_CALL_ALTAR).Single()[9];
        Assert.Equal((NewHero, HeroQuality.B), (last.GetInt("type"), heroes[last.GetInt("itemType")].Quality));
        bot.Do(ON_CALL_ALTAR, Fields(CoinCall, count: 10));
    }

    [Fact]
    public void AFreeCallComesBackWithTimeAndThoseOfTheCoinAltarComeOneAfterTheOther()
    {
        Call(DiamondCall, isFree: 1);
        Assert.Equal(Refused.NotFreeYet, StatusOf(DiamondCall, isFree: 1));
        bot.Console("wait 86400");
        Call(DiamondCall, isFree: 1);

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
