namespace Sixways.Rules;

/// <summary>Whoever keeps a storey of the magic tower: stronger at each difficulty, weaker by what the player's guild knows.</summary>
public static class TowerHosts
{
    private static readonly double[] strengths = [1, 1.15, 1.3];

    /// <param name="level">The difficulty, from 1.</param>
    /// <param name="studied">The per cent of <see cref="societyTechnologyProp.strongEnemyAttack"/>.</param>
    public static double StrengthAt(int level, float studied) => strengths[level - 1] * (1 - studied / 100);
}
