namespace Sixways.Game.Battle;

// How a battle ends for the player, as the server has it.
public sealed partial class PvpBattleLogManager
{
    /// <summary>The refusal after which the result is shown at once, as it was computed.</summary>
    private const int ShowsResult = 6000;

    /// <summary>Whether the player has won the current battle. The server's verdict takes the place of the computed one.</summary>
    public bool IsWin => serverResult;

    /// <summary>The same as it was computed.</summary>
    public bool IsComputedWin => Battle!.IsAttackWin == (OwnCamp == PvpCampType.Attack);

    /// <summary>
    /// The camp through whose eyes the player sees the result: his own, or that of his guild. Of strangers it is the defender, and where
    /// many have fought the attackers.
    /// </summary>
    public PvpCampType OwnCamp => IsIn(PvpCampType.Attack) ? PvpCampType.Attack
        : IsIn(PvpCampType.Defend) || IsOfOwnGuild(PvpCampType.Defend) || !HasSeveralPlayers ? PvpCampType.Defend
        : PvpCampType.Attack;

    /// <summary>The player's own heroes have fought, on whichever side.</summary>
    public bool TookPart => IsIn(OwnCamp);

    public bool HasSeveralPlayers => (PvpPlayNum)Battle!.Play.PlayNum is PvpPlayNum.MSWheelBattle or PvpPlayNum.MMWheelBattle
        or PvpPlayNum.MxMWheelBattle or PvpPlayNum.MBossWheelBattle
        or PvpPlayNum.MBossSameTime or PvpPlayNum.MSWave or PvpPlayNum.MMWvae or PvpPlayNum.MMSocietyBattle
        or PvpPlayNum.MPeakGameScoreBattle;

    /// <summary>What the result shows as won.</summary>
    public JsonValue? Reward => GetResultReward() ?? mRewardJson;

    private bool IsIn(PvpCampType camp) => Battle!.Info.GetCampInfoList(camp).Any(team => team.Has(PlayerInfo.Instance.GpId));

    private bool IsOfOwnGuild(PvpCampType camp) =>
        SocietyManager.Instance.HasGuild && Battle!.Info.GetCamp(camp)?.SocietyInfo?.SocietyId == SocietyManager.Instance.SocietyId;

    private void OnSubmitBttleResult(PvpBattleManager battle)
    {
        serverResult = battle.IsWonBy(PlayerInfo.Instance.GpId, SocietyManager.Instance.SocietyId);
        mRewardJson = null;
        var isWar = (PvpPlayNum)battle.Play.PlayNum == PvpPlayNum.MMSocietyBattle;
        // An answer that comes when another battle has begun must not decide that one.
        Action<JsonValue> IfCurrent(Action<JsonValue> heard) => reply =>
        {
            if (Battle == battle)
                heard(reply);
        };
        var report = new SocketIOCommand(
            isWar ? NetProtocol.ON_SUBMIT_SOCIETY_RESULT : NetProtocol.ON_SUBMIT_BATTLE_RESULT,
            IfCurrent(isWar ? OnSubmitWarSuccess : OnSubmitSuccess),
            IfCurrent(OnSubmitFail))
        {
            ["battleId"] = battle.Info.BattleId,
        };
        if (isWar)
        {
            report["win"] = serverResult;
        }
        else
        {
            report["isWin"] = serverResult ? 1 : 0;
            report["id"] = battle.Info.ID;
            report["taskTime"] = battle.GetTaskTime();
            report["damageInfo"] = battle.Damage.ToJson();
        }
        report["flag"] = battle.Check;
        report["checkWin"] = PvpBattleManager.CheckWin(battle.Check, serverResult);
        report.Send();
    }

    private void OnSubmitWarSuccess(JsonValue reply)
    {
        if (UIManager.Find<SocietyWarCtrl>() is not null)
            GuildWarManager.Instance.Load();
        OnSubmitSuccess(reply);
    }

    private void OnSubmitSuccess(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_PVP_BATTLE_RESULT) is { } verdict && verdict.HasKey("isWin"))
            serverResult = verdict.GetInt("isWin") > 0;
        mRewardJson = GameUtil.GetServerJsonToData(reply, NetCall.ON_BAG_CHANGE)?
            .LastOrDefault(change => change.GetInt("cmd") == NetCall.ON_BAG_ADD)?["data"];
    }

    /// <summary>Codes that end the session lead to the gate by themselves.</summary>
    private void OnSubmitFail(JsonValue reply)
    {
        var status = reply[NetStatus.SC].GetInt();
        if (status == ShowsResult)
            SVSceneManager.WhenThere(static () => PvpScheduler.Instance?.View.OnEndGame());
        else if (status is < StatusCode.FirstLogout or > StatusCode.LastLogout)
            MainScene.Load();
    }
}
