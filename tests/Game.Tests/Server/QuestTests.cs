/*
 * Plays against a local server through a Bot and checks when quests, meals, achievements and
 * weekly goals pay, and when they refuse. Each test gets its own instance from xUnit, and with it
 * a new server and a new player. Console commands bring the player to a state, Pay, Daily and
 * Achieve then send a claim and return its status, and MainQuest and Counted read the state back
 * from reloaded data. One test starts a second server with changed tables, and another edits the
 * saved player directly.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server;

public sealed class QuestTests : IDisposable
{
    private const int Diamonds = 10000, BattlesWon = 9;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public QuestTests() => bot = server.NewPlayer();

    /// <summary>
    /// The left element is evaluated first, so Reload has run before bot.Data is read. The other
    /// way round, a new id could be paired with an old value.
    /// </summary>
    private (int Id, int Value) MainQuest => (bot.Reload()["mainlineInfo"].GetInt("id"), bot.Data["mainlineInfo"].GetInt("value"));

    public void Dispose() => server.Dispose();

    [Fact]
    public void TheMainQuestFollowsItsCounterAndPaysOnce()
    {
        Assert.Equal((1, 0), MainQuest);
        // The counter still stands at 0, so the claim comes too early.
        Assert.NotEqual(StatusCode.Success, Pay(1));
        bot.Console("pass 1 1");
        Assert.Equal((1, 110103), MainQuest);

        Assert.Equal(StatusCode.Success, Pay(1));
        Assert.Equal(Refused.AlreadyClaimed, Pay(1));
        // The refused second claim has moved nothing: the player stands at step 2, not 3.
        Assert.Equal((2, 0), MainQuest);
    }

    [Fact]
    public void AStepThatNobodyCanFinishYetIsPassedOver()
    {
        const int nobodys = 4711, ownLevel = 1;
        // The steps form a chain by PreId. A new player already meets steps 1 and 3, while step 2
        // hangs on a task that is never counted, so after step 1 is paid he must land on 3. The
        // tables are declared before the server and the player, so they are disposed after them.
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
        // Four battles are won in all, but only two since the day changed. The next one makes
        // three and finishes the quest, so the two of the day before have not counted.
        Assert.NotEqual(StatusCode.Success, Daily(4));

        bot.Console($"count {BattlesWon} 1");
        Assert.Equal((StatusCode.Success, Refused.AlreadyClaimed), (Daily(4), Daily(4)));
        // The score of this one quest is enough for chest 201 and not yet for 202.
        Assert.Equal(10, bot.Do(TASK_BOX_REWARD, new() { ["id"] = 201 }).BagChange(Diamonds));
        Assert.NotEqual(StatusCode.Success, bot.Send(TASK_BOX_REWARD, new() { ["id"] = 202 }).GetInt("sc"));
        // The lasting counter does not start afresh with the day: 2 + 2 + 1 = 5.
        Assert.Equal(5, Counted(BattlesWon));
    }

    [Fact]
    public void AMealIsEatenInItsHoursAndOnce()
    {
        bot.Console("level 10");
        bot.Console("mock1Day");
        // Read after the day has moved on, so that the hours belong to the day in which the clock
        // is set below.
        var lunch = bot.Reload()["physicPowerTimeInfo"].First();
        bot.Console($"clock {lunch.GetLong("begin") - 60}");
        Assert.NotEqual(StatusCode.Success, Daily(1));
        bot.Console($"clock {lunch.GetLong("begin") + 1}");
        Assert.Equal((StatusCode.Success, Refused.AlreadyClaimed), (Daily(1), Daily(1)));
        bot.Console($"clock {lunch.GetLong("end")}");
        Assert.NotEqual(StatusCode.Success, Daily(1));
    }

    [Fact]
    public void AchievementsArePaidInTheirOrder()
    {
        bot.Console("level 20");
        Assert.NotEqual(StatusCode.Success, Achieve(10102));
        // Tuple elements run from left to right, so 10101 is paid before 10102 is tried again. The
        // same claim for 10102 was refused just above.
        Assert.Equal((StatusCode.Success, StatusCode.Success), (Achieve(10101), Achieve(10102)));
        Assert.Equal(Refused.AchievementClaimed, Achieve(10101));
        Assert.Equal(15, bot.Reload()["bagInfo"].First(item => item.GetInt("type") == 10018).GetInt("num"));
    }

    /// <summary>The first hero and the first talent were there from the start.</summary>
    [Fact]
    public void WhatALordIsBornWithFinishesNothing()
    {
        const int level = 1;
        bot.Console("level 60");
        var tables = PackagedTables.Shipped;
        var counted = bot.Reload()["operateTaskInfo"]
            .ToDictionary(record => record.GetInt("taskId"), record => record.GetLong("taskValue"));
        // The console has raised the level, which is not inborn. Put back to 1, it cannot finish
        // the goals that ask for a level.
        counted[level] = 1;
        // Goals of three tables are held against the same counters, and a task without a record
        // counts as 0. The texts of the reached goals are collected, so a failure names them.
        var done = tables.Load<GameConfigAchieveTask>().Root
            .Where(goal => goal.IsReached(counted.GetValueOrDefault(goal.TaskId))).Select(goal => goal.Content)
            .Concat(tables.Load<GameConfigMainlineTask>().Root
                .Where(step => step.IsReached(counted.GetValueOrDefault(step.TaskId))).Select(step => step.Content))
            .Concat(tables.Load<GameConfigAchieveWeek>().Root
                .Where(goal => goal.TaskId > 0 && counted.GetValueOrDefault(goal.TaskId) >= goal.Value).Select(goal => goal.Content));
        Assert.Empty(done);
    }

    [Fact]
    public void WhatWasReachedIsPaidThoughThePlayerHasItNoMore()
    {
        const int GiveAnArtifactToAHero = 57, OwnOne = 40801, OwnThree = 40802, OwnSix = 40803;
        bot.Console("level 40");
        foreach (var artifact in (int[])[40001, 40002, 40003])
            bot.Console($"artifact {artifact}");
        var uuids = bot.Do(ON_ARTIFACT_LOAD_INFO).Notified(NetCall.ON_ARTIFACT_INGO).Single()
            .Select(artifact => artifact["uuid"].DeepCopy()).ToList();
        // The first artifact is put on and taken off, and then all three are dissolved. At the
        // time of the claims the player owns none and his hero wears none.
        bot.Do(ON_ARTIFACT_UP, new() { ["heroId"] = Roster.FirstHero, ["uuid"] = uuids[0] });
        bot.Do(ON_ARTIFACT_DOWN, new() { ["heroId"] = Roster.FirstHero });
        bot.Do(ON_ARTIFACT_DECOMPOSE, new() { ["ids"] = JsonValue.Array(uuids) });

        // The step becomes current only after the deed, and yet its value is 1 at once.
        bot.Console($"setMainlineId {GiveAnArtifactToAHero}");
        Assert.Equal((GiveAnArtifactToAHero, 1), MainQuest);
        Assert.Equal(StatusCode.Success, Pay(GiveAnArtifactToAHero));
        // Three artifacts were owned, which is enough for the goals of one and of three, but not
        // for that of six.
        Assert.Equal([StatusCode.Success, StatusCode.Success, Refused.NotFinished], new[] { OwnOne, OwnThree, OwnSix }.Select(Achieve));
    }

    /// <summary>
    /// It has counted the lord's inborn talent, and each step of a grade. The week of the 7-Day Goals ends before the player is back.
    /// </summary>
    [Fact]
    public void AnOlderSaveIsPaidForNothingThatWasNotReached()
    {
        const int grade = 17, talents = 19, raiseToAGrade = 320, teachTheLord = 322;
        server.Running.Change(player =>
        {
            // Together with the values of 5 below, this makes the new player look like one saved
            // under the earlier way of counting.
            player[new("countersHoldBest", "false")] = false;
            foreach (var counter in (int[])[grade, talents])
                player[Counters.Values].Find("taskId", counter)!["taskValue"] = 5;
        });
        bot.Console($"wait {9 * Days.Day}");
        Assert.Equal((0, 0), (Counted(grade), Counted(talents)));
        // Without this check the next one would also pass on an empty list. Counted has just
        // reloaded the data that both read.
        Assert.NotEmpty(bot.Data["weekAchieveIds"]);
        Assert.DoesNotContain(bot.Data["weekAchieveIds"], id => id.GetInt() is raiseToAGrade or teachTheLord);
    }

    /// <summary>
    /// Gives back the bare status, so that a refusal can be compared like a success.
    /// </summary>
    private int Pay(int step) => bot.Send(GET_MAIN_LINE_TASK_REWARD, new() { ["mainlineId"] = step }).GetInt("sc");

    private int Daily(int quest) => bot.Send(GET_DAILY_TASK_REWARD, new() { ["taskId"] = quest }).GetInt("sc");

    private int Achieve(int step) => bot.Send(ACHIEVE_GET_TASK_REWARD, new() { ["id"] = step }).GetInt("sc");

    /// <summary>
    /// A counter without a record makes First throw, so a missing one is not taken for 0.
    /// </summary>
    private long Counted(int counter) =>
        bot.Reload()["operateTaskInfo"].First(record => record.GetInt("taskId") == counter).GetLong("taskValue");
}
