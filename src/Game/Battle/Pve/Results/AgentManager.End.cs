namespace Sixways.Game.Battle;

public sealed partial class AgentManager
{
    public void SendBattleEnd()
    {
        if (Battle.gameStart)
            Battle.End();
    }
}
