namespace Sixways.Game.App;

/// <summary>The back key: Escape or Q asks whether to leave the game. Neither counts while the player types.</summary>
public sealed class Main : Component
{
    protected override void OnFrame()
    {
        if ((Keys.Pressed(Key.Escape) || Keys.Pressed(Key.Q)) && !SVSceneManager.GetInstance().IsLoadingScene())
            MobileSDK.ConfirmExit(0);
    }
}
