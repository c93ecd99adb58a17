/*
 * Plays a guild war through and then the sharing of spoils, with the player put into an existing
 * guild as vice lord by a change on the server. That spares the application and the waiting, and
 * opens what an ordinary member may not do. The war's phases are switched by the console's war
 * command, and the clock by its wait, so the order of those lines decides what the map shows.
 * Nearly every click is followed by AwaitReplies, since the next window is filled from the
 * server's answer, and by CloseDownTo where a window would cover the next button.
 */
using Sixways.LocalServer;

namespace Sixways.Tour;

internal static class GuildWarStops
{
    /// <summary>
    /// A war from the first minute to the last: a point is attacked with company, another one defended, and the spoils are fetched.
    /// </summary>
    [Stop]
    private static void War(TestGame game)
    {
        game.Enter(true, "give 10000 900");
        // The guild is looked up by its key, and the ! makes the stop fail here if there is none.
        game.Change(player => Membership.Enter(LocalServer.Guild.Find(player.Turn, "fees")!, player, SocietyDuty.ViceLord));
        game.AwaitReplies();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyWar);
        game.AwaitReplies();
        game.Picture("war-last");
        // The window with the last war's results may not be up, hence the ?. before End.
        UIManager.Find<SocietyWarLastHurtCtrl>()?.End();
        game.Settle();
        game.Picture("war-peace");
        // The same command drives both changes: here it takes the guild from peace into war, and
        // near the end of the stop out of it.
        game.Console("war");
        game.App.Step(90, 1 / 30f);
        game.AwaitReplies();
        game.Picture("war-map");
        game.Player.Click("SocietyWarPanel/6/iconSpr");
        game.AwaitReplies();
        game.Picture("war-point");
        game.Press("SocietyWarPointPanel/btn");
        game.AwaitReplies();
        game.Settle();
        game.Picture("war-room");
        game.Player.Click("MyTeamPanel/seat2/bg");
        game.AwaitReplies();
        game.Picture("war-invite");
        game.Press("SocietyWarMemberPanel/list/0/btn");
        game.CloseDownTo<MyTeamController>();
        // The first seat was filled by a chosen member; this button invites for the rest at once.
        game.Player.Click("MyTeamPanel/oneInvitationBtn");
        game.AwaitReplies();
        // Twelve seconds of server time give those invited the chance to answer before the team is
        // pictured.
        game.Console("wait 12");
        game.Settle();
        game.Picture("war-team");
        game.Player.Click("MyTeamPanel/battleBtn");
        game.AwaitReplies();
        // The battle loads a scene of its own, and the steps below would be spent on loading if it
        // were not awaited.
        game.AwaitScene();
        game.App.Step(150, 1 / 30f);
        game.Picture("war-fight", settle: false);
        // The fight is seen to its end here, as the next picture shows the map again.
        new CampDriver(game).Watch();
        game.AwaitReplies();
        game.Picture("war-after");
        // The same point is opened after the fight, and the same button now leads to its guard.
        game.Player.Click("SocietyWarPanel/6/iconSpr");
        game.AwaitReplies();
        game.Press("SocietyWarPointPanel/btn");
        game.AwaitReplies();
        game.Picture("war-guard");
        // GoBack leaves the room but not the post: the player stands guard until leavePostBtn is
        // pressed and confirmed below.
        UIManager.Find<MyTeamController>()!.GoBack();
        game.Picture("war-guarded");
        game.CloseDownTo<SocietyWarCtrl>();
        game.Press("SocietyWarPanel/roomBtn");
        game.Press("MyTeamPanel/leavePostBtn");
        game.Press("ConfirmDlgTwo/confirmBtn");
        game.AwaitReplies();
        // 1500 seconds are 25 minutes of war, passed after the player has left the post.
        game.Console("wait 1500");
        game.App.Step(60, 1 / 30f);
        game.AwaitReplies();
        game.Picture("war-later");
        game.PressAndPicture("SocietyWarPanel/actStateBtn", "war-members");
        game.CloseDownTo<SocietyWarCtrl>();
        game.PressAndPicture("SocietyWarPanel/logBtn", "war-log");
        game.CloseDownTo<SocietyWarCtrl>();
        game.PressAndPicture("SocietyWarPanel/teamBtn", "war-rooms");
        game.CloseDownTo<SocietyWarCtrl>();
        game.Console("war");
        game.App.Step(60, 1 / 30f);
        game.AwaitReplies();
        game.Picture("war-over");
        game.CloseDownTo<SocietyWarCtrl>();
        game.PressAndPicture("SocietyWarPanel/rewardBtn", "war-rewards");
        game.Player.Click("SocietyWarRewardPanel/pages/1");
        game.Picture("war-rewards-bands");
        game.Player.Click("SocietyWarRewardPanel/pages/2");
        game.Picture("war-rewards-points");
    }

    /// <summary>What bosses and wars have left is given away by an officer, and rolled for in the evening.</summary>
    [Stop]
    private static void Spoils(TestGame game)
    {
        game.Enter(true, "give 10007 900");
        game.Change(player =>
        {
            var guild = LocalServer.Guild.Find(player.Turn, "fees")!;
            Membership.Enter(guild, player, SocietyDuty.ViceLord);
            // The player's id is also written into the guild record's own list of vice lords,
            // beside the duty given by Enter.
            guild.Record["viceLord"].Add(player.Id);
            // Six falls, credited to the player, stock the warehouse without a single fight.
            for (var boss = 0; boss < 6; boss++)
                GuildBoss.Of(guild, player.Turn).Fall(player);
        });
        game.AwaitReplies();
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyStory);
        game.AwaitReplies();
        game.Player.Click("SocietyStoryPanel/tabs/1");
        game.AwaitReplies();
        game.Player.Click("SocietyStoryPanel/warehousePanel/pages/1");
        game.Player.Click("rewardGrid/0");
        game.Settle();
        // The count is set to the maximum before a member is chosen, so the whole stock of this
        // item goes to one.
        game.Player.Click("SocietyStoryWarehouseAllotPanel/maxBtn");
        game.Picture("spoils-count");
        game.Press("SocietyStoryWarehouseAllotPanel/buyBtn");
        game.Player.Click("menberGrid/1/card");
        game.Picture("spoils-allot");
        game.PressAndPicture("SocietyStoryPanel/rankBtn", "spoils-ranking");
        game.CloseDownTo<SocietyStoryCtrl>();
        game.Player.Click("SocietyStoryPanel/allotBtn");
        game.AwaitReplies();
        game.Player.Click("SocietyStoryPanel/warehousePanel/pages/0");
        game.Picture("spoils-log");
        UIManager.Find<SocietyStoryCtrl>()!.End();
        game.Settle();
        // 19800 seconds are five and a half hours, which bring the clock to the evening's rolls.
        game.Console("wait 19800");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.SocietyHouse);
        game.AwaitReplies();
        game.Picture("spoils-rolls");
        game.Player.Click("rollBtn");
        game.AwaitReplies();
        // 8 steps are about .27 seconds, early in the roll; the 120 after the picture are 4
        // seconds more and bring the reels to rest.
        game.App.Step(8, 1 / 30f);
        game.Picture("spoils-reels");
        game.App.Step(120, 1 / 30f);
        game.Picture("spoils-rolled");
        UIManager.Find<RollNumCtrl>()!.BackEnd();
        game.Settle();
        game.Picture("spoils-after");
        // 3700 seconds are an hour and 100 seconds, just past the time the rolls stay open, so the
        // last picture shows them gone.
        game.Console("wait 3700");
        game.App.Step(60, 1 / 30f);
        game.AwaitReplies();
        game.Picture("spoils-gone");
    }
}
