/*
 * Holds the settings of the player's own account: buying stamina and coins, the length and price
 * of a name, the choices of the naming guide, and account rewards. All are read from `values`
 * during construction. The coin formulas are not worked out here; only their parameters are kept.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public List<int> weakGuideMainLineTask { get; } = values.Ints();
    public List<CostInfo> buyPpReward { get; } = values.Costs();
    public List<int> buyPpCost { get; } = values.Ints();
    public int autoRecoverSpeedInfo_10010 { get; } = values.Int(30);
    public int changePlayerNameMoneyCost { get; } = values.Int(100);
    public int playerNameMaxLength { get; } = values.Int(14);
    /// <summary>
    /// The lower bound of a pair with playerNameMaxLength, read separately; the start values allow
    /// 6 to 14.
    /// </summary>
    public int playerNameMinLength { get; } = values.Int(6);
    public int buyCoinCostParam1 { get; } = values.Int();
    public List<int> buyGoldCost { get; } = values.Ints();
    public int buyCoinCostParam2 { get; } = values.Int();
    public int buyCoinRewardParam1 { get; } = values.Int();
    /// <summary>
    /// The only one of the five coin parameters that can hold a fraction, so arithmetic with it
    /// runs in floating point.
    /// </summary>
    public float buyCoinRewardParam2 { get; } = values.Float();
    public int buyCoinRewardParam3 { get; } = values.Int();
    /// <summary>
    /// An OrderedDictionary keeps the windows in the order in which they were added, which a plain
    /// Dictionary does not promise.
    /// </summary>
    public OrderedDictionary<int, PhysicPowerTimeInfo> dailyTaskPhysicPowerTimeConfig { get; } =
        values.StaminaWindows(before?.dailyTaskPhysicPowerTimeConfig ?? []);
    public List<List<int>> guideChangeNameChoices { get; } = values.IntLists();
    public List<List<int>> guideChangeNameResult { get; } = values.IntLists();
    public List<RewardInfo> accountReward_1 { get; } = values.Rewards();
    public List<RewardInfo> accountReward_2 { get; } = values.Rewards();
    public List<RewardInfo> accountReward_3 { get; } = values.Rewards();
}
