/*
 * Holds the costs, times and limits around world bosses and wild bosses, together with the costs
 * of red envelopes. All of it is read from `values` during construction. Some costs are CostInfo
 * lists and others plain integers, so code that charges them must treat the two kinds differently.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public List<CostInfo> worldBossAssistRefreshCost { get; } = values.Costs();
    public List<CostInfo> worldBossFastCoolingCost { get; } = values.Costs();
    public List<CostInfo> redEnvelopeMiddleCost { get; } = values.Costs();
    public List<CostInfo> redEnvelopeSeniorCost { get; } = values.Costs();
    public List<int> worldBossOpenRelation { get; } = values.Ints();
    public int worldBossFightCoolingTime { get; } = values.Int();
    public int worldBossRecentDamageTime { get; } = values.Int();
    public int worldBossShowDisTime { get; } = values.Int();
    public List<List<int>> worldBossOpenTime { get; } = values.IntLists();
    public int worldBossLastHurt { get; } = values.Int();
    public int worldBossBoxKeepTime { get; } = values.Int();
    public int worldBossOpenInvincibleTime { get; } = values.Int();
    public int wildBossFightCdTime { get; } = values.Int();
    public int wildBossOpenBoxCdTime { get; } = values.Int();
    public List<int> wildBossPeakPeriod { get; } = values.Ints();
    public int wildBossMaxBoxCount { get; } = values.Int();
    /// <summary>
    /// Plain integers, unlike the CostInfo lists above, so the value itself does not tell what is
    /// paid with.
    /// </summary>
    public List<int> wildBossMaxUnlockBoxCostMoney { get; } = values.Ints();
    public int wildBossOpenBoxMaxCost { get; } = values.Int();
    /// <summary>
    /// The ranges of an earlier settings object are the start value, or an empty list when there is
    /// none. The key is given by hand because it differs from the property's name.
    /// </summary>
    public List<WildBossRewardRangeConfig> wildBossRewardRangeList { get; } =
        values.WildBossRanges(before?.wildBossRewardRangeList ?? [], key: "wildBossRewardRange");
    public int wildBossRewardBoxTopPlayers { get; } = values.Int();
    public List<int> wildBossTop3Reward { get; } = values.Ints();
    public List<int> wildBossFightBossCdCosList { get; } = values.Ints();
    /// <summary>
    /// The one number of this group with a start value written beside it.
    /// </summary>
    public int dragonBallTransformCount { get; } = values.Int(3);
}
