/*
 * Covers what players do with one another: letters, chat, lines across the sky, announcements,
 * friends, sharing and sparring. Each stop enters an advanced game and makes the other side act
 * through console commands, direct requests or changes on the local server, then looks at it
 * through the player's windows. CloseDownTo frees the town between windows. Moving lines are
 * pictured with settle off after a fixed time. Say types and sends a line in the open chat.
 */
namespace Sixways.Tour;

internal static class SocialStops
{
    [Stop]
    private static void Letters(TestGame game)
    {
        // The waits between the commands date the letters: the knight's is 90,000 seconds, or 25
        // hours, older than the rest.
        game.Enter(
            advanced: true, "letter knight", "wait 90000", "letter soup", "letter height", "letter goats", "letter left", "letter rain",
            "letter rank");
        // Whatever came up on entering is closed, as the red mark on the mail button must be seen
        // in the town.
        game.CloseDownTo<MainCtrl>();
        game.Picture("mail-red");
        game.Press("MainMenuPanel/mailBoxBtn");
        game.Picture("mail");
        game.Press("MailPanel/list/2");
        game.Picture("mail-other");
        game.PressAndPicture("MailPanel/allGetBtn", "mail-all");
        game.CloseDownTo<MailController>();
        // The rewards are closed but the mail stays, so the list shows its letters as taken.
        game.Picture("mail-taken");
        game.Press("MailPanel/allDelBtn");
        // The unread one stayed, and has been read by now.
        game.Press("MailPanel/allDelBtn");
        game.Picture("mail-empty");
    }

