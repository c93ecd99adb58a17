/*
 * Visits the timed events of the game, each on a day of the server's calendar when it runs, and
 * pictures their windows before, during and after use. Stops set the day and hand out what the
 * event costs through the console, open the window, await replies and then press. Draws and wheels
 * are waited for until the prize is told, with a limit, as they take their own time. Going back to
 * the main window between events keeps one from covering the next.
 */
namespace Sixways.Tour;

internal static class EventsStops
{
    private const string Centre = "ActivityBasePanel";

    /// <summary>The pages of the centre, on days that together have each of them.</summary>
    [Stop]
    private static void Centres(TestGame game)
    {
        game.Enter(advanced: true, "give 14002 90", "give 10003 2000000");
        foreach (var day in (int[])[4, 8, 22, 29, 36])
        {
            game.Console($"day {day}");
            ActivityBasePanelCtrl.Create(0);
            game.AwaitReplies();
            game.Settle();
            // The number of pages depends on the day, so it is read from the window itself and not
            // fixed here.
            var tabs = UIManager.Find<ActivityBasePanelCtrl>()!.Object.Below<TabRail>()!.Tabs.Count;
            for (var tab = 0; tab < tabs; tab++)
            {
                // The first page is already open when the window appears.
                if (tab > 0)
                    game.Press($"{Centre}/tabs/{tab}");
                game.AwaitReplies();
                game.Picture($"events-{day:00}-{tab}");
            }
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>The row of icons, from the first evening to the busiest weeks.</summary>
    [Stop]
    private static void IconRow(TestGame game)
    {
        game.Enter(advanced: true);
        // The same game is moved from day to day, and windows are closed each time so that the row
        // of icons lies open.
        foreach (var day in (int[])[1, 4, 8, 20, 27, 36])
        {
            game.Console($"day {day}");
            game.AwaitReplies();
            game.CloseDownTo<MainCtrl>();
            game.Picture($"events-town-{day:00}");
        }
    }

    [Stop]
    private static void Prayers(TestGame game)
    {
        game.Enter(advanced: true, "day 8", "give 10068 40");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.ActivityPray);
        game.AwaitReplies();
        game.Picture("prayer-well");
        game.Player.Click("ActivityPrayPanel/prayTenBtn");
        // Twelve frames of 0.04 seconds show the coins about half a second after the click, before
        // the prize is told.
        game.App.Step(12, .04f);
        game.Picture("prayer-coins", settle: false);
        game.App.Until(() => TestGame.IsPrizeTold, within: 20);
        game.Picture("prayer-answered");
        // The prize window has to go first, since the ranks are reached from the panel under it.
        game.CloseDownTo<ActivityPrayPanel>();
        game.Press("ActivityPrayPanel/rankRewardsBtn");
        game.Picture("prayer-ranks");
    }

    /// <summary>What somebody sees who looks at an event when it ends.</summary>
    [Stop]
    private static void Endings(TestGame game)
    {
        game.Enter(advanced: true, "give 10068 40", "give 14002 90");
        Picture("prayer", 8, () => GotoFucManager.Instance.GotoFunctionOfId(WndType.ActivityPray));
        Picture("swap", 8, () => ActivityBasePanelCtrl.Create(OperateEvenType.LimitTimeExchange));
        Picture("cards", 20, () => HappyLotteryPanel.Create());
        Picture("spent", 29, () => ActivityBasePanelCtrl.Create(1002));
        Picture("sale", 36, () => ElevenMallPanelCtrl.Create());
        // The letters come last because the events must have ended before there can be any about
        // them.
        game.CloseDownTo<MainCtrl>();
        game.Press("MainMenuPanel/mailBoxBtn");
        game.Player.Click("MailPanel/list/0");
        game.Settle();
        game.Picture("ended-letters");

        // Opens an event while it runs, then moves the clock past its end with the window still
        // open.
        void Picture(string name, int day, Action open)
        {
            game.CloseDownTo<MainCtrl>();
            game.Console($"day {day}");
            game.AwaitReplies();
            open();
            game.AwaitReplies();
            game.Settle();
            var top = UIManager.GetInstance().PeakUIComponent()!;
            // The end is taken from the window on top or, if that does not tell it, from something
            // within it. With an end at 1000 the clock is set to 1001, the first second after it.
            game.Console($"clock {(top as IEnds ?? top.Object.Below<IEnds>())!.EndTime + 1}");
            game.AwaitReplies();
            // A second and a half of frames lets the open window notice that its time is up.
            game.App.Step(15, .1f);
            game.Picture($"ended-{name}");
        }
    }

    [Stop]
    private static void Sorrel(TestGame game)
    {
        game.Enter(advanced: true, "day 22");
        CallActivityCtrl.Create(OperateEvenType.CallActivity);
        game.Picture("events-sorrel-calls");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar);
        game.AwaitReplies();
        game.Picture("events-sorrel-altar");
    }

