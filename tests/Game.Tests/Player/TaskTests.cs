/*
 * Follows quests, achievements, first-week goals and meals from the server's counters to the red
 * dots, panels and claims of the client. Console commands such as "count" and "level" move the
 * server's side, and TaskManager shows what the client made of it. A dot stays lit while anything
 * under it can be claimed, so several tests first claim what is already finished. Where a double
 * press matters, the server's answer is held back and the claims it heard are counted.
 */
namespace Sixways.Game.Tests.Player;

public sealed class TaskTests : IDisposable
{
    /// <summary>
    /// The daily quest that is open to claim from the start. Tests claim it first, since it would
    /// keep the dot lit by itself.
    /// </summary>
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

        // Holds the answer until answer() is called, so the second click falls while the first
        // claim is still under way and must send nothing.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.GET_MAIN_LINE_TASK_REWARD);
        game.Player.Click("MainMenuPanel/mainLine");
        game.Player.Click("MainMenuPanel/mainLine");
        answer();
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(NetProtocol.GET_MAIN_LINE_TASK_REWARD));
        game.CloseDownTo<MainCtrl>();

        Assert.Equal((2, TaskState.Doing), (Tasks.GetCurMainLineTaskId(), Tasks.GetMainLineTaskStateOfId(2)));
        // Task 2 is not done yet, so the same bar now leads to the place where it is done.
        game.Player.Click("MainMenuPanel/mainLine");
        Assert.NotNull(UIManager.Find<CallAltarPanelController>());
    }

    [Fact]
    public void LunchIsServedToWhoLeftTheGameOpenOverNight()
    {
        game.Enter(before: "level 10");
        // Two seconds before midnight. The wait of four then carries the open game into the next
        // day.
        game.Console($"clock {ServerClock.Calendar.Today + ServerCalendar.Day - 2}");
        game.Console("wait 4");
        game.AwaitReplies();
        // Ten minutes into the first meal by the server's clock. The client learns the time from
        // the heartbeat that follows.
        game.Change(player => player.Turn.MoveClock(player[LocalServer.Stamina.Windows].First().GetLong("begin") + 600));
        game.Ask(NetProtocol.HEART);
        Assert.True(Tasks.IsTaskPhyPower);
        // Now the client's clock is set by the client's own list of meals, which must therefore
        // hold the right hours after the night too.
        ServerClock.Sync(PlayerInfo.Instance.PhyPowerTimeInfo[0].Begin + 1);
        Assert.True(Tasks.IsTaskPhyPower);
    }

    [Fact]
    public void AfterTheLastMealTheNextIsTomorrowsFirst()
    {
        game.Enter(before: "level 5");
        // Ten minutes after the last meal has ended, so nothing is left today and the panel must
        // name the first one again.
        game.Change(player => player.Turn.MoveClock(player[LocalServer.Stamina.Windows].Last().GetLong("end") + 600));
        game.Ask(NetProtocol.HEART);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        Assert.True(game.Player.Sees("12:00-14:00"));
    }

    [Fact]
    public void AnUpdateMayNameOnlyTheAchievementThatHasJustBeenClaimed()
    {
        game.Enter();
        // Each update names a single id. The second must add 102 without forgetting 101.
        foreach (var step in (int[])[101, 102])
            Tasks.InitTaskInfo(new() { ["achieveTaskIds"] = JsonValue.Array((int[])[step]) });
        Assert.True(Tasks.GetIsGetedAchieveTask(101) && Tasks.GetIsGetedAchieveTask(102));
    }

    [Fact]
    public void AQuestOfTheDayIsRedUntilItIsClaimed()
    {
        game.Enter(before: "level 5");
        game.Ask(NetProtocol.GET_DAILY_TASK_REWARD, new() { ["taskId"] = VipGift });
        Assert.False(RedDots.Instance.IsLit(WndType.DailyTask));
        // Brings counter 9 to 3, which finishes quest 4.
        game.Console("count 9 3");
        Assert.True(RedDots.Instance.IsLit(WndType.DailyTask));

        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        game.Press("DailyTaskPanel/taskGrid/0/operateBtn");
        game.CloseDownTo<DailyTaskCtrl>();
        Assert.Equal((TaskState.GetedReward, 20), (Tasks.GetDailyTaskStateOfTaskId(4), Tasks.GetScore()));
        // The quest is paid, but its 20 points have opened the first chest, and that keeps the dot
        // lit until the chest is taken as well.
        Assert.True(RedDots.Instance.IsLit(WndType.DailyTask));

        game.Press("DailyTaskPanel/boxsCtrl/chest0");
        Assert.True(Tasks.IsGetedDailyTaskBox(201));
        Assert.False(RedDots.Instance.IsLit(WndType.DailyTask));
    }

    [Fact]
    public void AGoalOfTheFirstWeekIsRedAsSoonAsItsCounterIsThere()
    {
        const int Summoned = 11;
        var goals = WeekGoalManager.Instance;
        game.Enter(before: "level 9");
        // Level 9 has already finished some goals. They are claimed here so that the dot can go
        // dark; the special offers are left out and marked as seen below.
        foreach (var goal in Tables.Load<GameConfigAchieveWeek>().Root.Where(goal => goal.Type != (int)SevenAchieveType.SpecialPriceGoods))
        {
            if (goals.GetSevenAchieveStateById(goal.Id) == TaskState.Complete)
                game.Ask(NetProtocol.SEVEN_ACHIEVE, new() { ["id"] = goal.Id });
        }
        goals.SetSeen(1, (int)SevenAchieveType.SpecialPriceGoods);
        Assert.False(RedDots.Instance.IsLit(WndType.SevenAchieve));
        game.Console($"count {Summoned} 3");
        Assert.True(RedDots.Instance.IsLit(WndType.SevenAchieve));
    }

    /// <summary>The first answer is slow, and the hand presses another row meanwhile.</summary>
    [Fact]
    public void EachClaimTakesItsOwnQuestAndWaitsForTheLast()
    {
        const int Claim = NetProtocol.GET_DAILY_TASK_REWARD;
        game.Enter(before: "level 9");
        foreach (var counter in (int[])[9, 11, 13, 64])
            game.Console($"count {counter} 60");
        // A copy, because the count from before the claims is needed after Finished has shrunk.
        var waiting = Tasks.Finished.ToList();
        Assert.True(waiting.Count > 4);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Settle();
        var answer = game.Server.Faults.AnswerLate(Claim);
        // Picks two different rows. The list is made before the first click, so the clicks cannot
        // disturb the search.
        foreach (var button in UIManager.Find<DailyTaskCtrl>()!.Object.All<Button>()
            .Where(button => button.Kind == ButtonKind.Claim).Take(2).ToList())
            game.Player.Click(button.Object);
        // The claim may take a while to reach the server, so this waits up to 30 seconds for it
        // before the answer is let go.
        Assert.True(SpinWait.SpinUntil(() => game.Server.Faults.Heard(Claim).Count == 1, 30_000));
        answer();
        game.AwaitReplies();
        // The second row was pressed while the first claim was open, so it sent nothing and is
        // still waiting.
        Assert.Equal((1, waiting.Count - 1), (game.Server.Faults.Heard(Claim).Count, Tasks.Finished.Count()));

        game.CloseDownTo<DailyTaskCtrl>();
        // With the answer in, another row can be claimed, which makes two claims and two quests
        // fewer.
        game.Press("DailyTaskPanel/taskGrid/1/operateBtn");
        Assert.Equal((2, waiting.Count - 2), (game.Server.Faults.Heard(Claim).Count, Tasks.Finished.Count()));
    }

    [Fact]
    public void WhoHasBoughtTheCardsIsPaidEveryDay()
    {
        game.Enter(before: "level 9");
        game.Change(player =>
        {
            // Thirty days outlast the three that the loop plays through.
            player[new LocalServer.Section("monthCardInfo", "{}")]["end"] = player.Now + 30 * LocalServer.Days.Day;
            player[new LocalServer.Section("lifeLongCardInfo", "{}")]["bought"] = true;
        });
        for (var day = 0; day < 3; day++)
        {
            // With the gift out of the way, only the two cards can light the dot.
            game.Ask(NetProtocol.GET_DAILY_TASK_REWARD, new() { ["taskId"] = VipGift });
            Assert.True(RedDots.Instance.IsLit(WndType.DailyTask));
            var before = KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond);
            GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
            game.Settle();
            // Row 0 is pressed both times, as a claimed row makes room for the next one.
            for (var card = 0; card < 2; card++)
            {
                game.Press("DailyTaskPanel/taskGrid/0/operateBtn");
                game.CloseDownTo<DailyTaskCtrl>();
            }
            // The two cards pay 130 diamonds together on each of the days.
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
        // The click goes to the picture of the reward, not to the button. On a reached achievement
        // it claims and must not open the item's description.
        game.Player.Click(game.Player.PointOf("AchievementPanel/achieveGrid/0/rewardPos/0"));
        game.AwaitReplies();
        Assert.True(Tasks.GetIsGetedAchieveTask(10101));
        Assert.Null(UIManager.Find<ItemTipCtrl>());
    }

    [Fact]
    public void AnAchievementClaimedElsewhereIsNotAskedForAgain()
    {
        game.Enter(before: "level 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Achieve);
        game.Settle();
        // The server says that the achievement was claimed before. The client must take that as
        // done and move on from 10101 to 10102.
        game.Server.Faults.AnswerWithStatus(NetProtocol.ACHIEVE_GET_TASK_REWARD, Refused.AchievementClaimed);

        game.Press("AchievementPanel/achieveGrid/0/operateBtn");

        Assert.True(Tasks.GetIsGetedAchieveTask(10101));
        Assert.Equal(10102, Tasks.GetNextEntity(1, 1)!.Id);
    }
}
