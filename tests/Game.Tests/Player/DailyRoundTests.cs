/*
 * Plays one day from town and adds up its presses and drags against two limits. Count runs each
 * errand with fresh counters, stores them and returns to town, where the next errand starts.
 * Presses made through Click count themselves; where a driver or a direct jump replaces touches,
 * the errand adds them by hand. ClaimOn takes rewards on a screen by asking Next for a button,
 * pressing it and letting PutAway clear what popped up, until nothing is left.
 */
namespace Sixways.Game.Tests.Player;

/// <summary>What a day's round costs the hand: real touches through the real screens, each of them counted.</summary>
public sealed class DailyRoundTests : IDisposable
{
    /// <summary>
    /// A page of rewards is claimed by one press, and another puts away what is worth a popup. A press for each reward would add some 35
    /// clicks, an empty line-up in every mode some 40 drags.
    /// </summary>
    private const int MostClicks = 120, MostDrags = 8;

    /// <summary>
    /// Bounds one errand, since Count sets the clicks back to zero. It ends loops whose button
    /// never goes away: the hundredth press fails the test.
    /// </summary>
    private const int MostTouches = 100;

    /// <summary>
    /// A point near the left edge of the screen, which PutAway presses to close a popup.
    /// </summary>
    private static readonly Vector2 Beside = new(8, 360);

    private readonly TestGame game = new();
    private readonly BattleDriver battle;
    /// <summary>
    /// One entry for each errand. PutAway is a share of Clicks and not an addition to them.
    /// </summary>
    private readonly List<(string Part, int Clicks, int PutAway, int Drags)> parts = [];
    private int clicks, putAway, drags;

    /// <summary>
    /// Changes with each window that opens. Code that expects popups therefore keeps its screen in
    /// a variable first and hands that to PutAway.
    /// </summary>
    private static UIComponent Top => UIManager.GetInstance().PeakUIComponent()!;

    public DailyRoundTests() => battle = new(game);

    public void Dispose() => game.Dispose();

    [Fact]
    public void ADaysRoundIsDoneInFewClicks()
    {
        game.Enter(before: "level 12");
        Regular.OfWeek.Come(game);
        game.CloseDownTo<MainCtrl>();
        Count("three story battles", GoOnWithTheStory);
        Count("a sweep and its chests", Sweep);
        Count("friends and mail", WriteToFriends);
        Count("tavern", SendOnErrands);
        Count("arena", FightInArena);
        Count("guild", ServeTheGuild);
        Count("world boss", () =>
        {
            Click("MainMenuPanel/moreEvents/button");
            // The icon is found by its label, so its place in the grid may change.
            Click(Interface.Find("MainMenuPanel/outGrid")!.All<MenuButton>()
                .First(icon => icon.Text == LanguageTool.GetText("function_name_52")).Object);
            Fight("WorldBossPanel/battleBtn");
            // He catches his breath.
            game.Console("wait 600");
            game.App.Step(12, .1f);
            Fight("WorldBossPanel/battleBtn");
            ClaimOn(Top);
            GoBack();
        });
        Count("free calls", CallForFree);
        Count("smithy and market", SpendCoins);
        Count("quests of the day", () =>
        {
            // Brings each quest that has a counter to its target, so that the claims do not depend
            // on what the errands before happened to fulfil.
            foreach (var quest in Tables.Load<GameConfigDailyTask>().Root.Where(quest => quest.ContentMemo != ""))
                game.Console($"count {quest.ContentMemo} {quest.Target}");
            ClaimAll(WndType.DailyTask);
        });
        Count("goals of the week", () => ClaimAll(WndType.SevenAchieve));
        Count("gifts and war tokens", () => ClaimAll(WndType.Welfare));
        Count("line-ups of six modes", LineUp);

        // Shown only when a limit is broken, to tell which errand grew.
        var table = string.Join('\n',
            parts.Select(part => $"{part.Part}: {part.Clicks} clicks, {part.PutAway} of them put something away, {part.Drags} drags"));
        Assert.True(parts.Sum(part => part.Clicks) <= MostClicks && parts.Sum(part => part.Drags) <= MostDrags, table);
    }

    /// <summary>
    /// The numbers are stored before the way back to town, so tidying up costs nothing. The second
    /// closing removes what may have opened while the scene was awaited.
    /// </summary>
    private void Count(string part, Action play)
    {
        (clicks, putAway, drags) = (0, 0, 0);
        play();
        parts.Add((part, clicks, putAway, drags));
        game.CloseDownTo<MainCtrl>();
        game.AwaitScene();
        game.CloseDownTo<MainCtrl>();
    }

    private void Click(string path) =>
        Click(Interface.Find(path) ?? throw new InvalidOperationException($"There is no '{path}' on {Top.Object.Name}."));

    /// <summary>By the X of the screen.</summary>
    private void GoBack()
    {
        // Goes around Click, so the press is counted here, without the check against MostTouches.
        clicks++;
        Top.GoBack();
        game.AwaitScene();
        game.Settle();
    }

