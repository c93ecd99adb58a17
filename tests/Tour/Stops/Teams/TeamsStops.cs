/*
 * Tours the formation board, the team chapters and the team arena, each in a stop that enters as
 * an advanced player. In the two team stops helpers arrive and phases change as the clock runs, so
 * Wait moves time on between clicks, and the order and length of the waits decide which phase a
 * picture shows. Both stops go on into a fight and picture it after SecondsIntoTheFight.
 */
namespace Sixways.Tour;

internal static class TeamsStops
{
    /// <summary>
    /// Used as this number times 20 steps of 0.05, so 5 gives 100 steps, or five seconds of play.
    /// </summary>
    private const int SecondsIntoTheFight = 5;

    [Stop]
    private static void LineUps(TestGame game)
    {
        game.Enter(advanced: true);
        TeamEmbattleController.Create(PvpPlayId.Arena, camp: true);
        game.Picture("line-up-empty");
        // The hero is pressed and moved but not released, so the picture shows it in the air.
        // Release then drops it at pit7.
        game.Player.Press("TeamEmbattlePanel/endless/1");
        game.Player.MoveTo(game.Player.PointOf("TeamEmbattlePanel/pit7"));
        game.Picture("line-up-carrying", settle: false);
        game.Player.Release();
        game.Settle();
        game.Player.Click("TeamEmbattlePanel/oneEmbattleBtn");
        game.AwaitReplies();
        game.Picture("line-up-full");
        game.Player.Drag("TeamEmbattlePanel/endless/0", "TeamEmbattlePanel/pit8");
        // The board is already full when this drag ends. The picture comes half a second later and
        // without settling, so that a passing response is still on the screen.
        game.App.Step(5, 0.1f);
        game.Picture("line-up-no-more", settle: false);
    }

    [Stop]
    private static void Chapters(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TeamCopy);
        game.Picture("team-chapters");
        game.Player.Click("TeamChapterPanel/teamListBtn");
        game.AwaitReplies();
        game.Picture("team-list");
        game.CloseDownTo<TeamChapterController>();
        game.PressAndPicture("TeamChapterPanel/createBtn", "team-room");
        game.Player.Click("MyTeamPanel/seat2/bg");
        game.AwaitReplies();
        game.Picture("team-invitations");
        game.CloseDownTo<MyTeamController>();
        // The first click only brings up the confirmation that unlocks helpers; after okBtn the
        // same button has to be pressed again to call them.
        game.Player.Click("MyTeamPanel/oneInvitationBtn");
        game.PressAndPicture("CostConfirmDlg_1/okBtn", "team-helpers-unlocked");
        game.Press("MyTeamPanel/oneInvitationBtn");
        // Three seconds show a helper arriving, and six more bring the team to the state pictured
        // as ready.
        Wait(game, 3);
        game.Picture("team-helper-comes");
        Wait(game, 6);
        game.Picture("team-ready");
        game.PressAndPicture("MyTeamPanel/chatBtn", "team-chat");
        game.CloseDownTo<MyTeamController>();
        game.PressAndPicture("MyTeamPanel/seat2/bg", "team-mate");
        game.PressAndPicture("TeamMemberCard/head", "team-mate-card");
        game.CloseDownTo<MyTeamController>();
        game.Player.Click("MyTeamPanel/battleBtn");
        game.AwaitReplies();
        game.Picture("team-placing");
        Wait(game, 8);
        game.Picture("team-placed");
        game.Player.Click("TeamCopyArrayPanel/onSureBtn");
        game.AwaitReplies();
        Wait(game, 8);
        game.App.Until(() => PvpScheduler.Instance != null, 30);
        game.Picture("team-battle");
        game.App.Step(SecondsIntoTheFight * 20, 0.05f);
        game.Picture("team-battle-leader", settle: false);
        // Ends the fight directly once it has been pictured; 30 steps of 0.05 then leave a second
        // and a half for the result to appear.
        PvpScheduler.Instance!.View.OnEndGame();
        game.App.Step(30, 0.05f);
        game.Picture("team-battle-result", settle: false);
    }

    [Stop]
    private static void Arena(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TeamArena);
        game.Picture("team-arena");
        game.PressAndPicture("TeamArenaPanel/rankBtn", "team-arena-rank");
        game.CloseDownTo<TeamArenaCtrl>();
        game.PressAndPicture("TeamArenaPanel/rewardBtn", "team-arena-rewards");
        game.CloseDownTo<TeamArenaCtrl>();
        game.PressAndPicture("TeamArenaPanel/three/card", "team-arena-chosen");
        game.Press("TeamArenaPanel/creatTeamBtn");
        game.Picture("team-arena-room");
        game.Player.Click("MyTeamPanel/oneInvitationBtn");
        game.Press("CostConfirmDlg_1/okBtn");
        game.Press("MyTeamPanel/oneInvitationBtn");
        Wait(game, 10);
        game.PressAndPicture("MyTeamPanel/battleBtn", "team-arena-begins");
        Wait(game, 6);
        game.Player.Click("TeamAreanArrayPanel/heroGrid/2");
        game.Picture("team-arena-ban");
        game.Press("TeamAreanArrayPanel/banBtn");
        // Time carries the arena from phase to phase: four seconds after the ban the placing is
        // pictured, and thirty more pass before the line-up is confirmed.
        Wait(game, 4);
        game.Picture("team-arena-placing");
        Wait(game, 30);
        game.Press("TeamAreanArrayPanel/onSureBtn");
        Wait(game, 4);
        game.App.Until(() => PvpScheduler.Instance != null, 30);
        game.AwaitScene();
        game.App.Step(SecondsIntoTheFight * 20, 0.05f);
        game.Picture("team-arena-battle", settle: false);
    }

    /// <summary>
    /// Passes the given seconds through the console, then takes in the replies and lets the screen
    /// settle, so a caller can take its picture straight away.
    /// </summary>
    private static void Wait(TestGame game, int seconds)
    {
        game.Console($"wait {seconds}");
        game.AwaitReplies();
        game.Settle();
    }
}
