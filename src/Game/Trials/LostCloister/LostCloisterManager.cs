using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>The lost cloister: the run, the waves' rows, and what the cloister earns while its lord is away.</summary>
public sealed class LostCloisterManager : FeatureManager<LostCloisterManager>
{
    private IReadOnlyList<EndlessCloisterWaveEntity> waves = [];
    private IReadOnlyList<EndlessCloisterDropEntity> tiers = [];

    /// <summary>The first wave of the income that the player has seen, 0 for none; null until the server has told of the run.</summary>
    private int? seenTier;

    /// <summary>Null until the server has told it.</summary>
    public LostCloisterData? Run { get; private set; }

    /// <summary>The ranking, best first, as last asked for.</summary>
    public JsonValue Board { get; private set; } = JsonValue.Array();

    public int WaveToFight => (BattleManager.Instance.endlessLv is > 0 and var chosen ? chosen : Run?.currWave ?? 0) + 1;

    public int HighWave => Run?.highWave ?? 0;

    public IReadOnlyList<EndlessCloisterDropEntity> Tiers => tiers;

    /// <summary>The income of the highest wave; null before the first one is passed.</summary>
    public EndlessCloisterDropEntity? Tier => CloisterIncome.TierOf(tiers, HighWave);

    /// <summary>The night has taken waves back, which a sweep wins again.</summary>
    public bool CanSweep =>
        Run is { } run && run.currWave < run.highWave && PlayerInfo.Instance.Level >= Settings.endlessCloisterSweepLevelLimit;

    /// <summary>A better income has been reached since the player last looked at it.</summary>
    public bool IsNewStage => Tier?.MinWave > seenTier;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    private bool IsAtTop => tiers.LastOrDefault()?.MaxWave < WaveToFight;

    private int WaitingRewards => CanRecvedFristReward()
        ? (GetMaxRewardWave() - GetNextRewardWave()) / Settings.cloisterFirstPassRewardLevel + 1
        : 0;

    private string OutlookOnChests => WaitingRewards > 1 ? LanguageTool.GetText("cloister_chests_wait", WaitingRewards)
        : LanguageTool.GetText(WaitingRewards == 1 ? "cloister_chest_waits" : "cloister_chest_ahead", GetNextRewardWave());

    public override void Init()
    {
        Clear();
        waves = Tables.Load<GameConfigEndlessCloisterWave>().Root;
        tiers = Tables.Load<GameConfigEndlessCloisterDrop>().Root;
    }

    public override void Clear() => (waves, tiers, Run, Board, seenTier) = ([], [], null, JsonValue.Array(), null);

    public void LoadInfo() => new SocketIOCommand(NetProtocol.LOST_CLOISTER_LOAD) { BlockType = BlockType.NoBlock }.Send();

    public void LoadRanking() =>
        new SocketIOCommand(NetProtocol.LOST_CLOISTER_RANKING) { ["page"] = 1, ["pageNum"] = 20 }.Send();

    public void Sweep() =>
        new SocketIOCommand(NetProtocol.LOST_CLOISTER_SWEEP, reply => Take(reply, NetCall.ON_LOST_CLOISTER_SWEEP, RecvLoadInfo)).Send();

    public void Collect() => new SocketIOCommand(
        NetProtocol.LOST_CLOISTER_HANGUP_REWARD, reply => Take(reply, NetCall.ON_LOST_CLOISTER_HANGUP_REWARD, UpdateRecvedWaves)).Send();

    public void TakeFirstPasses(int wave) => new SocketIOCommand(NetProtocol.LOST_CLOISTER_RECVED_WAVES_MAX) { ["wave"] = wave }.Send();

    public void SeeTier() => seenTier = Tier?.MinWave ?? 0;

    public EndlessCloisterWaveEntity? GetCurWaveEntity(int wave) => CloisterIncome.RowOf(Settings, waves, wave);

    public IReadOnlyList<RewardInfo> GetRewardInfoList(int wave) => CloisterIncome.OfWave(waves, wave);

    /// <summary>The next wave with a reward for reaching it once: the first that waits, or else the first ahead.</summary>
    public int GetNextRewardWave() => Settings.cloisterFirstPassRewardLevel is > 0 and var step
        ? Math.Min((Run?.recvedMaxWaves ?? 0) / step, HighWave / step) * step + step
        : 0;

