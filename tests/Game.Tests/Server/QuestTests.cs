using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server;

public sealed class QuestTests : IDisposable
{
    private const int Diamonds = 10000, BattlesWon = 9;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public QuestTests() => bot = server.NewPlayer();

    private (int Id, int Value) MainQuest => (bot.Reload()["mainlineInfo"].GetInt("id"), bot.Data["mainlineInfo"].GetInt("value"));

    public void Dispose() => server.Dispose();

    [Fact]
    public void TheMainQuestFollowsItsCounterAndPaysOnce()
    {
        Assert.Equal((1, 0), MainQuest);
        Assert.NotEqual(StatusCode.Success, Pay(1));
        bot.Console("pass 1 1");
        Assert.Equal((1, 110103), MainQuest);

        Assert.Equal(StatusCode.Success, Pay(1));
        Assert.Equal(Refused.AlreadyClaimed, Pay(1));
        Assert.Equal((2, 0), MainQuest);
    }

    [Fact]
    public void AStepThatNobodyCanFinishYetIsPassedOver()
    {
        const int nobodys = 4711, ownLevel = 1;
        using var tables = new ChangedTables().With(new GameConfigMainlineTask
        {
            Root =
            {
                new MainLineTaskEntity { Id = 1, TaskId = ownLevel, TargetValue = 1 },
                new MainLineTaskEntity { Id = 2, PreId = 1, TaskId = nobodys, TargetValue = 1 },
                new MainLineTaskEntity { Id = 3, PreId = 2, TaskId = ownLevel, TargetValue = 1 },
            },
        });
        using var other = new TestServer(options => options with { Tables = tables.Tables });
        using var player = other.NewPlayer();

        player.Do(GET_MAIN_LINE_TASK_REWARD, new() { ["mainlineId"] = 1 });

        Assert.Equal(3, player.Reload()["mainlineInfo"].GetInt("id"));
    }

    [Fact]
    public void AQuestOfTheDayCountsFromMidnightAndItsScoreOpensAChest()
    {
        bot.Console("level 10");
        bot.Console($"count {BattlesWon} 2");
        Assert.NotEqual(StatusCode.Success, Daily(4));
        bot.Console("mock1Day");
        bot.Console($"count {BattlesWon} 2");
        Assert.NotEqual(StatusCode.Success, Daily(4));

        bot.Console($"count {BattlesWon} 1");
        Assert.Equal((StatusCode.Success, Refused.AlreadyClaimed), (Daily(4), Daily(4)));
        Assert.Equal(5, bot.Do(TASK_BOX_REWARD, new() { ["id"] = 201 }).BagChange(Diamonds));
        Assert.NotEqual(StatusCode.Success, bot.Send(TASK_BOX_REWARD, new() { ["id"] = 202 }).GetInt("sc"));
        Assert.Equal(5, Counted(BattlesWon));
    }

    [Fact]
    public void AMealIsEatenInItsHoursAndOnce()
    {
        bot.Console("level 10");
        bot.Console("mock1Day");
        var lunch = bot.Reload()["physicPowerTimeInfo"].First();
        bot.Console($"clock {lunch.GetLong("begin") - 60}");
        Assert.NotEqual(StatusCode.Success, Daily(1));
        bot.Console($"clock {lunch.GetLong("begin") + 60}");
        Assert.Equal((StatusCode.Success, Refused.AlreadyClaimed), (Daily(1), Daily(1)));
        bot.Console($"clock {lunch.GetLong("end")}");
        Assert.NotEqual(StatusCode.Success, Daily(1));
    }

    [Fact]
    public void AchievementsArePaidInTheirOrder()
    {
        bot.Console("level 20");
        Assert.NotEqual(StatusCode.Success, Achieve(10102));
        Assert.Equal((StatusCode.Success, StatusCode.Success), (Achieve(10101), Achieve(10102)));
        Assert.Equal(Refused.AchievementClaimed, Achieve(10101));
        Assert.Equal(15, bot.Reload()["bagInfo"].First(item => item.GetInt("type") == 10018).GetInt("num"));
    }

    private int Pay(int step) => bot.Send(GET_MAIN_LINE_TASK_REWARD, new() { ["mainlineId"] = step }).GetInt("sc");

    private int Daily(int quest) => bot.Send(GET_DAILY_TASK_REWARD, new() { ["taskId"] = quest }).GetInt("sc");

    private int Achieve(int step) => bot.Send(ACHIEVE_GET_TASK_REWARD, new() { ["id"] = step }).GetInt("sc");

    private long Counted(int counter) => bot.Reload()["operateTaskInfo"].First(record => record.GetInt("taskId") == counter).GetLong("taskValue");
}
