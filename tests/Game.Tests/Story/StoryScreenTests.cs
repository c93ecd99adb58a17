/*
 * Plays the story map, the chooser of battles and the leader's panel as a player would, by clicks,
 * drags and wheel turns on named nodes, and checks what the screen and the managers then show. A
 * test brings the player to a state with console lines through OpenMap, acts through TestGame, and
 * lets replies and animations finish before it asserts. The managers behind it are singletons
 * reached through Instance, so state set by one step is seen by the next. Some tests reach past
 * the screen to the local server, to win a fight, hold back an answer or turn the clock.
 */
namespace Sixways.Game.Tests.Story;

public sealed class StoryScreenTests : IDisposable
{
    private const string Map = "StoryMapPanel", Chooser = "StoryWaveChoosePanel", Rewards = "StoryLimitStartRewardPanel";

    /// <summary>
    /// xUnit builds a new instance of the class for a test case, so this game and its player start
    /// afresh and Dispose ends them afterwards.
    /// </summary>
    private readonly TestGame game = new();

    private static StoryManager Story => StoryManager.Instance;

    /// <summary>
    /// Throws when the map is not open, so a test must have opened it, and closed what it needs
    /// closed, before asking for the page.
    /// </summary>
    private static int Page => UIManager.Find<StoryMapController>()!.Object.Below<StoryPageCtrl>()!.CurChapterID;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The rows give the starting page, the horizontal way of the drag and the page expected. From
    /// page 2, 40 is too short to turn and 200 turns back to 1; a drag of 200 on page 1 or -200 on
    /// page 2 meets the end of the open pages and stays.
    /// </summary>
    [Theory]
    [InlineData(2, 40, 2)]
    [InlineData(2, 200, 1)]
    [InlineData(1, 200, 1)]
    [InlineData(1, -200, 2)]
    [InlineData(2, -200, 2)]
    public void ASwipeTurnsOnePageOfThoseThatAreOpen(int from, int way, int to)
    {
        // Winning road 1 opens road 2 and the map comes up on page 2, so the arrow is needed just
        // for the rows that start on page 1.
        OpenMap("pass 1 10");
        if (from == 1)
            game.Press($"{Map}/lastPage");
        game.Player.Drag(new Vector2(640, 600), new Vector2(640 + way, 600));

        // The hint belongs to a drag towards the road that is still closed, which is the row (2,
        // -200, 2). It is looked for before Settle lets the page come to rest.
        Assert.Equal(from == 2 && way < 0, game.Player.Sees("Finish this road"));
        game.Settle();
        Assert.Equal(to, Page);
        // Opening the first level of the page proves that its plates can be pressed, and not
        // merely that the page number changed.
        game.Press($"{Map}/{to}_1/plate");
        Assert.Equal($"Level {to}-1", game.Player.Text($"{Chooser}/chapterTitle"));
    }

    /// <summary>
    /// A positive notch turns back to page 1; a negative one at the last open page leaves the map
    /// on 2.
    /// </summary>
    [Theory]
    [InlineData(1, 1)]
    [InlineData(-1, 2)]
    public void TheWheelLeavesTheMapOnAPageToo(int notches, int to)
    {
        OpenMap("pass 1 10");
        game.Player.Wheel($"{Map}/2_1/plate", notches);
        game.Settle();
        game.Settle();
        Assert.Equal(to, Page);
        // Pages lie 1440 apart, so the view rests at 0 for page 1 and at -1440 for page 2. A view
        // that stopped between pages would miss this by more than the tolerance of 1.
        Assert.Equal(1440 * (1 - to), Interface.Find($"{Map}/view")!.Transform.LocalPosition.X, 1f);
    }

    [Fact]
    public void AnotherHourComesOverTheWholeMapTogether()
    {
        OpenMap("level 15", "pass 1 5", "pass 1 5 2");
        var life = Interface.Find(Map)!.All<RoadScenery>().First(static scenery => scenery.Object.ActiveInTree);
        // The set begins with the colour from before the click, so the count at the end includes
        // the starting light.
        var (ground, lights) = (life.Object.Parent!.Below<Picture>()!, new HashSet<Colour> { life.Light });
        // Tabs count from 0 and difficulties from 1, so this picks the other of the first two: tab
        // 1 when difficulty 1 is shown, otherwise tab 0.
        game.Player.Click($"{Map}/tabs/{(StoryManager.Instance.curChapterLevel == 1 ? 1 : 0)}");
        for (var frame = 0; frame < 30; frame++)
        {
            // The frames are stepped by hand because the picture and the scenery must agree in the
            // middle of the change, and not just after it.
            game.App.Step();
            Assert.Equal(ground.Colour, life.Light);
            lights.Add(life.Light);
        }
        // A sudden switch would leave two colours in the set. More than five shows that the light
        // fades over several frames.
        Assert.True(lights.Count > 5);
    }

