/*
 * Allows the developer console before entering, so that the town shows its cheat button, then
 * pictures both town and cheats.
 */
namespace Sixways.Tour;

internal static class WorkshopStops
{
    [Stop]
    private static void Cheats(TestGame game)
    {
        DeveloperConsole.Allow();
        game.Enter(advanced: true);
        game.Picture("town-developers");
        game.Press("MainMenuPanel/cheatBtn");
        game.Picture("cheats");
    }
}
