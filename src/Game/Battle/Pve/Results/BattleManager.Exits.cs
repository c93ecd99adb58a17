namespace Sixways.Game.Battle;

public sealed partial class BattleManager
{
    public void OnQuitGame()
    {
        Leave();
        SVSceneManager.GetInstance().RecoveryUIContext();
    }
}
