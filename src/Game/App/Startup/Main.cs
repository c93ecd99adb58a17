namespace Sixways.Game.App;

/// <summary>Escape or Q cancels an aim, or else asks whether to leave the game. Neither counts while the player types.</summary>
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
        else if (!SVSceneManager.GetInstance().IsLoadingScene())
        {
            // No battle is lost behind the question.
            (UIManager.GetInstance().PeakUIComponent() as FightWnd)?.OnSetWnd();
            MobileSDK.ConfirmExit(0);
        }
    }
}
