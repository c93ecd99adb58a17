/*
 * Holds the settings for resetting talents and for the power of the lord, read once from `values`
 * during construction.
 */
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public List<CostInfo> talentResetCostList { get; } = values.Costs(key: "talentResetCost");
    public int talentDefaultPoint { get; } = values.Int(10);
    /// <summary>
    /// Read as a whole number and then widened to float, so no fraction comes through here, and
    /// numbers above 16,777,216 may be rounded.
    /// </summary>
    public float LordPowerParam1 { get; } = values.Int();
    /// <summary>
    /// The key differs from the property only in its small first letter.
    /// </summary>
    public List<CostInfo> LordPowerStarUpCost1 { get; } = values.Costs(key: "lordPowerStarUpCost1");
    public List<CostInfo> LordPowerStarUpCost2 { get; } = values.Costs(key: "lordPowerStarUpCost2");
    public int lordPowerMaxQuality { get; } = values.Int(5);
}
