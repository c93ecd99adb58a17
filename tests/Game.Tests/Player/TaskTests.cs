namespace Sixways.Game.Tests.Player;

public sealed class TaskTests : IDisposable
{
    private const int VipGift = 2;

    private readonly TestGame game = new();

    private static TaskManager Tasks => TaskManager.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheBarInTownPaysWhatIsDoneOnceAndLeadsToWhatIsNot()
    {
        game.Enter(before: "pass 1 1");
        game.Settle();
        Assert.Contains("(claim!)", game.Player.Text("MainMenuPanel/mainLine/titleLab"));

        var answer = game.Server.Faults.AnswerLate(NetProtocol.GET_MAIN_LINE_TASK_REWARD);
        game.Player.Click("MainMenuPanel/mainLine");
        game.Player.Click("MainMenuPanel/mainLine");
        answer();
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(NetProtocol.GET_MAIN_LINE_TASK_REWARD));
        game.CloseDownTo<MainCtrl>();

        Assert.Equal((2, TaskState.Doing), (Tasks.GetCurMainLineTaskId(), Tasks.GetMainLineTaskStateOfId(2)));
        game.Player.Click("MainMenuPanel/mainLine");
        Assert.NotNull(UIManager.Find<CallAltarPanelController>());
    }

    [Fact]
    public void LunchIsServedToWhoLeftTheGameOpenOverNight()
    {
        game.Enter(before: "level 10");
        game.Console($"clock {ServerClock.Calendar.Today + ServerCalendar.Day - 2}");
        game.Console("wait 4");
        game.AwaitReplies();
        game.Change(player => player.Turn.MoveClock(player[LocalServer.Stamina.Windows].First().GetLong("begin") + 600));
        game.Ask(NetProtocol.HEART);
        Assert.True(Tasks.IsTaskPhyPower);
        ServerClock.Sync(PlayerInfo.Instance.PhyPowerTimeInfo[0].Begin);
        Assert.True(Tasks.IsTaskPhyPower);
    }

    [Fact]
    public void AfterTheLastMealTheNextIsTomorrowsFirst()
    {
        game.Enter(before: "level 5");
        game.Change(player => player.Turn.MoveClock(player[LocalServer.Stamina.Windows].Last().GetLong("end") + 600));
        game.Ask(NetProtocol.HEART);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        Assert.True(game.Player.Sees("12:00-14:00"));
    }

    [Fact]
    public void AQuestOfTheDayIsRedUntilItIsClaimed()
    {
        game.Enter(before: "level 5");
        game.Ask(NetProtocol.GET_DAILY_TASK_REWARD, new() { ["taskId"] = VipGift });
        Assert.False(RedDots.Instance.IsLit(WndType.DailyTask));
        game.Console("count 9 3");
        Assert.True(RedDots.Instance.IsLit(WndType.DailyTask));

        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        game.Press("DailyTaskPanel/taskGrid/0/operateBtn");
        game.CloseDownTo<DailyTaskCtrl>();
        Assert.Equal((TaskState.GetedReward, 20), (Tasks.GetDailyTaskStateOfTaskId(4), Tasks.GetScore()));
        Assert.True(RedDots.Instance.IsLit(WndType.DailyTask));

        game.Press("DailyTaskPanel/boxsCtrl/chest0");
        Assert.True(Tasks.IsGetedDailyTaskBox(201));
        Assert.False(RedDots.Instance.IsLit(WndType.DailyTask));
    }

    /// <summary>The page stays open while a quest leads into a battle, and the player may come back with a new level.</summary>
    [Fact]
    public void WhoeverHasFewQuestsHearsWhichLevelBringsTheNext()
    {
        game.Enter(before: "level 5");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        Assert.True(game.Player.Sees("The next quest comes at level 6."));
        game.Console("level 8");
        game.CloseDownTo<DailyTaskCtrl>();
        Assert.True(game.Player.Sees("The next quest comes at level 10."));
    }

    /// <summary>The hand goes from one claim that it has seen to the next.</summary>
    [Fact]
    public void NoQuestMovesWhileOneClaimsOneAfterTheOther()
    {
        game.Enter(before: "level 8");
        foreach (var counter in (int[])[9, 11, 72, 64])
            game.Console($"count {counter} 60");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        var waiting = Tasks.Finished.Count();
        List<Vector2> claims =
        [
            .. UIManager.Find<DailyTaskCtrl>()!.Object.All<Button>().Where(button => button.Kind == ButtonKind.Claim)
                .Select(button => Interface.ToScreen(button.Transform.Position.AsVector2())).Take(4),
        ];
        Assert.Equal(4, claims.Count);
        foreach (var place in claims)
        {
            game.Player.Click(place);
            game.AwaitReplies();
            game.App.Step(12, .05f);
        }
        Assert.Equal(waiting - claims.Count, Tasks.Finished.Count());
    }

    /// <summary>The first answer is slow, and the hand presses another row meanwhile.</summary>
    [Fact]
    public void EachClaimTakesItsOwnQuestAndWaitsForTheLast()
    {
        const int Claim = NetProtocol.GET_DAILY_TASK_REWARD;
        game.Enter(before: "level 9");
        foreach (var counter in (int[])[9, 11, 72, 64])
            game.Console($"count {counter} 60");
        var waiting = Tasks.Finished.ToList();
        Assert.True(waiting.Count > 4);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        var answer = game.Server.Faults.AnswerLate(Claim);
        foreach (var button in UIManager.Find<DailyTaskCtrl>()!.Object.All<Button>()
            .Where(button => button.Kind == ButtonKind.Claim).Take(2).ToList())
            game.Player.Click(button.Object);
        Assert.True(SpinWait.SpinUntil(() => game.Server.Faults.Heard(Claim).Count == 1, 30_000));
        answer();
        game.AwaitReplies();
        Assert.Equal((1, waiting.Count - 1), (game.Server.Faults.Heard(Claim).Count, Tasks.Finished.Count()));

        game.CloseDownTo<DailyTaskCtrl>();
        game.Press("DailyTaskPanel/taskGrid/1/operateBtn");
        Assert.Equal((2, waiting.Count - 2), (game.Server.Faults.Heard(Claim).Count, Tasks.Finished.Count()));
    }

    [Fact]
    public void WhoeverHandsOutTheQuestsSaysNothingTwiceBeforeAllElse()
    {
        game.Enter(before: "level 9");
        var said = new List<string>();
        // And the news that there will be more quests.
        var lines = 1 + Enumerable.Range(1, 99).Count(line => LanguageManager.GetInstance().FindText($"daily_greeting_{line}") != null);
        for (var visit = 0; visit < lines; visit++)
        {
            GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
            said.Add(game.Player.Text("DailyTaskPanel/greeting"));
            game.CloseDownTo<MainCtrl>();
        }
        Assert.Equal(lines, said.Distinct().Count());
    }

    [Fact]
    public void WhoHasBoughtTheCardsIsPaidEveryDay()
    {
        game.Enter(before: "level 9");
        game.Change(player =>
        {
            player[new LocalServer.Section("monthCardInfo", "{}")]["end"] = player.Now + 30 * LocalServer.Days.Day;
            player[new LocalServer.Section("lifeLongCardInfo", "{}")]["bought"] = true;
        });
        for (var day = 0; day < 3; day++)
        {
            game.Ask(NetProtocol.GET_DAILY_TASK_REWARD, new() { ["taskId"] = VipGift });
            Assert.True(RedDots.Instance.IsLit(WndType.DailyTask));
            var before = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
            GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
            game.Settle();
            for (var card = 0; card < 2; card++)
            {
                game.Press($"DailyTaskPanel/taskGrid/{card}/operateBtn");
                game.CloseDownTo<DailyTaskCtrl>();
            }
            Assert.Equal(before + 130, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
            Assert.False(RedDots.Instance.IsLit(WndType.DailyTask));
            game.CloseDownTo<MainCtrl>();
            game.Console("mock1Day");
        }
    }

    [Fact]
    public void APressOnTheRewardOfWhatIsReachedClaimsIt()
    {
        game.Enter(before: "level 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Achieve);
        game.Settle();
        game.Player.Click(game.Player.PointOf("AchievementPanel/achieveGrid/0/rewardPos/0"));
        game.AwaitReplies();
        Assert.True(Tasks.GetIsGetedAchieveTask(10101));
        Assert.Null(UIManager.Find<ItemTipCtrl>());
    }

    /// <summary>They stand side by side, and the hand is on its way to the next.</summary>
    [Fact]
    public void WhatIsToBeClaimedNextStaysWhereItWasSeen()
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Achieve);
        game.Settle();
        for (var page = 0; Claims() < 2; page++)
            game.Press($"AchievementPanel/tabs/{page}");
        var second = Second();
        game.Press("AchievementPanel/achieveGrid/0/operateBtn");
        game.CloseDownTo<AchieveCtrl>();
        Assert.Equal(second, Second());
        game.Press("AchievementPanel/achieveGrid/1/operateBtn");

        static int Claims() => Interface.Find("AchievementPanel/achieveGrid")!.All<Button>().Count(button => button.ActiveAndEnabled);
        string Second() => game.Player.Text("AchievementPanel/achieveGrid/1/nameLab");
    }

    [Fact]
    public void AnAchievementClaimedElsewhereIsNotAskedForAgain()
    {
        game.Enter(before: "level 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Achieve);
        game.Settle();
        game.Server.Faults.AnswerWithStatus(NetProtocol.ACHIEVE_GET_TASK_REWARD, Refused.AchievementClaimed);

        game.Press("AchievementPanel/achieveGrid/0/operateBtn");

        Assert.True(Tasks.GetIsGetedAchieveTask(10101));
        Assert.Equal(10102, Tasks.GetNextEntity(1, 1)!.Id);
    }
}
