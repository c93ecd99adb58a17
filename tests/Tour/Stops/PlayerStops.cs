/*
 * Shows the town for a new account, with its tray and first level-ups, and for an advanced one,
 * with the power popup, the windows that say where things come from and a late level-up. In both
 * stops each step builds on the windows left by the one before.
 */
namespace Sixways.Tour;

internal static class PlayerStops
{
    [Stop]
    private static void NewInTown(TestGame game)
    {
        game.Enter();
        game.Picture("town-new");
        game.Player.Click("MainMenuPanel/growup/button");
        game.Player.Click("MainMenuPanel/guildBtn");
        // Only 0.4 seconds pass and the picture does not settle, so the tray is caught as it is
        // just after the click.
        game.App.Step(4, 0.1f);
        game.Picture("town-tray", settle: false);
        game.Console("level 2");
        game.Picture("level-up-first");
        game.Player.Click("PlayerLevelUpPanel/first");
        game.Console("level 7");
        game.Picture("level-up");
    }

    [Stop]
    private static void AdvancedInTown(TestGame game)
    {
        game.Enter(advanced: true, "wait 43200");
        game.Picture("town-advanced");
        NewCombatWnd.Create(128460, 126010);
        // Three quarters of a second in, the numbers are still moving; the Settle below the
        // picture lets them finish.
        game.App.Step(45, 1 / 60f);
        game.Picture("combat-power", settle: false);
        game.Settle();
        PowerPublicPanel.OnCreate();
        game.Picture("stamina-sources");
        game.Player.Click("PowerPublicPanel/PowerStore/goBtn");
        game.Picture("stamina-buy");
        // Clears both the sources and the window that their button opened.
        UIManager.GetInstance().CloseAllUI();
        PowerPublicPanel.OnCreateWithLevelUp(50);
        game.Picture("level-sources");
        UIManager.GetInstance().CloseAllUI();
        BindRewardCtrl.Create();
        game.Picture("bind-rewards");
        UIManager.GetInstance().CloseAllUI();
        // Kept to the end, since the pictures before it are meant for the level the account came
        // with.
        game.Console("level 50");
        game.Picture("level-up-late");
    }
}
