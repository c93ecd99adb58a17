/*
 * Presses its way through the market, the shop and the VIP page as a player would, and compares
 * what the windows say with the bag and with the requests the server heard. Most tests enter, open
 * the store at the Arena tab, settle, and only then act. Server.Faults refuses or holds back
 * answers, and ChangeShelves alters the player's record while a dialog is open. BuyFirstWhile,
 * AskForTheFirst and ChangeShelves rely on the store window being open at the Arena tab, whose
 * first offer stands in row 0.
 */
namespace Sixways.Game.Tests.Market;

public sealed class MarketWindowTests : IDisposable
{
    private const string Market = "StorePanel";
    private const int Arena = (int)StoreType.ArenaStore;

    private readonly TestGame game = new();

    private static KnapsackManager Bag => KnapsackManager.Instance;

    public void Dispose() => game.Dispose();

    /// <summary>
    /// The answer arrives when the page already shows the next level, so the client must mark the
    /// level it sent, not the one on display.
    /// </summary>
    [Fact]
    public void ALateRefusalOfAVipGiftIsAboutTheLevelThatWasAskedFor()
    {
        game.Enter(advanced: true);
        game.Change(player => player[Sixways.LocalServer.Profile.VipScore] = 9000);
        ShopCtrl.Create(ShopCtrl.VIPDetail);
        game.Settle();
        // Goes back until the button turns grey on the first page, so the gift asked for below is
        // that of level 1.
        while (!Interface.Find("preBtn")!.Get<IconButton>()!.Grey)
            game.Player.Click("preBtn");
        // Both faults must be set before the click: the refusal then waits while the page is
        // turned.
        game.Server.Faults.AnswerWithStatus(NetProtocol.BUY_VIP_GIFT, Refused.VipGiftBought);
        game.Server.Faults.HoldAnswers();
        game.Player.Click("vipController/buyBtn");
        Interface.Click(Interface.Find("nextBtn"));
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();
        Assert.Equal([1], Enumerable.Range(1, 5).Where(PlayerManager.Instance.IsBuyVipReward));
    }

    /// <summary>
    /// Opening the tab puts out its red mark, and a day later the mark is back without any
    /// purchase.
    /// </summary>
    [Fact]
    public void EachOpenTabOfTheMarketCallsUntilItIsOpenedThatDay()
    {
        game.Enter(advanced: true);
        Assert.True(ShopManager.Instance.GetTabRed(StoreTabId.ArenaStore));
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        Assert.False(ShopManager.Instance.GetTabRed(StoreTabId.ArenaStore));
        game.Console($"wait {ServerCalendar.Day}");
        Assert.True(ShopManager.Instance.GetTabRed(StoreTabId.ArenaStore));
    }

    [Fact]
    public void UntilTheHeroShopOpensTheMarketBeginsWithTheArenas()
    {
        game.Enter(before: "level 10");
        // The first cart of the black market has left by then.
        game.Console($"wait {3 * ServerCalendar.Hour}");
        // The rail knows only the position of the chosen tab; GetTabIds turns that into a tab's
        // id.
        var tabs = StoreCtrl.Create().Object.Below<TabRail>()!;
        Assert.Equal(StoreTabId.ArenaStore, ShopManager.Instance.GetTabIds()[tabs.Index]);
    }

    /// <summary>
    /// The grey button still takes a press, but answers it with the level that is missing.
    /// </summary>
    [Fact]
    public void AGiftOfAHigherVipLevelLooksClosedAndSaysWhichLevelItAsksFor()
    {
        game.Enter(advanced: true);
        ShopCtrl.Create(ShopCtrl.VIPDetail);
        game.Settle();
        Assert.True(Interface.Find("vipController/buyBtn")!.Get<PriceButton>()!.Grey);
        game.Press("vipController/buyBtn");
        Assert.True(game.Player.Sees("asks for VIP 1."));
    }

