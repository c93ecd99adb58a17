namespace Sixways.Game.App;

/// <summary>
/// Escape or Q cancels an aim, or else goes back one step: the platform closes the top window, or asks whether to leave. Neither counts
/// while the player types, and whoever has struck it once too often on his way to the town does not want to leave.
/// </summary>
public sealed class Main : Component
{
    private const double SecondsOfHabit = 1;

    private double struckAt = double.MinValue;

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
            var isHabit = Clock.SinceStart - struckAt < SecondsOfHabit && UIManager.GetInstance().IsBasePanel();
            struckAt = Clock.SinceStart;
            if (!isHabit)
                MobileSDK.ConfirmExit(0);
        }
    }
}
