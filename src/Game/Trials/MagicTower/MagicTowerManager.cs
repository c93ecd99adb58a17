using static BaseEntity.Types;

namespace Sixways.Game.Trials;

public enum MagicTowerState { None, Challenge, ChooseBuff }

/// <summary>The magic tower: its storeys, how far the player has climbed, and the blessings that came with it.</summary>
public sealed class MagicTowerManager : FeatureManager<MagicTowerManager>
{
    /// <summary>What the tower can bless; told also while it is nothing yet.</summary>
    private static readonly AttributeType[] fixedBuffs =
    [
        AttributeType.Defence, AttributeType.Dodge, AttributeType.Hit, AttributeType.Crit, AttributeType.Tenacity, AttributeType.SkillRate,
        AttributeType.MaxHpPer, AttributeType.AttackPer,
    ];

    private readonly Dictionary<int, int> storeyInfosDic = [];
    private readonly SortedDictionary<AttributeType, float> buffProp = [];
    private readonly HashSet<int> firstWinRecvInfo = [];
    private OrderedDictionary<int, List<MagicTowerEntity>> mMagicTowerDic = [];
    private OrderedDictionary<int, MagicTowerBuffEntity> mMagicTowerBuffDic = [];
    private int magicTowerResetCount;

    /// <summary>The storey to challenge next; above the top one once all are passed.</summary>
    public int curStorey { get; private set; } = 1;

    /// <summary>The stars of this climb.</summary>
    public int curStars { get; private set; }

    /// <summary>Those that can still be spent.</summary>
    public int stars { get; private set; }

    /// <summary>The highest storey that has been passed.</summary>
    public int maxStorey { get; private set; }

    /// <summary>A sweep leads up to this one.</summary>
    public int fullStarStorey { get; private set; }

    public MagicTowerState status { get; private set; }

    /// <summary>The blessings that are offered, storey by storey.</summary>
    public IReadOnlyList<StoreyChooseBuff> chooseBuff { get; private set; } = [];

    public IReadOnlyDictionary<AttributeType, float> Blessings => buffProp;

    public int MagicTowerMaxStoreCount => mMagicTowerDic.Count;

    public bool IsAtTop => curStorey > MagicTowerMaxStoreCount;

    /// <summary>What wins the next storey; at the top that of the last one.</summary>
    public string Goal =>
        LanguageTool.GetText(
            $"magic_tower_pass_condition_{GetMagicTowerConfigList(Math.Min(curStorey, MagicTowerMaxStoreCount))[0].Condition}");

    public bool CanSweep => curStorey <= fullStarStorey;

    /// <summary>What the blessings cost, the small ones first.</summary>
    public IReadOnlyList<int> BuffCostList => [.. mMagicTowerBuffDic.Values.Select(row => row.StarCost).Distinct()];

    public bool IsHighEnoughToReset => maxStorey >= GlobalConfig.Instance.magicTowerResetLayerLimit;

    public int ResetsLeft => GlobalConfig.Instance.magicTowerDefaultResetCount - magicTowerResetCount;

    public override void Init()
    {
        Clear();
        mMagicTowerDic = Tables.Load<GameConfigMagicTower>().Root.Grouped(row => row.Storey);
        mMagicTowerBuffDic = Tables.Load<GameConfigMagicTowerBuff>().Root.Unique(row => row.Id);
    }

    public override void Clear()
    {
        (mMagicTowerDic, mMagicTowerBuffDic) = ([], []);
        (curStorey, curStars, stars, maxStorey, fullStarStorey, status) = (1, 0, 0, 0, 0, MagicTowerState.None);
        (chooseBuff, magicTowerResetCount) = ([], 0);
        storeyInfosDic.Clear();
        buffProp.Clear();
        firstWinRecvInfo.Clear();
    }

    /// <summary>The three difficulties of a storey, the easiest first.</summary>
    public IReadOnlyList<MagicTowerEntity> GetMagicTowerConfigList(int storey) => mMagicTowerDic.GetValueOrDefault(storey) ?? [];

    /// <summary>Null for a storey that was never passed.</summary>
    public int? StarsOf(int storey) => storeyInfosDic.TryGetValue(storey, out var won) ? won : null;

    public bool IsBoxTaken(int storey) => firstWinRecvInfo.Contains(storey);

    /// <summary>The lowest storey of this climb whose box waits; 0 without one.</summary>
    public int GetRewardBoxStorey() => mMagicTowerDic.Keys.FirstOrDefault(HasBox);

    public bool HasBox(int storey) =>
        storey < curStorey && !IsBoxTaken(storey) && GetMagicTowerConfigList(storey) is [{ BoxRewardInfo.Count: > 0 }, ..];

    public void MagicTowerChallenge(int storey, int level) =>
        new SocketIOCommand(NetProtocol.MAGIC_TOWER_CHALLENGE)
        {
            BlockType = BlockType.BlockAndMask, ["storey"] = storey, ["level"] = level
        }.Send();

    public void MagicTowerSweep() => new SocketIOCommand(NetProtocol.MAGIC_TOWER_SWEEP).Send();

    public void MagicTowerReset() => new SocketIOCommand(NetProtocol.MAGIC_TOWER_RESET).Send();

    /// <param name="choices">A blessing for each storey; 0 keeps the stars.</param>
    public void MagicTowerChooseBuff(params (int Storey, int Buff)[] choices) => new SocketIOCommand(NetProtocol.MAGIC_TOWER_CHOOSE_BUFF)
    {
        ["buffInfos"] = JsonValue.Array(choices.Select(choice => new JsonValue { ["storey"] = choice.Storey, ["buffId"] = choice.Buff })),
    }.Send();

    public void TakeBox(int storey) => new SocketIOCommand(NetProtocol.MAGIC_TOWER_REWARD_BOX) { ["storey"] = storey }.Send();

    [Reads("magicTowerInfo")]
    private void UpdataMagicTowerInfos(JsonValue state)
    {
        (curStorey, curStars, stars) = (state.GetInt("curStorey", 1), state.GetInt("curStars"), state.GetInt("stars"));
        (maxStorey, fullStarStorey, status) =
            (state.GetInt("maxStorey"), state.GetInt("fullStarStorey"), (MagicTowerState)state.GetInt("status"));
        storeyInfosDic.Clear();
        foreach (var (storey, won) in state["storeyInfo"].Members)
            storeyInfosDic[int.Parse(storey)] = won.GetInt();
        buffProp.Clear();
        Array.ForEach(fixedBuffs, attribute => buffProp[attribute] = 0);
        foreach (var gain in state["buffProp"])
            buffProp[(AttributeType)gain.GetInt("attr")] = gain.GetFloat("value");
        chooseBuff = [.. state["chooseBuff"].Select(offer => new StoreyChooseBuff(offer.GetInt("storey"),
            [.. offer["buffs"].Select(id => mMagicTowerBuffDic.GetValueOrDefault(id.GetInt())).OfType<MagicTowerBuffEntity>()
                .OrderBy(row => row.StarCost)]))];
        firstWinRecvInfo.Clear();
        firstWinRecvInfo.UnionWith(state["firstWinRecvInfo"].Select(storey => storey.GetInt()));
    }

    [Reads("magicTowerResetCount")]
    private void UpdataMagicTowerResetCount(JsonValue count) => magicTowerResetCount = count.GetInt();

    [Lights(WndType.MagicTower)]
    private bool ShowRed() => ResetsLeft > 0;
}

/// <summary>The blessings that a storey offers, the cheapest first.</summary>
public sealed record StoreyChooseBuff(int Storey, IReadOnlyList<MagicTowerBuffEntity> Buffs);
