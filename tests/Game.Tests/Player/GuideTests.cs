/*
 * Drives a whole game against its local server, by clicks, console commands and stepped time, and
 * checks that a guide neither holds the player up nor is lost, whatever he does meanwhile. A test
 * brings the player to the state in which a guide is due, waits until it speaks, then acts by hand
 * or lets a GuideFollower obey it, and looks at the screen, the clock or the server's records. The
 * helpers at the end prepare those states: Begin, Hear and BeginTheAltarsGuide for the town,
 * AwaitFenna and EnterLesson for battles. Game and guide tables are reached through singletons, so
 * whatever a test writes into a table must be undone through restore.
 */
namespace Sixways.Game.Tests.Player;

/// <summary>Whatever the player does while somebody speaks, he finds a game that works.</summary>
public sealed class GuideTests : IDisposable
{
    /// <summary>
    /// Root of the paths by which the guide's controls are looked up and clicked.
    /// </summary>
    private const string View = "Panel_NewGuide/";

    private readonly TestGame game = new() { HasGuides = true };

    /// <summary>Puts back what a test changes in the tables: they outlive it, and the next test would be led by them.</summary>
    private Action restore = () => { };

    private static BaseGuideDataManager Guides => BaseGuideDataManager.Instance;

    /// <summary>
    /// True from the moment a guide holds the game, which may be before its words can be clicked.
    /// Tests that click therefore wait for the dialog's button as well.
    /// </summary>
    private static bool Speaks => GuideManager.Instance.IsGuiding();

    /// <summary>
    /// xUnit makes a new instance for each test and disposes it even after a failed assertion, so
    /// the tables are put back in that case too. Tests that change no table keep the empty action.
    /// </summary>
    public void Dispose()
    {
        restore();
        game.Dispose();
    }

    /// <summary>
    /// The name is emptied after entering, so that the game takes the player for a new lord. One
    /// follower serves the whole way, since its list of heard guides is compared at the end.
    /// </summary>
    [Fact]
    public void ANewLordStandsInABattleAfterAFewWordsAndIsNamedInTheNext()
    {
        var guides = new GuideFollower(game.Enter());
        game.Change(player => player[LocalServer.Profile.Name] = "");
        game.App.Until(() => Speaks);
        guides.Follow();
        game.App.Until(() => FightWnd.Instance is not null, 30);
        game.AwaitScene();
        // The lesson begins once the battle has opened: on a busy machine later, or before the one that has led there is over.
        game.App.Until(() => Speaks || Guides.IsEnd(20), 30);
        guides.Follow();
        // Guides may also begin in the middle of the fight, and they hold it up. Following them on
        // each frame lets the driver go on.
        var battle = new BattleDriver(game) { EachFrame = guides.Follow };
        // Empty places of the line-up are 0, so one hero is left after the filter.
        Assert.Equal([70018], battle.LineUp.Where(hero => hero != 0));
        // Single also demands that the line-up was asked for exactly once.
        Assert.True(game.Server.Faults.Heard(NetProtocol.ON_LOAD_EMBATTLE_INFO).Single().HasKey("isGuide"));

        battle.Start().FightAtBlue().Finish();
        battle.Next();
        guides.Follow();

        // The order is that in which they were heard, not that of their numbers: 50 comes during
        // the battle, 40 after it. The server must have noted them in the same order.
        Assert.Equal([10, 20, 50, 40], guides.Heard);
        Assert.NotEqual("", PlayerInfo.Instance.Name);
        Assert.Equal([10, 20, 50, 40], game.Server.Running.Read(player =>
            player[new LocalServer.Section("guideInfo", "[]")].Select(guide => guide.GetInt("guideId")).ToArray()));
    }

    [Fact]
    public void WhoeverSpeaksHasTheFaceOfHisWords()
    {
        game.Enter();
        for (var line = 0; line < 2; line++)
        {
            // The step is compared as well as the face, so the second round can't be satisfied by
            // the first line still standing there. Until the panel exists Speaker gives null, and
            // the wait goes on.
            game.App.Until(() => Guides.GetCurStepData() is { } said && said.Step == line && Speaker()?.State == $"{said.Face}");
            game.App.Step(20, 0.1f);
            game.Player.Click(new Vector2(640, 300));
        }

        static Animator? Speaker() => Interface.Find("Panel_NewGuide")?.Below<Animator>();
    }

