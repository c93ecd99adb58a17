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
}