    [Stop]
    private static void Chatting(TestGame game)
    {
        game.Enter(advanced: true, "wait 2000", "wait 2000");
        // Ten steps of a whole second give the lines of the chat time to reach the town.
        game.App.Step(10, 1);
        game.Picture("chat-town");
        game.Press("MainMenuPanel/chatBtn");
        game.Picture("chat-world");
        Say(game, "Good morning, all! Whose goats are these? [9]");
        game.Picture("chat-said");
        // The escapes here and in the next line are from the Hebrew and Arabic blocks. Brackets,
        // digits and a Latin name are mixed in, so the picture tests lines that run both ways.
        Say(game, "\u05e9\u05dc\u05d5\u05dd (\u05d1\u05e9\u05e2\u05d4 12:30)!");
        game.Console("wait 60");
        Say(game, "\u0627\u0644\u0633\u0644\u0627\u0645 \u0639\u0644\u064a\u0643\u0645, Bram!");
        game.Picture("chat-to-the-left");
        game.Player.Click("ChatPanel/phizBtn");
        game.Picture("chat-faces");
        // The second click on the button closes the faces again, which would otherwise cover the
        // tabs.
        game.Player.Click("ChatPanel/phizBtn");
        game.Press("ChatPanel/private");
        game.Picture("chat-nobody");
        foreach (var partner in new[] { "cast0009", "cast0024", "cast0036" })
        {
            // Sent as a request and not through Say, since no partner can be chosen in the window
            // yet. The text must be encoded here.
            game.Ask(NetProtocol.ON_SEND_PRIVATE_CHAT_MSG, new() { ["msg"] = WQUtility.EncodeBase64("Hello!"), ["chatId"] = partner });
            game.Console("wait 60");
        }
        game.Picture("chat-partners");
        game.Press("ChatPanel/privateOutPart/1");
        Say(game, "Is there soup?");
        game.Console("wait 60");
        game.Picture("chat-private");
        // Puts the player into the first guild directly on the server. The guild page can be
        // pictured only after this, and at least one guild must exist.
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.All(player.Turn)[0], player));
        game.Console("wait 3600");
        game.Press("ChatPanel/guild");
        game.Picture("chat-guild");
        MsgDMPanel.Create();
        game.Picture("sky-write");
        game.CloseDownTo<MainCtrl>();
        game.Console("clock 1767812400");
        // Twelve waits of 180 make 36 minutes in small pieces, so that the chat can move on at
        // each of them.
        for (var line = 0; line < 12; line++)
            game.Console("wait 180");
        // 130 steps of 0.1 give the lines thirteen seconds to fly in; they keep moving, so the
        // picture does not settle.
        game.App.Step(130, .1f);
        game.Picture("sky", settle: false);
        MsgDMPanel.Create();
        game.Press("MsgDMPanel/historyBtn");
        game.Picture("sky-history");
    }

    /// <summary>The lines of the live chat keep clear of what stands on a screen.</summary>
    [Stop]
    private static void Skies(TestGame game)
    {
        game.Enter(advanced: true, "wait 18900");
        // The guild is found by its key and must exist. Membership is needed before the guild and
        // war screens are opened below.
        game.Change(player => LocalServer.Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player));
        game.AwaitReplies();
        Fly("town");
        Open(WndType.WorldBoss);
        Fly("boss");
        Open(WndType.Guild);
        Fly("guild");
        game.Console("war");
        Open(WndType.SocietyWar);
        Fly("war");
        game.CloseDownTo<MainCtrl>();
        // The picture of the line-up belongs between Fill and Start: the heroes stand ready, but
        // the fight has not begun.
        var battle = new BattleDriver(game).Enter(110303).Fill();
        Fly("line-up");
        battle.Start();
        Fly("battle");
        game.Console("camp 10110101 5000");
        // The camps are a scene of their own, so the lines may be sent only after it has loaded.
        game.AwaitScene();
        Fly("camps");

        // Each screen is opened from the town, so no earlier one stands behind it.
        void Open(WndType function)
        {
            game.CloseDownTo<MainCtrl>();
            GotoFucManager.Instance.GotoFunctionOfId(function);
            game.AwaitReplies();
        }

        void Fly(string place)
        {
            // Every seventh of the cast speaks, numbers 0, 7, 14, 21, 28 and 35, so six different
            // players send the same line. The cast must have at least 36 members.
            for (var line = 0; line < 6; line++)
                game.Change(player => LocalServer.Chat.Fly(player.Turn.Cast[line * 7], "Has anybody seen my signpost? It was here."));
            // Nine seconds bring the lines over the screen, and the picture is taken while they
            // fly.
            game.App.Step(90, .1f);
            game.Picture($"sky-{place}", settle: false);
        }
    }

    /// <summary>One announcement goes on from screen to screen; the call to a boss waits for it.</summary>
    [Stop]
    private static void News(TestGame game)
    {
        game.Enter(advanced: true);
        game.CloseDownTo<MainCtrl>();
        // The boss is called on the server and not by the player, so the call reaches the town the
        // way news does.
        game.Change(player => LocalServer.WildBoss.Come(player.Turn, 1, player));
        game.Picture("news-call");
        // Opened while the call is still up, to show which of the two lies on top.
        RewardTip.Create([new() { Type = KnapsackType.Coin, Num = 500 }, new() { Type = KnapsackType.Diamond, Num = 20 }]);
        game.Picture("news-call-below-rewards");
        game.CloseDownTo<MainCtrl>();
        game.Change(player => LocalServer.Announcements.Tell(player.Turn, "boss", ("name", "Rowan"), ("boss", "The Wandering Milestone")));
        // Six seconds in, the announcement is running. The next two pictures open other windows
        // without sending it again, so they show the same one going on.
        game.App.Step(60, .1f);
        game.Picture("news-town");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Knapsack);
        game.Picture("news-bag");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Guild);
        game.Picture("news-guild");
        game.CloseDownTo<MainCtrl>();
        // Ten more seconds let the announcement run out, so the last picture shows the town
        // without it.
        game.App.Step(100, .1f);
        game.Picture("news-over");
    }

    [Stop]
    private static void FriendsAtTheFence(TestGame game)
    {
        // The friends are made first; the waits, a day and then 30,000 seconds, give them time to
        // act before the window is opened.
        game.Enter(advanced: true, "friend 9", "friend 14", "friend 36", "friend 51", "friend 2", "friend 31", "wait 86400", "wait 30000");
        game.CloseDownTo<MainCtrl>();
        game.Press("MainMenuPanel/friendBtn");
        game.Picture("friends");
        game.Press("FriendWnd/giveStrengthAllBtn");
        game.Picture("friends-given");
        game.Press("FriendWnd/delFriendBtn");
        // Can be pressed only after the delete button above has brought up the marks for choosing.
        game.Press("FriendWnd/endList/1/delSelectBtn");
        game.Picture("friends-delete");
        game.Press("FriendWnd/pages/add");
        game.Picture("friends-add");
        game.Press("FriendWnd/pages/requests");
        game.Picture("friends-requests");
        game.Press("FriendWnd/pages/friends");
        game.Press("FriendWnd/endList/0/playerHead");
        game.Picture("player-card");
    }

    [Stop]
    private static void Sharing(TestGame game)
    {
        game.Enter(advanced: true);
        // Must be set before the save button is clicked, because the copy at the end looks for the
        // picture in this folder.
        PlatformMetaData.Instance.sharePictureFolder = Application.DataPath;
        game.Console($"give {HeroManager.Instance.GetNotOwnHero()[0].Id} 1");
        game.AwaitReplies();
        // The new hero's show needs four seconds before its share button stands still.
        game.App.Step(40, .1f);
        game.Picture("share-button");
        game.Press("NewHeroPanel/shareBtn");
        game.Picture("share-hero");
        game.Player.Click("SocialSharePanel/saveBtn");
        game.App.Step(10, .1f);
        game.Picture("share-saved", settle: false);
        // Single fails unless the folder holds exactly one png, so this also checks that the save
        // worked. File.Copy makes no folders, so out/tour must exist; a copy from an earlier run
        // is overwritten.
        File.Copy(
            Directory.GetFiles(Application.DataPath, "*.png").Single(), Path.Combine("out", "tour", "share-file.png"), overwrite: true);
    }

    [Stop]
    private static void Sparring(TestGame game)
    {
        game.Enter(advanced: true);
        PlayerInfoPanelController.CreateByGpId("cast0036");
        game.AwaitReplies();
        game.Press("OtherPlayerInfoPanel/battleBtn");
        // The fight loads its own scene; six seconds after that it is under way and is pictured
        // without settling.
        game.AwaitScene();
        game.App.Step(60, .1f);
        game.Picture("sparring", settle: false);
    }

    private static void Say(TestGame game, string text)
    {
        // Writes into the first field below the chat panel, without typing. The panel must be
        // open, as both lookups are used unchecked.
        UIManager.Find<ChatPanelCtrl>()!.Object.Below<Field>()!.Value = text;
        game.Press("ChatPanel/sendBtn");
    }
}
