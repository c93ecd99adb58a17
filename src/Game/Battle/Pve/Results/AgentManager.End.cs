namespace Sixways.Game.Battle;

// The end of a battle: a second in which the winners are glad, the server's verdict, the result window.
public sealed partial class AgentManager
{
    private const float SecondsBeforeVerdict = 1;

    private bool IsCurrent => Battle.agentManager == this;

    private int IsLordAlive => mainHeroAgent?.curHp > 0 ? 1 : 0;

    /// <summary>Stops the fight, once, and reports it a moment later.</summary>
    public void SendBattleEnd()
    {
        if (!Battle.gameStart)
            return;
        Battle.End();
        FightWnd.Instance?.ShowEnd();
        // A night in the cloister may be lost although nobody has come to the lord.
        if (IsLordAlive == 1 && !Battle.Rules.IsEndless)
            agentHeroList.ForEach(hero => ((AgentHero)hero).Controller.Rejoice());
        // The world boss reaches him in the end, and that is no defeat.
        else if (mainHeroAgent is not null && !Battle.Rules.HasWorldBoss)
            Grieve();
        GameMgr.Instance?.After(SecondsBeforeVerdict, BattleEnd);
    }

    internal void SendEnd()
    {
        var (plan, commands) = (Battle.plan, BattleCommands.Current);
        ShowGoldManager.Instance.CountPointsOnTheWay();
        // A new level or a new hero is celebrated after the victory.
        PlayerInfo.Instance.IsDelay = true;
        if (Battle.battleType is BattleType.PveInstance or BattleType.PveChaosInstance)
            WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.FinishBattle, IsLordAlive);
        commands.SendEnd(reply => OnFightOver(plan, commands.Read(reply)), _ => OnFightFail());
    }

    /// <summary>Whoever has something to say about the end of a story battle says it first.</summary>
    private void BattleEnd()
    {
        if (Battle.battleType == BattleType.PveInstance)
        {
            WQMsgDispatcher.FireMsg(SceneEvent.BATTLE_STATE_EVENT, (int)GuideBattleType.EndGame, IsLordAlive);
            GameMgr.Instance?.Run(WaitGuide());
        }
        else
        {
            SendEnd();
        }
    }

    private IEnumerator<Wait> WaitGuide()
    {
        yield return Wait.Until(static () => !GuideManager.Instance.IsGuiding());
        SendEnd();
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
        if (!isWin)
            Grieve();
        BattleEndWnd.Create().BattleEnd(isWin, data);
    }

    private void Grieve() => agentHeroList.FindAll(hero => !hero.IsDie()).ForEach(hero => ((AgentHero)hero).Controller.Grieve());

    private void OnFightFail()
    {
        PlayerInfo.Instance.IsDelay = false;
        WQDebug.Log("The battle could not be settled; back to town.");
        if (IsCurrent)
            Battle.OnQuitGame();
    }
}
