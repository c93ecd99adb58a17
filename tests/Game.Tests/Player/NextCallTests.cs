namespace Sixways.Game.Tests.Player;

/// <summary>Whoever follows one dot is led from prize to prize, and never sees the town in between.</summary>
public sealed class NextCallTests : IDisposable
{
    private const string Button = "NextCall/button";
    private const int MostLooks = 40;

    private readonly TestGame game = new();

    public void Dispose() => game.Dispose();

    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    private static bool IsOffered => Interface.Find(Button) is { ActiveInTree: true };

    [Fact]
    public void TheLastPrizeOfAPageLeadsToTheNextPlace()
    {
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        game.Press("MainMenuPanel/taskBtn");
        Look();
        Assert.False(IsOffered);

        TakeGifts();
        Look();
        var next = game.Player.Text($"{Button}/caption");
        // It takes the same place.
        NewCombatWnd.Create(1500, 1419);
        game.App.Until(() => !IsOffered || !NewCombatWnd.IsCounting);
        Assert.True(NewCombatWnd.IsCounting);
        game.App.Until(() => IsOffered);
        Assert.False(NewCombatWnd.IsCounting);
        game.Press(Button);
        Look();
        Assert.False(Top is MainCtrl or DailyTaskCtrl);
        Assert.Contains(next.Split(": ")[1], game.Player.Texts(UIManager.NameOf(Top.Object)));
    }

    /// <summary>After the last prize of all nobody stands before nothing.</summary>
    [Fact]
    public void WhereNoPrizeIsLeftTheMainQuestIsNext()
    {
        game.Enter(before: "level 12");
        Regular.OfDay.Come(game);
        new DotFollower(game).Follow();
        game.CloseDownTo<MainCtrl>();
        game.Console("letter knight");
        MailManager.Instance.LoadMail();
        game.AwaitReplies();
        game.Press("MainMenuPanel/mailBoxBtn");
        Look();
        var quest = TaskManager.Instance.GetMainLineConfigOfId(TaskManager.Instance.GetCurMainLineTaskId())!;
        // A parcel may earn an achievement, and that another.
        for (var places = 0; places < MostLooks; places++)
        {
            TakeGifts();
            Look();
            var next = game.Player.Text($"{Button}/caption");
            game.Press(Button);
            Look();
            if (next.Contains(LanguageTool.GetText(quest.Title, "")))
                break;
        }
        Assert.IsType<StoryWaveChooseController>(Top);
    }

    /// <summary>Where the quest is to be done, its button would close the page and open it again.</summary>
    [Fact]
    public void NobodyIsLedToWhereHeStands()
    {
        const int WorkForIdleHeroes = 32, ErrandsDone = 29;
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        for (var round = 0; round < 2; round++)
            new DotFollower(game).Follow();
        game.CloseDownTo<MainCtrl>();
        game.Change(player =>
        {
            foreach (var count in player[LocalServer.Counters.Values].Where(count => count.GetInt("taskId") == ErrandsDone))
                count["taskValue"] = 0;
        });
        game.Console($"setMainlineId {WorkForIdleHeroes}");
        HangUpAnErrand();
        game.Press("MainMenuPanel/pubBtn");
        Look();
        // Below those that are under way.
        var errand = $"PubPanel/grid/view/rows/{PlayerManager.Instance.GetBarTaskInfos().Count - 1}";
        game.Press($"{errand}/frontObj/showTaskBtn");
        game.Press($"{errand}/behindObj/quickBtn");
        game.Press($"{errand}/behindObj/quickBtn");
        Look();
        Assert.False(RedDots.Instance.IsLit(WndType.Pub));
        Assert.False(IsOffered);

        void HangUpAnErrand()
        {
            game.Change(player =>
            {
                var board = player[new("barTaskInfo", "{}")];
                (board["taskList"], board["produceNextTaskTime"]) = (JsonValue.Array(board["taskList"].Skip(1)), player.Now - 1);
            });
            game.Ask(NetProtocol.HEART);
            game.Settle();
        }
    }

    /// <summary>Whoever has gone there by himself has something in mind.</summary>
    [Fact]
    public void NobodyIsLedAwayFromWhereHeWantedToGo()
    {
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy);
        Look();
        Assert.False(IsOffered);
    }

    /// <summary>Where the first subject has nothing to claim, the prize of another one lies open.</summary>
    [Fact]
    public void APageOpensWhereThePrizeIs()
    {
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        var tasks = TaskManager.Instance;
        var first = tasks.GetAchieveTypes().First();
        while (tasks.GetTypeTaskIds(first).Select(chain => tasks.GetNextEntity(first, chain)).OfType<AchieveTaskEntity>()
            .FirstOrDefault(tasks.IsAchieveReached) is { } step)
            game.Ask(NetProtocol.ACHIEVE_GET_TASK_REWARD, new() { ["id"] = step.Id });
        game.CloseDownTo<MainCtrl>();
        game.Press("MainMenuPanel/bottom/more/button");
        game.Press("MainMenuPanel/bottom/more/tray/achieveBtn");
        Look();
        Assert.Contains(Interface.Find("AchievementPanel/achieveGrid")!.All<Button>(), button => button.Object.Name == "operateBtn");
    }

    /// <summary>Whoever has no place in the first races still finds his prize at once.</summary>
    [Fact]
    public void TheRanksOpenAtTheRaceThatPays()
    {
        var races = SevenRankManager.Instance;
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        game.Console("day 4");
        game.CloseDownTo<MainCtrl>();
        var paying = races.GetSevenRankDatas().Keys.Where(races.GetTabCanReceive).ToList();
        Assert.True(paying.Count > 1);
        foreach (var race in paying.SkipLast(1))
            game.Ask(NetProtocol.GET_SEVEN_RANK_REWARD, new() { ["rankType"] = race });
        game.Press("MainMenuPanel/moreEvents/button");
        game.Player.Click(Interface.Find("MainMenuPanel/outGrid")!.All<MenuButton>()
            .First(static icon => icon.Text == LanguageTool.GetText("function_name_54")).Object);
        Look();
        Assert.Equal(races.GetSevenRankDatas().Keys.ToList().IndexOf(paying[^1]), Top.Object.Below<TabRail>()!.Index);
        Assert.True(game.Player.Sees("Claim"));
    }

    /// <summary>Takes whatever this page has to give.</summary>
    private void TakeGifts()
    {
        for (var looks = 0; looks < MostLooks; looks++)
        {
            // A list that closes up hides its buttons for a moment.
            if (Lures.On(Top).FirstOrDefault(offer => offer.Lure == Lure.Gift && Lures.CanReach(offer.Button)).Button is { } prize)
                game.Player.Click(prize);
            game.AwaitReplies();
            game.TakeRewards();
        }
    }

    /// <summary>It looks round a few times a second.</summary>
    private void Look() => game.App.Step(30, .05f);
}
