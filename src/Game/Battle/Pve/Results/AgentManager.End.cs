namespace Sixways.Game.Battle;

// The end of a battle: a second of quiet, the server's verdict, the result window.
public sealed partial class AgentManager
{
    private const float SecondsBeforeVerdict = 1;

    private bool IsCurrent => Battle.agentManager == this;

    /// <summary>Stops the fight, once, and reports it a moment later.</summary>
    public void SendBattleEnd()
    {
        if (!Battle.gameStart)
            return;
        Battle.End();
        FightWnd.Instance?.ShowEnd();
        GameMgr.Instance?.After(SecondsBeforeVerdict, SendEnd);
    }

    internal void SendEnd()
    {
        var (plan, commands) = (Battle.plan, BattleCommands.Current);
        ShowGoldManager.Instance.CountPointsOnTheWay();
        var isLordAlive = mainHeroAgent?.curHp > 0 ? 1 : 0;
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.EndGame, isLordAlive);
        // A new level or a new hero is celebrated after the victory.
        PlayerInfo.Instance.IsDelay = true;
        WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.FinishBattle, isLordAlive);
        commands.SendEnd(reply => OnFightOver(plan, commands.Read(reply)), _ => OnFightFail());
    }

    /// <summary>A verdict that comes after the player has left still counts, but opens no window.</summary>
    private void OnFightOver(BattlePlan plan, (bool IsWin, JsonValue Data)? verdict)
    {
        PlayerInfo.Instance.IsDelay = false;
        if (verdict is not var (isWin, data))
        {
            OnFightFail();
            return;
        }
        plan.Settled.Call(data);
        // A bout of the hero trial only halts the battle: its mode shows the score, and offers the next.
        if (!IsCurrent || Battle.battleStop)
            return;
        if (isWin && Battle.Rules.CarriesAnger)
            Battle.SaveHerosAngerToFile(heroAgentDic);
        BattleEndWnd.Create().BattleEnd(isWin, data);
    }

    private void OnFightFail()
    {
        PlayerInfo.Instance.IsDelay = false;
        WQDebug.Log("The battle could not be settled; back to town.");
        if (IsCurrent)
            Battle.OnQuitGame();
    }
}
