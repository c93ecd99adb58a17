/*
 * Pictures the welfare window page by page, the events of an account's first week, and the same
 * events with gifts ready, taken or locked. WelfarePages uses the advanced account, while the
 * other two stops build a younger one from console commands. WelfareGifts also edits the saved
 * data, because its states would otherwise take long play to reach. Between events the screens are
 * closed down to MainCtrl, so that each event opens from the town.
 */
namespace Sixways.Tour;

internal static class WelfareStops
{
    /// <summary>Every page of the welfare window.</summary>
    [Stop]
    private static void WelfarePages(TestGame game)
    {
        game.Enter(advanced: true, "count 9 3");
        var window = WelfareBasePanelCtrl.Create(0);
        game.AwaitReplies();
        // The numbers go both to OpenActContent and into the picture names, so a changed constant
        // also renames its picture.
        int[] pages =
        [
            WelfareEvent.MonthlySignIn, WelfareEvent.VipGift, WelfareEvent.Cards, WelfareEvent.FirstDay, 1, 2, 4, 5,
            WelfareEvent.WarTokens + 1, WelfareEvent.GiftCode
        ];
        foreach (var page in pages)
        {
            window.OpenActContent(page);
            game.AwaitReplies();
            game.Picture($"welfare-{page}");
        }
    }

    /// <summary>The screens of their own, from the town's icons to the last gift.</summary>
    [Stop]
    private static void FirstWeek(TestGame game)
    {
        game.Enter(false, "level 24", "pass 1 6", "give 10035 60", "give 10000 900", "grow 24");
        game.Picture("town-welfare");
        WeeklySignInPanelCtrl.Create();
        game.Picture("sign-in-week");
        game.CloseDownTo<MainCtrl>();
        SevenSignInCtrl.Create();
        game.Picture("sign-in-seven");
        game.CloseDownTo<MainCtrl>();
        // Each function is paired with the name of its picture; the replies are awaited because
        // these windows open before their data is in.
        foreach (var (function, name) in ((WndType, string)[])[
            (WndType.SevenAchieve, "goals"), (WndType.SevenDayRank, "races"), (WndType.GrowFeast, "feast"), (WndType.Desire, "wish"),
            (WndType.WarToken, "tokens")])
        {
            GotoFucManager.Instance.GotoFunctionOfId(function);
            game.AwaitReplies();
            game.Picture(name);
            game.CloseDownTo<MainCtrl>();
        }
    }

    /// <summary>What is ready to be taken, what has been taken, and the dialogs behind the buttons.</summary>
    [Stop]
    private static void WelfareGifts(TestGame game)
    {
        game.Enter(false, "level 30", "pass 1 6", "give 10035 400", "give 10000 900", "grow 30", "mock1Day");
        // The edits come before the window opens, so it loads with them. The index needs a first
        // war token to exist already, which the commands above have to bring about.
        game.Change(player =>
        {
            player.Turn.Shared("warTokensSold")["1"] = 9;
            player[new LocalServer.Section("warTokens", "[]")][0]["currValue"] = 1500;
            player[LocalServer.Profile.Power] = 60_000;
        });
        GotoFucManager.Instance.GotoFunctionOfId(WndType.WarToken);
        game.AwaitReplies();
        // One gift is taken before the list is pictured, so token-ready shows a taken gift among
        // those still waiting.
        game.Press("rewardList/0/normal");
        game.Picture("token-gift");
        game.CloseDownTo<WarTokenCtrl>();
        game.Picture("token-ready");
        game.Press("buyBtn");
        game.Picture("token-luxury");
        game.CloseDownTo<WarTokenCtrl>();
        game.Press("welfareBtn");
        game.Picture("token-gifts-locked");
        // The purchase is written into the saved data while the dialog is open, so the two
        // pictures show the same gifts locked and unlocked.
        game.Change(player => player[new LocalServer.Section("warTokenInfo", "{}")]["boughtItems"].Add(411));
        game.Picture("token-gifts");
        game.CloseDownTo<MainCtrl>();

        GotoFucManager.Instance.GotoFunctionOfId(WndType.GrowFeast);
        game.Settle();
        // Raises the feast nine times. Whatever opens above the window is closed after each press,
        // or it would cover the button for the next.
        for (var level = 0; level < 9; level++)
        {
            game.Press("upBtn");
            game.CloseDownTo<GrowthFeastController>();
        }
        // Taking this gift before the pictures leaves both taken and ready gifts to be seen.
        game.Press("cells/0/gift");
        game.CloseDownTo<GrowthFeastController>();
        game.Picture("feast-second-page");
        game.Press("previousBtn");
        game.Picture("feast-ready");
        game.Press("pageList/1/locked");
        game.Picture("feast-unlock");
        game.CloseDownTo<MainCtrl>();

        GotoFucManager.Instance.GotoFunctionOfId(WndType.SevenDayRank);
        game.AwaitReplies();
        // Switches to the first tab, whose race is already over for this account, and the board is
        // then opened from it.
        game.Press("tabs/0");
        game.Picture("race-ended");
        game.Press("rankBtn");
        game.Picture("race-board");
        game.CloseDownTo<MainCtrl>();

        GotoFucManager.Instance.GotoFunctionOfId(WndType.SevenAchieve);
        game.Settle();
        game.Press("types/2");
        game.Picture("goals-bargain");
        game.Press("types/0");
        // A goal's reward is taken and its popup closed before the next tab is pressed.
        game.Press("list/0/operateBtn");
        game.CloseDownTo<SevenAchievePanelCtrl>();
        game.Press("types/1");
        game.Picture("goals-today");
        game.CloseDownTo<MainCtrl>();

        GotoFucManager.Instance.GotoFunctionOfId(WndType.Desire);
        game.Settle();
        // Chooses the second option only; the stop ends here, so nothing is closed afterwards.
        game.Press("option2/ground");
        game.Picture("wish-chosen");
    }
}
