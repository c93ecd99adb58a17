/*
 * Plays wild bosses against a running server, from the call over fights and robbery to the
 * settlement and its chests. Two bots send the requests a client would, while other tests reach
 * into the server's state through its Running property to strike bosses or prepare records
 * directly. Each test has a server of its own, on which both players are armed and have diamonds
 * before it begins. Time passes by the console's wait, in seconds, so the order of waits and
 * requests decides what is still open, resting or settled.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Bosses;

/// <summary>Wild bosses on the server.</summary>
public sealed class WildBossTests : IDisposable
{
    /// <summary>
    /// The item id by which BagChange finds diamonds; Join hands out 900 of them under the same
    /// number.
    /// </summary>
    private const int Diamonds = 10000;

    private readonly TestServer server = new();
    private readonly Bot bot, rival;

    public WildBossTests() => (bot, rival) = (Join("Caller"), Join("Rival"));

    public void Dispose() => server.Dispose();

    [Fact]
    public void ACalledBossIsFelledRobbedAndSharedOut()
    {
        var boss = Call();
        var whole = Boss(boss).GetLong("maxHp");
        // The score is the share of the boss's health in ten-thousandths, so a quarter gives
        // 2,500.
        Assert.Equal(2_500, Fight(bot, boss, whole / 4));
        bot.Console("give 10049 1");
        // Whoever has fought a boss that still stands cannot call another, even with the ball in
        // the bag.
        Assert.Equal(Refused.WithAnotherBoss, bot.Send(ON_CALL_WILD_BOSS, new() { ["ballId"] = 10049 }).GetInt("sc"));
        // The fight has started a rest, which refuses the next start until diamonds end it.
        Assert.NotEqual(0, bot.Send(ON_WILD_BOSS_GAME_START).GetInt("sc"));
        Assert.Equal(-20, bot.Do(ON_WILD_BOSS_CLEAR_COOL_TIME, new() { ["type"] = 1 }).BagChange(Diamonds));
        // The blow is as large as the whole health, but only the three quarters that are left
        // count.
        Assert.Equal(7_500, Fight(rival, boss, whole));
        Assert.Equal((1, "Rival"), (Boss(boss).GetInt("isDead"), Boss(boss)["killer"].GetString()));
        Assert.Equal(Refused.WildBossBeaten, bot.Send(ON_WILD_BOSS_BATTLE, Battle(boss)).GetInt("sc"));

        bot.Do(ON_WILD_BOSS_ROB_OTHER_PLAYER, new() { ["bossId"] = boss, ["targetGpId"] = rival.PlayerId });
        // The robbery moves 938 points, an eighth of the rival's 7,500 rounded up, so the sum
        // stays at 10,000. It does not change the order: the rival remains first.
        Assert.Equal([6_562, 3_438], Boss(boss)["rank"].Select(member => member.GetLong("score")));
        Assert.NotEqual(0, bot.Send(ON_WILD_BOSS_ROB_OTHER_PLAYER, new() { ["bossId"] = boss, ["targetGpId"] = rival.PlayerId })
            .GetInt("sc"));
        Assert.Equal(2, Boss(boss, since: 0)["myLogs"][0].GetInt("type"));

        // An hour after the fall the boss is settled: the second in rank finds two chests, the
        // first three, and the boss itself can no longer be loaded.
        bot.Console($"wait {Days.Hour + 1}");

        var mine = bot.Reload()["wildBoss"];
        Assert.Equal(("", 2), (mine.GetString("id"), mine["boxList"].Single().GetInt("num")));
        Assert.Equal(3, rival.Reload()["wildBoss"]["boxList"].Single().GetInt("num"));
        var answer = bot.Send(ON_LOAD_WILD_BOSS_INFO, new() { ["bossId"] = boss, ["lastLoadTime"] = 0 });
        Assert.Equal(Refused.WildBossGone, answer.GetInt("sc"));
    }

    [Fact]
    public void AFightAgainstABossThatHasFallenMeanwhileEndsWellAndCostsNoRest()
    {
        var boss = Call();
        // The battle has to begin before the rival's blow; afterwards the server would refuse it
        // as beaten.
        var battle = bot.Do(ON_WILD_BOSS_BATTLE, Battle(boss)).Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();
        Fight(rival, boss, long.MaxValue);

        var end = bot.Do(ON_WILD_BOSS_BATTLE_END, new() { ["bossId"] = boss, ["damage"] = 900, ["battleId"] = battle["battleId"] });

        Assert.Equal(0, end.Notified(NetCall.ON_WILD_BOSS_RESULT).Single().GetLong("deltaScore"));
        // That this start is accepted at once shows that no rest was imposed. After a fight that
        // counts, the same request is refused.
        bot.Do(ON_WILD_BOSS_GAME_START);
    }

    [Fact]
    public void TheNextOfAKindGoesByHowTheLastOneFared() => server.Running.Change(player =>
    {
        var first = WildBoss.Come(player.Turn, 1, player);
        first.Strike(player, long.MaxValue);
        var second = WildBoss.Come(player.Turn, 1, player);
        // The second boss passes without having been struck, and the next of its kind comes five
        // levels lower. The pass must come before the third boss is made, or there would be no
        // outcome to go by.
        second.Pass();
        // A single blow has felled the first, where fifteen should have.
        Assert.Equal(first.FullHp * 15d, second.FullHp, first.FullHp);
        Assert.Equal(second.Level - 5, WildBoss.Come(player.Turn, 1, player).Level);
        Assert.Equal(WildBossState.Gone, second.State);

        var standing = WildBossLife.Of(player.Turn).First(boss => boss.IsStanding);
        standing.Strike(player, long.MaxValue);
        // A standing boss needs two passes to return: the first makes it Gone, the second Live
        // again with full health.
        standing.Pass();
        Assert.Equal(WildBossState.Gone, standing.State);
        standing.Pass();
        Assert.Equal((WildBossState.Live, 11, standing.FullHp), (standing.State, standing.Level, standing.Hp));

        // Who has fought it can fight no other until it falls, so it must not stand for days.
        standing.Record["roseAt"] = player.Now - Days.Day;
        standing.Strike(player, long.MaxValue);
        standing.Pass();
        standing.Pass();
        // Felled a day after it rose, it comes back at 10, below the 11 it had after the quick
        // fall.
        Assert.Equal(10, standing.Level);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void OnlyThePlayersCallsAreCalledOut(bool isPlayers)
    {
        const int topBanner = 24;
        // Both cases run as the same player and differ only in the caller, who is either that
        // player or one of the server's own people.
        server.Running.Change(
            player => WildBoss.Come(player.Turn, 1, isPlayers ? player : player.Turn.Find(People.All[0].Id)), bot.PlayerId);
        // The rival listens, not the caller. The banner may come with an answer or be pushed
        // between two, so both are gathered.
        JsonValue[] lines = [rival.Do(HEART), rival.Do(HEART), .. rival.Pushes];
        Assert.Equal(isPlayers, lines.SelectMany(line => line.Notified(NetCall.ON_SYNC_MESSAGE)).SelectMany(messages => messages)
            .Any(message => message.GetInt("type") == topBanner));
    }

    /// <summary>The login data know of the chests, but not of the place.</summary>
    [Fact]
    public void WhoeverWasAwayHearsOfTheSettlementOnceAfterTheLogin()
    {
        // One blow fells the boss, so the bot is its only fighter and must be told of rank 1
        // below.
        server.Running.Change(player => WildBoss.Come(player.Turn, 1, player).Strike(player, long.MaxValue), bot.PlayerId);
        bot.Dispose();
        // The server must have noticed it, or it tells a line that is dying.
        Assert.True(SpinWait.SpinUntil(() => server.Running.Read(player => player.Turn.Online.Count()) == 1, 30_000));
        // The settlement falls due an hour after the fall, while the bot is away.
        rival.Console($"wait {Days.Hour + 60}");
        Assert.Empty(Settlements(bot.Do(GET_USER_INFO)));
        JsonValue[] answers = [bot.Do(HEART), bot.Do(HEART)];
        Assert.Equal(1, Settlements([.. bot.Pushes, .. answers]).Single().GetInt("rank"));

        static IEnumerable<JsonValue> Settlements(params IEnumerable<JsonValue> lines) =>
            lines.SelectMany(line => line.Notified(NetCall.ON_SYNC_MESSAGE))
                .SelectMany(messages => messages).Where(message => message.GetInt("type") == (int)SyncMessageType.WildBossKilled);
    }

    [Fact]
    public void AlsoTheFirstOfAKindTakesManyFights() => server.Running.Change(player =>
    {
        foreach (var kind in player.Tables.Load<GameConfigWildBoss>().Root.Where(row => row.IsStable == 0))
        {
            var boss = WildBoss.Come(player.Turn, kind.Id, player);
            var fighters = player.Turn.Cast.Where(other => other.HasOpen(WndType.WildBossList)).ToList();
            // Everybody strikes once, in turn, until the health is zero. The index counts from
            // zero, so the 9th to the 31st blow may fell the boss; if nobody does, FindIndex gives
            // -1 and the test fails.
            Assert.InRange(
                fighters.FindIndex(other =>
                    boss.Strike(other, BossDamage.Draw(other, kind.CrowdRatio)) > 0 && boss.Hp == 0), 8, 30);
        }
    });

    [Fact]
    public void TheOthersRestAsPlayersDoAndLeaveThemTheirPart()
    {
        const int TheStoppedClock = 6;
        var called = "";
        server.Running.Change(player =>
        {
            // With so much health the boss outlasts both waits. Otherwise it would leave the list,
            // and the count of fights would end early.
            var boss = WildBoss.Come(player.Turn, TheStoppedClock, player);
            (called, boss.Record["hp"], boss.Record["maxHp"]) = (boss.Id, 1_000_000_000_000, 1_000_000_000_000);
        });
        // Everyone who has joined within 29 minutes has fought just once. An empty list would fail
        // as well, so somebody must have come.
        Assert.Equal([1], FightsAfter(29 * Days.Minute).Distinct());
        // The waits add up. Nine hours later nobody has more than three fights on this boss,
        // although the time would allow many more.
        Assert.Equal(3, FightsAfter(9 * Days.Hour).Max());

        List<int> FightsAfter(int seconds)
        {
            bot.Console($"wait {seconds}");
            var fights = new List<int>();
            server.Running.Change(player => fights.AddRange(WildBossLife.Of(player.Turn).Single(boss => boss.Id == called)
                .Members.Members.Select(member => member.Value.GetInt("fights"))));
            return fights;
        }
    }

    [Fact]
    public void AChestOpensForNothingOnceAnHourOrAtOnceForDiamonds()
    {
        // The three chests are put straight into the player's record, so that no boss has to be
        // fought and settled first.
        server.Running.Change(any => any.Turn.Find(bot.PlayerId)![WildBosses.State]["boxList"].Add(Json.Item(18401, 3)));
        var open = new JsonValue { ["type"] = 18401 };
        Assert.Equal(20, bot.Do(ON_OPEN_WILD_BOSS_BOX, open).BagChange(10032));
        // Half of the hour's rest is over. The 1,799 seconds that remain are thirty begun minutes
        // and cost 30 diamonds.
        bot.Console("wait 1801");
        Assert.Equal(-30, bot.Do(ON_OPEN_WILD_BOSS_BOX, open).BagChange(Diamonds));
        bot.Console("wait 3600");
        Assert.Equal(0, bot.Do(ON_OPEN_WILD_BOSS_BOX, open).BagChange(Diamonds));
        // The three chests are used up. The answer names that and not the rest, which has just
        // begun again.
        Assert.Equal(Refused.NotOwned, bot.Send(ON_OPEN_WILD_BOSS_BOX, open).GetInt("sc"));
    }

    private Bot Join(string name)
    {
        var player = server.NewPlayer(name);
        player.Console("level 40");
        player.Console("give 10000 900");
        player.Do(CHANGE_USER_NAME, new() { ["name"] = name });
        server.Arm(player);
        return player;
    }

    /// <summary>The others leave a boss alone that the test has called.</summary>
    private string Call()
    {
        bot.Console("give 10049 1");
        bot.Do(ON_CALL_WILD_BOSS, new() { ["ballId"] = 10049 });
        // The list also holds bosses of others, so the name given in the constructor picks out the
        // one just called.
        return bot.Do(ON_LOAD_WILD_BOSS_LIST_INFO).Notified(NetCall.ON_LOAD_FIELD_BOSS_LIST_INFO).Single()["bossInfo"]
            .Single(boss => boss.GetString("summoner") == "Caller").GetString("id");
    }

    /// <summary>
    /// The time goes out as the last load, by default later than any entry; the test that reads the
    /// log passes 0 to get all of it.
    /// </summary>
    private JsonValue Boss(string id, long since = long.MaxValue) =>
        bot.Do(ON_LOAD_WILD_BOSS_INFO, new() { ["bossId"] = id, ["lastLoadTime"] = since })
            .Notified(NetCall.ON_LOAD_WILD_BOSS_INFO).Single();

    private static JsonValue Battle(string boss) => new() { ["bossId"] = boss, ["battleArray"] = JsonValue.Array(70018) };

    /// <summary>
    /// Goes through a whole fight in the order a client does: start, battle, end. It returns the
    /// points gained, not the damage, and works only for a player who is not resting.
    /// </summary>
    private static long Fight(Bot player, string boss, long damage)
    {
        player.Do(ON_WILD_BOSS_GAME_START);
        player.Do(ON_WILD_BOSS_BATTLE, Battle(boss));
        return player.Do(ON_WILD_BOSS_BATTLE_END, new() { ["bossId"] = boss, ["damage"] = damage })
            .Notified(NetCall.ON_WILD_BOSS_RESULT).Single().GetLong("deltaScore");
    }
}
