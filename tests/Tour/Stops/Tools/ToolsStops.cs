/*
 * Tours the developers' tools: the cheats button in town and the benches for maps, models, skills
 * and camps. The benches are opened directly with OpenBench, without entering the game first.
 * Skills and Camps share Film, and Skills goes on from the tab where Film stops.
 */
namespace Sixways.Tour;

internal static class ToolsStops
{
    [Stop]
    private static void Cheats(TestGame game)
    {
        // Allowed before entering, so that the town is built with the cheat button in it.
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
        for (var page = 1; page < 8; page++)
        {
            game.Player.Click($"MapEditorPanel/tabs/{page}");
            game.Picture($"maps-{page}");
        }
        game.Player.Click("MapEditorPanel/effectPreviewBtn");
        // 80 steps of .1 let the preview walk for eight seconds before it is pictured in motion.
        game.App.Step(80, .1f);
        game.Picture("maps-walk", settle: false);
        game.Player.Click("MapEditorPanel/tabs/0");
        game.Player.Click("MapEditorPanel/modeBefore");
        game.Player.Click("MapEditorPanel/tabs/1");
        game.Picture("maps-between-camps");
    }

    [Stop]
    private static void Models(TestGame game)
    {
        game.OpenBench("models");
        game.Player.Click("ModelEditorPanel/clipGrid/3");
        // Six clicks in a row, 120 apart at height 250, from x = 150 to x = 750.
        for (var place = 0; place < 6; place++)
            game.Player.Click(new System.Numerics.Vector2(150 + 120 * place, 250));
        game.App.Step(4, .1f);
        game.Picture("models", settle: false);
        game.Player.Click("ModelEditorPanel/enterGameBtn");
        game.AwaitScene();
        game.Picture("models-left");
    }

    [Stop]
    private static void Skills(TestGame game)
    {
        Film(game, "skills");
        game.Player.Click("EffectEditorPanel/tabs/4");
        game.Player.Click("EffectEditorPanel/addBtn");
        game.Player.Type("EffectPicker/searchInput", "fire");
        game.Picture("skills-picker");
    }

    [Stop]
    private static void Camps(TestGame game) => Film(game, "camps");

    /// <summary>
    /// Opens a bench, plays five seconds, uses the skill and pictures it 0.8 seconds later, while
    /// it still moves. The bench's name also names the pictures, so "skills" gives skills and then
    /// skills-1 to skills-6.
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
