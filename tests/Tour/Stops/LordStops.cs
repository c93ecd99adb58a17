/*
 * Takes pictures of the hero list twice, once for a new account with a few grants and an empty
 * camp, and once for an advanced account whose graded heroes are brought into place.
 */
namespace Sixways.Tour;

internal static class LordStops
{
    [Stop]
    private static void HeroRoster(TestGame game)
    {
        game.Enter(false, "give 7017 200", "give 7013 7", "give 31011 1");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroList);
        game.Picture("roster-new");
        game.Player.Click("camps/5");
        // Clicked after the camp is chosen, so "roster-empty" shows both settings at once.
        game.Player.Click("showsDistant");
        game.Picture("roster-empty");
    }

    [Stop]
    private static void GrownRoster(TestGame game)
    {
        game.Enter(true, "give 70013 1", "grade 70018 6", "grade 70013 2");
        var roster = HeroListPanelCtrl.Create();
        // Works on the list that is already open, so it must come after Create and before the
        // picture.
        roster.RefreshItemPostion(70018);
        game.Picture("roster-grown");
    }
}