    [Fact]
    public void AQuestionStandsAloneUntilItIsClicked()
    {
        const string question = View + "GuideViewChoiceQuestion", answers = question + "/choiceGrid";
        game.Enter();
        // The first words have to be clicked away before the question appears.
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        game.App.Step(20, 0.1f);
        game.Player.Click(View + "NewGuide_Dialog/mBtn");
        game.App.Until(() => Interface.Find(question) is { ActiveInTree: true });
        // Thirty steps pass without a click, to show that the answers don't come by themselves.
        game.App.Step(30, 0.1f);
        Assert.False(Interface.Find(answers) is { ActiveInTree: true });

        // A double click gives no answer, though one comes to stand under the hand.
        var place = new Vector2(640, 300);
        game.Player.Click(place);
        // Two frames between the clicks make them a double click.
        game.App.Step(2);
        Assert.True(Interface.Find(answers) is { ActiveInTree: true });
        // Proves that an answer really lies under the second click. Without this the last
        // assertion would also hold if the click had met nothing.
        Assert.True(Interface.At(place)?.IsWithin(Interface.Find(answers)!));
        game.Player.Click(place);
        game.App.Step(2);
        Assert.True(Interface.Find(answers) is { ActiveInTree: true });
    }

    /// <summary>On a slow machine the line-up stands ready while the scene still loads; its lesson must not be lost.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ALineUpThatIsReadyBeforeItsSceneIsRemembered(bool isStillLedThere)
    {
        game.Enter(advanced: true);
        // The flags are set by hand and the message is fired after them, so the handler meets a
        // line-up that is ready while the scene counts as loading. Both values of the guiding flag
        // must lead to the same remembered lesson.
        SVSceneManager.GetInstance().SetLoadingScene(true);
        GuideManager.Instance.SetIsGuiding(isStillLedThere);

        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.Embattle, 0);

