/*
 * Plays three guild stories, each in a game of its own: founding and leading a guild, receiving
 * gifts in a joined one, and fighting the guild's boss. The windows are driven as a player would
 * drive them, while console commands and Change alter the server's side where playing would take
 * too long. Guild time moves only by the console's wait, in seconds, so applications and new days
 * depend on those lines. After a change on the server, replies must be awaited or the guild loaded
 * again before a window can show it.
 */
using Sixways.LocalServer;

namespace Sixways.Tour;

internal static class GuildStops
{
    /// <summary>A guild is founded and led for three days.</summary>
    [Stop]
    private static void Founding(TestGame game)
    {
        game.Enter(false, "level 20", "give 10000 900", "give 10001 90000", "give 10003 90000", "give 10007 900");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Guild);
        game.AwaitReplies();
        game.Picture("guild-list");
        game.Player.Click("createBtn");
        game.Settle();
        game.Player.Click("signs/2/card");
        game.Player.Click("shieldColours/5/card");
        game.Player.Type("nameInput", "Late Lunch");
        game.Player.Click("statusMore");
        game.Picture("guild-founding");
        game.Press("SocietyCreateWnd/createBtn");
        game.Picture("guild-new");
        game.Player.Click("signInBtn");
        game.AwaitReplies();
        game.Settle();
        game.Press("SocietySignIn/1/button");
        // What the sign-in opened on top is closed, and the sign-in window itself stays for the
        // chest below.
        game.CloseDownTo<SocietySignInController>();
        game.Picture("guild-sign-in");
        game.Console("societyBag 10022 95");
        // The console command has changed the guild on the server; loading it again brings the new
        // count to the client, without which the chest would still be judged by the old one.
        SocietyManager.Instance.LoadSociety();
        game.AwaitReplies();
        game.PressAndPicture("SocietySignIn/chests/chest0", "guild-chest");
        game.CloseDownTo<SocietySignInController>();
        UIManager.Find<SocietySignInController>()!.End();
        // 86400 seconds are one day; with the 172800 further down, the guild is led for three.
        game.Console("wait 86400");
        game.Picture("guild-next-day");
        game.Player.Click("hallBtn");
        game.AwaitReplies();
        game.Player.Click("tabs/3");
        game.Picture("guild-applicants");
        game.Press("allOkBtn");
        game.Console("wait 172800");
        // The same button again, two days after the first round, for those who have applied since.
        game.Press("allOkBtn");
        game.Player.Click("tabs/1");
        game.Picture("guild-members");
        // Rows count from 0, so this is the second member, the one whom upBtn then raises.
        game.Player.Click("members/list/1/detailBtn");
        game.Picture("guild-member");
        game.Press("upBtn");
        game.Picture("guild-vice-lord");
        game.Player.Click("tabs/2");
        game.Picture("guild-log");
        game.Player.Click("tabs/0");
        game.Picture("guild-hall");
        game.Player.Click("settingBtn");
        game.Player.Type("noticeInput", "Lunch is late. So are we.");
        game.Picture("guild-settings");
        game.PressAndPicture("renameBtn", "guild-rename");
    }

    /// <summary>Gifts and studies of a guild that has been there for a while.</summary>
    [Stop]
    private static void Joined(TestGame game)
    {
        game.Enter(true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Guild);
        game.AwaitReplies();
        game.Settle();
        game.Press("list/0/joinBtn");
        game.Picture("guild-applied");
        game.Player.Type("search", "the");
        game.PressAndPicture("searchBtn", "guild-found");
        // 90000 seconds are 25 hours. By then the application must have become a membership, for
        // Guild.Of(player)! below relies on it.
        game.Console("wait 90000");
        game.Change(player =>
        {
            // The gifts are left straight on the server, one of each of the first two kinds in the
            // table, instead of being earned.
            foreach (var gift in player.Tables.Lookup<GuildRows>().Gifts.Values.Take(2))
                GuildGifts.Leave(LocalServer.Guild.Of(player)!, player, gift);
        });
        game.Player.Click("giftBtn");
        game.Picture("guild-gifts");
        // The place rises with each gift taken, so a taken gift has to keep its row. With two
        // gifts, rows 0 and 1 are pressed, and then HasGift ends the loop.
        for (var place = 0; SocietyManager.Instance.HasGift(); place++)
        {
            game.Press($"list/view/rows/{place}/takeBtn");
            game.CloseDownTo<SocietyGiftController>();
        }
        // The loop has already taken the gift in row 0, so its button now leads to the log.
        game.Press("list/view/rows/0/takeBtn");
        game.Picture("guild-gift-log");
        game.CloseDownTo<SocietyGiftController>();
        game.Picture("guild-gift-taken");
        UIManager.Find<SocietyGiftController>()!.End();
        game.Settle();
        game.Player.Click("technologyBtn");
        game.Picture("guild-technology");
    }

    /// <summary>The guild's boss is fought, and a chest opened with a key.</summary>
    [Stop]
    private static void Cellar(TestGame game)
    {
        game.Enter(true, "give 10045 3");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Guild);
        game.AwaitReplies();
        game.Settle();
        game.Press("list/0/joinBtn");
        game.Console("wait 90000");
        game.Picture("guild-street");
        game.Player.Click("shopBtn");
        game.AwaitReplies();
        game.Picture("guild-shop");
        // The boss's double hour is moved to the hour the player's clock shows, whatever that is:
        // at 14:20 it becomes 14. This must come before the boss window is opened, or the window
        // would be filled from the old hour.
        game.Change(player => GuildBoss.Of(LocalServer.Guild.Require(player), player.Turn)
            .SetDoubleHour(player.Turn.Calendar.DateOf(player.Now).Hour));
        // The shop is on top at this point and has to go before the street's next button is
        // clicked.
        UIManager.GetInstance().PeakUIComponent()!.End();
        game.Settle();
        game.Player.Click("storyBtn");
        game.AwaitReplies();
        game.Picture("guild-boss");
        var battle = new BattleDriver(game);
        battle.GoBy("battleBtn").Fill().Start();
        // 400 steps of 1/30 are a little over 13 seconds, enough to have the fight under way in
        // the picture.
        game.App.Step(400, 1 / 30f);
        game.Picture("guild-boss-fight");
        // Finish brings the battle to its result, which is pictured before Leave goes back to the
        // guild.
        battle.Finish();
        game.Picture("guild-boss-result");
        battle.Leave();
        game.AwaitReplies();
        game.Picture("guild-boss-after");
        game.Player.Click("SocietyStoryPanel/tabs/2");
        // The others open them in their order, and after the last one stand new ones.
        game.Press("rewardGrid/7/card");
        game.CloseDownTo<SocietyStoryCtrl>();
        game.Picture("guild-key-chests");
    }
}