    [Stop]
    private static void Wheels(TestGame game)
    {
        game.Enter(advanced: true, "day 20", "give 10000 90000");
        LuckeyTurntablePanel.Create();
        game.AwaitReplies();
        game.Picture("wheel");
        game.Press("LuckeyTurntablePanel/tenBtnInfo");
        game.App.Until(() => TestGame.IsPrizeTold, within: 20);
        game.Picture("wheel-prizes");
        game.CloseDownTo<LuckeyTurntablePanel>();
        game.Press("LuckeyTurntablePanel/iconTabItemList/royal");
        game.Picture("wheel-royal");
        game.CloseDownTo<MainCtrl>();
        // The sum is written on the server, so the festival is loaded again before the panel is
        // created; otherwise the panel would start from the old amount.
        game.Server.Running.Change(player => LocalServer.EventBook.Page(player, OperateEvenType.DiamondTurntable)["money"] = 300);
        ActivityManager.Instance.LoadFestival();
        DiamondTurntablePanel.Create();
        game.AwaitReplies();
        game.Picture("big-wheel");
        game.Press("DiamondTurntablePanel/oneBtnInfo");
        game.App.Until(() => TestGame.IsPrizeTold, within: 20);
        game.Picture("big-wheel-prize");
    }

    [Stop]
    private static void Cards(TestGame game)
    {
        game.Enter(advanced: true, "day 20");
        HappyLotteryPanel.Create();
        game.AwaitReplies();
        game.Picture("cards-choose");
        // One prize is chosen on the first level, two on the second and three on the third, six in
        // all, before the choice is confirmed.
        foreach (var (level, prizes) in ((int, int)[])[(0, 1), (1, 2), (2, 3)])
        {
            for (var prize = 0; prize < prizes; prize++)
                game.Press($"HappyLotteryPanel/selectRewardCtrl/groups/view/rows/{level}/rewardList/{prize}");
        }
        game.Picture("cards-chosen");
        game.Press("HappyLotteryPanel/selectRewardCtrl/selectSureBtn");
        game.Picture("cards");
        game.Press("HappyLotteryPanel/lotteryRewardCtrl/slots/card3/card");
        game.Picture("cards-ask");
        // Turning a card asks about its cost first. Without this press no prize would come and the
        // wait below would run out.
        game.Press("CostConfirmDlg_1/okBtn");
        game.App.Until(() => TestGame.IsPrizeTold, within: 20);
        game.CloseDownTo<HappyLotteryPanel>();
        game.Picture("cards-turned");
    }

    [Stop]
    private static void Roll(TestGame game)
    {
        game.Enter(advanced: true, "day 27");
        LuckyRollPanel.Create();
        game.AwaitReplies();
        game.Press("LuckyRollPanel/rollBtn");
        // Sixty frames at thirty a second put the picture two seconds into the roll.
        game.App.Step(60, 1f / 30);
        game.Picture("lucky-roll-rolls");
        game.App.Until(() => TestGame.IsPrizeTold, within: 20);
        game.CloseDownTo<LuckyRollPanel>();
        game.Picture("lucky-roll");
    }

    [Stop]
    private static void Sale(TestGame game)
    {
        game.Enter(advanced: true, "day 36", "give 10059 60");
        ElevenMallPanelCtrl.Create();
        game.AwaitReplies();
        // One more of each of the first three goods is put on the order, so that the order button
        // has something to ask about.
        for (var good = 0; good < 3; good++)
            game.Press($"ElevenMallPanel/goodsGrid/{good}/buyObj/more");
        game.Picture("great-sale");
        game.PressAndPicture("ElevenMallPanel/orderBtn", "great-sale-asks");
        game.CloseDownTo<MainCtrl>();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pandora);
        // These are given while the window is already open, so the picture also shows that it
        // takes up new items.
        game.Console("give 10060 2");
        game.Console("give 18000 1");
        game.Picture("pandora");
        game.PressAndPicture("PandoraBoxPanel/mix2Btn", "pandora-combines");
        game.CloseDownTo<PandoraBoxPanel>();
        game.Press("PandoraBoxPanel/openBoxBtn");
        game.Picture("pandora-opens");
        // The same button does two things: the first press begins the opening, and while that
        // lasts another press offers to hurry it.
        game.PressAndPicture("PandoraBoxPanel/openBoxBtn", "pandora-hurries");
        game.CloseDownTo<PandoraBoxPanel>();
        // The offer was closed without being accepted, so the box becomes ready by waiting, here
        // 4000 seconds on the server.
        game.Console("wait 4000");
        game.Picture("pandora-ready");
    }
}
