namespace Sixways.Game.Battle;

/// <summary>
/// The battles between camps: takes their documents, has them computed, reports how they have ended, and keeps what their results show.
/// </summary>
public sealed partial class PvpBattleLogManager : FeatureManager<PvpBattleLogManager>
{
    private readonly Dictionary<string, JsonValue> battleResultReward = [];
    private JsonValue? mRewardJson;
    private bool serverResult;

    /// <summary>The battle that was computed last, with its course and its damage.</summary>
    public PvpBattleManager? Battle { get; private set; }

    public override void Init()
    {
        Clear();
        NetReceiveManager.Instance.AddHandler(NetCall.ON_BATTLE_END_REWARD, AddResultReward);
        Rows = new PvpTables(Tables.Source, SkillManager.Instance.Rows, ModelAnimatorManager.Instance.Clips);
        battleTotalFunctionDic = Tables.Load<GameConfigBattleTotalFunction>().Root.LastWins(row => row.Id);
    }

    public override void Clear()
    {
        NetReceiveManager.Instance.RemoveHandler(NetCall.ON_BATTLE_END_REWARD);
        (Rows, Battle, battleTotalFunctionDic, serverResult) = (null, null, [], false);
        ClearBattleResultReward();
        teamInfo.Clear();
    }

    public PvpBattleInfo? GetPvpBattleInfo() => Battle?.Info;

    /// <summary>What the server has promised for the current battle, apart from the reply to its report.</summary>
    public JsonValue? GetResultReward() => battleResultReward.GetValueOrDefault(Battle?.Info.BattleId ?? "");

    /// <summary>For result screens as they close.</summary>
    public void ClearBattleResultReward()
    {
        battleResultReward.Clear();
        mRewardJson = null;
    }

    /// <summary>The damage of a player's heroes in the current battle.</summary>
    public long GetPlayerDamage(string gpId) => Battle?.Damage.Of(gpId) ?? 0;

    /// <summary>Shows a stored battle, from whatever screen. It is neither reported nor rewarded, and leads back to that screen.</summary>
    public void Replay(JsonValue document)
    {
        var video = JsonValue.Parse(document.ToJson());
        video["isVideo"] = 1;
        OnPvpBattleInfo(video);
    }

    /// <summary>For the skill editor: two teams that wait for what they are told to cast.</summary>
    public PvpBattleManager BeginRehearsal(JsonValue document, PvpField field)
    {
        Battle = Make(document, field);
        Battle.BeginRehearsal();
        return Battle;
    }

    private PvpBattleManager Make(JsonValue document, PvpField field) =>
        new(new(document, GetPvpBattleFunctionEntity), Rows!, field) { DrawTrace = WQDebug.EnableDebug ? WQDebug.LogCG : null };

    /// <summary>A tower battle's start comes with the same code, but names no play.</summary>
    [Push(NetCall.ON_LOAD_PVP_BATTLE_INFO, NetCall.ON_ARENA_LOG, Member = "data")]
    private void OnPvpBattleInfo(JsonValue document)
    {
        if (GetPvpBattleFunctionEntity(document.GetInt("id")) is not { } play)
            return;
        GameServerLogin.KeepForDevelopers("PvpBattleLog", document);
        LeaveAnother();
        Battle = Make(document, Rows!.FieldOf(play));
        Battle.OnStart();
        if (!Battle.Info.IsVideo)
            OnSubmitBttleResult(Battle);
        SVSceneManager.GetInstance().LoadScene(new PvpBattleScene(play));
    }

    /// <summary>The server may call the player from one battle, or from its result, into the next.</summary>
    private static void LeaveAnother()
    {
        if (!BattleManager.Instance.IsOnBattle)
            return;
        if (PvpBattleController.Instance is { } screen)
            UIManager.GetInstance().CloseDownWith(screen);
        FightWnd.Instance?.Clear(isForNext: true);
        BattleManager.Instance.Leave();
    }

    /// <summary>A team's reward goes before a single player's.</summary>
    private void AddResultReward(JsonValue item)
    {
        var data = item["data"];
        if ((data.HasKey("teamRewardInfo") ? data["teamRewardInfo"] : data["rewardInfo"]) is { } reward && !reward.IsNull())
            battleResultReward[data.GetString("battleId")] = reward;
    }
}
