namespace Sixways.Game.Battle;

/// <summary>Plays a computed battle, one entry of its queue with each tick.</summary>
public sealed class PvpViewBattleManager(PvpScheduler scheduler)
{
    private readonly Queue<PvpRoundFrame> roundQueue = [];
    private bool isShowResult;
    private float curUseTime;

    /// <summary>The replay waits, as for the heads of the two teams that meet.</summary>
    public bool GameStop { get; set; }

    public void RePlay(IEnumerable<PvpRoundFrame> queue)
    {
        roundQueue.Clear();
        foreach (var entry in queue)
            roundQueue.Enqueue(entry);
        (isShowResult, GameStop, curUseTime) = (false, false, 0);
    }

    public void OnUpdate()
    {
        if (GameStop)
            return;
        if (!roundQueue.TryDequeue(out var entry))
        {
            ShowResult();
            return;
        }
        entry.ActionFrameList.ForEach(Announce);
        curUseTime += scheduler.Battle.Field.FrameTime;
        WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_LEFT_TIME, curUseTime);
    }

    /// <summary>Skips what is left.</summary>
    public void OnEndGame()
    {
        roundQueue.Clear();
        ShowResult();
    }

    private static void Announce(PvpRoundFrameAction action)
    {
        if (action.FrameActionState == PvpFrameActionState.ShowBattleCampInfo)
            WQMsgDispatcher.FireMsg(SceneEvent.SHOW_BATTLE_CAMP_PLAYER, action.AttackPlayerInfo!, action.DefendPlayerInfo!);
        else if (action.FrameActionState == PvpFrameActionState.ShowKillTip)
            WQMsgDispatcher.FireMsg(SceneEvent.SHOW_KILL_TIP, action.AttackShowTipInfo!, action.DefendShowTipInfo!);
    }

    private void ShowResult()
    {
        if (isShowResult)
            return;
        isShowResult = true;
        scheduler.OnShowResult();
    }
}