    [Lights(WndType.LostCloister, SceneEvent.ON_LOST_CLOISTER_LOAD)]
    public bool CanRecvedFristReward() => GetNextRewardWave() is > 0 and var wave && wave <= HighWave;

    /// <summary>The last wave whose reward waits; 0 for none.</summary>
    public int GetMaxRewardWave() =>
        CanRecvedFristReward() ? HighWave / Settings.cloisterFirstPassRewardLevel * Settings.cloisterFirstPassRewardLevel : 0;

    /// <summary>So many rewards wait that they can be taken at once.</summary>
    public bool CanOneKeyGetReward() => WaitingRewards > 0 && WaitingRewards >= Settings.cloisterOneKeyGetRewardCount;

    /// <summary>The seconds for which the cloister has earned; it stops when its chests are full.</summary>
    public long IdleSeconds() => Run is null ? 0 : CloisterIncome.Seconds(Settings, Run.lastRecvProfitTime, ServerClock.Now);

    /// <summary>What has been earned so far of something that comes steadily.</summary>
    public long EarnedOf(EndlessCloisterDrop gain) =>
        CloisterIncome.Earned(Settings, gain, IdleSeconds(), Run?.BegunOf(gain.Type) ?? 0).Whole;

    /// <param name="showTip">A refusal is told in a toast.</param>
    public bool IsOpenTime(bool showTip)
    {
        var isClosed = CloisterIncome.IsClosed(Settings, ServerClock.Calendar);
        if (isClosed && showTip)
            WeakTipCtrl.Refuse(Refused.CloisterClosed);
        return !isClosed;
    }

    /// <summary>
    /// Goes to the next wave, unless it is the top or the cloister rests. The run is asked for first: who stands where may have changed
    /// since it was told.
    /// </summary>
    public void EnterBattle()
    {
        if (IsAtTop)
            WeakTipCtrl.CreateTip("cloister_reach_max_floor");
        else if (IsOpenTime(showTip: true))
            new SocketIOCommand(NetProtocol.LOST_CLOISTER_LOAD, _ => Open()) { BlockType = BlockType.BlockAndMask }.Send();

        void Open()
        {
            if (Run is { } run && GetCurWaveEntity(WaveToFight) is { } row)
                BattleManager.Instance.Open(PlanOf(run, row, WaveToFight));
        }
    }

    private static void Take(JsonValue reply, int item, Action<JsonValue> reader)
    {
        if (GameUtil.GetServerJsonToData(reply, item) is { } data)
            reader(data);
    }

    private BattlePlan PlanOf(LostCloisterData run, EndlessCloisterWaveEntity row, int wave) => BattlePlan.Endless(row, wave - 1) with
    {
        Title = LanguageTool.GetText("endless_title", wave),
        Team = run.battleArray,
        TowerAngers = run.energyArray,
        BeginsAngry = run.TadayFirstOpen(),
        SavedMonsters = run.monsterInfoList,
        Cards = run.buffInfo,
        // The night may take waves back before the player begins.
        StartFields = [("wave", wave)],
        Again = EnterBattle,
        Next = EnterBattle,
        IsRecord = wave > HighWave,
        Outlook = () => OutlookOnChests
            + (run.monsterInfoList.Count is > 0 and var left ? " " + LanguageTool.GetText("cloister_stay", left) : ""),
        Page = new((int)WndType.LostCloister),
    };

    [Push(NetCall.ON_LOST_CLOISTER_LOAD, NetCall.ON_LOST_CLOISTER_BATTLE_RESULT, Member = NetStatus.DATA)]
    private void RecvLoadInfo(JsonValue data)
    {
        Run ??= new();
        Run.SetInfo(data);
        if (seenTier is null)
            SeeTier();
        WQMsgDispatcher.FireMsg(SceneEvent.ON_LOST_CLOISTER_LOAD);
    }

    [Push(NetCall.ON_LOST_CLOISTER_RANKING, Member = NetStatus.DATA)]
    private void UpdateRankingInfo(JsonValue data)
    {
        Run?.SetInfo(data);
        Board = data["rankInfo"];
    }

    [Push(NetCall.ON_LOST_CLOISTER_RECVEDWAVES, Member = NetStatus.DATA)]
    private void UpdateRecvedWaves(JsonValue data) => Run?.Update(data);
}
