/*
 * Shows the hero list, the lord's own page and the power store, each for accounts at different
 * stages. The stops do not depend on one another, as each enters its own game and prepares it with
 * commands. Within a stop the order counts: CloseDownTo returns to the lord's page before a button
 * on it is pressed again, and requests that must show in a window are sent before it is created.
 */
namespace Sixways.Tour;

internal static class LordStops
{
    [Stop]
    private static void HeroRoster(TestGame game)
    {
        game.Enter(false, "give 7017 200", "give 7013 7", "give 31011 1");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroList);
        game.Picture("roster-own");
        // Nothing granted above may belong to this camp, or "roster-empty" would show heroes.
        game.Player.Click("camps/5");
        game.Picture("roster-empty");
    }

    [Stop]
    private static void GrownRoster(TestGame game)
    {
        game.Enter(true, "give 70013 1", "grade 70018 6", "grade 70013 2");
        var roster = HeroListPanelCtrl.Create();
        // Has to follow Create, since it works on the open list; it asks for the place of 70018,
        // one of the two heroes graded above.
        roster.RefreshItemPostion(70018);
        game.Picture("roster-grown");
    }

    [Stop]
    private static void NewLord(TestGame game)
    {
        // The level decides two pictures: 118 must be open to a lord of level 9, and 132 must
        // still be locked.
        game.Enter(false, "level 9", "give 65011 4");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Suzerain);
        game.Picture("lord-new");
        game.PressAndPicture("skillGrid/0/118", "lord-talent");
        game.PressAndPicture("upLevelBtn", "lord-talent-raised");
        game.CloseDownTo<MainHeroCtrl>();
        // Forty steps of 0.1 give popups of the raised talent four seconds to fade before the next
        // press.
        game.App.Step(40, .1f);
        game.PressAndPicture("skillGrid/1/132", "lord-talent-locked");
        game.CloseDownTo<MainHeroCtrl>();
        game.PressAndPicture("badgeBtn", "lord-emblems");
        game.PressAndPicture("emblemGird/0", "lord-emblems-combine");
        // Only switches the tab; the next two presses pick on it, first the target and then the
        // item to convert.
        game.Player.Click("tabBtns/convert");
        game.PressAndPicture("emblemGird/0", "lord-emblems-target");
        game.PressAndPicture("itemGrid/1", "lord-emblems-convert");
    }

    [Stop]
    private static void GrownLord(TestGame game)
    {
        game.Enter(true, "lordPower 2 9", "give 10001 900000");
        // Each request raises one talent by one level, so repeats count: 118 is asked for twice
        // and 131 three times. They are sent one after another, the lower rows first, because
        // later talents may rest on earlier ones.
        foreach (var talent in new[] { 118, 118, 119, 131, 131, 131, 132, 141 })
            game.Ask(NetProtocol.ON_LEVEL_UP_MAIN_HERO_SKILL, new() { ["talentId"] = talent });
        game.App.Step(40, .1f);
        MainHeroCtrl.Create();
        game.Picture("lord-grown");
        game.PressAndPicture("talentsBtn", "lord-skills");
        game.PressAndPicture("resetPointBtn", "lord-skills-reset");
        game.CloseDownTo<MainHeroCtrl>();
        game.PressAndPicture("lordPower", "lord-power");
        game.PressAndPicture("oneKeyBtn", "lord-power-star");
        game.PressAndPicture("breakBtn", "lord-power-break");
        // Raises the power while its window is open, so the window has to take up the change
        // before "lord-power-highest".
        game.Console("lordPower 5 10");
        game.App.Step(40, .1f);
        game.PressAndPicture("battleBtn", "lord-power-highest");
    }

    [Stop]
    private static void PowerStore(TestGame game)
    {
        // The long wait lets game time pass before the panel opens, so that the store has
        // something in it to take.
        game.Enter(false, "wait 80000");
        PowerRepertoryPanel.OnCreate();
        game.PressAndPicture("PowerRepertoryPanel/maxBtn", "store");
        game.PressAndPicture("levelUpBtn", "store-level-up");
    }
}
