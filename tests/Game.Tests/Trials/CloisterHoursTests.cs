/*
 * Checks the rules of the cloister on the server's side, without a game screen. Two theories feed
 * small hand-made tables to CloisterIncome and look at waves beyond the last row. The other tests
 * start a TestServer, bring a bot into position with console commands and send the protocol
 * messages themselves. Begin and Win form the two halves of a battle: Begin sends the line-up and
 * the start and returns the battle, whose id Win sends back with the result. Between the two a
 * test moves the clock or sweeps.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Trials;

public sealed class CloisterHoursTests
{
    /// <summary>The rows pay 10, 20 and 30, and 1 more in each further pass.</summary>
    [Theory]
    [InlineData(3, 30)]
    [InlineData(4, 21)]
    [InlineData(6, 11)]
    [InlineData(7, 22)]
    public void PastTheLastRowTheWavesGoOnPaying(int wave, int pay)
    {
        List<EndlessCloisterWaveEntity> rows = [Paying(10), Paying(20), Paying(30)];
        // With three rows, wave 3 takes the third and pays 30. The later numbers fit row wave % 3,
        // counted from 0, and (wave - 1) / 3 further passes: wave 4 gives 20 + 1, wave 6 gives 10
        // + 1, wave 7 gives 20 + 2.
        Assert.Equal(pay, CloisterIncome.OfWave(rows, wave).Single().Num);

        static EndlessCloisterWaveEntity Paying(int num) => new() { RewardInfo = { new ComputeReward { Num = num, Add = 1 } } };
    }

    /// <summary>Of four rows the first may be left out in further passes.</summary>
    [Theory]
    [InlineData(0, 4, 3)]
    [InlineData(0, 5, 0)]
    [InlineData(1, 5, 1)]
    [InlineData(1, 7, 3)]
    [InlineData(1, 8, 1)]
    public void PastTheLastRowTheWavesGoOnComing(int limit, int wave, int place)
    {
        List<EndlessCloisterWaveEntity> rows = [new() { Level = 1 }, new() { Level = 2 }, new() { Level = 3 }, new() { Level = 4 }];
        var values = new GameConfigValues { Root = { new ValuesEntity { Key = "limitCloisterWave", Value = $"{limit}" } } };
        // The numbers fit place = limit + (wave - 5) % (4 - limit) past the fourth wave. With
        // limit 1 only places 1 to 3 come round again, so wave 7 gives 1 + 2 = 3 and wave 8 is
        // back at 1. Same compares the object itself, not its contents.
        Assert.Same(rows[place], CloisterIncome.RowOf(new(new SettingValues(values)), rows, wave));
    }

    [Fact]
    public void WhoLeadsCanBeAskedWhileTheCloisterIsClosed()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        var closing = server.Running.Read(player => player.Turn.Calendar.StartToday(player.Settings.endlessCloisterCdArea));
        // A minute after tomorrow's start of the closed hours. Tomorrow's is taken because today's
        // may already have passed.
        bot.Console($"clock {closing + ServerCalendar.Day + 60}");
        // Send is used because the refusal itself is wanted: its code stands in sc. The ranking,
        // asked with the same clock, must still be answered.
        Assert.Equal(Refused.CloisterClosed, bot.Send(NetProtocol.LOST_CLOISTER_BATTLE_START).GetInt("sc"));
        bot.Do(NetProtocol.LOST_CLOISTER_RANKING, new() { ["page"] = 1, ["pageNum"] = 20 });
    }

    [Fact]
    public void ABattleThatTheNightOvertakesIsWonAsItBegan()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Console("cloister 12");
        var closing = server.Running.Read(player => player.Turn.Calendar.StartToday(player.Settings.endlessCloisterCdArea))
            + ServerCalendar.Day;
        // The battle starts five hours before the closing and ends a minute after it. The result
        // must still count, and take the best wave from 12 to 13.
        bot.Console($"clock {closing - 5 * ServerCalendar.Hour}");
        var battle = Begin(bot);
        bot.Console($"clock {closing + 60}");
        Assert.Equal((13, 13), Win(bot, battle));
    }

    /// <summary>But nobody gets further than the wave behind his best one.</summary>
    [Theory]
    [InlineData(13)]
    [InlineData(99)]
    public void WhoeverSetsOutBeforeMidnightAndBeginsAfterItPassesTheWaveThatHeFights(int wave)
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Console("cloister 12");
        bot.Console("mock1Day");
        // The night has taken waves back, but the client may still name the one it showed before.
        // Wave 13 is the one behind the best, 12, and is accepted; 99 is held down to it, so both
        // cases end at 13.
        Assert.Equal((13, 13), Win(bot, Begin(bot, new() { ["wave"] = wave })));
    }

    [Fact]
    public void AVictoryLeadsNobodyBackBehindWhatWasSweptMeanwhile()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Console("cloister 12");
        bot.Console("mock1Day");
        // The order matters: the battle begins at the wave to which the night led back, and the
        // sweep overtakes it. Its victory must then count on from the swept 12 to 13, not from
        // where it began.
        var battle = Begin(bot);
        bot.Do(NetProtocol.LOST_CLOISTER_SWEEP);
        Assert.Equal((13, 13), Win(bot, battle));
    }

    [Fact]
    public void WhoeverCollectsOftenGetsAsMuchAsWhoeverCollectsOnce()
    {
        using var server = new TestServer();
        var (often, once) = (server.NewPlayer("often"), server.NewPlayer("once"));
        foreach (var bot in (Bot[])[often, once])
        {
            bot.Console("grow 60");
            bot.Console("cloister 37");
            // Empties what has gathered so far, so that both players start to earn from the same
            // moment.
            bot.Do(NetProtocol.LOST_CLOISTER_HANGUP_REWARD);
        }
        // Takes the last tier whose MinWave is not above 37, which relies on the table being in
        // rising order. Only the steady gains are compared, since others could differ between two
        // players.
        var steady = PackagedTables.Shipped.Load<GameConfigEndlessCloisterDrop>().Root.Last(tier => tier.MinWave <= 37).DropInfo
            .Where(CloisterIncome.IsSteady).Select(gain => gain.Type).ToList();
        var sums = steady.ToDictionary(item => item, _ => 0L);
        for (var collections = 0; collections < 16; collections++)
        {
            // Sixteen waits of 1800 seconds make eight hours. Both bots live on one server, so the
            // time passes for the one who collects once as well.
            often.Console("wait 1800");
            var reply = often.Do(NetProtocol.LOST_CLOISTER_HANGUP_REWARD);
            steady.ForEach(item => sums[item] += reply.BagChange(item));
        }
        var whole = once.Do(NetProtocol.LOST_CLOISTER_HANGUP_REWARD);
        // Guards the test itself: some item must bring less than one piece per collection. Only
        // then would fractions dropped at each collection show up as a difference in the
        // comparison below.
        Assert.Contains(sums.Values, sum => sum is > 0 and < 16);
        Assert.Equal(steady.Select(whole.BagChange), steady.Select(item => sums[item]));
    }

    /// <summary>
    /// The line-up has to be sent before the start. When start is null no wave is named, and the
    /// server settles which one is fought.
    /// </summary>
    private static JsonValue Begin(Bot bot, JsonValue? start = null)
    {
        bot.Do(NetProtocol.LOST_CLOISTER_BATTLE_ARRAY, new() { ["heroIds"] = JsonValue.Array(70018) });
        return GameUtil.GetServerJsonToData(bot.Do(NetProtocol.LOST_CLOISTER_BATTLE_START, start), NetCall.ON_LOAD_PVP_BATTLE_INFO)!;
    }

    /// <returns>The wave that was passed last, and the highest ever.</returns>
    private static (int Wave, int Highest) Win(Bot bot, JsonValue battle)
    {
        // The result must carry the id of the battle that Begin returned, which ties it to that
        // start even if the clock has moved since.
        var end = new JsonValue { ["battleId"] = battle["battleId"] };
        foreach (var list in (string[])["energyArray", "buffInfo"])
            end[list] = JsonValue.Array();
        // Whoever leaves nobody passes further waves.
        end["monsterInfo"] = JsonValue.Array(JsonValue.Parse(
            """{"monsterId":100001,"pos":{"x":1,"y":0,"z":1},"dir":{"x":0,"y":90,"z":0},"hp":7,"pathId":9,"pathIndex":2,"pathType":0}"""));
        var won = GameUtil.GetServerJsonToData(bot.Do(NetProtocol.LOST_CLOISTER_BATTLE_SAVA, end), NetCall.ON_LOST_CLOISTER_BATTLE_RESULT)!;
        return (won["cloisterInfo"].GetInt("currWave"), won["cloisterInfo"].GetInt("highWave"));
    }
}
