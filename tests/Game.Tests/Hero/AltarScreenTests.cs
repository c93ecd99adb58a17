using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>The altar as a player uses it: the reveal can be skipped at any point, and always ends with everything seen.</summary>
public sealed class AltarScreenTests : IDisposable
{
    private const float Frame = 1 / 60f;

    private readonly TestGame game = new();

    private TestPlayer Player => game.Player;

    private static bool IsOver => Interface.Find("sureBtn") is { ActiveInTree: true };

    /// <summary>What the open result shows.</summary>
    private static List<CallAltarRewardItem> Drawn => [.. UIManager.Find<CallAltarRewardCtrl>()!.Object.All<CallAltarRewardItem>()];

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheFirstFreeCallIsWatchedToItsEndAndTheHeroGoesToTheNextBattle()
    {
        Open();
        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.App.Step(300, Frame);
        Assert.Equal("Besh", Player.Text("CallAltarRewardPanel/nameLab"));
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());
        Player.Click("CallAltarRewardPanel/stage");
        game.App.Step(60, Frame);
        Assert.True(IsOver);

        Player.Click("lineUpBtn");
        game.App.Until(static () => FightWnd.Instance is not null, 30);
        Assert.Equal(110101, StoryManager.Instance.battleStoryChapterWaveEntity?.Key);
    }

    [Fact]
    public void WhoseLevelIsTooLowForTheNextBattleIsLedToTheRoad()
    {
        Open("pass 3 3");
        CallAndGoIntoBattle();
        Assert.NotNull(UIManager.Find<StoryMapController>());
    }

    [Fact]
    public void WhoeverHasWonADifficultyIsLedToTheNextOne()
    {
        Open("level 60", "pass 6 10");
        CallAndGoIntoBattle();
        game.AwaitScene();
        Assert.Equal(StoryKey.Elite, StoryKey.Difficulty(StoryManager.Instance.battleStoryChapterWaveEntity!.ParentId));
    }

    /// <summary>Frames between the answer and the skip: in the prelude, in the light, before a hero, among the cards.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(100)]
    [InlineData(185)]
    [InlineData(260)]
    public void SkippingPassesOverAllButNewHeroes(int frames)
    {
        Open("give 10012 19", "seed 5");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        game.App.Step(frames, Frame);
        if (!IsOver)
            game.SkipDraw();
        Assert.Equal(10, Interface.Find("rewardParent")!.Children.Count(cell => cell.Active));

        Player.Click("callBtn");
        game.AwaitReplies();
        Assert.Equal(0, KnapsackManager.Instance.GetItemNum(KnapsackType.CallAltarReel));
        Assert.InRange(game.SkipDraw(), 1, 9);
        Player.Click("sureBtn");
        game.Settle();
        Player.Click("heroAltar/freeBtn");
    }

    [Fact]
    public void WhoeverSkipsWaitsForTheEntranceOfTheFirstNewHeroAlone()
    {
        Open("give 10012 10", "seed 5");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        Player.Click("skipBtn");
        game.App.Step(150, Frame);
        var first = Player.Text("CallAltarRewardPanel/nameLab");
        Player.Click("CallAltarRewardPanel/stage");
        game.App.Step(4, Frame);
        Assert.NotEqual(first, Player.Text("CallAltarRewardPanel/nameLab"));
    }

    [Fact]
    public void NobodyPressesSoFastThatHeMissesANewHero()
    {
        const int FramesToKnowSomebody = 60, FramesBetweenPresses = 8;
        Open("give 10012 10", "seed 5");
        var known = HeroManager.Instance.GetHeroInfoList().Count;
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        var (skip, seen) = (Player.PointOf("skipBtn"), new Dictionary<string, int>());
        for (var frame = 0; !IsOver; frame++)
        {
            if (frame % FramesBetweenPresses == 0)
                Player.Click(skip);
            game.App.Step(1, Frame);
            if (Interface.Find("CallAltarRewardPanel/nameLab") is { ActiveInTree: true } name)
                seen[name.Get<Label>()!.Text] = seen.GetValueOrDefault(name.Get<Label>()!.Text) + 1;
        }
        Assert.Equal(HeroManager.Instance.GetHeroInfoList().Count - known, seen.Count);
        Assert.All(seen.Values, static frames => Assert.True(frames >= FramesToKnowSomebody));
    }

    [Fact]
    public void APressThatMeantToGoOnSpendsNothing()
    {
        Open("give 10000 5000");
        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.App.Step(300, Frame);
        var (place, before) = (Player.PointOf("CallAltarRewardPanel/callBtn"), Purse());
        Player.Click(place);
        game.App.Step(60, Frame);
        Assert.True(IsOver);
        for (var press = 0; press < 3; press++)
        {
            Player.Click(place);
            game.AwaitReplies();
            game.Settle();
        }
        Assert.Equal(before, Purse());

        UIManager.Find<CostConfirmDlg>()!.End();
        game.Settle();
        Player.MoveTo(default);
        game.Press("CallAltarRewardPanel/callBtn");
        Assert.Equal((before.Diamonds, before.Scrolls - 1), Purse());

        static (int Diamonds, int Scrolls) Purse() =>
            (KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond), KnapsackManager.Instance.GetItemNum(KnapsackType.CallAltarReel));
    }

    /// <summary>Each press is one draw. Between free ones the button of the paid one asks before it takes anything.</summary>
    [Fact]
    public void TheDaysFreeCallsComeOneAfterTheOtherAndAPaidOneAsks()
    {
        Open("give 10001 90000");
        var coins = KnapsackManager.Instance.GetItemNum(KnapsackType.Coin);
        for (var left = 4; left >= 0; left--)
        {
            game.Press("coinAltar/freeBtn");
            Assert.Equal(left, CallAltarManager.Instance.GetHaveCallFreeCount(CallAltarType.CoinCall));
            var place = Player.PointOf("CallAltarRewardPanel/callBtn");
            Player.MoveTo(place);
            game.App.Step(300, Frame);
            // A hero stands before the card until somebody presses.
            if (!IsOver)
                Player.Click(place);
            game.App.Until(() => IsOver, within: 30);
            game.Settle();
            Assert.Single(Drawn);
            Player.Click(place);
            game.AwaitReplies();
            Assert.NotNull(UIManager.Find<CostConfirmDlg>());
            game.CloseDownTo<CallAltarPanelController>();
        }

        // Nor does the card's button, which stands where the free one was.
        game.Press("coinAltar/callOneBtn");
        Assert.NotNull(UIManager.Find<CostConfirmDlg>());
        Assert.Equal(coins, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
    }

    /// <summary>Their price stands where that in scrolls has been.</summary>
    [Fact]
    public void WhoeverPressesOnWithoutScrollsIsAskedForDiamondsOnce()
    {
        Open("give 10000 5000");
        foreach (var button in Enumerable.Repeat("reelOneCallBtn", Owned(KnapsackType.CallAltarReel)).Prepend("freeBtn"))
        {
            game.Press($"heroAltar/{button}");
            Agree();
            Finish();
            Player.Click("sureBtn");
            game.Settle();
        }
        var (diamonds, price) = (Owned(KnapsackType.Diamond), 200);
        game.Press("heroAltar/callOneBtn");
        Assert.Equal(diamonds, Owned(KnapsackType.Diamond));
        Agree();
        Assert.Equal(diamonds - price, Owned(KnapsackType.Diamond));

        Finish();
        PressAgain();
        Assert.Equal(diamonds - 2 * price, Owned(KnapsackType.Diamond));

        game.Console($"give {KnapsackType.CallAltarReel} 1");
        Finish();
        PressAgain();
        Finish();
        // The last scroll is spent, and nothing golden asks for diamonds in its place.
        Assert.DoesNotContain(Lures.GoldenOn(UIManager.Find<CallAltarRewardCtrl>()!), static button => button.Contains("callBtn"));
        PressAgain();
        Assert.Equal((0, diamonds - 2 * price), (Owned(KnapsackType.CallAltarReel), Owned(KnapsackType.Diamond)));
        Assert.NotNull(UIManager.Find<CostConfirmDlg>());

        static int Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

        void Agree()
        {
            if (UIManager.Find<CostConfirmDlg>() is not null)
                game.Press("CostConfirmDlg/confirmBtn");
        }

        void Finish()
        {
            if (!IsOver)
                game.SkipDraw();
        }

        // His hand has moved there, so he means it.
        void PressAgain()
        {
            Player.MoveTo(default);
            game.App.Step(2, Frame);
            game.Press("CallAltarRewardPanel/callBtn");
        }
    }

    [Fact]
    public void APictureOfWhatHasComeShowsNoButtons()
    {
        Open("seed 5", "give 10012 10");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        game.SkipDraw();
        Player.Click("CallAltarRewardPanel/buttons/shareBtn");
        game.App.Until(() => UIManager.Find<SocialShareCtrl>() != null, within: 5);
        var choices = Interface.Find("CallAltarRewardPanel/choices")!;
        Assert.False(choices.Active);

        Player.Click("SocialSharePanel/closeBtn");
        game.Settle();
        Assert.True(choices.Active);
    }

    /// <summary>The power that a new hero has brought still counts while the player reaches for the button.</summary>
    [Fact]
    public void WhatFloatsAboveTheScreensIsNoPartOfAPicture()
    {
        Open("seed 5", "give 10012 10");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        game.SkipDraw();
        NewCombatWnd.Create(200, 100);
        var power = Interface.Find("NewCombatWnd")!;
        var watch = power.Add<LayerWatch>();
        Player.Click("CallAltarRewardPanel/buttons/shareBtn");
        game.App.Until(() => UIManager.Find<SocialShareCtrl>() != null, within: 5);
        game.App.Step(2);
        Assert.True(watch.WasHidden);
        Assert.Equal(Layers.UI, power.Layer);
    }

    /// <summary>
    /// From the coins' altar to the last one, through all halls, and never for a price: a press takes all that an altar gives for nothing.
    /// Whatever comes and goes, each line keeps its middle, and the hand that has pressed lies on nothing that costs.
    /// </summary>
    [Fact]
    public void FromOneFreeDrawAPressLeadsToTheNext()
    {
        Open("level 40", "give 10001 90000");
        var (altars, coins) = (CallAltarManager.Instance, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        Player.Click("coinAltar/freeBtn");
        AwaitEnd();
        foreach (var altar in Enum.GetValues<CallAltarType>())
        {
            var (draws, hand) = (altars.FreeDrawsNow(altar), Player.PointOf("CallAltarRewardPanel/nextBtn"));
            Player.Click(hand);
            AwaitEnd();
            AssertCentred();
            Assert.False(Interface.At(hand)?.Path.Contains("callBtn"));
            Assert.Equal((draws, false), (Drawn.Count, altars.IsFreeNow(altar)));
        }
        Assert.False(Interface.Find("CallAltarRewardPanel/nextBtn")!.ActiveInTree);
        Assert.Equal(coins, KnapsackManager.Instance.GetItemNum(KnapsackType.Coin));
        // Only the last altar's price in diamonds is left, and that doesn't shine.
        Assert.StartsWith("'Confirm'", Assert.Single(Lures.GoldenOn(UIManager.Find<CallAltarRewardCtrl>()!)));

        void AwaitEnd()
        {
            game.AwaitReplies();
            game.App.Step(10, Frame);
            game.SkipDraw();
        }
    }

    /// <summary>The names of what comes would else be written across it.</summary>
    [Fact]
    public void TheTrunkMakesRoomAlsoWhereItHasOpenedBefore()
    {
        Open("seed 5");
        Player.Click("coinAltar/freeBtn");
        game.AwaitReplies();
        game.SkipDraw();
        Player.Click("CallAltarRewardPanel/nextBtn");
        game.AwaitReplies();
        game.App.Step(20, Frame);
        Assert.False(IsOver);
        Assert.False(Scenes.Find<CallAltarSceneManager>()!.Object.All<Animator>(hidden: true)
            .Single(static part => part.Object.Name == "box").Object.Active);
    }

    [Fact]
    public void OfFreeDrawsTakenTogetherThoseBeforeARefusalAreShown()
    {
        Open();
        Player.Click("coinAltar/freeBtn");
        game.AwaitReplies();
        game.SkipDraw(keepsPointer: true);
        var answer = game.Server.Faults.AnswerLate(ON_CALL_ALTAR);
        Player.Click("CallAltarRewardPanel/nextBtn");
        game.Server.Faults.AnswerWithStatus(ON_CALL_ALTAR, Refused.NotOpen);
        answer();
        game.AwaitReplies();
        game.SkipDraw(keepsPointer: true);
        Assert.Single(Drawn);
        Assert.Equal(3, CallAltarManager.Instance.GetHaveCallFreeCount(CallAltarType.CoinCall));
    }

    /// <summary>Nine scrolls are no ten draws, but take two presses and not nine. The hand may stay where it is.</summary>
    [Fact]
    public void FewScrollsAreSpentTogether()
    {
        Open("level 40", "give 10012 20", "give 10000 5000");
        KeepScrolls(9);
        game.Press("heroAltar/freeBtn");
        AwaitEnd();
        Player.MoveTo(default);
        Player.Click("sureBtn");
        game.Settle();
        game.Press("heroAltar/reelOneCallBtn");
        if (UIManager.Find<CostConfirmDlg>() != null)
            game.Press("CostConfirmDlg/confirmBtn");
        AwaitEnd();
        var again = Interface.Find("CallAltarRewardPanel/callBtn")!.Get<PriceButton>()!;
        Assert.Equal(("Summon 8", "8"), (again.Text, again.Price));
        var hand = Player.PointOf("CallAltarRewardPanel/callBtn");
        Player.Click(hand);
        AwaitEnd();
        Assert.Equal((8, 0), (Drawn.Count, KnapsackManager.Instance.GetItemNum(KnapsackType.CallAltarReel)));
        Assert.Equal(hand, Player.PointOf("CallAltarRewardPanel/callBtn"));

        // The same button costs diamonds now. Whoever presses on without reading is asked, and never agrees by that.
        var (diamonds, wasAsked) = (KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond), false);
        for (var press = 0; press < 6; press++)
        {
            Player.Click(hand);
            game.AwaitReplies();
            wasAsked |= UIManager.Find<CostConfirmDlg>() != null;
        }
        Assert.Equal((true, diamonds), (wasAsked, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond)));

        void KeepScrolls(int count) => game.Change(player =>
            player.Spend(KnapsackType.CallAltarReel, player.Count(KnapsackType.CallAltarReel) - count));

        void AwaitEnd()
        {
            game.AwaitReplies();
            game.App.Step(10, Frame);
            // The pointer stays where it is.
            game.SkipDraw(keepsPointer: true);
        }
    }

    private static void AssertCentred()
    {
        var lines = Interface.Find("CallAltarRewardPanel/choices")!.Children.Where(static button => button.Active)
            .GroupBy(static button => button.Transform.Position.Y, static button => button.Transform.Position.X);
        Assert.All(lines, static places => Assert.Equal(0, places.Average(), 1f));
    }

    [Fact]
    public void OneDrawWaitsAtATimeAndARefusalLetsTheNextOneThrough()
    {
        Open();
        var answer = game.Server.Faults.AnswerLate(ON_CALL_ALTAR);
        Player.Click("coinAltar/freeBtn");
        Player.Click("heroAltar/freeBtn");
        answer();
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(ON_CALL_ALTAR));
        game.SkipDraw();
        Player.Click("sureBtn");
        game.Settle();

        game.Server.Faults.AnswerWithStatus(ON_CALL_ALTAR, Refused.NotOpen);
        game.Press("heroAltar/freeBtn");
        game.Press("heroAltar/freeBtn");
        Assert.NotNull(UIManager.Find<CallAltarRewardCtrl>());
    }

    [Theory]
    [InlineData("close")]
    [InlineData("heroPreviewBtn")]
    public void WhoLeavesBeforeTheAnswerGetsTheHeroWhereHeIs(string way)
    {
        Open("level 30");
        var answer = game.Server.Faults.AnswerLate(ON_CALL_ALTAR);
        Player.Click("heroAltar/freeBtn");
        Player.Click($"CallAltarPanel/{way}");
        game.Settle();
        answer();
        game.AwaitReplies();
        game.Settle();
        Assert.Null(UIManager.Find<CallAltarRewardCtrl>());
        Assert.Equal("Besh", Player.Text("NewHeroPanel/nameLab"));
    }

    /// <summary>Its buttons take no order while the first one waits, and all of them live again with the answer.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    public void WhoComesBackBeforeTheAnswerSeesTheHeroAtTheAltar(int openPage)
    {
        Open("level 30");
        var answer = game.Server.Faults.AnswerLate(ON_CALL_ALTAR);
        Player.Click("heroAltar/freeBtn");
        UIManager.Find<CallAltarPanelController>()!.GoBack();
        game.Settle();
        CallAltarPanelController.Create(openPage);
        game.Settle();
        Player.Click(openPage == 0 ? "coinAltar/freeBtn" : "coinGear/freeBtn");
        answer();
        game.AwaitReplies();
        game.App.Step(300, Frame);
        Assert.Equal("Besh", Player.Text("CallAltarRewardPanel/nameLab"));
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());

        game.SkipDraw();
        Player.Click("sureBtn");
        game.Settle();
        game.Press("coinAltar/freeBtn");
        Assert.NotNull(UIManager.Find<CallAltarRewardCtrl>());
    }

    /// <summary>The first result still lies below, under the page that has led there.</summary>
    [Fact]
    public void WhoeverIsLedFromAResultToAnotherAltarSeesWhatThatOneGives()
    {
        Open("level 30");
        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.SkipDraw();

        GotoFucManager.Instance.GotoFunctionOfId(WndType.EquipCall);
        game.Settle();
        Assert.IsType<CallAltarPanelController>(UIManager.GetInstance().PeakUIComponent());
        Player.Click("coinGear/freeBtn");
        game.AwaitReplies();
        Assert.IsType<CallAltarRewardCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>The altar presents only whom it draws itself.</summary>
    [Fact]
    public void WhoeverIsRecruitedInTheAltarsBookIsPresented()
    {
        Open("level 30");
        var hero = HeroManager.Instance.GetNotOwnHero().First(row => row.SummonCostInfo.Count > 0);
        foreach (var cost in hero.SummonCostInfo)
            game.Console($"give {cost.Type} {cost.Num}");
        game.Press("CallAltarPanel/heroPreviewBtn");
        UIManager.Find<CallAltarHeroPreviewCtrl>()!.OpenAt(hero);
        game.Settle();
        game.Press("CallAltarHeroPreviewPanel/raiseBtn");
        Assert.Equal(GameUtil.GetHeroName(hero.Id), Player.Text("NewHeroPanel/nameLab"));
    }

    private void Open(params string[] before)
    {
        game.Enter(false, before);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.Settle();
    }

    private void CallAndGoIntoBattle()
    {
        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.SkipDraw();
        Player.Click("lineUpBtn");
        game.Settle();
    }

    /// <summary>Looks at its object right before each frame is drawn.</summary>
    private sealed class LayerWatch : Component
    {
        public bool WasHidden { get; private set; }

        protected override void OnLateFrame() => WasHidden |= Object.Layer == Layers.Hide;
    }
}
