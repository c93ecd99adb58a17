namespace Sixways.Game.Tests.Trials;

public sealed class CloisterHoursTests
{
    private const int Closed = 5400;

    [Fact]
    public void WhoLeadsCanBeAskedWhileTheCloisterIsClosed()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        var closing = server.Running.Read(player => player.Turn.Calendar.StartToday(player.Settings.endlessCloisterCdArea));
        bot.Console($"clock {closing + ServerCalendar.Day + 60}");
        Assert.Equal(Closed, bot.Send(NetProtocol.LOST_CLOISTER_BATTLE_START).GetInt("sc"));
        bot.Do(NetProtocol.LOST_CLOISTER_RANKING, new() { ["page"] = 1, ["pageNum"] = 20 });
    }

    [Fact]
    public void ABattleThatTheNightOvertakesIsWonAsItBegan()
    {
        using var server = new TestServer();
        var bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Console("cloister 12");
        var closing = server.Running.Read(player => player.Turn.Calendar.StartToday(player.Settings.endlessCloisterCdArea)) + ServerCalendar.Day;
        bot.Console($"clock {closing - 5 * ServerCalendar.Hour}");
        bot.Do(NetProtocol.LOST_CLOISTER_BATTLE_ARRAY, new() { ["heroIds"] = JsonValue.Array(70018) });
        var battle = GameUtil.GetServerJsonToData(bot.Do(NetProtocol.LOST_CLOISTER_BATTLE_START), NetCall.ON_LOAD_PVP_BATTLE_INFO)!;
        bot.Console($"clock {closing + 60}");
        var end = new JsonValue { ["battleId"] = battle["battleId"] };
        foreach (var list in (string[])["energyArray", "monsterInfo", "buffInfo"])
            end[list] = JsonValue.Array();
        var won = GameUtil.GetServerJsonToData(bot.Do(NetProtocol.LOST_CLOISTER_BATTLE_SAVA, end), NetCall.ON_LOST_CLOISTER_BATTLE_RESULT)!;
        Assert.Equal((13, 13), (won["cloisterInfo"].GetInt("currWave"), won["cloisterInfo"].GetInt("highWave")));
    }
}
