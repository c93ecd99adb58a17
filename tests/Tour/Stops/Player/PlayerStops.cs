/*
 * Shows the town and the windows that hang on it, from the first login to an advanced account.
 * Most stops enter a game, change the player by console and then take pictures of what the town
 * makes of it. Windows are cleared between pictures with CloseAllUI or CloseDownTo, as a press on
 * the town needs it free. Where something moves or fades, the app is stepped by a fixed time and
 * the picture is taken with settle off, so that the moment itself is kept.
 */
namespace Sixways.Tour;

internal static class PlayerStops
{
    [Stop]
    private static void NewInTown(TestGame game)
    {
        game.Enter();
        game.Picture("town-new");
        game.Player.Click("MainMenuPanel/growup/button");
        game.Player.Click("MainMenuPanel/guildBtn");
        // Four steps of 0.1 show the tray 0.4 seconds after the clicks; settling would let it go
        // further than that.
        game.App.Step(4, 0.1f);
        game.Picture("town-tray", settle: false);
        game.Console("level 2");
        game.Picture("level-up-first");
        game.Player.Click("PlayerLevelUpPanel/first");
        game.Console("level 7");
        game.Picture("level-up");
        // The level-up window must go first, since what opens in the town is shown only behind it.
        // Nine steps of 0.05 then catch the town 0.45 seconds in.
        UIManager.GetInstance().CloseAllUI();
        game.App.Step(9, 0.05f);
        game.Picture("town-opens", settle: false);
    }

    /// <summary>The town as it fills, by day and at night.</summary>
    [Stop]
    private static void TownAges(TestGame game)
    {
        // These commands are handed over as the ones to run before the game is entered, so the
        // town opens at level 11 at once.
        game.Enter(before: ["level 11", "pass 1 8"]);
        Show(11);
        // 43200 seconds are twelve hours, which turns the day of the first picture into night.
        game.Console("wait 43200");
        new Regular(3, "2 5 1").Come(game);
        Show(33);
        Regular.OfMonth.Come(game);
        Show(60);

        // The level only names the picture. The player's real level comes from the steps before
        // the call, so both must be kept in line by hand.
        void Show(int level)
        {
            // The pack of the new level shows itself as soon as the town is free.
            for (var popup = 0; popup < 3; popup++)
            {
                game.CloseDownTo<MainCtrl>();
                game.Settle();
            }
            game.Picture($"town-{level}");
        }
    }

    [Stop]
    private static void Profile(TestGame game)
    {
        game.Enter(advanced: true, "give 80002 1", "give 80007 1");
        // The hero is looked up after entering, when the list of heroes not owned is known; at
        // least one must be missing, as the first is taken.
        game.Console($"give {HeroManager.Instance.GetNotOwnHero()[0].Id} 1");
        // Closes what the new hero opened, so that the portrait in the town can be pressed.
        game.CloseDownTo<MainCtrl>();
        game.Press("MainMenuPanel/playerHeadGo");
        game.Picture("profile");
        game.Player.Click("PlayerInfoSetPanel/changeNameBtn");
        game.Picture("profile-name");
        game.CloseDownTo<PlayerInfoSetPanelCtrl>();
        game.Player.Click("PlayerInfoSetPanel/changeHeadBtn");
        game.Picture("profile-pictures");
        game.Player.Click("ChangeHeadPanel/heads/7");
        game.Player.Click("ChangeHeadPanel/framesTab");
        // The frames come in with the tab, so they must have settled before one of them is
        // clicked.
        game.Settle();
        game.Player.Click("ChangeHeadPanel/frames/2");
        game.Picture("profile-frames");
    }

