namespace Sixways.Game.Welfare;

/// <summary>The growth feast: plates raise its level, every level has gifts, and some of them ask for diamonds bought.</summary>
public sealed class GrowthFeastManager : FeatureManager<GrowthFeastManager>
{
    private const int LevelsPerPage = 7;

    private readonly Dictionary<int, HashSet<int>> growthFeastRecvInfo = [];
    private OrderedDictionary<int, List<GrowthFeastEntity>> mFeastDict = [], mFeastDictTarget = [];
    private IReadOnlyList<FeatLevelEntity> mFeatLevelList = [];

    public int featLevel { get; private set; }

    public override void Init()
    {
        Clear();
        var rows = Tables.Load<GameConfigGrowthFeast>().Root;
        (mFeastDict, mFeastDictTarget) = (rows.Grouped(row => row.Level), rows.Grouped(row => row.Target));
        mFeatLevelList = Tables.Load<GameConfigFeatLevel>().Root;
    }

    public override void Clear()
    {
        featLevel = 0;
        growthFeastRecvInfo.Clear();
    }

    /// <summary>The plates that the next level costs; 0 at the top.</summary>
    public long GetFeastUpValue() => mFeatLevelList.At(featLevel)?.CostFeatNum ?? 0;

    public IReadOnlyDictionary<int, List<GrowthFeastEntity>> GetFeastDict() => mFeastDict;

    /// <summary>The rows of the seven levels on a page, counted from 0.</summary>
    public IReadOnlyList<List<GrowthFeastEntity>> GetFeastDict(int page) =>
        [.. mFeastDict.Values.Skip(page * LevelsPerPage).Take(LevelsPerPage)];

    /// <summary>What gives nothing counts as taken.</summary>
    public bool IsFeastRewardRecv(GrowthFeastEntity? row) =>
        row == null || row.RewardInfo.Count == 0 || growthFeastRecvInfo.GetValueOrDefault(row.Level)?.Contains(row.Target) == true;

    public bool IsFeastRewardReady(GrowthFeastEntity row) =>
        row.Level <= featLevel && (row.Target == 0 || IsRecharge(row.Target)) && !IsFeastRewardRecv(row);

    public static void Take(GrowthFeastEntity plate) =>
        new SocketIOCommand(NetProtocol.FEAST_GET_REWARD) { ["level"] = plate.Level, ["target"] = plate.Target }.Send();

    /// <summary>The diamonds that the player has ever bought.</summary>
    public long GetRechargeNum() => TaskManager.Instance.GetAchieveTaskInfoOfTaskId(TaskManager.RECHARGE_ID).operateValue;

    public bool IsRecharge(int target) => GetRechargeNum() >= target;

    /// <summary>How many gifts of the levels reached so far this sum would open at once.</summary>
    public int GetUnlockGetItemNum(int target) =>
        (mFeastDictTarget.GetValueOrDefault(target) ?? []).TakeWhile(row => row.Level <= featLevel).Sum(row => row.RewardInfo.Count);

    [Lights(WndType.GrowFeast)]
    public bool IsGrowFeastRed() =>
        (GetFeastUpValue() is > 0 and var cost && KnapsackManager.Instance.GetItemNum(KnapsackType.Feast) >= cost)
            || mFeastDict.Values.Any(level => level.Exists(IsFeastRewardReady));

    [Reads("featLevel")]
    private void ReadLevel(JsonValue level) => featLevel = level.GetInt();

    [Reads("growthFeastRecvInfo")]
    private void ReadTaken(JsonValue gifts)
    {
        foreach (var taken in gifts)
        {
            // A level and a target, such as 3-100.
            if (taken.GetString().Split('-') is not [var level, var target] || !int.TryParse(level, out var atLevel)
                || !int.TryParse(target, out var sum))
                WQDebug.LogError($"[GrowthFeastManager] No feast reward: {taken}");
            else if (!growthFeastRecvInfo.TryAdd(atLevel, [sum]))
                growthFeastRecvInfo[atLevel].Add(sum);
        }
    }
}
