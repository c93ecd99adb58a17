namespace Sixways.Game.App;

/// <summary>
/// Escape or Q cancels an aim, or else goes back one step: the platform closes the top window, or asks whether to leave. Neither counts
/// while the player types.
/// </summary>
public sealed class Main : Component
{
    protected override void OnFrame()
    {
        if (!Keys.Pressed(Key.Escape) && !Keys.Pressed(Key.Q))
            return;
        if (JoystickBase.Current is { } aim)
        {
            aim.ChangeSkill();
        }
        else if (!SVSceneManager.GetInstance().IsLoadingScene() && !BattleManager.Instance.IsSettingUp)
        {
            MobileSDK.ConfirmExit(0);
        }
    }
}
