namespace Sixways.Rules;

/// <summary>Which camps field their lord.</summary>
public enum EnterMainHero
{
    MineInEnemyIn = 1,
    MineOutEnemyOut = 2,
    MineInEnemyOut = 3,
    MineOutEnemyIn = 4,
}