        Assert.Equal(GuideBattleType.Embattle, Guides.GetCurBattleCastGuideInfo()?.CastType);
    }

    /// <summary>Guide 320 points at the altar's sign, then at a button of the altar.</summary>
    [Theory]
    [InlineData("skips")]
    [InlineData("leaves the altar")]
    [InlineData("loses the line")]
    [InlineData("quits")]
    public void ATownGuideNeverHoldsThePlayer(string whatHeDoes)
    {
        // Each case ends the guide in its own way, and then all meet the same demands: silence, a
        // bag that opens and closes, and a clock at its normal speed.
        BeginTheAltarsGuide();
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        game.App.Step(15, 0.1f);

        switch (whatHeDoes)
        {
            case "skips":
                game.Player.Click(View + "NewGuide_Dialog/skipBtn");
                break;
            case "leaves the altar":
                // A click beside the button also leads on, here from the words to the step that
                // points at the altar's sign.
                game.Player.Click(new Vector2(640, 300));
                game.App.Until(() => Interface.Find(View + "guide_view_point1/mFocusCollider") is { ActiveInTree: true });
                // Nothing else can be pressed meanwhile.
                game.Player.Click(Interface.ToScreen(Interface.Find("MainMenuPanel/mailBoxBtn")!.Transform.Position.AsVector2()));
                game.App.Step(5, 0.1f);
                // The press on the mail box must have opened nothing, so the town is still the
                // topmost page.
                Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
                game.Player.Click(View + "guide_view_point1/mFocusCollider");
                game.App.Until(() => UIManager.Find<CallAltarPanelController>() is not null);
                // Closes the altar while the guide's next step would point at a button on it.
                UIManager.Find<CallAltarPanelController>()!.End();
                break;
            case "loses the line":
                // The line breaks when the client reports the end of the guide. The player must
                // still be let go.
                game.Server.Faults.HangUp(NetProtocol.GUIDE_END);
                game.Player.Click(View + "NewGuide_Dialog/skipBtn");
                break;
            default:
                game.Reopen().Enter();
                // It speaks again, from its first word.
                game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/skipBtn") is { ActiveInTree: true }, 30);
                game.App.Step(15, 0.1f);
                // The guide had not been reported as over, so after reopening it is chosen again
                // and begins at step 0.
                Assert.Equal((320, 0), (Guides.GetTaskData()?.Id, Guides.GetStep()));
                game.Player.Click(View + "NewGuide_Dialog/skipBtn");
                break;
        }
        game.App.Until(() => !Speaks, 30);
        game.AwaitReplies();

        game.CloseDownTo<MainCtrl>();
        // Silence is awaited again after the pages have closed, so that the bag is pressed when
        // nobody speaks.
        game.App.Until(() => !Speaks, 30);
        BagOpensAndCloses();
        Assert.Equal(1, Clock.Scale);
    }

    [Fact]
    public void WhatIsSaidInTownWaitsForTheTown()
    {
        // Returns as soon as guide 320 is chosen, so the bag can be opened before its first word
        // is shown.
        BeginTheAltarsGuide();
        // Opens the bag without a click, which the beginning guide might catch.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.App.Step(40, 0.1f);
        Assert.False(Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        UIManager.Find<KnapsackController>()!.End();
        game.App.Until(IsHeard);
    }

    /// <summary>
    /// The counterpart of the next test: a guide about what the level opens may speak over the
    /// level's page, while guide 320 has to wait until that page is closed.
    /// </summary>
    [Fact]
    public void SomebodySpeaksOfWhatANewLevelOpens()
    {
        const int Smithy = 9005;
        game.Enter(before: ["level 4", "guides 9004"]);
        game.Console("level 5");
        game.App.Until(() => UIManager.Find<PlayerLevelUpController>() is not null);
        // Makes the game choose a guide now, with the level's page still open.
        GuideInterface.Instance.Choose();
        game.App.Until(IsHeard);
        Assert.Equal(Smithy, Guides.GetTaskData()?.Id);
        // The page must still be on top while the words are heard, or the guide would have spoken
        // in the town instead.
        Assert.IsType<PlayerLevelUpController>(UIManager.GetInstance().PeakUIComponent());

        new GuideFollower(game).Follow();

        Assert.True(Guides.IsEnd(Smithy));
    }

    [Fact]
    public void NobodySpeaksOfOtherThingsOverANewLevelsPage()
    {
        // Guide 320 has been chosen but hasn't been awaited, so the level's page comes before its
        // words.
        BeginTheAltarsGuide();
        game.Console("level 6");
        game.App.Step(30, 0.1f);
        Assert.False(IsHeard());
        game.Player.Click("PlayerLevelUpPanel/closeBtn");
        game.App.Until(IsHeard);
    }

    /// <summary>A late answer may bring it then.</summary>
    [Fact]
    public void ANewLevelCanBePutAwayWhileSomebodyPointsAtTheTownBelow()
    {
        BeginTheAltarsGuide();
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        game.App.Step(15, 0.1f);
        game.Player.Click(new Vector2(640, 300));
        // The page of the new level has to arrive in the pointing step, when the guide catches
        // presses meant for other places.
        game.App.Until(() => Interface.Find(View + "guide_view_point1") is not null);
        game.Console("level 6");
        game.App.Step(20, 0.1f);
        // Makes sure that the guide is still going on. Otherwise closing the page would prove
        // nothing.
        Assert.True(Speaks);
        game.Player.Click("PlayerLevelUpPanel/closeBtn");
        game.App.Step(5, 0.1f);
        Assert.Null(UIManager.Find<PlayerLevelUpController>());
    }

    /// <summary>
    /// The pause is turned into steps of 0.1: .5 gives 5 steps and 1.5 gives 15. From the first
    /// click to the third that makes 1 and 3 in game time, and just the quick row ends the
    /// tutorial.
    /// </summary>
    [Theory]
    [InlineData(.5f, false)]
    [InlineData(1.5f, true)]
    public void ThreeQuickClicksOfADeveloperEndTheTutorial(float pause, bool goesOn)
    {
        BeginTheAltarsGuide();
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/skipBtn") is { ActiveInTree: true });
        var button = Interface.Find(View + "mFinishGuideBtn")!;
        // The button is hidden from players, so the test has to show it before it can be clicked.
        Assert.False(button.Active);
        button.Active = true;
        for (var click = 0; click < 3; click++)
        {
            game.Player.Click(View + "mFinishGuideBtn");
            game.App.Step((int)(pause * 10), 0.1f);
        }
        Assert.Equal((goesOn, goesOn), (GuideManager.Instance.IsGuide(), Speaks));
    }

    [Fact]
    public void TheHandAtTheMainQuestComesBackWhenAGuideIsOver()
    {
        // The hand must be hidden while the guide speaks, and visible again once the guide has
        // been skipped and the town has settled.
        const string hand = "MainMenuPanel/mainLine/WeakGuidePoint";
        BeginTheAltarsGuide();
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/skipBtn") is { ActiveInTree: true });
        game.App.Step(15, 0.1f);
        Assert.False(Interface.Find(hand) is { ActiveInTree: true });

        game.Player.Click(View + "NewGuide_Dialog/skipBtn");
        game.App.Until(() => !Speaks, 30);
        game.Settle();

        Assert.True(Interface.Find(hand) is { ActiveInTree: true });
    }

    /// <summary>The next question has its answers in the same places, and behind the last one's the name is confirmed.</summary>
    [Fact]
    public void ADoubleClickAnswersOneQuestionAndConfirmsNoName()
    {
        game.Enter(advanced: true);
        game.Change(player => player[LocalServer.Profile.Name] = "");
        OtherChangeNameCtrl.Create();
        game.Settle();
        // Each round double-clicks once to go on and once to answer. If second clicks counted,
        // they would answer the following question or confirm the name, and the name panel would
        // not be found open with an empty name.
        for (var answer = 0; answer < 3; answer++)
        {
            DoubleClick("nextBtn");
            DoubleClick("grid/2");
        }
        Assert.Equal((true, ""), (Interface.Find("GuideChangeNamePanel/namePanel")!.ActiveInTree, PlayerInfo.Instance.Name));

        void DoubleClick(string button)
        {
            // The point is taken once, before the first click, so the second lands on the same
            // spot even if something else stands there by then.
            var place = game.Player.PointOf($"GuideChangeNamePanel/{button}");
            game.Player.Click(place);
            game.App.Step(5, .02f);
            game.Player.Click(place);
            game.AwaitReplies();
            game.Settle();
        }
    }

    /// <summary>The steps point at controls by their names.</summary>
    [Theory]
    [InlineData(310, "level 3", "pass 1 1")]
    [InlineData(320, "level 3", "pass 1 1")]
    [InlineData(330, "level 3", "pass 1 1", "setMainlineId 3", "give 70010 1")]
    [InlineData(442, "level 4", "pass 1 1", "pass 1 2")]
    [InlineData(480, "level 7", "pass 1 1", "letter knight")]
    [InlineData(560, "level 6", "pass 1 1")]
    [InlineData(640, "level 9", "pass 1 1")]
    [InlineData(680, "level 10", "pass 1 1")]
    public void ATownGuideFindsAllThatItPointsAt(int id, params string[] before)
    {
        // Following stops short if a control isn't found, so it is enough to look for the last
        // step. Steps count from zero: a guide of three ends with the suffix -2.
        var shown = Hear(id, before);

        Assert.Contains($"guide-{id}-{Guides.GetCount(id) - 1}", shown);
    }

    /// <summary>The player may send what a step waits for without a press on what it points at.</summary>
    [Fact]
    public void AStepThatWaitsForACommandEndsWithItsAnswer()
    {
        const int awaited = NetProtocol.BUY_SHOP_ITEM;
        Begin(310, ["level 3", "pass 1 1"]);
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        game.App.Step(15, 0.1f);
        game.Player.Click(new Vector2(640, 300));
        game.App.Until(() => Interface.Find(View + "guide_view_point1/mFocusCollider") is { ActiveInTree: true });

        var step = Guides.GetCurStepData()!;
        // The step belongs to the shared table, so the way back is laid down before the change is
        // made.
        restore = () => step.Action = 0;
        step.Action = awaited;
        // Sends the answer alone. Nothing is bought, and the control pointed at is never pressed.
        WQMsgDispatcher.FireMsg(NetEvent.RESPONSE_EVENT, awaited, JsonValue.Object());
        game.App.Until(() => !Speaks);
        game.AwaitReplies();

        // The pointing frame must be gone, and the server must know that the guide is over.
        Assert.Null(Interface.Find(View + "guide_view_point1"));
        Assert.Contains(310, game.Server.Running.Read(player =>
            player[new LocalServer.Section("guideInfo", "[]")].Select(guide => guide.GetInt("guideId")).ToArray()));
    }

    /// <summary>The next level stands on the upper edge of the button.</summary>
    [Fact]
    public void AFrameHoldsTheTagOfWhatItPointsAt()
    {
        Begin(442, ["level 5", "pass 1 2"]);
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        game.App.Step(15, 0.1f);
        game.Player.Click(new Vector2(640, 300));
        game.App.Until(() => Interface.Find(View + "guide_view_point1/mFocusCollider") is { ActiveInTree: true });

        var frame = Interface.Find(View + "guide_view_point1/mFocus")!.Get<Widget>()!;
        // The badge hangs below the button, and its sprite is the tag whose whole box the frame
        // has to enclose.
        var tag = Interface.Find("MainMenuPanel/demonMonsterBtn")!.Below<Badge>()!.Object.Below<Sprite>()!;
        Assert.True(Place(frame).Contains(Place(tag)));
    }

    /// <summary>The talent book's name is wider than its picture.</summary>
    [Fact]
    public void AFrameHoldsTheNameOfWhatItPointsAt()
    {
        var isHeld = false;
        // The frame has to be measured while its step is shown, which is why the look is taken
        // from within Hear. If step 2 is never reached, isHeld stays false and the test fails too.
        Hear(640, ["level 9"], step =>
        {
            if (step == "guide-640-2")
                isHeld = Place(Interface.Find(View + "guide_view_point1/mFocus")!.Get<Widget>()!)
                    .Contains(Place(Interface.Find("MainHeroPanel/talentsBtn/caption")!.Get<Widget>()!));
        });

        Assert.True(isHeld);
    }

    [Fact]
    public void AQuestionStaysAboveAGuideThatBeginsMeanwhile()
    {
        // Marks the guides as over, so that the one guide view here is the one the test creates
        // after the question.
        game.Enter(before: "guides 9999");
        var question = ConfirmDlg.CreateInfo("Later");
        game.Settle();

        Guides.CreateGuideView();
        GuideManager.Instance.SetIsGuiding(true);
        game.App.Step();

        var guide = GuideView.Instance!.Object.Get<Panel>()!.Depth;
        // Three layers from top to bottom: the question, its mask, the guide. With the mask below
        // the guide, the guide could still be pressed behind an open question.
        Assert.True(question.GetPanel().Depth > question.GetMaskPanel()!.Depth && question.GetMaskPanel()!.Depth > guide);
    }

    /// <summary>While the day's free call is unused, the altar has no button for a scroll.</summary>
    [Fact]
    public void WhoIsSentToReadAScrollMayCallForFreeBefore()
    {
        // The follower must get through three steps although the free call takes the place of the
        // scroll's button. The open reward page shows that a call was really made.
        var shown = Hear(710, ["level 7", "pass 1 1", "give 10012 1"]);

        Assert.Equal(["guide-710-0", "guide-710-1", "guide-710-2"], shown);
        Assert.NotNull(UIManager.Find<CallAltarRewardCtrl>());
    }

    /// <summary>A second name costs diamonds, and the naming can be left only with one.</summary>
    [Fact]
    public void ALordWhoHasTakenANameIsNotAskedForAnother()
    {
        // The player keeps his name from TestGame here. Winning the first wave makes 110102 the
        // next battle, where guide 40 speaks.
        game.Enter(before: "guides 20");
        game.Change(player => LocalServer.StoryProgress.Win(player, LocalServer.StoryProgress.Rows(player).WavesOf(1101).First(), 3));
        var guides = new GuideFollower(game);
        new BattleDriver(game).Enter(110102);
        game.App.Until(() => Speaks);

        guides.Follow();

        Assert.Equal([40], guides.Heard);
        Assert.Equal(TestGame.PlayerName, PlayerInfo.Instance.Name);
    }

    private static Box Place(Widget widget) => Box.Around(widget.Centre.AsVector2(), widget.Size);

    /// <summary>Lets a guide speak that has long been over, and follows it.</summary>
    private List<string> Hear(int id, string[] before, Action<string>? looks = null)
    {
        // Adds each step's name to the list first and then calls looks. A null looks changes
        // nothing, as combining a delegate with null gives the delegate itself.
        Begin(id, before);
        var shown = new List<string>();
        new GuideFollower(game) { Looks = shown.Add + looks }.Follow();
        return shown;
    }

    private void Begin(int id, string[] before)
    {
        // The order matters: first every guide is marked as over, after the wishes of the caller,
        // and then the one asked for is opened again. So no other guide speaks in its stead.
        game.Enter(before: [.. before, "guides 9999"]);
        // A page entry of two parts names a main quest in the second: "x|2" sets the quest to 2
        // with no progress. With any other number of parts the quest stays as it is.
        if (Guides.GetTaskDataConfig(id)!.Page.Split('|') is [_, var quest])
            game.Change(player =>
                player[new LocalServer.Section("mainlineInfo", "{}")] = JsonValue.Parse($$"""{"id":{{quest}},"value":0}"""));
        Guides.ResetGuideById(id);
        // Coming back to the town from a page gives the game the occasion to choose a guide.
        BagOpensAndCloses();
        game.App.Until(() => Speaks);
    }

    /// <summary>
    /// Stricter than Speaks: the words are on the screen and their button can be met.
    /// </summary>
    private static bool IsHeard() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true };

    /// <summary>Guide 320 has been chosen, and is about to speak.</summary>
    private void BeginTheAltarsGuide()
    {
        // Unlike Begin, this leads to the guide by the player's own progress: the guides up to 310
        // are over, and level and main quest are those at which 320 is due.
        game.Enter(before: ["guides 310", "pass 1 1", "level 5"]);
        game.Change(player => player[new LocalServer.Section("mainlineInfo", "{}")] = JsonValue.Parse("""{"id":2,"value":0}"""));
        game.CloseDownTo<MainCtrl>();
        BagOpensAndCloses();
        game.App.Until(() => Guides.GetTaskData()?.Id == 320);
    }

    /// <summary>
    /// Serves twice: it prompts the choice of a guide, and at the end of a test it proves that the
    /// town obeys clicks again. It doesn't wait for the bag to have closed.
    /// </summary>
    private void BagOpensAndCloses()
    {
        game.Settle();
        game.Player.Click("MainMenuPanel/KnapsackBtn");
        game.Settle();
        Assert.NotNull(UIManager.Find<KnapsackController>());
        game.Player.Click("KnapsackController/close");
    }

    /// <summary>The battle into which Fenna drops, and says how she is to be used.</summary>
    private BattleDriver AwaitFenna(bool hasAimed = true)
    {
        game.Enter(before: ["guides 400", "level 4", "pass 1 1"]);
        game.Change(player =>
        {
            // The last wave of the level is left open, as it is the battle entered below.
            foreach (var wave in LocalServer.StoryProgress.Rows(player).WavesOf(1102).SkipLast(1))
                LocalServer.StoryProgress.Win(player, wave, 3);
        });
        // Guide 50 counts as over by the command above, so it has to be opened again for a player
        // who hasn't aimed yet.
        if (!hasAimed)
            Guides.ResetGuideById(50);
        var battle = new BattleDriver(game);
        battle.Enter(110205);
        new GuideFollower(game).Follow();
        return battle.Fill().Start();
    }

    /// <summary>Begins a battle with Lisbet on a chosen milestone, and all others who have room.</summary>
    private BattleDriver EnterLesson(int lesson, int wave, int? place)
    {
        // The guides before the lesson are over, so the lesson itself is the next to come.
        game.Enter(before: [$"guides {lesson - 1}", "level 4", "give 70002 1", "give 70009 1"]);
        game.Change(player =>
        {
            var rows = LocalServer.StoryProgress.Rows(player);
            // The first four digits of a wave are its level. For 110205 the count is 1102 - 1100 =
            // 2, which gives levels 1101 and 1102, and the filter then keeps the waves before
            // 110205.
            foreach (var earlier in Enumerable.Range(1101, wave / 100 - 1100).SelectMany(rows.WavesOf).Where(row => row.Key < wave))
                LocalServer.StoryProgress.Win(player, earlier, 3);
        });
        var battle = new BattleDriver(game).Enter(wave);
        new GuideFollower(game).Follow();
        // The line-up is emptied first, so that the chosen milestone is free. Fill then puts the
        // others into the places that are left.
        if (place is { } milestone)
            battle.Empty().Place(70002, milestone);
        return battle.Fill().Start();
    }

    /// <summary>Where the hand sets out, and where it ends.</summary>
    private (Vector2 From, Vector2 To) WayOfTheHand()
    {
        // Watches the hand for 60 steps of 0.05 and takes the places nearest to the caster and
        // farthest from him. The watch must cover the hand's whole way, or the drag would come out
        // too short.
        List<Vector2> places = [];
        for (var step = 0; step < 60; step++)
        {
            game.App.Step(1, 0.05f);
            places.Add(Interface.ToScreen(Interface.Find(View + "guide_view_point4/mFingerObj")!.Transform.Position.AsVector2()));
        }
        var start = Aiming.PointOf(GuideViewSkillDrag.FindCaster()!);
        return (places.MinBy(place => Vector2.Distance(place, start)), places.MaxBy(place => Vector2.Distance(place, start)));
    }

    private void AssertSilentWhileSomethingIsRead(BattlePlan plan)
    {
        // Both are required, the words and a visible hand.
        bool Shows() => Interface.Find(View + "NewGuide_Dialog/centerDialog") is { ActiveInTree: true }
            && Scenes.Find<GuideViewSkillDrag>()!.Object.Children.Any(hand => hand.Active);

        game.App.Until(Shows);
        MonsterInfoCtrl.Create(plan);
        game.Settle();
        // Besides the hand, the words must be gone too: a dialog left alone over the page fails
        // here.
        Assert.False(Shows() || Interface.Find(View + "NewGuide_Dialog/centerDialog") is { ActiveInTree: true });
        game.CloseDownTo<FightWnd>();
        game.App.Until(Shows);
    }

    /// <summary>Wherever its hero stands, a lesson comes when it can be followed, and leads to somebody worth the skill.</summary>
    /// <param name="place">The milestone of Lisbet; the others stand where the battle puts them.</param>
    [Theory]
    [InlineData(50, 110103, 0)]
    [InlineData(50, 110103, 1)]
    [InlineData(50, 110103, 2)]
    [InlineData(410, 110205, null)]
    [InlineData(520, 110402, null)]
    public void WhoeverPullsASkillAsTheHandShowsHitsSomebody(int lesson, int wave, int? place)
    {
        var battle = EnterLesson(lesson, wave, place);
        // Stops at the end of the battle as well, so a lesson that doesn't come fails at the next
        // line instead of running on.
        battle.RunUntil(() => Speaks || !battle.State.gameStart);
        Assert.Equal(lesson, Guides.GetTaskData()?.Id);
        var caster = GuideViewSkillDrag.FindCaster()!;
        var skill = ((AgentCasterController)caster.agentController!).joystickScrip!.skillData;
        var hit = new List<string>();
        // Registered before the drag, and limited to blows of the very skill that the hand
        // teaches. Ordinary attacks of the heroes would otherwise pass for a hit.
        WQMsgDispatcher.RegisterMsg(SceneEvent.ON_ATTACK_HIT, arguments =>
        {
            if (arguments[0] is AttackHit blow && blow.skillEntity == skill)
                hit.AddRange(blow.gpids);
        });
        game.App.Step(20, 0.1f);
        game.Player.Click(View + "NewGuide_Dialog/mBtn");
        game.App.Until(() => Interface.Find(View + "guide_view_point4/mFingerObj") is { ActiveInTree: true });

        var boss = battle.State.agentManager.agentMonsterList.Find(stray => stray.id == battle.State.curStoryBossId);
        var words = Interface.Find(View + "NewGuide_Dialog/centerDialog")!.Get<Widget>()!;
        var covered = Box.Around(words.Transform.Position.AsVector2(), words.Size);
        // The words may cover neither a hero nor the boss. Where no boss is found, Find gives
        // null, and OfType leaves it out.
        Assert.All(battle.State.agentManager.agentHeroList.Append(boss).OfType<Agents>(),
            somebody => Assert.False(covered.Overlaps(MapManger.FigureOf(somebody.Position))));
        // The way is read off the moving hand before anything is pressed, then repeated as a drag.
        var (from, to) = WayOfTheHand();
        game.Player.Press(from);
        game.Player.MoveTo(to);
        game.Player.Release();

        // Each round is two steps of 0.05, so the blow has up to 4 in game time to land.
        for (var tenth = 0; tenth < 40 && hit.Count == 0; tenth++)
            game.App.Step(2, 0.05f);
        Assert.NotEmpty(hit);
        game.App.Until(() => !Speaks);
    }

    /// <summary>Nobody comes to the second level without having aimed.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void ANewcomerIsShownHowToAimInHisFirstBattle(int place)
    {
        const int Aim = 50, Joss = 70018;
        game.Enter(before: "guides 40");
        var battle = new BattleDriver(game).Enter(110101).Empty().Place(Joss, place).Start();
        battle.RunUntil(() => Speaks || !battle.State.gameStart);
        // The battle must stand still while the lesson is given, hence the scale of 0.
        Assert.Equal((Aim, 0f), (Guides.GetTaskData()?.Id, Clock.Scale));
        var joss = (AgentHero)battle.State.agentManager.agentHeroList[0];
        Assert.Equal(joss, GuideViewSkillDrag.FindCaster());
        game.App.Until(() => Interface.Find(View + "NewGuide_Dialog/mBtn") is { ActiveInTree: true });
        Assert.True(game.Player.Sees("Joss"));

        new GuideFollower(game).Follow();

        Assert.True(joss.Controller.onUseSpecialSkill && Guides.IsEnd(Aim));
    }

    [Theory]
    [InlineData("casts as he is shown")]
    [InlineData("casts at a place")]
    [InlineData("asks others first")]
    [InlineData("does everything else before")]
    [InlineData("skips")]
    public void ABattleThatAGuideHoldsRunsOnAtThePlayersSpeed(string whatHeDoes)
    {
        var battle = AwaitFenna();
        // The speed is changed before the guide comes, so that the last assertion can tell the
        // player's speed from the one a battle begins with.
        game.Player.Click("FightWnd/speedBtn");
        var speed = battle.State.timeScale;
        battle.RunUntil(() => Speaks || !battle.State.gameStart);
        Assert.Equal((410, 0), (Guides.GetTaskData()?.Id, Clock.Scale));

        switch (whatHeDoes)
        {
            case "casts as he is shown":
                new GuideFollower(game).Follow();
                break;
            case "casts at a place":
                // A place beside the caster, one unit along X on the ground, written into the step
                // as its target.
                var place = GuideViewSkillDrag.FindCaster()!.Position.OnGround() + Vector3.UnitX;
                var step = Guides.GetStepData(1)!;
                // Invariant formatting keeps the decimal point. A culture with decimal commas
                // would break the list of three numbers apart.
                step.StartData.Add(
                    new KeyValEntity { Key = "toPos", Value = FormattableString.Invariant($"[{place.X},{place.Y},{place.Z}]") });
                // Removes the last entry, which is the one added above as long as nothing is
                // appended after it.
                restore = () => step.StartData.RemoveAt(step.StartData.Count - 1);
                new GuideFollower(game).Follow();
                Assert.Equal(place, step.ToPos);
                break;
            case "does everything else before":
                foreach (var key in new[] { Key.Space, Key.Space, Key.F, Key.F })
                {
                    game.Player.Strike(key);
                    game.Settle();
                    // None of the keys may set time going again while the guide holds the battle.
                    Assert.Equal(0, Clock.Scale);
                }
                new GuideFollower(game).Follow();
                break;
            case "asks others first":
                game.App.Step(20, 0.1f);
                game.Player.Click(View + "NewGuide_Dialog/mBtn");
                game.App.Until(() => Guides.GetCurStepData()?.Cmd == GuideCmd.CastSkill);
                // Of all heroes on the field, the caster alone may be tapped during this step.
                Assert.Equal([GuideViewSkillDrag.FindCaster()!], battle.State.agentManager.agentHeroList.Where(GuideViewSkillDrag.MayTap));
                AssertSilentWhileSomethingIsRead(battle.State.plan);
                new GuideFollower(game).Follow();
                break;
            default:
                game.App.Step(20, 0.1f);
                game.Player.Click(View + "NewGuide_Dialog/skipBtn");
                game.App.Step(3, 0.05f);
                break;
        }

        Assert.False(Speaks);
        // Holds for every case: the player's speed is back, and nothing keeps time stopped.
        Assert.Equal((speed, false), (battle.State.timeScale, battle.State.TimeStop()));
    }

    [Fact]
    public void TheDovecoteIsExplainedWhenItIsReady()
    {
        const int Dovecote = 520;
        game.Enter(before: ["guides 500", "level 6", "pass 1 3"]);
        game.Change(player => LocalServer.StoryProgress.Win(player, LocalServer.StoryProgress.Rows(player).WavesOf(1104).First(), 3));
        var battle = new BattleDriver(game).Enter(110402);
        battle.Fill().Start();
        var tower = (AgentAssistTower)battle.State.agentManager.assistTowerHeroList[0];
        // Ends at the very moment the guide is chosen, so the tower is judged as it stands then.
        // The check of gameStart tells this from a battle that ended without the guide.
        battle.RunUntil(() => Guides.GetTaskData()?.Id == Dovecote || !battle.State.gameStart);

        Assert.True(battle.State.gameStart && tower.CanUseSkill());
    }

    [Fact]
    public void TheFirstWordOfANameFitsTheAnswersBest()
    {
        // Each row holds one number per question, and the answers map a question to a number. With
        // 1, 2, 1 the middle row fits all three and the others two each, so it stands alone. With
        // 1, 2 the last two rows fit equally and both are returned in order. No answers give no
        // rows.
        IReadOnlyList<int>[] rows = [[1, 1, 1], [1, 2, 1], [1, 2, 3]];

        Assert.Equal([[1, 2, 1]], OtherChangeNameCtrl.BestRows(rows, new Dictionary<int, int> { [0] = 1, [1] = 2, [2] = 1 }));
        Assert.Equal([rows[1], rows[2]], OtherChangeNameCtrl.BestRows(rows, new Dictionary<int, int> { [0] = 1, [1] = 2 }));
        Assert.Empty(OtherChangeNameCtrl.BestRows(rows, new Dictionary<int, int>()));
    }
}
