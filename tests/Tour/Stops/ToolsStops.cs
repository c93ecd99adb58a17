/*
 * Tours the cheats panel in town and the benches for maps, skills and camps, where the last two
 * differ only in the name they hand to Film.
 */
namespace Sixways.Tour;

internal static class ToolsStops
{
    [Stop]
    private static void Cheats(TestGame game)
    {
        // Comes before Enter so that the town is built with the cheat button.
        DeveloperConsole.Allow();
        game.Enter(advanced: true);
        game.Picture("town-developers");
        game.Press("MainMenuPanel/cheatBtn");
        game.Picture("cheats");
    }

    [Stop]
    private static void Maps(TestGame game)
    {
        game.OpenBench("maps");
        game.Picture("maps");
        // Tab 0 is already pictured as maps, so the loop starts at 1 and ends at 7.
        for (var page = 1; page < 8; page++)
        {
            game.Player.Click($"MapEditorPanel/tabs/{page}");
            game.Picture($"maps-{page}");
        }
        game.Player.Click("MapEditorPanel/effectPreviewBtn");
        game.App.Step(80, .1f);
        game.Picture("maps-walk", settle: false);
    }

    [Stop]
    private static void Skills(TestGame game) => Film(game, "skills");

    [Stop]
    private static void Camps(TestGame game) => Film(game, "camps");

    /// <summary>
    /// The skill is pictured 8 steps of .1 after its click, unsettled, before tabs 1 to 6 are
    /// shown.
    /// </summary>
    private static void Film(TestGame game, string bench)
    {
        game.OpenBench(bench);
        game.App.Step(50, .1f);
        game.Player.Click("EffectEditorPanel/useSkillBtn");
        game.App.Step(8, .1f);
        game.Picture(bench, settle: false);
        for (var page = 1; page < 7; page++)
        {
            game.Player.Click($"EffectEditorPanel/tabs/{page}");
            game.Picture($"{bench}-{page}");
        }
    }
}