    /// <summary>The row on which a click buys; what it gives and takes follows the server's word.</summary>
    [Fact]
    public void InEveryOpenStoreTheFirstGoodIsBoughtForItsCoinAndSellsOut()
    {
        // The first good of each open store is bought down to the last piece, so each coin needs a
        // stock large enough for that.
        game.Enter(advanced: true, "cart 3000", "tower 20", "give 10006 9000", "give 10009 9000", "give 10008 9000", "give 10001 9000000");
        HashSet<int> coins = [];
        List<(int? Got, string Told)> told = [];
        var tabs = StoreCtrl.Create().Object.Below<TabRail>()!;
        // Index runs before Where, so place stays the position among all tabs, as tabs.Open needs
        // it. If the second tab is closed, the third is still opened as 2.
        foreach (var (place, tab) in ShopManager.Instance.GetTabIds().Index().Where(tab => ShopManager.Instance.IsOpen(tab.Item)))
        {
            tabs.Open(place);
            game.Settle();
            // Taken before the purchase: what is left, given and asked at this point is what the
            // sums below expect.
            var offer = ShopManager.Instance.GetOffers(ShopManager.Instance.GetTabStoreList(tab)[0].StoreType)[0];
            var (had, paid) = (Bag.GetItemNum(offer.Reward.Type), Bag.GetItemNum(offer.Cost.Type));
            game.Press($"{Market}/contentGrid/0/buyBtn");
            // With a single piece left there is no larger amount to choose; otherwise the whole
            // stock is taken, so that the row can say it is sold out.
            if (offer.Left > 1)
                game.Press("BuyTipPanel/maxBtn");
            // The dialog's gain is only checked for goods sold in bundles: 3 left with 5 in each
            // must read 15.
            if (offer.Reward.Num > 1)
                told.Add((offer.Left * offer.Reward.Num, game.Player.Text("BuyTipPanel/gain/value")));
            game.Press("BuyTipPanel/buyBtn");

            // He knows what he has bought, and has nothing to put away.
            Assert.IsType<StoreCtrl>(UIManager.GetInstance().PeakUIComponent());
            // With 3 left, 5 in each and a price of 20, the bag must gain 15 and lose 60.
            Assert.Equal((had + offer.Left * offer.Reward.Num, paid - offer.Left * offer.Cost.Num),
                (Bag.GetItemNum(offer.Reward.Type), Bag.GetItemNum(offer.Cost.Type)));
            Assert.Contains("Sold out", game.Player.Texts($"{Market}/contentGrid/0"));
            Assert.Equal(IsRolled(tab), game.Player.Sees("New goods in"));
            coins.Add(offer.Cost.Type);
        }
        // Guards the loop itself: if too few stores were open, the checks inside it would prove
        // little.
        Assert.True(coins.Count >= 5, string.Join(' ', coins));
        Assert.NotEmpty(told);
        // Assert.All passes on an empty list, hence the check before it. N0 writes the number
        // without decimals and with separators between thousands.
        Assert.All(told, purchase => Assert.Equal($"{purchase.Got:N0}", purchase.Told));

        // The Black Market's cart leaves with what it has.
        static bool IsRolled(int tab) => tab is StoreTabId.ReincarnationStore or StoreTabId.ArenaStore;
    }

    /// <summary>The shelves change while the dialog is open: first the places, then the price.</summary>
    [Fact]
    public void WhoDecidesSlowlyGetsWhatHeWasShownOrNothing()
    {
        game.Enter(advanced: true, "give 10006 9000");
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        // Reversing the goods moves the chosen one to another place. One is received and one paid
        // for, so the purchase follows the good and not its row.
        Assert.Equal((1, 1),
            BuyFirstWhile(state => state["goodInfo"] = JsonValue.Array(state["goodInfo"].Reverse().Select(good => good.DeepCopy()))));
        // Here the good stays in its place but its price becomes 1. Nothing may be bought, not
        // even at the lower price.
        Assert.Equal((0, 0), BuyFirstWhile(state => state["goodInfo"][0]["costInfo"][0]["num"] = 1));
    }

    [Fact]
    public void APurchaseThatFailsCanBeTriedAgainFromTheSameDialog()
    {
        game.Enter(advanced: true, "give 10006 9000");
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        AskForTheFirst();
        // The refusal serves one request only: the second press gets the server's own answer and
        // closes the dialog.
        game.Server.Faults.AnswerWithStatus(NetProtocol.BUY_SHOP_ITEM, Refused.NotEnoughItems);
        game.Press("BuyTipPanel/buyBtn");
        Assert.NotNull(UIManager.Find<BuyTipCtrl>());
        game.Press("BuyTipPanel/buyBtn");
        Assert.Null(UIManager.Find<BuyTipCtrl>());
        Assert.Equal(2, game.Server.Faults.Heard(NetProtocol.BUY_SHOP_ITEM).Count);
    }

