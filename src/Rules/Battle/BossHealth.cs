namespace Sixways.Rules;

/// <summary>The hit points of a boss that comes back stronger: they grow with the square of his level.</summary>
public static class BossHealth
{
    public static long At(GameSettings settings, long atFirst, int level) =>
        settings.pveWorldBossRatio is [var lead, not 0 and var divisor, ..]
            ? atFirst * (level + lead) * (level + lead) / divisor
            : atFirst;

    /// <summary>The highest level at which he has no more than this.</summary>
    public static int LevelWith(GameSettings settings, long atFirst, double health) =>
        settings.pveWorldBossRatio is [var lead, not 0 and var divisor, ..]
            ? Math.Max(1, (int)Math.Sqrt(health * divisor / atFirst) - lead)
            : 1;
}
