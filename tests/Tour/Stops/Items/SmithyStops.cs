/*
 * Follows a hero's gear from the hero's page to the smithy and back, with a picture after each
 * action. FullSet is one long chain in which every click relies on the window and the gear left by
 * the clicks before it. NoGear shows the same places for a low-level account with nothing to wear.
 * Step joins the two: it lets old popups fade, clicks, waits for the server and takes the picture.
 */
namespace Sixways.Tour;

internal static class SmithyStops
{
    private const string Page = "HeroDetailPanel/HeroDetailEquip", Smithy = "SmithyPanel";

    [Stop]
    private static void FullSet(TestGame game)
    {
        game.Enter(advanced: true, "level 45", "give 25821 45", "give 25721 25", "give 14001 7", "give 14002 12");
        var hero = HeroManager.Instance.GetHeroInfoList()[0];
        // Takes off all the hero's gear before the page is created, so that "gear-bare" shows
        // empty slots and the wear button below has work to do.
        game.Ask(NetProtocol.ON_EQUIP_ONE_TAKEOFF, new() { ["heroId"] = hero.heroId });
        HeroDetailPanelCtrl.Create(hero, HeroPages.Equipment);
        game.Picture("gear-bare");
        Step(game, $"{Page}/slots/1/bg", "gear-choose");
        Step(game, $"{Page}/wearBtn", "gear-worn");
        Step(game, $"{Page}/hChangeBtn", "gear-compare");
        Step(game, $"{Page}/slots/2/bg", "gear-tip");
        Step(game, $"{Page}/hForgeBtn", "smithy-strengthen");
        Step(game, $"{Smithy}/oneKeyStrengThen", "smithy-strengthened");
        Step(game, $"{Smithy}/tabs/upgrade", "smithy-stars");
        Step(game, $"{Smithy}/oneKeyStar", "smithy-star-gained");
        // Closes what the star upgrade left above the smithy, so that the tabs can be reached
        // again.
        game.CloseDownTo<SmithyPanelController>();
        Step(game, $"{Smithy}/tabs/devour", "smithy-devour");
        // Two pieces are picked from the grid without pictures; the devour button below works on
        // this choice.
        game.Player.Click($"{Smithy}/equipGrid/0");
        game.Player.Click($"{Smithy}/equipGrid/1");
        // Three meals in a row, pictured as smithy-devoured-1 to smithy-devoured-3. Nothing is
        // picked again between them, so the panel must still have something to devour each time.
        for (var meal = 1; meal <= 3; meal++)
            Step(game, $"{Smithy}/devourBtn", $"smithy-devoured-{meal}");
        Step(game, $"{Smithy}/helpBtn", "smithy-potentials");
        game.CloseDownTo<SmithyPanelController>();
        game.Player.Click($"{Smithy}/tabs/decompose");
        Step(game, $"{Smithy}/oneKeyAddBtn", "smithy-salvage");
        Step(game, $"{Smithy}/decomposeBtn", "smithy-salvaged");
        // Goes back to the hero page that has been open beneath the smithy since the start;
        // creating it anew is not needed.
        game.CloseDownTo<HeroDetailPanelCtrl>();
        Step(game, $"{Page}/strengthenBtn", "gear-strengthened");
    }

    [Stop]
    private static void NoGear(TestGame game)
    {
        game.Enter(advanced: false, "level 6");
        HeroDetailPanelCtrl.Create(HeroManager.Instance.GetHeroInfoList()[0], HeroPages.Equipment);
        game.Settle();
        Step(game, $"{Page}/slots/5/bg", "gear-none");
        GotoFucManager.Instance.GotoFunctionOfId(WndType.Smithy);
        game.Picture("smithy-empty");
        // Opens the tip from an equip id alone, with no hero and no owned piece behind it.
        EquipInfoCtrl.Create(20411);
        game.Picture("gear-tip-alone");
    }

    private static void Step(TestGame game, string button, string picture)
    {
        // The popups of the step before fade first.
        game.App.Step(40, 0.1f);
        // The replies are awaited between click and picture, so the picture shows the server's
        // result and not the state before it.
        game.Player.Click(button);
        game.AwaitReplies();
        game.Picture(picture);
    }
}
