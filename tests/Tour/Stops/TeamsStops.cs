/*
 * Shows the arena formation board empty, with a hero held over a pit, filled by one button, and
 * when one more hero is dragged on.
 */
namespace Sixways.Tour;

internal static class TeamsStops
{
    [Stop]
    private static void LineUps(TestGame game)
    {
        game.Enter(advanced: true);
        TeamEmbattleController.Create(PvpPlayId.Arena, camp: true);
        game.Picture("line-up-empty");
        // Press, move and release are separate calls so that a picture can be taken before the
        // drop.
        game.Player.Press("TeamEmbattlePanel/endless/1");
        game.Player.MoveTo(game.Player.PointOf("TeamEmbattlePanel/pit7"));
        game.Picture("line-up-carrying", settle: false);
        game.Player.Release();
        game.Settle();
        game.Player.Click("TeamEmbattlePanel/oneEmbattleBtn");
        game.AwaitReplies();
        game.Picture("line-up-full");
        game.Player.Drag("TeamEmbattlePanel/endless/0", "TeamEmbattlePanel/pit8");
        game.Picture("line-up-no-more", settle: false);
    }
}
