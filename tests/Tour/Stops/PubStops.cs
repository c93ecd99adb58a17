/*
 * Sends heroes on errands from the tavern and shows the cards before, during and after. The time
 * between is passed by a console command.
 */
namespace Sixways.Tour;

internal static class PubStops
{
    [Stop]
    private static void Tavern(TestGame game)
    {
        game.Enter(advanced: true);
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Pub);
        game.AwaitReplies();
        game.Picture("tavern");
        // Handles the first three errands alike; the fourth is kept for the choice of heroes.
        for (var errand = 0; errand < 3; errand++)
        {
            game.Press($"PubPanel/grid/{errand}/showTaskBtn");
            game.Press($"PubPanel/grid/{errand}/quickBtn");
            game.Picture($"tavern-card-{errand}");
            // The same button a second time: the first press fills the card for the picture, and
            // this one sends the errand off.
            game.Press($"PubPanel/grid/{errand}/quickBtn");
        }
        game.Press("PubPanel/grid/3/showTaskBtn");
        game.PressAndPicture("PubPanel/grid/3/hero1", "tavern-choice");
        game.CloseDownTo<PubPanelController>();
        // Enough time for the errands sent above to be home, which the story on card 0 needs.
        game.Console("wait 900");
        game.Picture("tavern-home");
        game.PressAndPicture("PubPanel/grid/0/showTaskBtn", "tavern-story");
    }
}
