/*
 * Runs a whole game against the local server and checks how level and weekly packs reach
 * PrivilegeGiftMgr, the town's icon row and the pack window. Each test first calls Enter to set
 * the level. Packs then come from the server by themselves or are pushed with Sell, which changes
 * the server's player and notifies the client. Console commands move the clock over the packs'
 * ends, and stepping the app lets the client notice. Checks read both the manager and the texts on
 * the panel, since either could lag behind the other.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Market;

public sealed class PackWindowTests : IDisposable
{
    /// <summary>
    /// Limit for every App.Until here. What is awaited depends on frames and server answers, so a
    /// fixed number of steps would not do.
    /// </summary>
    private const float Patience = 10;

    private readonly TestGame game = new();

    /// <summary>
    /// Looked up at each use, so that no test keeps a manager from before its own game was set up.
    /// </summary>
    private static PrivilegeGiftMgr Packs => PrivilegeGiftMgr.Instance;

    public void Dispose() => game.Dispose();

    [Fact]
    public void ThePackOfALevelShowsItselfInTownAndStaysForTwoDays()
    {
        game.Enter(before: "level 9");
        game.Console("give 10000 500");
        game.Console("level 10");
        game.App.Until(() => Packs.HaveGift(), Patience);
        // The level-up window lies on top at this point. The pack window is only awaited once that
        // one is gone.
        CloseTop<PlayerLevelUpController>();
        game.App.Until(() => UIManager.Find<PrivilegeGiftCtrl>() != null, Patience);
        game.Settle();
        Assert.Contains("Besh Sells a Map", game.Player.Texts("PrivilegeGiftPanel"));
        // The clock runs on between the sale and this line, hence the tolerance of 60 around two
        // full days.
        Assert.Equal(ServerClock.Now + 2 * ServerCalendar.Day, Packs.GetLevelMinGiftInfo()!.endTime, 60d);
        game.Press("PrivilegeGiftPanel/special/buyBtn");
        Assert.Contains("Sold out", game.Player.Texts("PrivilegeGiftPanel/special"));
        game.CloseDownTo<MainCtrl>();
        game.Console($"wait {2 * ServerCalendar.Day}");
        // The list is asked for again after the two days, so this checks what the server still
        // offers and not only what the client has hidden.
        Packs.LoadPrivilegeGiftInfo();
        game.AwaitReplies();
        Assert.Single(Packs.GetTabList());
    }

    [Fact]
    public void ThePackOfALevelHasAnIconOfItsOwnUntilItEnds()
    {
        game.Enter(before: "level 10");
        var end = ServerClock.Now + ServerCalendar.Hour;
        Sell((1, end));
        game.CloseDownTo<MainCtrl>();
        var row = UIManager.GetInstance().GetBasePanel()!.Object.Below<EventRow>()!;
        // Icons share one controller class and are told apart by object name, which is the name of
        // the window's class. The search includes hidden ones, because the icon may be inactive.
        var icon = row.Object.All<MainMenuActivityShowCtrl>(hidden: true).Single(icon => icon.Object.Name == nameof(PrivilegeGiftCtrl));
        // Redrawn by hand, so that the checks do not depend on when the row would next do it by
        // itself.
        row.Redraw();
        Assert.Equal((true, end, "Pack 1"), (icon.Object.Active, icon.EndTime, icon.Object.Get<MenuButton>()!.Text));
        game.Console($"clock {end + 1}");
        row.Redraw();
        Assert.False(icon.Object.Active);
    }

    /// <summary>Every result page gives what waits in the queue some time to be read first.</summary>
    [Fact]
    public void APackOfTheLevelWaitsForTheTownAndHoldsNothingUpBefore()
    {
        game.Enter(before: "level 10");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Copy);
        game.Settle();
        Sell((1, ServerClock.Now + ServerCalendar.Hour));
        // The sale came while another screen was open. The pack must neither count as a waiting
        // popup nor open its window there; it opens once that screen is closed.
        Assert.False(GotoFucManager.Instance.HasWaitingPopups);
        Assert.Null(UIManager.Find<PrivilegeGiftCtrl>());
        UIManager.GetInstance().PeakUIComponent()!.End();
        game.App.Until(() => UIManager.Find<PrivilegeGiftCtrl>() != null, Patience);
    }

    [Fact]
    public void APackThatEndsWhileSomebodyLooksAtItSaysSoAndWhoeverLooksAtAnotherStaysThere()
    {
        game.Enter(before: "level 10");
        var end = ServerClock.Now + ServerCalendar.Hour;
        // The ends are staggered so that the clock can pass them one at a time: at end + 1 only
        // pack 1 is over, at end + 61 pack 2 as well, while pack 3 still has 29 seconds.
        Sell((1, end), (2, end + 60), (3, end + 90));
        game.CloseDownTo<MainCtrl>();
        PrivilegeGiftCtrl.Create(2);
        game.Settle();
        game.Console($"clock {end + 1}");
        // Fifteen steps of 0.1 make 1.5 of game time, enough for a countdown that looks once a
        // second.
        game.App.Step(15, .1f);
        Assert.Equal(2, Packs.GetTabList().Count);
        Assert.Contains("Pack 2", game.Player.Texts("PrivilegeGiftPanel"));
        // Pack 2 has moved from the second tab to the first. The choice has to follow the pack and
        // not the old position.
        Assert.True(Interface.Find("PrivilegeGiftPanel/tabs")!.Get<TabRail>()!.Tabs[0].Chosen);

        game.Console($"clock {end + 61}");
        game.App.Step(15, .1f);
        // Pack 3 is still for sale, yet the window must stay on the pack that was being looked at,
        // with its countdown at zero and its button refusing.
        Assert.Contains("00:00:00", game.Player.Texts("PrivilegeGiftPanel"));
        game.Player.Click("PrivilegeGiftPanel/special/buyBtn");
        Assert.True(game.Player.Sees("This event has ended."));
    }

    [Fact]
    public void TheWindowClosesWhenTheServerHasNoPacksAnyMore()
    {
        game.Enter(before: "level 10");
        PrivilegeGiftCtrl.Create();
        game.AwaitReplies();
        // Sells nothing, which pushes empty lists. The window's own replies are awaited before, so
        // that a late one cannot fill the list again.
        Sell();
        game.Settle();
        Assert.Null(UIManager.Find<PrivilegeGiftCtrl>());
    }

    /// <summary>For a moment the week has no packs: the next ones are still on their way.</summary>
    [Fact]
    public void WhoeverBrowsesOnSundayNightSeesTheNewWeek()
    {
        game.Enter(before: "level 12");
        var end = Packs.GetGiftInfoList(1)[0].endTime;
        // One second before the weekly packs end, so that the window is open when they do.
        game.Console($"clock {end - 1}");
        PrivilegeGiftCtrl.Create();
        // All is also true of an empty list, so this holds whether or not a special pack is on
        // sale.
        game.App.Until(() => Packs.GetTabList().All(tab => tab.type == PrivilegeTabInfo.Special), Patience);
        game.App.Step(15, .1f);
        game.Console("wait 3");
        game.App.Until(() => Packs.GetTabList()[0].type != PrivilegeTabInfo.Special, Patience);
        game.App.Step(15, .1f);
        // The last digit is left out on purpose: the text fits 6d 23:59:50 to 6d 23:59:59, so the
        // new week may be up to ten seconds old.
        Assert.Contains("6d 23:59:5", string.Join(' ', game.Player.Texts("PrivilegeGiftPanel/normalList")));
    }

    [Fact]
    public void OnMondayTheWeeksPacksBeginAnew()
    {
        game.Enter(before: "level 10");
        var before = Packs.GetGiftInfoList(1)[0].beginTime;
        // Two seconds before the next week; the wait of 3 then ends one second into it.
        game.Console($"clock {before + 7 * Days.Day - 2}");
        game.Console("wait 3");
        game.App.Until(() => Packs.GetGiftInfoList(1)[0].beginTime == before + 7 * Days.Day, Patience);
    }

    [Fact]
    public void APackIsLookedAtBeforeItIsPaidFor()
    {
        game.Enter(before: "level 10");
        game.Console("give 10000 500");
        PrivilegeGiftCtrl.Create();
        game.AwaitReplies();
        game.Press("PrivilegeGiftPanel/normalList/0/buyBtn");
        // The button in the list only opens the detail panel, so nothing may be bought yet.
        Assert.Equal(0, Packs.GetGiftInfoList(1)[0].boughtCount);
        // Takes as many as may be had, which is why nothing is left after a single purchase.
        game.Press("PrivilegeNormalDetailPanel/maxBtn");
        game.Press("PrivilegeNormalDetailPanel/buyBtn");
        Assert.Equal(0, Packs.GetGiftInfoList(1)[0].Left);
        Assert.Contains("Sold out", game.Player.Texts("PrivilegeGiftPanel/normalList/0"));
    }

    [Fact]
    public void TheTillNamesThePackAndTheWindowDoesNotWaitForIt()
    {
        game.Enter(before: "level 10");
        var window = PrivilegeGiftCtrl.Create();
        game.AwaitReplies();
        var pack = Packs.GetGiftInfoList(1).First(gift => gift.IsForMoney);
        // The window's End is handed over as the callback. The next line checks it without a step
        // of the app in between, so the window must close within this call, before the till's
        // dialog arrives.
        Packs.Buy(pack, 1, window.End);
        Assert.True(window.IsClosed);
        game.App.Until(() => UIManager.Find<ConfirmDlg>() != null, Patience);
        Assert.Contains(game.Player.Texts("ConfirmDlgTwo"), text => text.StartsWith($"{pack.giftName}: "));
    }

    /// <summary>The server sells packs of the tenth level, each on a page of its own, until some second.</summary>
    private void Sell(params IEnumerable<(int Id, long End)> packs) => Sell(onTab: 0, packs);

    /// <param name="onTab">0 gives each pack a tab of its own.</param>
    private void Sell(int onTab, params IEnumerable<(int Id, long End)> packs)
    {
        // Runs on the server's player and sends the same message with which the server announces
        // packs, so the client takes its usual path.
        game.Change(player =>
        {
            var (tabs, gifts) = (JsonValue.Array(), new JsonValue());
            foreach (var (id, end) in packs)
            {
                // With onTab 0 the pack's id doubles as the tab's: packs 1 and 2 become tabs 1 and
                // 2, with their gifts under the keys "1" and "2".
                var tab = onTab == 0 ? id : onTab;
                tabs.Add(new JsonValue { ["id"] = tab, ["tabName"] = JsonValue.Text($"Tab {id}"), ["type"] = PrivilegeTabInfo.Special });
                var pack = JsonValue.Parse("""{"timeRule":3,"minLevel":10,"buyCount":1,"money":10,"heroId":70010}""")
                    .Add("id", $"pack-{id}").Add("endTime", end);
                pack["giftName"] = JsonValue.Text($"Pack {id}");
                gifts[$"{tab}"] = new JsonValue { ["giftList"] = JsonValue.Array(pack) };
            }
            player.TellOnline(NetCall.ON_LOAD_PRIVILEGE_GIFT_INFO, new JsonValue { ["tabInfo"] = tabs, ["giftInfo"] = gifts });
        });
        // The message has arrived when Sell returns, so callers can read the manager at once.
        game.AwaitReplies();
    }

    private void CloseTop<T>() where T : UIComponent
    {
        // IsType asks for the exact class, so a test stops here when another window lies on top
        // instead of closing the wrong one.
        Assert.IsType<T>(UIManager.GetInstance().PeakUIComponent()).BackEnd();
        game.Settle();
    }
}
