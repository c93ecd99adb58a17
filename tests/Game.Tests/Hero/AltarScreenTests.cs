/*
 * Plays the summoning altar through its buttons, from the press over the server's answer to the
 * reveal and back. Open enters the game with the given console commands and goes to the altar; it
 * comes first in each test. The usual path is then a click, AwaitReplies for the answer, WatchDraw
 * to play the reveal to its end, and sureBtn to close the result. Tests about timing step frames
 * by hand instead, and those about waiting hold back or replace the server's answer through
 * Faults.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Hero;

/// <summary>The altar as a player uses it: the reveal always ends with everything seen.</summary>
public sealed class AltarScreenTests : IDisposable
{
    /// <summary>
    /// The frame counts below are sixtieths of a second: 300 frames are five seconds.
    /// </summary>
    private const float Frame = 1 / 60f;

    private readonly TestGame game = new();

    private TestPlayer Player => game.Player;

    /// <summary>
    /// The reveal counts as finished once its confirm button is really visible. While there is no
    /// such button this is false and does not throw.
    /// </summary>
    private static bool IsOver => Interface.Find("sureBtn") is { ActiveInTree: true };

    /// <summary>What the open result shows.</summary>
    private static List<CallAltarRewardItem> Drawn => [.. UIManager.Find<CallAltarRewardCtrl>()!.Object.All<CallAltarRewardItem>()];

    public void Dispose() => game.Dispose();

    [Fact]
    public void TheFirstFreeCallIsWatchedToItsEnd()
    {
        Open();
        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.App.Step(300, Frame);
        Assert.Equal("Besh", Player.Text("CallAltarRewardPanel/nameLab"));
        // The reveal has already shown the hero, so the separate panel for new heroes must stay
        // away.
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());
        Player.Click("CallAltarRewardPanel/stage");
        game.App.Step(60, Frame);
        Assert.True(IsOver);
    }

    /// <summary>The animation before the first thing can be stopped once it has run for a moment, and comes once alone.</summary>
    [Fact]
    public void TenCallsAreShownOneAfterTheOther()
    {
        // The seed fixes what is drawn, and 20 scrolls are given because ten are drawn twice.
        Open("give 10012 20", "seed 5");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        // The stop button is still hidden after 80 frames and can be clicked after 100, which puts
        // its coming between about 1.3 and 1.7 seconds.
        game.App.Step(80, Frame);
        Assert.False(Interface.Find("stopBtn")!.ActiveInTree);
        game.App.Step(20, Frame);
        Player.Click("stopBtn");
        game.App.Step(2, Frame);
        Assert.False(Interface.Find("stopBtn")!.ActiveInTree);
        game.WatchDraw();
        Assert.Equal(10, Interface.Find("rewardParent")!.Children.Count(cell => cell.Active));

        Player.Click("callBtn");
        game.AwaitReplies();
        // As many frames as let the button appear the first time; it stays hidden now, because a
        // repeated draw has no opening animation.
        game.App.Step(100, Frame);
        Assert.False(Interface.Find("stopBtn")!.ActiveInTree);
        game.WatchDraw();
        Player.Click("sureBtn");
        game.Settle();
        Player.Click("heroAltar/freeBtn");
    }

    /// <summary>The altar's own buttons leave it to the server to refuse a draw; the result's asks the bag first.</summary>
    [Fact]
    public void WhoeverCannotPayIsRefused()
    {
        Open();
        // Diamonds and scrolls both have to go, since either could pay for the draw.
        game.Change(player => player.Spend(KnapsackType.Diamond, player.Count(KnapsackType.Diamond)));
        game.Change(player => player.Spend(KnapsackType.CallAltarReel, player.Count(KnapsackType.CallAltarReel)));
        game.Press("heroAltar/callTenBtn");
        // The request did reach the server, and its refusal opened no result.
        Assert.Single(game.Server.Faults.Heard(ON_CALL_ALTAR));
        Assert.Null(UIManager.Find<CallAltarRewardCtrl>());

        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.WatchDraw();
        game.Press("CallAltarRewardPanel/callBtn");
        // The two are the refused draw and the free one. The press on the result's button sent
        // nothing and opened a dialog instead.
        Assert.Equal(2, game.Server.Faults.Heard(ON_CALL_ALTAR).Count());
        Assert.NotNull(UIManager.Find<ConfirmDlg>());
    }

    /// <summary>The buttons come up under the hand that has just pressed to go on, and a double click ends there.</summary>
    [Fact]
    public void APressThatMeantToGoOnDrawsNothing()
    {
        // With scrolls in the bag a stray press could pay for a draw, so an unchanged count means
        // that none was made.
        Open("give 10012 5");
        Player.Click("heroAltar/freeBtn");
        game.AwaitReplies();
        game.App.Step(300, Frame);
        // The point is taken before the clicks, so that all of them land on the same spot whatever
        // lies there at the time.
        var (place, scrolls) = (Player.PointOf("CallAltarRewardPanel/callBtn"), Scrolls());
        Player.Click(place);
        game.App.Step(30, Frame);
        Player.Click(place);
        game.AwaitReplies();
        Assert.Equal(scrolls, Scrolls());

        // Counterproof: once the reveal is over, the very same spot does draw and costs one
        // scroll. Without it the check above would also pass if the point missed the button.
        game.WatchDraw();
        Player.Click(place);
        game.AwaitReplies();
        Assert.Equal(scrolls - 1, Scrolls());

        static int Scrolls() => KnapsackManager.Instance.GetItemNum(KnapsackType.CallAltarReel);
    }

    /// <summary>Free calls, scrolls and diamonds: one press is one draw, at the price on the button.</summary>
    [Fact]
    public void EachPressIsOneDraw()
    {
        Open("give 10000 5000", "give 10001 90000");
        // Leaves exactly one scroll, so the first paid hero draw takes the scroll and the one
        // after it has to take diamonds.
        game.Change(player => player.Spend(KnapsackType.CallAltarReel, player.Count(KnapsackType.CallAltarReel) - 1));
        var (coins, diamonds) = (Owned(KnapsackType.Coin), Owned(KnapsackType.Diamond));
        // Five free draws, with the count read after each: 4, 3, 2, 1, 0.
        for (var left = 4; left >= 0; left--)
        {
            Draw("coinAltar/freeBtn");
            Assert.Equal(left, CallAltarManager.Instance.GetHaveCallFreeCount(CallAltarType.CoinCall));
        }
        Assert.Equal(coins, Owned(KnapsackType.Coin));
        Draw("coinAltar/callOneBtn");
        Assert.True(Owned(KnapsackType.Coin) < coins);

        Draw("heroAltar/freeBtn");
        Draw("heroAltar/reelOneCallBtn");
        // The free draw and the scroll draw have used up the scroll and left the diamonds alone.
        Assert.Equal((0, diamonds), (Owned(KnapsackType.CallAltarReel), Owned(KnapsackType.Diamond)));
        Draw("heroAltar/callOneBtn");
        Assert.Equal(diamonds - 200, Owned(KnapsackType.Diamond));

        static int Owned(int item) => KnapsackManager.Instance.GetItemNum(item);

        void Draw(string button)
        {
            game.Press(button);
            // The reveal may already be over when the press has settled; only an unfinished one is
            // watched.
            if (!IsOver)
                game.WatchDraw();
            Assert.Single(Drawn);
            Player.Click("sureBtn");
            game.Settle();
        }
    }

    [Fact]
    public void APictureOfWhatHasComeShowsNoButtons()
    {
        Open("seed 5", "give 10012 10");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        game.WatchDraw();
        Player.Click("CallAltarRewardPanel/buttons/shareBtn");
        game.App.Until(() => UIManager.Find<SocialShareCtrl>() != null, within: 5);
        var choices = Interface.Find("CallAltarRewardPanel/choices")!;
        // Closed by its own flag while the picture is being shared, and it must come back when the
        // share panel closes.
        Assert.False(choices.Active);

        Player.Click("SocialSharePanel/closeBtn");
        game.Settle();
        Assert.True(choices.Active);
    }

    [Theory, InlineData(false), InlineData(true)]
    public void AReviewBuildOffersNoPictures(bool isForQA)
    {
        Open("seed 5", "give 10012 10");
        SessionManager.GetInstance().IsForQA = isForQA;
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        game.WatchDraw();
        // The two must be opposites: with the flag set the button is hidden or missing, without it
        // the button is there.
        Assert.NotEqual(isForQA, Interface.Find("CallAltarRewardPanel/buttons/shareBtn") is { Active: true });
    }

    /// <summary>The power that a new hero has brought still counts while the player reaches for the button.</summary>
    [Fact]
    public void WhatFloatsAboveTheScreensIsNoPartOfAPicture()
    {
        Open("seed 5", "give 10012 10");
        Player.Click("heroAltar/reelTenCallBtn");
        game.AwaitReplies();
        game.WatchDraw();
        NewCombatWnd.Create(200, 100);
        var power = Interface.Find("NewCombatWnd")!;
        // Has to be attached before the click, because the window is hidden only for a while and
        // is back on its layer at the end.
        var watch = power.Add<LayerWatch>();
        Player.Click("CallAltarRewardPanel/buttons/shareBtn");
        game.App.Until(() => UIManager.Find<SocialShareCtrl>() != null, within: 5);
        game.App.Step(2);
        Assert.True(watch.WasHidden);
        Assert.Equal(Layers.UI, power.Layer);
    }

    [Fact]
    public void OneDrawWaitsAtATimeAndARefusalLetsTheNextOneThrough()
    {
        Open();
        // Holds the server's answer back until answer() is called, so both clicks fall into the
        // wait and only the first may be sent.
        var answer = game.Server.Faults.AnswerLate(ON_CALL_ALTAR);
        Player.Click("coinAltar/freeBtn");
        Player.Click("heroAltar/freeBtn");
        answer();
        game.AwaitReplies();
        Assert.Single(game.Server.Faults.Heard(ON_CALL_ALTAR));
        game.WatchDraw();
        Player.Click("sureBtn");
        game.Settle();

        // The first press meets this refusal. The second can open a result only if the refusal has
        // ended the wait.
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
        // The altar has to be gone before the answer is let through; the hero then appears in the
        // panel for new heroes and not in a reveal.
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
        // A draw on the new panel while the old request is still out. It must be ignored, so that
        // the reveal below shows the hero of the first draw.
        Player.Click(openPage == 0 ? "coinAltar/freeBtn" : "coinGear/freeBtn");
        answer();
        game.AwaitReplies();
        game.App.Step(300, Frame);
        Assert.Equal("Besh", Player.Text("CallAltarRewardPanel/nameLab"));
        Assert.Null(UIManager.Find<NewHeroPanelCtrl>());

        game.WatchDraw();
        Player.Click("sureBtn");
        game.Settle();
        // Shows that the answer has also freed the buttons of a panel that did not send the
        // request itself.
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
        game.WatchDraw();

        // The first result is left open on purpose. Finding one somewhere would prove nothing, so
        // the checks look at what lies on top: first the altar, then the new result.
        GotoFucManager.Instance.GotoFunctionOfId(WndType.EquipCall);
        game.Settle();
        Assert.IsType<CallAltarPanelController>(UIManager.GetInstance().PeakUIComponent());
        Player.Click("coinGear/freeBtn");
        game.AwaitReplies();
        Assert.IsType<CallAltarRewardCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    private void Open(params string[] before)
    {
        game.Enter(false, before);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.Settle();
    }

    /// <summary>Looks at its object right before each frame is drawn.</summary>
    private sealed class LayerWatch : Component
    {
        public bool WasHidden { get; private set; }

        /// <summary>
        /// Once true it stays true, so a single hidden frame is enough to be noticed later.
        /// </summary>
        protected override void OnLateFrame() => WasHidden |= Object.Layer == Layers.Hide;
    }
}