    [Fact]
    public void NewGoodsComeAtTheirHourWithoutAPressAndForNothing()
    {
        game.Enter(advanced: true, "give 10006 9000");
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        var (coins, hour) = (Bag.GetItemNum(10006), ShopManager.Instance.GetStoreData(Arena)!.NextRefreshTime);
        // One second before the change, so that the client lives through the hour itself.
        game.Console($"clock {hour - 1}");
        game.App.Until(() => ShopManager.Instance.GetStoreData(Arena)!.NextRefreshTime > hour, within: 60);

        // The next change is exactly a day after the last, and no coins are gone. The request
        // heard below shows that the client asked by itself.
        Assert.Equal((hour + ServerCalendar.Day, coins),
            (ShopManager.Instance.GetStoreData(Arena)!.NextRefreshTime, Bag.GetItemNum(10006)));
        Assert.NotEmpty(game.Server.Faults.Heard(NetProtocol.REFRESH_STORE));
    }

    /// <summary>The hour has struck, and the new goods are still on their way.</summary>
    [Fact]
    public void NobodyBuysWhileTheGoodsChange()
    {
        game.Enter(advanced: true, "give 10006 9000");
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        var hour = ShopManager.Instance.GetStoreData(Arena)!.NextRefreshTime;
        // Two seconds are left for opening the dialog while the old goods still stand.
        game.Console($"clock {hour - 2}");
        AskForTheFirst();
        // Held only after the dialog is open and before the hour strikes, so the answer with the
        // new goods is still missing when he presses.
        game.Server.Faults.HoldAnswers();
        game.App.Until(() => ServerClock.Now >= hour, within: 5);
        game.Player.Click("BuyTipPanel/buyBtn");
        game.Server.Faults.AnswerAll();
        game.AwaitReplies();

        Assert.True(game.Player.Sees("The goods have just changed."));
        // The client turns him away by itself; no purchase may reach the server.
        Assert.Empty(game.Server.Faults.Heard(NetProtocol.BUY_SHOP_ITEM));
    }

    /// <summary>The countdown shows them when the cart leaves, not when its goods change.</summary>
    [Fact]
    public void VisitorsOfTheBlackMarketGetItsNewGoodsOnceTheyWantAnOldOne()
    {
        game.Enter(advanced: true, "give 10000 9000", "give 10001 9000000");
        var hour = NextHour();
        // The cart is called after the clock is set, so its 600 seconds reach well past the hour.
        game.Console($"clock {hour - 3}");
        game.Console("cart 600");
        StoreCtrl.Create();
        game.Server.Sleep(10);
        game.App.Until(() => ServerClock.Now >= hour, within: 5);
        // The hour has passed, yet the client still holds the old time: unlike the Arena's, this
        // store isn't refreshed by the clock alone. The attempt to buy below brings the new goods.
        Assert.Equal(hour, NextHour());
        game.Press($"{Market}/contentGrid/0/buyBtn");
        game.Press("BuyTipPanel/buyBtn");
        Assert.True(NextHour() > hour);

        static long NextHour() => ShopManager.Instance.GetStoreData((int)StoreType.NobodyStreetStore)!.NextRefreshTime;
    }

    /// <summary>How many were received and paid for.</summary>
    private (long Got, long Paid) BuyFirstWhile(Action<JsonValue> change)
    {
        // The offer is remembered as it was shown, and both results are measured by it: with 5 in
        // a bundle, 5 more in the bag count as one received.
        var offer = ShopManager.Instance.GetOffers(Arena)[0];
        var (had, coins) = (Bag.GetItemNum(offer.Reward.Type), Bag.GetItemNum(offer.Cost.Type));
        AskForTheFirst();
        ChangeShelves(change);
        // Makes sure that the change has reached the client; otherwise the purchase would be an
        // ordinary one and prove nothing.
        Assert.NotEqual(offer, ShopManager.Instance.GetOffers(Arena)[0]);
        game.Press("BuyTipPanel/buyBtn");
        game.CloseDownTo<StoreCtrl>();
        return ((Bag.GetItemNum(offer.Reward.Type) - had) / offer.Reward.Num, (coins - Bag.GetItemNum(offer.Cost.Type)) / offer.Cost.Num);
    }

