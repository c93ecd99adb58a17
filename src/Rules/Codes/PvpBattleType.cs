namespace Sixways.Rules;

/// <summary>How the rounds of a battle between camps make a winner.</summary>
public enum PvpBattleType
{
    Pvp = 1,
    PvpLineup = 2,
    PveWave = 3,
    PvpBO = 4,
    PvpAllWin = 5,
}
