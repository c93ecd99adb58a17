/*
 * Checks popups, tips and banners in a game that starts logged in with an advanced player. A test
 * usually creates a popup directly or changes the player on the server's side, lets the game
 * settle, and then acts through game.Player, which finds things by their path in the interface.
 * Where timing is the point, it steps the app by hand instead of settling. xUnit builds a new
 * instance, and so a new game, for each case.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Tests.Ui;

public sealed class PopupTests : IDisposable
{
    private const int Diamonds = KnapsackType.Diamond, Coins = KnapsackType.Coin;
    /// <summary>
    /// Ids of the ways to an item, as the path dialogs take them and as the item table lists them
    /// in GetPath.
    /// </summary>
    private const int Story = 1, Summit = 42, BuyCoins = 15;

    private readonly TestGame game = new TestGame().Enter(advanced: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void EqualRewardsAreOnePictureAndEachExplainsItself()
    {
        // An empty list of rewards makes no popup: Create returns null.
        Assert.Null(RewardTip.Create([]));
        var popup = RewardTip.Create([Of(Coins, 100), Of(Diamonds, 5), Of(Coins, 50)])!;
        game.Settle();
        // The two lots of coins become one icon of 100 + 50 = 150 and keep the place of the first,
        // so row 1 is the diamonds.
        Assert.Equal([(Coins, 150), (Diamonds, 5)], popup.Object.All<KnapsackItemCtr>().Select(icon => (icon.itemType, icon.itemNum)));

        game.Player.Click("RewardTipPanel/list/1/icon");
        game.Settle();
        Assert.Equal(GameUtil.GetItemNameById(Diamonds), game.Player.Text("ItemTipPanel/name"));
    }

    /// <summary>The answer to a claim may come while the player is on the way into town.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void WhatTheBagGainsIsShownIfItIsMarkedAndAfterALoading(bool isLoading)
    {
        game.Settle();
        if (isLoading)
            MainScene.Load();
        // When isLoading is set, the gain arrives after the loading has begun and before
        // AwaitScene has waited for its end.
        game.Change(player =>
        {
            player.Give(Coins, 100, shown: true);
            player.Give(Diamonds, 5);
        });
        game.AwaitScene();
        game.Settle();
        // The diamonds were given without the mark and must not appear, so exactly one icon is
        // left.
        Assert.Equal(Coins, Assert.Single(UIManager.Find<RewardTip>()!.Object.All<KnapsackItemCtr>()).itemType);
        game.Player.Click("RewardTipPanel/sureBtn");
        game.Settle();
        // The main screen is on top again, so no second popup was waiting behind the first.
        Assert.IsType<MainCtrl>(UIManager.GetInstance().PeakUIComponent());
    }

    /// <summary>Nobody looks for a button then.</summary>
    [Fact]
    public void ADialogThatSaysClickToContinueGoesOnWhereverItIsClicked()
    {
        NewMonsterTipPanel.Create(MonsterManager.Instance.GetMonsterConfigById(100001)!, static () => { });
        AssertGoesOn();
        GradeUpgradeController.Create(HeroManager.Instance.GetHeroInfoList()[0].heroId, maxHp: 1, attack: 1);
        AssertGoesOn();

        void AssertGoesOn()
        {
            game.Settle();
            var dialog = UIManager.GetInstance().PeakUIComponent()!;
            var corners = dialog.Object.Below<DialogFrame>()!.Corners;
            // Corners 0 and 2 lie opposite each other, so half their sum is the middle of the
            // frame, away from any particular button.
            game.Player.Click(Interface.ToScreen(((corners[0] + corners[2]) / 2).AsVector2()));
            game.Settle();
            Assert.NotSame(dialog, UIManager.GetInstance().PeakUIComponent());
        }
    }

    [Fact]
    public void AFloatingTipNeedsALongPressStaysOnTheScreenAndLeavesWithIt()
    {
        var icon = TestTemplate.Sheet("""<KnapsackItemCtr name="icon" box="0,0,88,88" canPress="true" showDetail="false"/>""");
        icon.Below<KnapsackItemCtr>()!.Init(Coins);
        game.Player.Click("Sheet/icon");
        game.Settle();
        Assert.Null(Interface.Find("FloatTips"));

        // A quick hand comes and presses in one frame.
        game.Player.MoveTo(Screen.Size / 2);
        game.Player.Press(game.Player.PointOf("Sheet/icon") + new Vector2(9));
        // The pointer is still down while the game settles, which makes this the long press that
        // the click above was not.
        game.Settle();
        Assert.Null(Interface.Find("hoverTip"));
        // Corner 1 is the top left one, and the point is 640 left of the screen's middle and 360
        // above it. The icon sits in that corner, so the tip is held at the edge instead of
        // running over it.
        Assert.Equal(new(-640, 360), Interface.Find("FloatTips/bg")!.Get<Widget>()!.Corners[1].AsVector2());
        game.Player.Release();
        // No frame passes after the release, so the tip has to go at once.
        Assert.Null(Interface.Find("FloatTips"));
    }

    [Fact]
    public void OpenPlacesComeFirstAndOnlyAJumpThatIsMadeClosesTheList()
    {
        PlayerInfo.Instance.SetLevel(20);
        var first = GetPathTipsOther.Create("Coins", [Story]);
        var dialog = GetPathTipsOther.Create("Coins", [Summit, 999999, BuyCoins, Story]);
        game.Settle();
        Assert.False(first.Alive());
        var places = Enumerable.Range(0, 3).Select(row => game.Player.Text($"list/{row}/gotoDesc"));
        // Summit was asked for first but isn't open at level 20, so it comes after the two that
        // are. The unknown 999999 is not among these rows.
        Assert.Equal(["Story", "Buy Coins", "Summit"], places);

        // Row 2 is Summit, where the jump is refused and the list stays open. Row 1 is Buy Coins,
        // where it is made.
        game.Player.Click("list/2/button");
        Assert.False(dialog.IsClosed);
        game.Player.Click("list/1/button");
        game.Settle();
        Assert.False(dialog.Alive());
        game.Player.Click("BuyCoinDlg/cancelBtn");

        GetPathItemTipesCtr.Create([Summit, Story]);
        // This other dialog puts Summit in front of Story, as they were given, though Summit isn't
        // open.
        Assert.Equal("Summit", game.Player.Text("GetPathItemTipePanel/list/0/gotoDesc"));
    }

    [Fact]
    public void ASweepCountsTowardsTheMaterialThatThePlayerWentFor()
    {
        // Takes the first material that can be got from the story, so that row 0 of its paths
        // leads there.
        var material = Tables.Load<GameConfigItem>().Root.First(row => row.Type == (int)BagType.Material && row.GetPath.Contains(Story));
        GetPathTips.Create(material.Id, 30);
        game.Player.Click("GetPathTpisPanel/list/0/button");
        // The jump hands the wanted amount of 30 on to the story, and the sweep result is told to
        // show what the player has.
        Assert.Equal((30, true), (StoryManager.Instance.GetStortSweepBgKanpItem(material.Id), StorySweepResultController.ShowHasItems));
    }

    [Fact]
    public void ANewerGrowthReplacesTheOlderAndListsOnlyGains()
    {
        GrowShowTipsCtr.CreateArtifactBreach(20, 40);
        // After 1.4 seconds the first growth is still to be replaced, and none of its texts may be
        // left once the second has settled.
        game.App.Step(14, .1f);
        GrowShowTipsCtr.CreateByAttr(
            "Stronger",
            [Prop(AttributeType.Attack, 10), Prop(AttributeType.Defence, 9), Prop(AttributeType.MaxHp, 5)],
            [Prop(AttributeType.Attack, 25), Prop(AttributeType.Defence, 7), Prop(AttributeType.CritDamage, 150)]);
        game.Settle();
        // Attack gains 25 - 10 = 15. Crit Damage is missing before and counts from 0, and its 150
        // reads as 15%. Defence falls from 9 to 7 and MaxHp is missing afterwards, so neither is
        // listed.
        Assert.Equal(["+15", "+15%", "Attack", "Crit Damage", "Stronger"], game.Player.Texts("GrowShowTips").Order(StringComparer.Ordinal));
        // The opacity is checked on every round of the wait, so a growth that fades out fails. It
        // has to vanish at full strength within the time given.
        game.App.Until(
            () =>
            {
                // What lies below is never read through it.
                Assert.Equal(1, Interface.Find("GrowShowTips")!.Get<Panel>()!.Alpha);
                return !game.Player.Sees("Stronger");
            }, 5);
    }

    [Fact]
    public void ACompletedGradeShowsItsNewSkillWhenTheScreenIsClosed()
    {
        // Picks a grade that unlocks a skill and belongs to a hero the player owns, since any
        // other would have no skill to show or no hero to show it for.
        var grade = Tables.Load<GameConfigGrade>().Root.First(row => row.UnlockSkillId > 0 && HeroManager.Instance.IsOwnHero(row.HeroId));
        var hero = HeroManager.Instance.GetHeroInfoById(grade.HeroId)!;
        HeroInfo before = new(hero) { grade = grade.Grade, gradeStep = grade.Step };
        HeroInfo after = new(hero) { grade = grade.Grade + 1, gradeStep = 0 };
        var screen = GrowShowController.CreateByHero(before, after, GrowShowType.gradeUpLevel);
        game.Settle();
        Assert.True(game.Player.Sees(LanguageTool.GetText("grow_show_up_grade")));
        game.Player.Click(Screen.Size / 2);
        // One click closes the growth screen and brings up the skill without a further step, so
        // both are checked right after it.
        Assert.Equal((true, true), (screen.IsClosed, game.Player.Sees(LanguageTool.GetText("grow_show_skill_unlock"))));
    }

    [Fact]
    public void AHeadFrameIsChosenOnlyWhenThePlayerHasIt()
    {
        var item = TestTemplate.Sheet("""<PlayerHeadFrameItem name="frame"/>""").Below<PlayerHeadFrameItem>()!;
        List<int> chosen = [];
        foreach (var id in new[] { 80000, 80006 })
        {
            item.Init(PlayerManager.Instance.GetIconFrameEntity(id)!, picked => chosen.Add(picked.GetIconFrameEntity!.Id));
            game.Player.Click("Sheet/frame");
        }
        // The player has frame 80000 but not 80006. Clicking the second doesn't reach the callback
        // and opens the detail page instead.
        Assert.Equal([80000], chosen);
        Assert.NotNull(UIManager.Find<PlayerHeadFrameDetailCtrl>());
    }

    [Fact]
    public void ARestingPointerIsToldWhatAButtonIsFor()
    {
        var told = LanguageTool.GetText("function_desc_19");
        game.Player.MoveTo(game.Player.PointOf("MainMenuPanel/smithyBtn"));
        // Nothing is said on arrival. The explanation comes within a second of rest and is gone .2
        // seconds after the pointer has left.
        Assert.False(game.Player.Sees(told));
        game.App.Step(10, .1f);
        Assert.True(game.Player.Sees(told));

        game.Player.MoveTo(new(640, 360));
        game.App.Step(2, .1f);
        Assert.False(game.Player.Sees(told));
    }

    [Fact]
    public void ABannerFromTheServerStandsUntilItIsClosed()
    {
        game.Change(player => player.Tell(NetCall.ON_SYNC_MESSAGE, JsonValue.Parse("""[{"type":24,"content":{"type":1,"bossId":1}}]""")));
        // Six seconds pass, so the banner can't be one that leaves by itself after a short while.
        game.App.Step(60, .1f);
        Assert.Equal(WildBossManager.Instance.GetMsgTop(1), game.Player.Text("MessageTopTips/msg"));
        game.Player.Click("MessageTopTips/closeBtn");
        game.Settle();
        // Closing doesn't destroy the banner but moves it away: even its lower left corner is then
        // above the upper edge of the screen, which lies half its height from the middle.
        Assert.True(Interface.Find("MessageTopTips/msg")!.Get<Widget>()!.Corners[0].Y > Screen.Height / 2);
    }

    [Fact]
    public void AGuidePointPassesItsTapOnAndGoesAway()
    {
        var button = TestTemplate.Sheet("""<Button name="go" size="160,50"/>""").Below<Button>()!;
        List<string> heard = [];
        button.SetClick(() => heard.Add("button"));
        WeakGuidePoint.Create(button.Object, button.Object).action = () => heard.Add("point");
        game.Player.Click("Sheet/clickZone");
        game.Player.Click("Sheet/go");
        // The first click lands on the point's zone, which sets off the button and then its own
        // action. The second reaches the button alone, so the point has gone after one tap.
        Assert.Equal(["button", "point", "button"], heard);
    }

    private static AddBattleProp Prop(AttributeType attr, float value) => new() { Attr = attr, Value = value };

    private static RewardInfo Of(int item, int count) => new() { Type = item, Num = count };
}
