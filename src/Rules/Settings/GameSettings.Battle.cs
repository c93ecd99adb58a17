/*
 * Supplies combat with its ratios, ranges, speeds and bar limits. Each property is filled once
 * from `values` during construction and does not depend on any other. No value of an earlier
 * settings object is passed on here, so a start value is either the constant in the line or left
 * to the reader.
 */
namespace Sixways.Rules;

public partial class GameSettings
{
    public float helpHeroAttack { get; } = values.Float(10000);
    public int skillTrigger { get; } = values.Int();
    public int cirtRatioPve { get; } = values.Int(1000);
    public float guideHeroMoveSpeed { get; } = values.Float();
    public float mainHeroDyingRatio { get; } = values.Float();
    public float boosHpBarLimit { get; } = values.Float();
    public float worldBoosHpBarLimit { get; } = values.Float();
    public float pveAssistHeroOpenTime { get; } = values.Float();
    public float pveAttackRangeHeight { get; } = values.Float();
    public int pveInstanceContinueAnger { get; } = values.Int();
    public List<int> pveChapterMonsterRatio { get; } = values.Ints();
    public List<int> pveWorldBossRatio { get; } = values.Ints();
    public int attackSpeedRatio { get; } = values.Int(2);
    public int hitRatio { get; } = values.Int();
    public int avoidHarmRatio { get; } = values.Int(3000);
    public int cirtRatio { get; } = values.Int();
    /// <summary>
    /// Starts at a fraction, while avoidHarmRatio starts at 3000 and attackSpeedRatio at 2, so do
    /// not assume one scale for all ratios.
    /// </summary>
    public float forceHurtRatio { get; } = values.Float(0.05f);
    public int pvpStanceRange { get; } = values.Int();
}
