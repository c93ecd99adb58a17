/*
 * Fills its settings during construction, with the property name as the table key unless another
 * is passed. Plain numbers default to 0 and lists to empty; some numbers name another default, and
 * a few have a start value that counts only while there is no table at all. JSON of the wrong
 * shape stops the construction of GameSettings, so one bad list here fails the whole load.
 */
using Sixways.Protocol;
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    /// <summary>
    /// A missing key leaves this true; a present one must parse to a number above 0, so 0, -1 or
    /// unreadable text turns it off.
    /// </summary>
    public bool isChaosStoryBtnOpen { get; } = values.Flag(true);
    public int chaosStoryOpenCondition { get; } = values.Int(110509);
    public List<CostInfo> chaoticBuyCountCost { get; } = values.Costs();
    public int chaoticBuyCountLimit { get; } = values.Int();
    public int chaoticEnergyMaxNum { get; } = values.Int();
    /// <summary>
    /// The setter is there for ResetSwitches, which puts the value back to 1 after construction.
    /// </summary>
    public int chaosStorySwitch { get; private set; } = values.Int(1);
    /// <summary>
    /// Gives 2 only when there is no table; a loaded table without this key gives 0, because no
    /// fallback is named.
    /// </summary>
    public int starChapterInterval { get; } = values.Int(start: 2);
    public int endlessOnHookEarningsFingerTime { get; } = values.Int();
    public List<List<int>> lostCloisterRewardTime { get; } = values.IntLists();
    public int endlessCloisterSweepLevelLimit { get; } = values.Int();
    public List<Coordinate> endlessTowerPositions { get; } = values.Positions(key: "pveEndlessTowerPositions");
    public int limitCloisterWave { get; } = values.Int();
    public int endlessActionTime { get; } = values.Int();
    public int endlessCloisterMonsterCountLimit { get; } = values.Int();
    public int endlessCloisterMaxHookTime { get; } = values.Int();
    public int endlessCloisterShowHookTime { get; } = values.Int();
    /// <summary>
    /// This key differs from the property in more than its case, so renaming either one must leave
    /// the other's spelling alone.
    /// </summary>
    public int endlessCloisterMinHookTime { get; } = values.Int(key: "endlessCloisterHookGetRewardTime");
    public List<int> endlessCloisterShowHookMonster { get; } = values.Ints();
    public int endlessTowerId { get; } = values.Int();
    public int endlessBuffCardDropRatio { get; } = values.Int();
    public int cloisterFirstPassRewardLevel { get; } = values.Int();
    public int cloisterOneKeyGetRewardCount { get; } = values.Int();
    public List<RewardInfo> cloisterFirstPassReward { get; } = values.Rewards();
    public int endlessHpRatio { get; } = values.Int();
    public List<int> endlessCloisterCdArea { get; } = values.Ints();
    public int magicTowerDefaultResetCount { get; } = values.Int(1);
    public int trialLandMeanRatio { get; } = values.Int();
    public int magicTowerResetLayerLimit { get; } = values.Int();
    public List<int> trialHeroActiveCost { get; } = values.Ints();
    public List<int> trialHeroActiveParams { get; } = values.Ints();
    public List<int> createMonsterRandomTime { get; } = values.Ints();
    public int autoRecoverSpeedInfo_10043 { get; } = values.Int();
    public int heroTrialRedDot { get; } = values.Int();
    public int heroTrialAutoFightOpen { get; } = values.Int();
    public int randomCheckpointUpperLimitEnergy { get; } = values.Int();
    public int randomCheckpointBuyCount { get; } = values.Int();
    public List<JsonValue> randomCheckpointEnergyPlan { get; } = values.Objects();
    public List<JsonValue> randomCheckpointTask { get; } = values.Objects();
    /// <summary>
    /// The table's text must be an array, of which only the first object is kept; an empty array or
    /// a missing key gives an empty object, not null.
    /// </summary>
    public JsonValue randomCheckpointRefreshCost { get; } = values.FirstObject();
    public JsonValue randomCheckpointRefreshConsumption { get; } = values.FirstObject();
    public JsonValue randomCheckpointEnergyCost { get; } = values.FirstObject();
    public List<int> starConditionRefreshCost { get; } = values.Ints();
    public int starConditionRefreshMaxCount { get; } = values.Int(start: 10);
    public int timeTempleMaxBattleCount { get; } = values.Int(start: 30);
    public int timeCultivationDailyRefreshCount { get; } = values.Int(start: 5);
    public List<int> timeCultivationRefreshCostMoney { get; } = values.Ints();
    public int timeCultivationMaxCount { get; } = values.Int(start: 3);

    /// <summary>
    /// The number of activations already made is the zero-based index into the price list: 0 asks
    /// for the first price, 1 for the second.
    /// </summary>
    public int GetHeroTrialActivationCost(int activationsMade) => trialHeroActiveCost.AtOrLast(activationsMade);
}