    /// <summary>
    /// Opens the dialog without buying, so that a test can change something before the decision.
    /// </summary>
    private void AskForTheFirst()
    {
        game.Press($"{Market}/contentGrid/0/buyBtn");
        Assert.NotNull(UIManager.Find<BuyTipCtrl>());
    }

    private void ChangeShelves(Action<JsonValue> change)
    {
        // Works on the server's record of the Arena store, which must already exist, and then
        // settles so that the client learns of it.
        game.Change(player =>
            change(player[new LocalServer.Section("fixedTimeStoreInfo", "[]")].First(state => state.GetInt("storeType") == Arena)));
        game.Settle();
    }

    [Fact]
    public void NobodyPaysToBeRidOfGoodsThatCameWhileHeDecided()
    {
        game.Enter(advanced: true, "give 10006 9000");
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        var coins = Bag.GetItemNum(10006);
        game.Press($"{Market}/refreshBtn");
        // A later time for the next change is how the client can tell that other goods have come
        // since the question was asked.
        ChangeShelves(state => state["nextRefreshTime"] = state.GetLong("nextRefreshTime") + ServerCalendar.Hour);
        game.Press("CostConfirmDlg/confirmBtn");
        Assert.Equal(coins, Bag.GetItemNum(10006));
        Assert.True(game.Player.Sees("The goods have just changed."));
    }

    /// <summary>Another server may allow only so many refreshes a day.</summary>
    [Fact]
    public void WhoeverHasNoRefreshesLeftHasNewOnesTheNextDay()
    {
        game.Enter(advanced: true, "give 10006 9000");
        StoreCtrl.Create(StoreTabId.ArenaStore);
        game.Settle();
        game.Server.Faults.AnswerWithStatus(NetProtocol.REFRESH_STORE, Refused.NoStoreRefreshesLeft);
        Refresh();
        Refresh();
        // The second attempt is confirmed like the first but never sent: the client remembers the
        // refusal until the next day.
        Assert.Single(game.Server.Faults.Heard(NetProtocol.REFRESH_STORE));
        game.Console($"wait {ServerCalendar.Day}");
        game.Settle();
        Refresh();
        Assert.Equal(2, game.Server.Faults.Heard(NetProtocol.REFRESH_STORE).Count);

        void Refresh()
        {
            game.Press($"{Market}/refreshBtn");
            game.Press("CostConfirmDlg/confirmBtn");
        }
    }

    [Fact]
    public void AMonthCardCountsTheWholeDaysThatAreLeft()
    {
        game.Enter();
        // A day and 60 seconds count as 1, as a started day isn't counted. The extra minute keeps
        // the time that the test itself takes from bringing it below a day.
        game.Change(player => player[new Sixways.LocalServer.Section("monthCardInfo", "{}")]["end"] = player.Now + ServerCalendar.Day + 60);
        Assert.True(ShopManager.Instance.IsOwnMonthCard);
        Assert.Equal(1, ShopManager.Instance.GetMonthCardResidue());
    }

    [Fact]
    public void TheBlackMarketClosesWhenItsCartLeaves()
    {
        game.Enter(advanced: true, "cart 60");
        // The cart stays 60 seconds, so the countdown reads 00:01:00 or already something below
        // it.
        Assert.Matches("^Black Market 00:0[01]:[0-5][0-9]$", game.Player.Text("MainMenuPanel/blackMarketBtn/countdown"));
        StoreCtrl.Create();
        game.Settle();
        Assert.Contains("Black Market", game.Player.Texts($"{Market}/subTabs"));
        game.Console("wait 61");
        game.App.Until(() => game.Player.Sees("The cart has moved on. It comes again."), within: 5);
        // Gives the window some time to take the tab away after the message has appeared.
        game.App.Step(30, 0.1f);
        Assert.DoesNotContain("Black Market", game.Player.Texts($"{Market}/subTabs"));
        Assert.Equal("", Interface.Find("MainMenuPanel/blackMarketBtn")!.Get<PlaceSign>()!.Countdown);
    }
}
