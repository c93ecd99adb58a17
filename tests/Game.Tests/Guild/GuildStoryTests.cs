/*
 * Checks the rules of the guild boss by playing against a TestServer through Bots: shared hp,
 * daily fights, the double hour, chests and keys. xUnit builds a new instance for each test, so
 * each starts with its own server and one player, who has founded the guild "lunch". A fight has
 * two steps, Begin and End, tied by the battleId; Fight runs both, and tests that move the clock
 * in between call them apart. Boss tells the state as a client hears it, while server.Running
 * reads or changes the server's own.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Guild;

/// <summary>The guild's boss and its key chests, on the server.</summary>
public sealed class GuildStoryTests : IDisposable
{
    private const int Diamonds = 10000, GuildCoins = 10007, Key = 10045;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public GuildStoryTests() => bot = Join();

    public void Dispose() => server.Dispose();

    [Fact]
    public void MembersWearTheBossDownTogetherAndAStrongerOneComes()
    {
        var other = Join("other");
        var (full, name) = (Boss().GetLong("hp"), other.Data.GetString("name"));
        Assert.Equal(0, Fight(other, 1_000_000).BagChange(Diamonds));
        Assert.Equal(full - 1_000_000, Boss().GetLong("hp"));

        var fall = Fight(bot, 99_000_000);

        Assert.True(fall.BagChange(GuildCoins) >= 18 + 15);
        Assert.Equal((2, 2), (Boss().GetInt("level"), Boss().GetInt("bossId")));
        // More hp alone would prove little, as the rows differ in CrowdRatio. So each hp is
        // divided by the ratio of its row: if the ratio doubled, the hp would have to more than
        // double.
        var ratios = PackagedTables.Shipped.Load<GameConfigSocietyBoss>().Root.Select(row => row.CrowdRatio).ToList();
        Assert.True(Boss().GetLong("hp") / ratios[1] > full / ratios[0]);
        Assert.Contains("Sat Down", other.Do(ON_LOAD_MAIL, new() { ["lastTime"] = 0 }).ToJson());
    }

    /// <summary>Three fights a day of people who are as strong as on the ladder: so a keen player is one of them.</summary>
    [Fact]
    public void TheOthersStrikeTheBossByTheirStrength()
    {
        bot.Console($"wait {Days.Day}");
        // Sorted by place on the ladder, so the first deed belongs to the member with the lowest
        // place number. The guild "way" is not the bot's, so no fight of this test is among them.
        var (deeds, level) = server.Running.Read(player =>
        {
            var boss = GuildBoss.Of(LocalServer.Guild.Find(player.Turn, "way")!, player.Turn);
            return (boss.Deeds.Members.OrderBy(deed => Opponents.PlaceOf(deed.Key))
                .Select(deed => (double)deed.Value.GetLong()).ToList(), boss.Level);
        }, bot.PlayerId);
        Assert.True(deeds[0] > 2 * deeds[^1]);
        Assert.InRange(level, 2, 8);
    }

    /// <summary>Whoever shares out the warehouse goes by what each has done to all bosses.</summary>
    [Fact]
    public void TheRankingTellsAllDeeds()
    {
        var other = Join("other");
        Fight(other, 99_000_000);
        // If the first blow has felled the boss, a ranking for the present one alone would have
        // 100 for the bot and 10 for the other, in the reverse order.
        Fight(bot, 100);
        Fight(other, 10);
        var ranking = bot.Do(ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK)
            .Notified(NetCall.ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK).Single();
        Assert.Equal([other.PlayerId, bot.PlayerId], ranking.Select(member => member.GetString("gpId")));
        Assert.True(ranking[0].GetLong("injury") > 1_000_000);
    }

    [Fact]
    public void FightsOfTheDayOpenChestsAndMoreAreSold()
    {
        for (var fight = 0; fight < 3; fight++)
            Fight(bot, 10);
        // The refusal comes at the first of the two requests that Begin makes, before there is a
        // battle.
        Assert.Equal(Refused.NoneLeftToday, bot.Send(ON_SOCIETY_LOAD_EMBATTLE_INFO).GetInt("sc"));
        Assert.Equal(15, bot.Do(ON_GET_SOCIETY_BOSS_BOX_REWARD, new() { ["boxId"] = 503 }).BagChange(GuildCoins));
        Assert.Equal(Refused.AlreadyClaimed, bot.Send(ON_GET_SOCIETY_BOSS_BOX_REWARD, new() { ["boxId"] = 503 }).GetInt("sc"));
        // The price rises from 20 to 40, and the fight in between shows that a bought one can be
        // used.
        Assert.Equal(-20, bot.Do(ON_SOCIETY_STORY_BUY_BATTLE_COUNT).BagChange(Diamonds));
        Fight(bot, 10);
        Assert.Equal(-40, bot.Do(ON_SOCIETY_STORY_BUY_BATTLE_COUNT).BagChange(Diamonds));
    }

    /// <summary>The third fight of the day opens a chest, also when it ends on the next one.</summary>
    [Fact]
    public void TheChestOfAFightThatMidnightOvertakesComesByLetter()
    {
        Fight(bot, 10);
        Fight(bot, 10);
        // Begun on this day and ended after the wait, this fight must still count as the third of
        // the day on which it began.
        var last = Begin(bot);
        bot.Console($"wait {Days.Day}");
        Assert.Equal(0, Keys());
        End(bot, last, 10);
        Assert.NotEqual(0, Keys());

        // Adds up the keys in the player's letters, not in the bag. A letter may hold several
        // gifts, and those of another type are left out.
        long Keys() => server.Running.Read(player => player[new("letters", "[]")].SelectMany(letter => letter["rewardInfo"])
            .Where(gift => gift.GetInt("type") == Key).Sum(gift => gift.GetLong("num")), bot.PlayerId);
    }

    [Fact]
    public void DamageCountsTwiceAtTheChosenHourAndALowerBossIsWhole()
    {
        server.Running.Change(player => GuildBoss.Of(LocalServer.Guild.Of(player)!, player.Turn).Come(7));
        Fight(bot, 10);
        // The double hour is set to begin in the hour that the server's clock shows now, so the
        // next fight falls into it and its 10 count as 20.
        var hour = server.Running.Read(player => player.Turn.Calendar.DateOf(player.Now).Hour);
        Assert.InRange(hour, 1, 23);
        bot.Do(ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, new() { ["beginHour"] = hour });
        var before = Boss().GetLong("hp");
        Fight(bot, 10);
        Assert.Equal(20, before - Boss().GetLong("hp"));
        Assert.Equal(Refused.NoneLeftToday, bot.Send(ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, new() { ["beginHour"] = 3 }).GetInt("sc"));

        // After Come(7) a request for 6 is refused, and one for 5 leaves the boss at level 2. The
        // two fights have cost him 30 by then, so hp equal to FullHp shows that he starts anew.
        Assert.NotEqual(0, bot.Send(ON_SOCIETY_STORY_SET_BOSS_LEVEL, new() { ["level"] = 6 }).GetInt("sc"));
        bot.Do(ON_SOCIETY_STORY_SET_BOSS_LEVEL, new() { ["level"] = 5 });
        Assert.Equal((2, FullHp()), (Boss().GetInt("level"), Boss().GetLong("hp")));
    }

    [Fact]
    public void ABossWhoCameBeforeHisRowWasChangedIsNoHealthierThanItSays()
    {
        _ = Boss();
        server.Running.Change(player => LocalServer.Guild.Of(player)!.Record["boss"]["hp"] = long.MaxValue, bot.PlayerId);
        Assert.Equal(FullHp(), Boss().GetLong("hp"));
    }

    [Fact]
    public void ADoubleHourThatBeginsLateGoesOnAfterMidnight()
    {
        bot.Do(ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, new() { ["beginHour"] = 23 });
        // The waits add up, and Select runs them in order as Assert.Equal goes through the
        // results. With a start at 15:00 the fights fall at 22:00, 0:30 and 1:30: before, within
        // and after two hours that begin at 23:00.
        Assert.Equal([10, 20, 10], ((int[])[7 * 3600, 2 * 3600 + 1800, 3600]).Select(seconds =>
        {
            bot.Console($"wait {seconds}");
            var before = Boss().GetLong("hp");
            Fight(bot, 10);
            return before - Boss().GetLong("hp");
        }));
    }

    [Fact]
    public void WithoutALengthTheDoubleHourNeverComes()
    {
        using var tables = new ChangedTables().WithSetting("societyBossDoubleInjuryTime", "[12]");
        // Changed tables need a server of their own, so the player joins there and the bot stays
        // out of it.
        using var other = new TestServer(options => options with { Tables = tables.Tables });
        var player = Join(other);
        var before = Boss(player).GetLong("hp");
        Fight(player, 10);
        Assert.Equal(10, before - Boss(player).GetLong("hp"));
    }

    /// <summary>The double hours go from 16:00 to 18:00.</summary>
    [Theory]
    [InlineData(TestServer.Noon + 4 * Days.Hour - 60, 10)]
    [InlineData(TestServer.Noon + 6 * Days.Hour - 60, 20)]
    public void AFightCountsAsInTheHourInWhichItBegan(long begun, long taken)
    {
        // The fight lasts 120 seconds across a border. From 15:59 to 16:01 it counts once, from
        // 17:59 to 18:01 twice.
        bot.Do(ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, new() { ["beginHour"] = 16 });
        bot.Console($"clock {begun}");
        var (before, fight) = (Boss().GetLong("hp"), Begin(bot));
        bot.Console("wait 120");
        End(bot, fight, 10);
        Assert.Equal(taken, before - Boss().GetLong("hp"));
    }

    [Fact]
    public void AKeyOpensOneChestAndTheLastOneMakesRoomForNewOnes()
    {
        bot.Console("give 10045 8");
        for (var index = 0; index < 8; index++)
        {
            var opened = bot.Do(ON_SOCIETY_STORY_OPEN_BOX, new() { ["index"] = index });
            Assert.Equal(-1, opened.BagChange(Key));
            Assert.NotEqual(0, opened.Notified(NetCall.ON_SOCIETY_STORY_OPEN_BOX).Single()["rewardInfo"].GetLength());
        }
        Assert.All(bot.Do(ON_SOCIETY_STORY_LOAD_BOX).Notified(NetCall.ON_SOCIETY_STORY_LOAD_BOX).Single(),
            chest => Assert.Equal(0, chest.GetInt("closed")));
        Assert.NotEqual(0, bot.Send(ON_SOCIETY_STORY_OPEN_BOX, new() { ["index"] = 0 }).GetInt("sc"));
    }

    /// <summary>The first one founds the guild, the others join it.</summary>
    private Bot Join(string device = "device") => Join(server, device);

    private static Bot Join(TestServer server, string device = "device")
    {
        var player = server.NewPlayer(device);
        player.Console("level 30");
        player.Console("give 10000 900");
        var id = player.PlayerId;
        // The guild is looked up first, so only the first player on a server founds it. The change
        // is not tied to the joining player, who is therefore found by id in the same turn.
        server.Running.Change(any =>
        {
            var (turn, me) = (any.Turn, any.Turn.Find(id)!);
            var guild = LocalServer.Guild.Find(turn, "lunch");
            Membership.Enter(
                guild ?? LocalServer.Guild.Found(turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = id, ["joinStatus"] = 2 }), me);
        });
        server.Arm(player);
        return player;
    }

    private JsonValue Boss() => Boss(bot);

    private static JsonValue Boss(Bot player) =>
        player.Do(ON_SOCIETY_STORY_LOAD_BOSS_INFO).Notified(NetCall.ON_SOCIETY_STORY_LOAD_BOSS_INFO).Single();

    private long FullHp() =>
        server.Running.Read(player => GuildBoss.Of(LocalServer.Guild.Of(player)!, player.Turn).FullHp, bot.PlayerId);

    private static JsonValue Fight(Bot player, long damage) => End(player, Begin(player), damage);

    /// <summary>
    /// The embattle info is asked for before the start, with the player's first hero as the whole
    /// team. Single throws unless exactly one battle is told.
    /// </summary>
    private static JsonValue Begin(Bot player)
    {
        var hero = player.Data["heroInfo"][0].GetInt("heroId");
        player.Do(ON_SOCIETY_LOAD_EMBATTLE_INFO);
        return player.Do(ON_SOCIETY_BATTLE_START, new() { ["teams"] = JsonValue.Array(hero) })
            .Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();
    }

    private static JsonValue End(Bot player, JsonValue battle, long damage) =>
        player.Do(ON_SOCIETY_BATTLE_OVER, new() { ["injury"] = damage, ["battleId"] = battle["battleId"] });
}
