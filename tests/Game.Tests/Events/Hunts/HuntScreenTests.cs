/*
 * Drives the treasure hunt through its real screen: a TestGame enters with console commands,
 * GotoFunctionOfId opens the panel, and presses on button paths do the rest. Each test then
 * compares what the panel shows with what Hunt holds. The order matters: the day has to be set on
 * entering for the hunt to run, and AwaitReplies comes after opening and before the first press.
 * The tests in which a draw is left behind another page share DigBehindAnotherPage, and the small
 * helpers at the end find parts of the open panel.
 */
namespace Sixways.Game.Tests.Events.Hunts;

/// <summary>A hunt as a player has it, from the first key to the exchange.</summary>
public sealed class HuntScreenTests : IDisposable
{
    private readonly TestGame game = new();

    /// <summary>
    /// Looked up at each use and not kept in a field, so it follows whichever manager is current
    /// after game.Enter.
    /// </summary>
    private static TreasureHunt Hunt => HuntTreasureMgr.Instance.Hunt;

    public void Dispose() => game.Dispose();

    [Fact]
    public void FromTheFirstKeyToTheExchange()
    {
        // Eleven keys pay for exactly one single draw and one draw of ten.
        game.Enter(advanced: true, "day 16", "give 14219 11");
        game.Ask(NetProtocol.HEART);
        Assert.True(Hunt.IsOpen && Hunt.HasCall());
        Assert.NotNull(Hunt.Icon);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HuntTreasure);
        game.AwaitReplies();

        foreach (var (button, finds) in new[] { ("callOneBtn", 1), ("callTenBtn", 10) })
        {
            game.Press($"SecretHuntTreasurePanel/{button}");
            Assert.False(Visible("SecretHuntTreasurePanel/buttons"));
            // Forty steps of a tenth each, four in all, carry the finds to their end; only then do
            // the buttons, hidden since the press, come back.
            game.App.Step(40, .1f);
            Assert.Equal((true, true), (Visible($"SecretHuntTreasurePanel/find{finds}"), Visible("SecretHuntTreasurePanel/buttons")));
            // Nothing cuts the prize in half, and a click on it clears the table.
            var (band, prize) = (BoxOf("band"), BoxOf("prize"));
            Assert.True(!Visible("SecretHuntTreasurePanel/prize") || !band.Overlaps(prize));
            // A third of the height away from the centre still lies inside the prize, whose edge
            // is at half.
            game.Player.Click(Interface.ToScreen(prize.Centre - new Vector2(0, prize.Height / 3)));
            game.App.Step(2);
            Assert.Equal((false, true), (Visible($"SecretHuntTreasurePanel/find{finds}"), Visible("SecretHuntTreasurePanel/prize")));
        }
        // Eleven draws at 10 points each.
        Assert.Equal(110, Hunt.Score);

        game.Press("SecretHuntTreasurePanel/tabList/2");
        var first = Hunt.GetTaskList(TreasureHunt.Rewards)[0];
        // Row 0 is pressed every time, so a taken reward has to give up that row to the next one.
        // The first task must read as received after each round, and the last one once the loop is
        // done.
        while (Hunt.HasReward())
        {
            game.PressRow("SecretHuntTreasurePanel/taskPage/grid", 0);
            game.CloseDownTo<SecretHuntTreasureCtrl>();
            Assert.True(Hunt.IsReceiveReward(first));
        }
        Assert.True(Hunt.IsReceiveReward(Hunt.GetTaskList(TreasureHunt.Rewards)[^1]));
        // With nothing left to take, the first row offers a way back to the page with the draw
        // buttons.
        game.PressRow("SecretHuntTreasurePanel/taskPage/grid", 0, "goBtn");
        Assert.True(Visible("SecretHuntTreasurePanel/callOneBtn"));

        game.Press("SecretHuntTreasurePanel/tabList/4");
        var good = Hunt.GetExchangeList()[1];
        game.Press("SecretHuntTreasurePanel/exchangePage/grid/1/exchangeBtn");
        // RemainingTimes is read after the exchange and still gives the full number, so it is
        // GetRemaining that counts down.
        Assert.Equal((110 - good.Integral, good.RemainingTimes - 1), (Hunt.Score, Hunt.GetRemaining(good)));

