/*
 * Pictures the trials hub on its opening page and on page 2, then the trial stories and the levels
 * behind entry 1; each stop enters its own game, so neither depends on the other.
 */
namespace Sixways.Tour;

internal static class TrialsStops
{
    [Stop]
    private static void Hub(TestGame game)
    {
        game.Enter(advanced: true);
        var hub = TrialLandController.Create();
        game.Picture("trials-hub");
        hub.SetPage(2);
        game.Settle();
        game.Picture("trials-hub-last");
    }

    [Stop]
    private static void OfTheDay(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.TrialStory);
        game.Picture("trial-stories");
        game.Player.Click("TrialStoryPanel/1");
        game.Picture("trial-levels");
    }
}
