/*
 * Holds the settings of the summit contest: betting, line-ups, banned heroes and the score match
 * with its daily fights. All are read from `values` during construction, and two of the score
 * match numbers can start from an earlier settings object.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public List<int> summitBetNumRange { get; } = values.Ints();
    public int summitScoreMatchDailyBuyCount { get; } = values.Int();
    public List<CostInfo> scoreMatchFightCost { get; } = values.Costs();
    public int scoreArenaShowRed { get; } = values.Int(1);
    /// <summary>
    /// This range and the two below stay text, unlike summitBetNumRange, so their users have to
    /// parse them.
    /// </summary>
    public string summitBetTimeRange { get; } = values.Text();
    public string summitEmbattleTimeRange { get; } = values.Text();
    public string summitBanHeroInvalidTimeRange { get; } = values.Text();
    public int scoreMatchOpen { get; } = values.Int();
    public List<CostInfo> summitScoreMatchBuyFightCountCost { get; } = values.Costs();
    public int summitScoreMatchDailyFightCount { get; } = values.Int();
    /// <summary>
    /// This and the setting below start at 3 only if no earlier object supplies a value.
    /// </summary>
    public int summitScoreMatchRefreshCd { get; } = values.Int(before?.summitScoreMatchRefreshCd ?? 3);
    public int summitScoreMatchFightCountTip { get; } = values.Int(before?.summitScoreMatchFightCountTip ?? 3);
}
