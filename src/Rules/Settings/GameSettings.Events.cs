/*
 * Gathers the prices, counts and scores of timed events: turntables, lotteries, wishes, boxes and
 * the two treasure hunts. Everything is read from `values` during construction, and the two
 * dictionaries also take those of an earlier settings object as their start. The hunt settings at
 * the end reach the rules through HuntKind, which turns them into HuntPrices.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public List<int> activityPanelTabIndex { get; } = values.Ints();
    public int operateEventRankMinScore_2001 { get; } = values.Int(1);
    public int operateEventRankMinScore_2002 { get; } = values.Int(1);
    public int turntableRefreshTime { get; } = values.Int();
    public Dictionary<int, int> promotionGiftIcon { get; } = values.GiftIcons(before?.promotionGiftIcon ?? []);
    public List<CostInfo> seniorTurntableTenCost { get; } = values.Costs();
    public List<CostInfo> seniorTurntableOneCost { get; } = values.Costs();
    public List<CostInfo> normalTurntableTenCost { get; } = values.Costs();
    public List<CostInfo> normalTurntableOneCost { get; } = values.Costs();
    public List<CostInfo> turntableRefreshCost { get; } = values.Costs();
    /// <summary>
    /// The key names an activity number and not the property, so the two can only be matched here.
    /// </summary>
    public List<int> callActivityList { get; } = values.Ints(key: "act_504_cfg");
    public Dictionary<int, int> happyLotteryRewardCount { get; } = values.LevelCounts(before?.happyLotteryRewardCount ?? []);
    public List<CostInfo> happyLotterySingleCost { get; } = values.Costs();
    public float happyLotteryAllCostRate { get; } = values.Float();
    public int happyLotteryPartakeRewardCount { get; } = values.Int();
    public List<int> happyLotteryGridCount { get; } = values.Ints();
    public List<CostInfo> pandoraBoxComposeCost { get; } = values.Costs();
    public List<int> pandoraBoxFastTimeInfo { get; } = values.Ints();
    public List<CostInfo> timeLimitDesireCost1 { get; } = values.Costs();
    public List<CostInfo> timeLimitDesireCost10 { get; } = values.Costs();
    /// <summary>
    /// Wish prices come in three sets: without a suffix, with _2 and with _3. In each set this
    /// price is read under wishCoinCost plus the suffix, so property and key must carry the same
    /// suffix.
    /// </summary>
    public List<CostInfo> addPrayTimesCost { get; } = values.Costs(key: "wishCoinCost");
    public List<CostInfo> timeLimitDesireCost1_2 { get; } = values.Costs();
    public List<CostInfo> timeLimitDesireCost10_2 { get; } = values.Costs();
    public List<CostInfo> addPrayTimesCost_2 { get; } = values.Costs(key: "wishCoinCost_2");
    public List<CostInfo> timeLimitDesireCost1_3 { get; } = values.Costs();
    public List<CostInfo> timeLimitDesireCost10_3 { get; } = values.Costs();
    public List<CostInfo> addPrayTimesCost_3 { get; } = values.Costs(key: "wishCoinCost_3");
    public List<CostInfo> pandoraSeniorCost { get; } = values.Costs();
    /// <summary>
    /// HuntKind.Treasure takes the first entry as the price of one draw, although the type is
    /// RewardInfo. Further entries are ignored there, and an empty list gives a null price, which
    /// means that there is no hunt.
    /// </summary>
    public List<RewardInfo> treasurehuntCount1 { get; } = values.Rewards(key: "treasurehunt_count1");
    /// <summary>
    /// Its first entry becomes HuntPrices.Ten. It is set apart from the single price, so it need
    /// not be ten times as much.
    /// </summary>
    public List<RewardInfo> treasurehuntCount10 { get; } = values.Rewards(key: "treasurehunt_count10");
    /// <summary>
    /// Becomes HuntPrices.Points, which each draw adds to the score: at the start value, ten draws
    /// add 10 x 10 = 100.
    /// </summary>
    public int treasurehuntIntegral { get; } = values.Int(start: 10, key: "treasurehunt_integral");
    /// <summary>
    /// HuntKind.Souls reads this and the two settings below just as HuntKind.Treasure reads the
    /// three above, so a change in meaning has to be made to both sets.
    /// </summary>
    public List<RewardInfo> treasurehunt2Count1 { get; } = values.Rewards(key: "treasurehunt2_count1");
    public List<RewardInfo> treasurehunt2Count10 { get; } = values.Rewards(key: "treasurehunt2_count10");
    public int treasurehunt2Integral { get; } = values.Int(start: 10, key: "treasurehunt2_integral");
}
