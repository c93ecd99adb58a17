/*
 * Opens the dialogs that ask about a price or a number, answers them as a player would, and notes
 * in heard what they hand to their callbacks. Most callbacks only write a word and pay nothing, so
 * a test sees exactly how often and with what value a dialog has answered. Where coins are really
 * bought, the bag before and after is compared with what the dialog said. Others change the bag or
 * the day while a dialog stands open and check its colour, its limit or that it has gone.
 */
namespace Sixways.Game.Tests.Ui;

public sealed class CostDialogTests : IDisposable
{
    private const int Diamonds = KnapsackType.Diamond, Coins = KnapsackType.Coin, Scroll = 10012;

    private readonly TestGame game = new TestGame().Enter(before: "level 20");
    /// <summary>
    /// xUnit makes a new instance for each test, so the list starts empty each time.
    /// </summary>
    private readonly List<string> heard = [];

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The box says not to ask again, so a tick turns the answer round: no tick gives True and one
    /// tick gives False.
    /// </summary>
    [Theory]
    [InlineData(0, "ask again: True")]
    [InlineData(1, "ask again: False")]
    public void OnlyTheFirstAnswerToACostCounts(int ticks, string answer)
    {
        CostConfirmDlg? dialog = null;
        dialog = CostConfirmDlg.Create(Diamonds, 50, true, Confirm, () => heard.Add("cancelled"), null, "Sure?", null, "Don't ask");
        for (var tick = 0; tick < ticks; tick++)
            game.Player.Click("CostConfirmDlg/selectBtn");
        // Looked up once, so that the second click still reaches the same button after the first
        // has closed the dialog.
        var confirm = dialog.Object.Find("confirmBtn");

        Interface.Click(confirm);
        Interface.Click(confirm);

        Assert.Equal([answer], heard);
        Assert.True(dialog.IsClosed);

        // The callback has to run while the dialog is still open, or it would note "too late". It
        // closes the dialog itself, which must not upset the closing that follows the answer.
        void Confirm(bool askAgain)
        {
            heard.Add(dialog!.IsClosed ? "too late" : $"ask again: {askAgain}");
            dialog.BackEnd();
        }
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(1, false)]
    public void APriceIsAgreedToOnlyByThoseWhoHaveIt(int more, bool isAgreed)
    {
        // With 0 more the price is all the coins there are, which is enough; with 1 more a single
        // coin is missing.
        var price = Bag.GetItemNum(Coins) + more;
        CostConfirmDlg.Create(Coins, price, () => heard.Add("told"));
        game.Player.Click("CostConfirmDlg/confirmBtn");
        CostConfirmDlg.Create(Coins, price, Scroll, "1", 3, () => heard.Add("bought"));
        game.Player.Click("CostConfirmDlg/confirmBtn");
        CostConfirmDlg_1.Create("", Coins, price, "", "", "", () => heard.Add("spent"));
        game.Player.Click("CostConfirmDlg_1/okBtn");
        // The callbacks spend nothing, so all three dialogs judge the same price against the same
        // bag.
        Assert.Equal(isAgreed ? ["told", "bought", "spent"] : [], heard);
    }

    /// <summary>Tomorrow's prices and counts are others.</summary>
    [Fact]
    public void NoQuestionAboutAPriceOutlastsItsDay()
    {
        // The three kinds of question stand open together, and none is answered before the day
        // changes.
        CostConfirmDlg.Create(Coins, 1, null);
        CostConfirmDlg_1.Create("", Coins, 1, "", "", "", null);
        ComBuyCountController.Create(Coins, [1, 2], 2, null, boughtCount: 1);
        game.Console("mock1Day");
        game.AwaitReplies();
        game.Settle();
        Assert.Equal((null, null, null),
            (UIManager.Find<CostConfirmDlg>(), UIManager.Find<CostConfirmDlg_1>(), UIManager.Find<ComBuyCountController>()));
    }

    [Fact]
    public void CoinsAreBoughtForWhatTheDialogSaysUntilTheDayHasNoPurchaseLeft()
    {
        game.Console($"give {Diamonds} 100000");
        // The number of purchases is read once and counted down here, so the game must really
        // allow that many.
        for (var left = PlayerInfo.Instance.GetBuyCoinResidueCount(); left > 0; left--)
        {
            // Read anew in each round, since a purchase may differ in price and yield from the one
            // before.
            var (diamonds, coins) = (Bag.GetItemNum(Diamonds), Bag.GetItemNum(Coins));
            Assert.True(GotoFucManager.Instance.GotoFunctionOfId(WndType.BuyCoin));
            game.Settle();
            // Read before the click, because the dialog is gone after the purchase.
            var said = (game.Player.Text("BuyCoinDlg/paid/amount"), game.Player.Text("BuyCoinDlg/bought/amount"));
            game.Player.Click("BuyCoinDlg/confirmBtn");
            game.AwaitReplies();
            // What was paid is the fall in diamonds and what was bought the rise in coins, both
            // written with grouped thousands as in the dialog.
            Assert.Equal(said, ($"{diamonds - Bag.GetItemNum(Diamonds):N0}", $"{Bag.GetItemNum(Coins) - coins:N0}"));
            Assert.Null(UIManager.Find<BuyCoinDlgCtrl>());
            // The news of the reward would otherwise lie over the next round's dialog.
            UIManager.Find<RewardTip>()?.End();
            game.Settle();
        }
        BuyCoinDlgCtrl.Create();
        game.Settle();
        Assert.True(game.Player.Sees(LanguageTool.GetText("no_have_coin_content_1")));
    }