    private void Click(SceneObject button)
    {
        clicks++;
        Assert.True(clicks < MostTouches, $"{button.Path} is pressed for ever.");
        game.Player.Click(button);
        game.AwaitReplies();
        game.Settle();
    }

    /// <summary>Closes whatever stands in the way. Some buttons lead home.</summary>
    private void PutAway(UIComponent screen)
    {
        // Ends when the given screen is on top again or the town is reached. A popup gets time to
        // finish before it is pressed; if it is still on top afterwards, all is closed down to the
        // town, which ends the loop as well.
        while (Top != screen && Top is not MainCtrl)
        {
            clicks++;
            putAway++;
            var popup = Top;
            game.App.Step(20, .1f);
            game.Player.Click(Beside);
            game.Settle();
            if (Top == popup)
                game.CloseDownTo<MainCtrl>();
        }
    }

    private void ClaimAll(WndType function)
    {
        // One press stands for the way to the function, which is opened directly.
        clicks++;
        GotoFucManager.Instance.GotoFunctionOfId(function);
        game.AwaitReplies();
        game.Settle();
        ClaimOn(Top);
        GoBack();
    }

    private void ClaimOn(UIComponent screen)
    {
        // Tabs already opened. A tab whose dot stays lit would otherwise be chosen again and
        // again.
        var turnedTo = new HashSet<SceneObject>();
        // Next is asked afresh after each press, because a claim changes what can be pressed. It
        // passes over grey buttons, those without text and price buttons, and anything covered or
        // out of view.
        while (Next(screen, turnedTo) is { } button)
        {
            if (button.Get<Tab>() != null)
                turnedTo.Add(button);
            Click(button);
            // A chest shows what lies in it, some before they are opened.
            var isShown = Top is RewardTip or ShowRewardCtrl || Interface.Find("GoodsCloud") is not null;
            Assert.True(button.Get<RewardBoxCtrl>() == null || isShown, $"{button.Path} shows nothing.");
            // A preview may carry a claim button of its own, which has to be pressed before
            // PutAway closes the window.
            if (Top is ShowRewardCtrl preview && Next(preview, turnedTo) is { } claim)
                Click(claim);
            PutAway(screen);
        }
    }

    /// <summary>All at once, then what can be claimed in view, then a chest that shines, then a tab with a dot.</summary>
    private static SceneObject? Next(UIComponent screen, HashSet<SceneObject> turnedTo) =>
        screen.Object.All<ClaimAll>().Concat(screen.Object.All<Button>())
            .Where(button => button is { Kind: ButtonKind.Claim, Grey: false, Text: not "" } and not PriceButton)
            .Select(button => button.Object)
            .Concat(screen.Object.All<GiftCard>().Where(gift => gift.State == GiftState.Ready).Select(gift => gift.Object))
            .Concat(screen.Object.All<RewardBoxCtrl>().Where(box => box.Object.Child("glow") is { ActiveInTree: true })
                .Select(box => box.Object))
            .Concat(screen.Object.All<Tab>().Where(tab => tab is { Red: true, Chosen: false } && !turnedTo.Contains(tab.Object))
                .Select(tab => tab.Object))
            .FirstOrDefault(IsInReach);

    /// <summary>
    /// The topmost thing at the button's own position must be the button itself. One that is
    /// scrolled away or lies under a popup fails this.
    /// </summary>
    private static bool IsInReach(SceneObject button) =>
        button is { ActiveInTree: true } && Interface.At(Interface.ToScreen(button.Transform.Position.AsVector2())) == button;

    private void WriteToFriends()
    {
        Click("MainMenuPanel/friendBtn");
        Click("FriendWnd/receiveStrengthAllBtn");
        Click("FriendWnd/giveStrengthAllBtn");
        GoBack();
        Click("MainMenuPanel/mailBoxBtn");
        var letters = Top;
        Click("MailPanel/allGetBtn");
        PutAway(letters);
        GoBack();
    }

    private void SendOnErrands()
    {
        Click("MainMenuPanel/pubBtn");
        // Starting an errand leaves it in the list, so the index reaches each one; the assertion
        // below proves that all were started.
        for (var errand = 0; errand < PlayerManager.Instance.GetBarTaskInfos().Count; errand++)
            Click($"PubPanel/grid/{errand}/showTaskBtn");
        Assert.All(PlayerManager.Instance.GetBarTaskInfos(), errand => Assert.True(errand.IsStarted));
        GoBack();
    }

    private void FightInArena()
    {
        Click("MainMenuPanel/trialLandBtn");
        Click("TrialLandPanel/page1/0/card");
        for (var fight = 0; fight < 3; fight++)
        {
            Click("ArenaPanel/enemies/1/challengeBtn");
            Click("TeamEmbattlePanel/saveEmbattleBtn");
            new CampDriver(game).Watch();
            // CampDriver does not go through Click, so one press is added for the fight.
            clicks++;
        }
        Click("ArenaPanel/rewardBtn");
        ClaimOn(Top);
        GoBack();
        GoBack();
    }

