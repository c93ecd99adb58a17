/*
 * Kills the server under an open window and brings it back, with a picture of each state.
 */
namespace Sixways.Tour;

internal static class NetStops
{
    private const float Patience = 30;

    [Stop]
    private static void ServerGoesAndComes(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.BuyCoin);
        game.Settle();
        // The window is open and settled before the kill, so the confirm click is the first
        // request to meet the dead server.
        game.Server.Running.Kill();
        game.Player.Click("BuyCoinDlg/confirmBtn");
        // Waits for the loading cover to appear, for at most Patience.
        game.App.Until(() => LoadingController.Instance != null, Patience);
        game.Settle();
        game.Picture("net-server-down", settle: false);
        game.Server.Restart();
        game.AwaitReplies();
        game.Picture("net-server-back");
    }
}