    [Fact]
    public void CoinsAreBoughtOnceHoweverOftenTheWaitingButtonIsPressedAndTheirPriceFollowsTheDiamonds()
    {
        // A negative gift takes diamonds away, so that the price starts out beyond the player's
        // means.
        game.Console($"give {Diamonds} -100000");
        var dialog = BuyCoinDlgCtrl.Create();
        game.Settle();
        var price = dialog.Object.Below<ResourceCtrl>()!;
        Assert.Equal(Palette.Bad, price.AmountColour);
        game.Console($"give {Diamonds} 1000");
        // The open dialog follows the bag and needn't be created again.
        Assert.Equal(Palette.Ivory, price.AmountColour);

        // Both clicks come before any reply is awaited, so the second meets a button that is still
        // waiting.
        Interface.Click(dialog.Object.Find("confirmBtn"));
        Interface.Click(dialog.Object.Find("confirmBtn"));
        game.AwaitReplies();

        Assert.Single(game.Server.Faults.Heard(NetProtocol.BUY_COIN));
    }

    [Fact]
    public void ARisingPriceIsSummedAndIsRedAndRefusedWhileTheBagIsShort()
    {
        var dialog = ComBuyCountController.Create(Scroll, [10, 20, 50], 3, count => heard.Add($"{count}"), boughtCount: 1);
        var price = dialog.Object.Below<ResourceCtrl>()!;
        // Starting from 1, two clicks reach the limit of 3 and the other two change nothing.
        for (var click = 0; click < 4; click++)
            game.Player.Click("ComBuyCountPanel/more");
        game.Player.Click("ComBuyCountPanel/buyBtn");
        // One has been bought already, so the sum starts at the second price, and the last price
        // goes on beyond the end of the list: 20 + 50 + 50 = 120.
        Assert.Equal(("120", Palette.Bad, false), (price.Amount, price.AmountColour, dialog.IsClosed));

        // Exactly the price, so the boundary itself counts as enough.
        game.Console($"give {Scroll} 120");
        UIManager.Find<RewardTip>()?.CloseImmediately();
        Assert.Equal(Palette.Ivory, price.AmountColour);
        game.Player.Click("ComBuyCountPanel/buyBtn");
        Assert.Equal(["3"], heard);
    }

    /// <summary>
    /// A count above the limit falls to it, 0 rises to 1, and other signs are dropped, so "1x2"
    /// gives 12. Without a limit 99 is the most. Where none is left, the dialog shows 0 and hands
    /// over nothing.
    /// </summary>
    [Theory]
    [InlineData(20, "500", "20")]
    [InlineData(20, "0", "1")]
    [InlineData(20, "1x2", "12")]
    [InlineData(null, "500", "99")]
    [InlineData(0, "5", null)]
    public void ATypedCountStaysWithinWhatMayBeBought(int? left, string typed, string? bought)
    {
        BuyTipCtrl.Create(Scroll, new() { Type = Coins, Num = 1 }, count => heard.Add($"{count}"), left);
        game.Player.Type("BuyTipPanel/typed", typed);
        Assert.Equal(bought ?? "0", game.Player.Text("BuyTipPanel/digits"));
        game.Player.Click("BuyTipPanel/buyBtn");
        // SingleOrDefault gives null when nothing was heard, and throws if the callback ran twice.
        Assert.Equal(bought, heard.SingleOrDefault());
        Assert.Equal(bought == null, game.Player.Sees(LanguageTool.GetText("today_buy_full_limit")));
    }

    [Fact]
    public void ATotalThatRisesFromNoneNeverHandsOverZero()
    {
        // The most that can be chosen is 0 at first and is later taken from the function, which
        // gives 4.
        var dialog = ConfirmNumDlg.CreateNumPanel(0, () => 4, count => heard.Add($"{count}"));
        dialog.SetUpdateData(true);
        game.Player.Click("ComNumPanel/maxBtn");
        game.Player.Click("ComNumPanel/buyBtn");
        Assert.Equal("0/0", game.Player.Text("ComNumPanel/number"));

        game.App.Until(() => game.Player.Text("ComNumPanel/number") == "1/4", 10);
        game.Player.Click("ComNumPanel/buyBtn");
        // A 0 handed over by the earlier press would stand before the "1" and fail here.
        Assert.Equal(["1"], heard);
    }

    /// <summary>Wherever a window has a number to choose, it has none where only one is possible.</summary>
    [Theory]
    [InlineData(1, false)]
    [InlineData(2, true)]
    public void NobodyChoosesAmongOne(int most, bool isAsked)
    {
        // The same cost serves the windows that need one; nothing is bought, so the callbacks are
        // empty or null.
        BaseEntity.Types.CostInfo cost = new() { Type = Coins, Num = 1 };
        UIComponent[] windows =
        [
            BuyTipCtrl.Create(Scroll, cost, null, most), ComBuyCountController.Create(Scroll, [10], most, null, 0),
            ConfirmNumDlg.CreateNumPanel(most, null, null), SweepController.Create([cost], most, _ => { }),
        ];
        Assert.All(windows, window => Assert.Equal(isAsked, window.Object.All<Stepper>().Any()));
        // ComBuyCountController has no visible button for the most in either case, so it is
        // excepted even when there is a choice.
        Assert.All(windows, window => Assert.Equal(isAsked && window is not ComBuyCountController, window.Object.All<Button>()
            .Any(button => button.Object is { Name: "maxBtn", ActiveInTree: true })));
    }
}