        // Whoever lacks points hears how many.
        game.CloseDownTo<SecretHuntTreasureCtrl>();
        var dear = Hunt.GetExchangeList()[0];
        game.Press("SecretHuntTreasurePanel/exchangePage/grid/0/exchangeBtn");
        // A null here is taken as the sign that this very tip, with the same number of missing
        // points, is already up from the press.
        Assert.Null(WeakTipCtrl.CreateTip(
            "item_not_enough", LanguageTool.GetText("hunt_treasure_score"), $"{dear.Integral - Hunt.Score:N0}"));
    }

    [Fact]
    public void WhoeverLooksElsewhereMeanwhileStillSeesWhatWasFound()
    {
        DigBehindAnotherPage();
        game.Press("SecretHuntTreasurePanel/tabList/1");
        Assert.True(Visible("SecretHuntTreasurePanel/find10"));
        game.Press("SecretHuntTreasurePanel/tabList/4");
        game.Press("SecretHuntTreasurePanel/tabList/1");
        Assert.False(Visible("SecretHuntTreasurePanel/find10"));
    }

    /// <summary>All has come up by then, and nobody has seen it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void WhoeverTurnsThroughOtherPagesMeanwhileMissesNothing(bool comesBack)
    {
        DigBehindAnotherPage();
        game.Press("SecretHuntTreasurePanel/tabList/3");
        if (comesBack)
            game.Press("SecretHuntTreasurePanel/tabList/1");
        else
            UIManager.Find<SecretHuntTreasureCtrl>()!.BackEnd();
        // Whoever comes back sees the ten finds on the table; whoever leaves the screen without
        // returning must be told of the prize instead.
        Assert.True(comesBack ? Visible("SecretHuntTreasurePanel/find10") : TestGame.IsPrizeTold);
    }

    [Fact]
    public void WhoeverLacksAKeyIsToldSo()
    {
        game.Enter(before: ["level 30", "day 16"]);
        Assert.False(Hunt.HasCall());
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HuntTreasure);
        game.AwaitReplies();
        game.Press("SecretHuntTreasurePanel/callOneBtn");
        // The name comes from the price of a single draw, so the test holds for whatever item the
        // hunt asks for.
        Assert.True(game.Player.Sees(GameUtil.GetItemNameById(Hunt.Prices.One!.Type)));
        Assert.Equal(0, Hunt.Score);
    }

    [Fact]
    public void WithoutAHuntNobodyGetsIn()
    {
        // The same advanced player as elsewhere, but without a day command: there is no icon, the
        // jump returns false and no panel is made.
        game.Enter(advanced: true);
        Assert.Null(Hunt.Icon);
        Assert.False(GotoFucManager.Instance.GotoFunctionOfId(WndType.HuntTreasure));
        Assert.Null(UIManager.Find<SecretHuntTreasureCtrl>());
    }

    /// <summary>
    /// Leaves ten finds unseen: it starts the draw, turns to page 4 at once, and lets the four
    /// seconds of finds run out there.
    /// </summary>
    private void DigBehindAnotherPage()
    {
        game.Enter(advanced: true, "day 16", "give 14219 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HuntTreasure);
        game.AwaitReplies();
        game.Press("SecretHuntTreasurePanel/callTenBtn");
        game.Press("SecretHuntTreasurePanel/tabList/4");
        game.App.Step(40, .1f);
    }

    /// <summary>
    /// Corners 0 and 2 lie opposite each other, so they span the whole box. It is in interface
    /// coordinates, which is why a click needs ToScreen first.
    /// </summary>
    private static Box BoxOf(string part)
    {
        var corners = UIManager.Find<SecretHuntTreasureCtrl>()!.Object.Find(part)!.Get<Widget>()!.Corners;
        return Box.Between(corners[0].AsVector2(), corners[2].AsVector2());
    }

    /// <summary>
    /// Looks up only the second piece of the path, so "SecretHuntTreasurePanel/find10" finds
    /// "find10" and anything deeper would be ignored. It fails if the panel is not open or has no
    /// such part.
    /// </summary>
    private static bool Visible(string path) => UIManager.Find<SecretHuntTreasureCtrl>()!.Object.Find(path.Split('/')[1])!.ActiveInTree;
}
