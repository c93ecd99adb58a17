/*
 * Numbers the forms from 1 to 19 without a gap. They aren't the ids of PvpPlayId, though names
 * recur: Arena is 1 here and 10110101 there.
 */
namespace Sixways.Rules;

/// <summary>The form of a play between camps.</summary>
public enum PvpPlayNum
{
    Arena = 1,
    Mirror = 2,
    MagicTower = 3,
    SSWheelBattle = 4,
    MSWheelBattle = 5,
    SMWheelBattle = 6,
    MMWheelBattle = 7,
    SxSWheelBattle = 8,
    MxMWheelBattle = 9,
    SBossWheelBattle = 10,
    MBossWheelBattle = 11,
    MBossSameTime = 12,
    SSWave = 13,
    MSWave = 14,
    SMWave = 15,
    MMWvae = 16,
    MMSocietyBattle = 17,
    MPeakGameScoreBattle = 18,
    CampTrial = 19,
}