    private void ServeTheGuild()
    {
        Click("MainMenuPanel/guildBtn");
        Click("SocietyMainPanel/signInBtn");
        Click("SocietySignIn/1/button");
        ClaimOn(Top);
        GoBack();
        Click("SocietyMainPanel/giftBtn");
        ClaimOn(Top);
        GoBack();
        Click("SocietyMainPanel/storyBtn");
        Fight("SocietyStoryPanel/battleBtn");
        ClaimOn(Top);
        GoBack();
        GoBack();
    }

    private void GoOnWithTheStory()
    {
        // "Adventure", the next place on the map, and its battle.
        clicks += 3;
        battle.Enter(StoryManager.Instance.Standing.NextWave(StoryKey.Normal)!.Key);
        Win();
        // Starts at 1 because the first battle is already won: three in all, the later two reached
        // from the window that ends the one before.
        for (var fight = 1; fight < 3; fight++)
        {
            battle.Arrive(() => Click("BattleEndWnd/goOnBtn"));
            Win();
        }
        Leave();
        ClaimOn(Top);
    }

    private void Sweep()
    {
        // "Adventure", back to the road before, and a level that was won with all stars.
        clicks += 3;
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, StoryKey.Normal, 3, 10, 1);
        game.Settle();
        var chooser = Top;
        Click("StoryWaveChoosePanel/allSweepBtn");
        PutAway(chooser);
        Click("StoryWaveChoosePanel/getRewardBtn");
        ClaimOn(chooser);
        GoBack();
        GoBack();
    }

    private void SpendCoins()
    {
        Click("MainMenuPanel/smithyBtn");
        Click("SmithyPanel/oneKeyStrengThen");
        GoBack();
        Click("MainMenuPanel/blackMarketBtn");
        var market = Top;
        Click("StorePanel/contentGrid/0/buyBtn");
        Click("BuyTipPanel/buyBtn");
        PutAway(market);
        GoBack();
    }

    private void Fight(string button)
    {
        // The click is handed to Arrive as the act that leads into the battle, so it is still
        // counted.
        battle.Arrive(() => Click(button));
        Win();
        Leave();
    }

    private void Win()
    {
        Place();
        // The start, and Auto.
        clicks += 2;
        battle.Start().State.agentManager.DecideWith(int.MaxValue);
        // The window can exist before it is revealed, and only then do its buttons count. What
        // lies above it is put away, so that the caller can go on or leave.
        game.App.Until(() => UIManager.Find<BattleEndWnd>() is { IsRevealed: true }, 60);
        game.Settle();
        PutAway(UIManager.Find<BattleEndWnd>()!);
    }

    private void Leave()
    {
        clicks++;
        battle.Leave();
        game.AwaitScene();
    }

    private void CallForFree()
    {
        Click("MainMenuPanel/summonAltarBtn");
        var altars = Top;
        // Looks anew for a free call after each one. Should a button stay free for ever,
        // MostTouches ends the loop.
        while (altars.Object.All<CallAltarItemCtrl>().Select(card => card.Object.Find("freeBtn")!).FirstOrDefault(IsInReach) is { } free)
        {
            Click(free);
            AwaitCall();
            // A call with several results shows them one by one, and each needs its own press and
            // its own wait.
            while (Interface.Find("CallAltarRewardPanel/nextBtn") is { ActiveInTree: true } next)
            {
                Click(next);
                AwaitCall();
            }
            Click("CallAltarRewardPanel/sureBtn");
        }
        GoBack();
    }

    private void AwaitCall()
    {
        // The first nine rounds only wait. From the tenth on, the stage is pressed as well, and
        // since these presses count, the wait cannot last beyond MostTouches.
        for (var beat = 0; Interface.Find("CallAltarRewardPanel/sureBtn") is not { ActiveInTree: true }; beat++)
        {
            game.App.Step(10, .1f);
            // Somebody new waits for a word.
            if (beat > 8)
                Click(Interface.Find("CallAltarRewardPanel/stage")!);
        }
        game.Settle();
    }

    private void LineUp()
    {
        // The story battle gives the first of the six line-ups and is quit at once after its
        // start. The five modes below are opened directly, so this errand adds drags and no
        // clicks.
        battle.Enter(StoryManager.Instance.Standing.NextWave(StoryKey.Normal)!.Key);
        Place();
        battle.Start().State.OnQuitGame();
        game.AwaitScene();
        // Each has tests of its own; here only its milestones count.
        ModeFights.AllowStarts(game, times: 3);
        foreach (var mode in (string[])["cloister", "checkpoint", "wildboss", "worldboss", "guildboss"])
        {
            battle.Open(PracticeBattle.PlanOf(mode, key: 1, level: 1)!);
            Place();
        }
    }

    private void Place()
    {
        // Zero marks an empty place. With 2 heroes standing before and 5 after Fill, 3 drags are
        // added; a line-up that was remembered costs none.
        var before = battle.LineUp.Count(hero => hero != 0);
        drags += battle.Fill().LineUp.Count(hero => hero != 0) - before;
    }
}