    /// <summary>The bar in town pays and leads on; the quests of the day and the trophies hang on their boards.</summary>
    [Stop]
    private static void Quests(TestGame game)
    {
        // The commands leave a finished quest in the bar, daily quests ready to claim and progress
        // on the trophies, so each picture below has something to show.
        game.Enter(false, "level 20", "pass 1 1", "count 9 3", "count 13 2", "give 10018 40");
        game.Picture("town-quest-done");
        game.Press("MainMenuPanel/mainLine");
        game.Picture("quest-paid");
        // Closing the reward brings the town back with the next quest in the bar, which the
        // following picture needs.
        game.CloseDownTo<MainCtrl>();
        game.Picture("town-quest-next");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.DailyTask);
        game.Picture("quests-daily");
        game.PressAndPicture("DailyTaskPanel/taskGrid/0/operateBtn", "quests-daily-claim");
        // Takes the reward away but keeps the quest board, so the same row is pictured again after
        // its claim.
        game.CloseDownTo<DailyTaskCtrl>();
        game.Picture("quests-daily-claimed");
        UIManager.GetInstance().CloseAllUI();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Achieve);
        game.Picture("achievements");
        game.Player.Click("AchievementPanel/tabs/2");
        game.Picture("achievements-battle");
    }

    [Stop]
    private static void AdvancedInTown(TestGame game)
    {
        game.Enter(advanced: true, "wait 43200");
        game.Picture("town-advanced");
        // By then the latest line of the chat has gone from under the tray.
        game.App.Step(60, .1f);
        game.PressAndPicture("MainMenuPanel/growup/button", "town-growth");
        // The row is looked up in the live town, and the result is used unchecked, so the town
        // must be built by now.
        var row = UIManager.GetInstance().Object.Below<EventRow>()!;
        // Entries are handed over as functions and appear with Redraw below. The two end times,
        // 200,000 and 5,400 seconds ahead, show a long countdown beside a short one of an hour and
        // a half.
        row.Add(() => new("menu_item_131", "Treasure Hunt", () => { }) { EndTime = ServerClock.Now + 200_000, IsRed = true });
        row.Add(() => new("menu_item_52", "World Boss", () => { }) { EndTime = ServerClock.Now + 5400 });
        row.Redraw();
        UIManager.GetInstance().Object.Below<MainSystemCtr>()!.SetInfo("The roads are open again.");
        game.App.Step(30, 0.1f);
        game.Picture("town-events");
        for (var day = 1; day <= 10; day++)
        {
            // Kept in a local of the loop body because the function below may run after the loop,
            // when day is already 11. Day 1 ends 40,000 seconds from now and day 10 ends 400,000.
            // As 40,000 leaves 1 when divided by 3, whole-second ends are red on every third day.
            var end = ServerClock.Now + 40_000 * day;
            row.Add(() => new("menu_item_131", "Treasure Hunt", () => { }) { EndTime = end, IsRed = end % 3 == 0 });
        }
        row.Redraw();
        game.Player.Click("MainMenuPanel/moreEvents/button");
        game.Picture("town-busy-week");
        UIManager.GetInstance().GetBasePanel()!.OnResume();
        NewCombatWnd.Create(128460, 126010);
        // 45 frames of a sixtieth are 0.75 seconds, which catches the numbers on their way;
        // settling would show only the end.
        game.App.Step(45, 1 / 60f);
        game.Picture("combat-power", settle: false);
        // Four copies of a long sentence force the toast to break its lines.
        WeakTipCtrl.Create(
            string.Join(' ', Enumerable.Repeat("Whoever reads to the end of this notice knows more than the signpost does.", 4)));
        game.App.Step(30, 1 / 60f);
        game.Picture("toast-long", settle: false);
        // Lets the toast of the last picture go before the stamina window opens.
        game.Settle();
        PowerPublicPanel.OnCreate();
        game.Picture("stamina-sources");
        game.Player.Click("PowerPublicPanel/PowerStore/goBtn");
        game.Picture("stamina-buy");
        UIManager.GetInstance().CloseAllUI();
        PowerPublicPanel.OnCreateWithLevelUp(50);
        game.Picture("level-sources");
        UIManager.GetInstance().CloseAllUI();
        PowerPublicPanel.OnCreateWithSocietyBadge();
        game.Picture("guild-coin-sources");
        UIManager.GetInstance().CloseAllUI();
        game.Player.Click("MainMenuPanel/coins/more");
        game.Picture("town-buy-coins");
        UIManager.GetInstance().CloseAllUI();
        // The answer has to be in place before LoadNotice asks for it. In the raw string \n stays
        // as two characters, and the JSON parser turns them into a line break.
        game.Server.Faults.AnswerWith(NetProtocol.ON_GET_NOTICE, JsonValue.Parse("""
            {"notices":[{"type":3,"title":"","content":"The lords of this server meet at the inn.\nCome and say hello.","flag":1}]}
            """));
        SessionManager.GetInstance().LoadNotice(1, JoinGroup.Create);
        game.AwaitReplies();
        game.Picture("join-group");
        UIManager.GetInstance().CloseAllUI();
        BindRewardCtrl.Create();
        game.Picture("bind-rewards");
        UIManager.GetInstance().CloseAllUI();
        // Comes last because it changes the level that all the pictures above rest on.
        game.Console("level 50");
        game.Picture("level-up-late");
    }
}