    /// <summary>
    /// Goes through the reasons for a lock in turn: an earlier level not won, a player level too
    /// low, and the same level not yet won on Normal. The state meets part of each condition so
    /// that the message has to name the part that is missing.
    /// </summary>
    [Fact]
    public void WhatIsLockedSaysWhy()
    {
        OpenMap("level 15", "pass 1 5", "pass 1 5 2");
        game.Player.Click($"{Map}/1_7/plate");
        Assert.True(game.Player.Sees("before this one"));
        game.Player.Click($"{Map}/tabs/2");
        // Hard 1-5 is won but the player is at level 15, so the third tab stays shut.
        Assert.True(game.Player.Sees("1-5-1 on Hard and reach level 30"));
        game.Press($"{Map}/tabs/1");
        game.Player.Click($"{Map}/1_6/plate");

        Assert.True(game.Player.Sees("Clear level 1-6 on Normal"));
        // The numbers after the window are difficulty, road, level and battle: here Normal 1-6-2,
        // while victories reach no further than 1-5. A refused jump returns false and must leave
        // no chooser behind.
        Assert.False(GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 1, 6, 2));
        Assert.Null(UIManager.Find<StoryWaveChooseController>());
    }

    [Fact]
    public void TheMapTurnsToARoadThatHasJustOpenedAndKeepsItsDifficulty()
    {
        OpenMap("level 15", "pass 1 9");
        game.Press($"{Map}/1_10/plate");
        // The last level of road 1 is won while its chooser is open, so the map underneath has to
        // learn of road 2 without being opened again.
        game.Console("pass 1 10");
        // Jumps to Hard 1-1-1. The map was on Normal, and after the chooser closes it must show
        // page 2 still on difficulty 1, not the difficulty of the jump.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 2, 1, 1, 1);
        game.Settle();
        game.Press($"{Chooser}/close");

        Assert.Null(UIManager.Find<StoryWaveChooseController>());
        Assert.Equal((2, 1), (Page, Story.curChapterLevel));
        Assert.Equal("Progress 2-1-1", game.Player.Text($"{Map}/shceduleDescLab"));
    }

    [Fact]
    public void SweepingAllLeadsToTheDaysRewardAndThenToAReset()
    {
        OpenMap("level 30", "pass 1 2");
        game.Press($"{Map}/1_2/plate");
        // With the level already won the chooser selects its last battle, and the steps below rely
        // on that: the id 110205 is road 1, difficulty 1, level 02, battle 05.
        Assert.Equal("1-2-5 The Soup", game.Player.Text($"{Chooser}/battleTitle"));
        var stamina = Owned(KnapsackType.Power);
        game.Press($"{Chooser}/allSweepBtn");
        game.CloseDownTo<StoryWaveChooseController>();
        // Ten fights at 6 stamina each make 60.
        Assert.Equal(stamina - 60, Owned(KnapsackType.Power));

        var (coins, gift) = (Owned(KnapsackType.Coin), Story.GetWaveById(110205)!.MaxCountReward[0].Num);
        Assert.Contains($"{gift:N0}", game.Player.Texts($"{Chooser}/dayGift"));
        // The same button serves two steps in a fixed order: first it pays the day's reward, then,
        // once that is taken, it offers the reset that has to be confirmed with its cost.
        game.Press($"{Chooser}/getRewardBtn");
        Assert.Equal(coins + gift, Owned(KnapsackType.Coin));
        game.CloseDownTo<StoryWaveChooseController>();
        game.Press($"{Chooser}/getRewardBtn");
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.Contains("10/10", game.Player.Texts($"{Chooser}/countLab"));

        // One sweep after the reset lowers the count from 10 to 9, so the 10 after the change of
        // day can only come from the new day.
        game.Press($"{Chooser}/sweepBtn");
        Assert.Equal(9, Story.GetElitesStoryCount(Story.GetWaveById(110205)!));
        game.Console("mock1Day");
        Assert.Equal(10, Story.GetElitesStoryCount(Story.GetWaveById(110205)!));
    }

    /// <summary>
    /// Normal carries no prefix and the second difficulty is written out. The list counts from 0,
    /// so row 2 is battle 3.
    /// </summary>
    [Theory]
    [InlineData(1, "6-10-3")]
    [InlineData(2, "Hard 6-10-3")]
    public void ABattlesNumberStandsAboveItsName(int difficulty, string number)
    {
        OpenMap("level 60", "pass 6 10", "pass 6 10 2");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, difficulty, 6, 10, 3);
        game.Settle();

        Assert.Equal(number, game.Player.Text($"{Chooser}/waveList/2/number"));
        Assert.Equal("Name in Full", game.Player.Text($"{Chooser}/waveList/2/waveTitle"));
    }

    [Fact]
    public void AHarderRoadTakesTicketsToo()
    {
        OpenMap("level 30", "pass 1 5", "pass 1 1 2");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 2, 1, 1, 1);
        game.Settle();
        var (stamina, tickets) = (Owned(KnapsackType.Power), Owned(KnapsackType.Sweep));
        game.Press($"{Chooser}/sweepBtn");
        game.CloseDownTo<StoryWaveChooseController>();
        Assert.Equal((stamina - 6, tickets - 5), (Owned(KnapsackType.Power), Owned(KnapsackType.Sweep)));

        // The sweep left tickets - 5, and adding 5 - tickets brings that to exactly 0. Starting
        // from 20, for example, 15 are left and -15 is given.
        game.Console($"give {KnapsackType.Sweep} {5 - tickets}");
        game.Player.Click($"{Chooser}/fightBtn");
        Assert.True(game.Player.Sees("Toll Ticket"));
        // Being short of tickets must stop the player at the chooser with the missing item named,
        // before the window for the fight opens.
        Assert.Null(UIManager.Find<FightWnd>());
    }

    /// <summary>
    /// The chooser stays open over the change of day, so its count has to be renewed by the
    /// server's message and not by opening it again.
    /// </summary>
    [Fact]
    public void AnOpenChooserSeesTheNewDay()
    {
        OpenMap("level 30", "pass 1 1");
        game.Press($"{Map}/1_1/plate");
        game.Press($"{Chooser}/allSweepBtn");
        game.CloseDownTo<StoryWaveChooseController>();
        Assert.False(PlayerInfo.Instance.IsDelay);

        game.Console("mock1Day");
        game.AwaitReplies();

        Assert.Contains("10/10", game.Player.Texts($"{Chooser}/countLab"));
    }

    /// <summary>
    /// One sweep first takes the count to 9/10. Without that a label that was not refreshed would
    /// show the same text as one that was.
    /// </summary>
    [Fact]
    public void TheLeaderBesideTheRoadTakesOnEverybodyAnewInTheMorning()
    {
        OpenMap("level 30", "pass 1 8", "pass 1 8 2");
        game.Press($"{Map}/tabs/1");
        game.Press($"{Map}/bossCtrl/plate");
        game.Press("ElitesStoryPanel/sweepBtn");
        game.Press("SweepPanel/confirmBtn");
        game.CloseDownTo<StoryMapController>();
        Assert.Equal("Attempts 9/10", game.Player.Text($"{Map}/bossCtrl/stateLab"));

        game.Console("mock1Day");
        game.AwaitReplies();

        Assert.Equal("Attempts 10/10", game.Player.Text($"{Map}/bossCtrl/stateLab"));
    }

    /// <summary>The leader's fights of yesterday were counted in it.</summary>
    [Fact]
    public void MidnightClosesTheQuestionHowOftenToSweep()
    {
        OpenMap("level 30", "pass 1 8", "pass 1 8 2");
        game.Press($"{Map}/tabs/1");
        game.Press($"{Map}/bossCtrl/plate");
        game.Press("ElitesStoryPanel/sweepBtn");
        Assert.NotNull(UIManager.Find<SweepController>());
        // Sets the clock just past the next reset while the question is still open. The panel
        // asking for the number must go, and the leader's panel beneath it must stay.
        game.Console($"clock {PlayerInfo.Instance.GetNextResetTime() + 1}");
        game.AwaitReplies();
        game.Settle();
        Assert.Null(UIManager.Find<SweepController>());
        Assert.NotNull(UIManager.Find<ElitesStoryCtrl>());
    }

    /// <summary>A sweep tells how far the player is with what he has come for, until he turns to something else.</summary>
    [Fact]
    public void WhatALinkHasLookedForIsForgottenWithTheLeader()
    {
        OpenMap("level 30", "pass 1 8", "pass 1 8 2", "give 10010 500", "give 10011 500");
        game.Press($"{Map}/tabs/1");
        StorySweepResultController.ShowHasItems = true;
        // Asks for 30 of the debris of all configured heroes, so whichever the leader drops is
        // among the things looked for and its progress ends in "/30".
        Story.SetStorySweepBag(HeroManager.Instance.GetHeroConfig().Values.Select(hero => (hero.DebrisId, 30L)));
        // The first round runs with the wish list in force. Returning to the map closes the
        // leader, after which the second round must show no progress.
        foreach (var isLookedFor in (bool[])[true, false])
        {
            game.Press($"{Map}/bossCtrl/plate");
            game.Press("ElitesStoryPanel/sweepBtn");
            game.Press("SweepPanel/confirmBtn");
            Assert.Equal(isLookedFor, game.Player.Texts("StorySweepResultPanel").Any(text => text.EndsWith("/30")));
            game.CloseDownTo<StoryMapController>();
        }
    }

    /// <summary>
    /// The sweep's answer arrives when its windows are gone. It must not leave the screen in a
    /// state that holds back the window for the next level, which is why that window has to be on
    /// top at the end.
    /// </summary>
    [Fact]
    public void WhoeverLeavesTheLeaderBeforeTheAnswerStillHearsOfANewLevelAtOnce()
    {
        OpenMap("level 30", "pass 1 8", "pass 1 8 2", "give 10010 500", "give 10011 500");
        game.Press($"{Map}/tabs/1");
        game.Press($"{Map}/bossCtrl/plate");
        game.Press("ElitesStoryPanel/sweepBtn");
        // The answer has to be held before the click that asks for it. The returned delegate lets
        // it through, so the player can leave in between.
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_STORY_SWEEP);
        game.Player.Click("SweepPanel/confirmBtn");
        game.CloseDownTo<MainCtrl>();
        answer();
        game.AwaitReplies();

        game.Console("level 31");
        game.Settle();

        Assert.IsType<PlayerLevelUpController>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>
    /// Unlike the leader's case above, this checks the result itself: it must open even though the
    /// player is back on the main screen when the answer comes.
    /// </summary>
    [Fact]
    public void WhoeverLeavesBeforeTheAnswerSeesWhatHisSweepsHaveBrought()
    {
        OpenMap("level 30", "pass 1 1");
        game.Press($"{Map}/1_1/plate");
        var answer = game.Server.Faults.AnswerLate(NetProtocol.ON_STORY_SWEEP);
        game.Player.Click($"{Chooser}/allSweepBtn");
        game.CloseDownTo<MainCtrl>();
        answer();
        game.AwaitReplies();
        game.Settle();
        Assert.NotNull(UIManager.Find<StorySweepResultController>());
    }

    /// <summary>A hard road takes tickets besides stamina. The day's one reset is offered only once.</summary>
    [Fact]
    public void ALeadersSweepsTakeWhatTheyNameAndHisResetsEnd()
    {
        OpenMap("level 60", "pass 1 8", "pass 1 8 2", "give 10010 500", "give 10011 500");
        game.Press($"{Map}/tabs/1");
        game.Press($"{Map}/bossCtrl/plate");
        // Kept over both rounds, since the leader's panel stays open underneath and the same
        // button turns from fight to reset.
        var reset = Interface.Find("ElitesStoryPanel/fightBtn")!.Get<Button>()!;
        foreach (var resetsLeft in (bool[])[true, false])
        {
            game.Press("ElitesStoryPanel/sweepBtn");
            // Taking the maximum uses up the day's fights, and that is what makes the fight button
            // say Reset.
            game.Press("SweepPanel/maxBtn");
            var button = Interface.Find("SweepPanel/confirmBtn")!.Get<PriceButton>()!;
            // Price and stock are both read before confirming, because afterwards the panel is
            // closed and the stock has changed.
            var (named, before) = ((button.Price, button.Besides.Amount), (Owned(KnapsackType.Power), Owned(KnapsackType.Sweep)));
            game.Press("SweepPanel/confirmBtn");
            game.CloseDownTo<ElitesStoryCtrl>();
            Assert.Equal(($"{before.Item1 - Owned(KnapsackType.Power)}", $"{before.Item2 - Owned(KnapsackType.Sweep)}"), named);
            Assert.Equal(("Reset", !resetsLeft), (reset.Text, reset.Grey));
            // The first round spends the one reset. After the second the button still says Reset
            // but is grey.
            if (resetsLeft)
            {
                game.Press("ElitesStoryPanel/fightBtn");
                game.Press("CostConfirmDlg/confirmBtn");
            }
        }
    }

    /// <summary>
    /// Road 1 is won beforehand, so the refusal of Normal 2-1-1 has to speak of the player's level
    /// and not of a missing victory.
    /// </summary>
    [Fact]
    public void ALevelThatIsTooHighSaysSo()
    {
        game.Enter(before: "pass 1 10");

        Assert.False(GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy, 1, 2, 1, 1));
        Assert.True(game.Player.Sees("Opens when you reach level"));
    }

    /// <summary>
    /// Five at 6 each cost 30 and are agreed to. Five at 30 each would cost 150, and the panel then
    /// agrees to none instead of going down to what can be paid.
    /// </summary>
    [Theory]
    [InlineData(5, 6, 5)]
    [InlineData(5, 30, 0)]
    [InlineData(0, 6, 0)]
    public void TheMostSweepsAreAgreedToOnlyWhenAllowedAndPaidFor(int allowed, int price, int agreed)
    {
        game.Enter();
        var swept = 0;
        // Adding up the counts also exposes a callback that runs twice, which would give 10 where
        // 5 is expected.
        SweepController.Create([new() { Type = KnapsackType.Power, Num = price }], allowed, count => swept += count);
        game.Settle();

        game.Press("SweepPanel/maxBtn");
        game.Press("SweepPanel/confirmBtn");

        // A refused confirmation leaves the panel open, so an agreed count of 0 goes with a panel
        // that is still there.
        Assert.Equal((agreed, agreed == 0), (swept, UIManager.Find<SweepController>() != null));
    }

    /// <summary>
    /// The view is 720 wide, so an item 360 from the middle sits at its edge. There it is raised by
    /// 72 and shrunk to .95, while the item in the middle keeps height 0 and full size.
    /// </summary>
    [Fact]
    public void ACurvedListIsLowestAndLargestInItsMiddle()
    {
        game.WithoutLogin();
        var sheet = TestTemplate.Sheet("""
            <SelectStoryItem>
              <ScrollView bind="mScroll" size="720,300" movement="Horizontal" keepInside="false">
                <panel depth="1"/>
                <Widget bind="items[]" name="near" size="80,80"/>
                <Widget bind="items[]" name="far" at="360,0" size="80,80"/>
              </ScrollView>
            </SelectStoryItem>
            """);
        game.App.Step();
        Assert.Equal([(0, 1), (72, .95f)], Shapes());

        // Moving by -360 brings the far item to the middle and the near one to the edge, so the
        // two shapes must change places. A step is needed before the items take their new form.
        sheet.Below<ScrollView>()!.MoveBy(new(-360, 0, 0));
        game.App.Step();
        Assert.Equal([(72, .95f), (0, 1)], Shapes());

        IEnumerable<(float, float)> Shapes() => sheet.Below<SelectStoryItem>()!.items
            .Select(item => (MathF.Round(item.Transform.Position.Y), MathF.Round(item.Transform.LocalScale.X, 2)));
    }

    [Fact]
    public void TheRedDotGoesOutWithTheLastReward()
    {
        // The wait is longer than the 72 hours (259200 seconds) within which the reward for all
        // stars is free, so it will cost the make-up price of 10.
        OpenMap("wait 300000", "pass 1 1");
        Assert.True(Story.ShowRed());
        var diamonds = Owned(KnapsackType.Diamond);
        game.Press($"{Map}/1_1/plate");
        foreach (var box in (int[])[1, 2, 3])
        {
            // A box leaves reward windows on top, so they are closed before the next box is
            // pressed.
            game.CloseDownTo<StoryWaveChooseController>();
            game.Press($"{Chooser}/box{box}");
        }
        game.CloseDownTo<StoryMapController>();
        // All three boxes are empty, yet the target reward is still open and must keep the dot
        // alight.
        Assert.True(Story.ShowRed());
        game.Press($"{Map}/storyTargetRewardCtrl/plate");
        game.Press($"{Rewards}/list/0/getBtn");
        game.Press("okBtn");

        // The boxes bring 30 and the late target reward 20 less 10, so 40 are gained in all.
        Assert.Equal(diamonds + 30 + 20 - 10, Owned(KnapsackType.Diamond));
        Assert.False(Story.ShowRed());
    }

    /// <summary>
    /// Roads 1 and 3 keep chests while road 2 is emptied. An arrow must therefore follow the
    /// neighbouring page it leads to: dark towards road 2 from both sides, red from road 2 towards
    /// road 1.
    /// </summary>
    [Fact]
    public void TheArrowsOfTheMapAreRedWhenTheNextRoadHasAChest()
    {
        OpenMap("pass 3 1");
        TakeBoxes(2, StoryKey.Normal);
        // The map is closed and opened again so that its arrows take account of the boxes just
        // marked as taken.
        ShowMap();
        Assert.Equal((3, false), (Page, IsRed("lastPage")));
        game.Press($"{Map}/lastPage");
        Assert.Equal((2, true), (Page, IsRed("lastPage")));
        game.Press($"{Map}/lastPage");
        Assert.Equal((1, false), (Page, IsRed("nextPage")));

        static bool IsRed(string arrow) => Interface.Find($"{Map}/{arrow}")!.Get<IconButton>()!.Red;
    }

    /// <summary>Whoever has won all of a level may want to sweep it: the page goes when it is closed.</summary>
    [Fact]
    public void OnlyTheChestsOfTheFirstDifficultyHaveADot()
    {
        OpenMap("pass 3 1");
        var (normal, hard) = (Story.GetStoryChapterEntity(1101)!, Story.GetStoryChapterEntity(1201)!);
        // Gives three stars to all battles of 1201 (road 1, difficulty 2, level 01) directly in
        // the player's standing, so its boxes can be taken just like those of 1101.
        var won = Story.GetWaveConfigByParentId(1201).Select(static wave => new JsonValue { ["id"] = wave.Id, ["star"] = 3 });
        Story.Standing.Apply(new() { ["chapterId"] = 1201, ["waves"] = JsonValue.Array(won) });
        // Shows first that both boxes are there to be taken. Otherwise the missing dot on the
        // harder level could simply mean an empty level.
        Assert.Equal((true, true), (Story.Standing.CanTakeBox(normal, 1), Story.Standing.CanTakeBox(hard, 1)));
        Assert.Equal((true, false), (Story.ChapterWaveReward(normal), Story.ChapterWaveReward(hard)));
    }

    [Fact]
    public void TheChooserStaysWhenNothingIsLeftToWinThere()
    {
        OpenMap();
        game.Press($"{Map}/1_1/plate");
        // The level is won while the chooser is already open, so its boxes must become available
        // without a new visit.
        game.Console("pass 1 1");
        foreach (var box in (int[])[1, 2, 3])
        {
            game.Player.Click($"{Chooser}/box{box}");
            game.AwaitReplies();
            Assert.True(TestGame.IsPrizeTold);
            game.TakeRewards();
            game.TakeRewards();
        }
        Assert.All((int[])[1, 2, 3], box => Assert.True(Story.IsRec(1101, box)));
        Assert.IsType<StoryWaveChooseController>(UIManager.GetInstance().PeakUIComponent());
    }

    [Fact]
    public void ABoxThatTheServerKnowsAsTakenIsShownAsTaken()
    {
        OpenMap("pass 1 1");
        game.Press($"{Map}/1_1/plate");
        // The client believes that box 2 is still full. The refusal must correct that for box 2
        // alone and leave box 1 untouched.
        game.Server.Running.Faults.AnswerWithStatus(NetProtocol.ON_GET_CHAPTER_RE, Refused.StarChestOpened);
        game.Press($"{Chooser}/box2");

        Assert.Equal((false, true), (Story.IsRec(1101, 1), Story.IsRec(1101, 2)));
    }

    [Fact]
    public void TheChooserLeadsToTheBattleAndIsReadyForTheNextAfterIt()
    {
        OpenMap("pass 1 1");
        game.Press($"{Map}/1_2/plate");
        game.Press($"{Chooser}/fightBtn");
        game.AwaitScene();
        Assert.Equal((110201, true), (Story.GetCurStoryChapterWaveId(), SVSceneManager.GetInstance().GetCurrentScene().IsBattleScene()));

        // The victory is entered on the server instead of being fought out. It has to precede the
        // refresh message and the return from battle, so that the chooser finds 110201 won and
        // moves on to 110202.
        game.Change(player => LocalServer.StoryProgress.Win(player, Story.GetWaveById(110201)!, 2));
        WQMsgDispatcher.FireMsg(SceneEvent.REFRESH_STORY_SCHEDULE);
        BattleManager.Instance.OnQuitGame();
        game.Settle();
        game.Press($"{Chooser}/fightBtn");

        Assert.Equal(110202, Story.GetCurStoryChapterWaveId());
    }

    [Fact]
    public void AfterAnyVictoryTheFurthestWaveIsChosen()
    {
        OpenMap("level 30", "pass 1 2");
        game.Press($"{Map}/1_2/plate");
        // Row 3 is battle 4, chosen by hand although the whole level is won. After the victory the
        // selection must jump to the last battle of the level, not stay on 4 or go back to the
        // first.
        game.Press($"{Chooser}/waveList/3/bg");
        game.Press($"{Chooser}/fightBtn");
        game.AwaitScene();
        game.Change(player => LocalServer.StoryProgress.Win(player, Story.GetWaveById(110204)!, 3));
        WQMsgDispatcher.FireMsg(SceneEvent.REFRESH_STORY_SCHEDULE);
        BattleManager.Instance.OnQuitGame();
        game.Settle();
        game.Press($"{Chooser}/fightBtn");

        Assert.Equal(Story.Rows.WavesOf(1102)[^1].Key, Story.GetCurStoryChapterWaveId());
    }

    private static int Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

    [Fact]
    public void ALeadersFirstFightIsFreeAndSaysSo()
    {
        OpenMap("level 30", "pass 1 10", "pass 2 1", "give 10011 -9999");
        // Finds the leader's battle in 1201 and wins those before it, since he can be met only
        // after them.
        var wave = Story.Rows.WavesOf(1201).First(row => row.ImBoss());
        game.Change(player => Story.Rows.WavesOf(1201).TakeWhile(row => row != wave).ToList()
            .ForEach(row => LocalServer.StoryProgress.Win(player, row, 3)));
        game.AwaitReplies();
        ElitesStoryCtrl.Create(wave);
        game.Settle();
        var button = Interface.Find("ElitesStoryPanel/fightBtn")!.Get<PriceButton>()!;
        // The free first fight shows a text in place of a price, and neither the price nor what is
        // asked besides it may be marked as too dear, even with the stock of 10011 taken away.
        Assert.Equal((LanguageTool.GetText("story_challge_first_free"), false), (button.Price, button.TooDear || button.Besides.TooDear));
    }

    /// <summary>
    /// Marks the boxes of a whole road as taken through StoryManager, without pressing them on
    /// screen. Boxes count from 1, and their number per level follows BoxStar.
    /// </summary>
    private static void TakeBoxes(int road, int difficulty)
    {
        foreach (var level in Story.GetStoryChapterConfigList(road, difficulty))
        {
            for (var box = 1; box <= level.BoxStar.Count; box++)
                Story.AddChapterRec(level.GetParentId(), box);
        }
    }

    /// <summary>
    /// The console lines go into Enter, so the state is in place before the map is built and
    /// decides which page it opens on.
    /// </summary>
    private void OpenMap(params string[] before)
    {
        game.Enter(before: before);
        ShowMap();
    }

    /// <summary>
    /// Goes back to the main screen first so that the map is opened anew; the jump without further
    /// numbers leads to the map and not to a battle.
    /// </summary>
    private void ShowMap()
    {
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Settle();
    }
}
