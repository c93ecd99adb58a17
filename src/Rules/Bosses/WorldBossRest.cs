using static BaseEntity.Types;

namespace Sixways.Rules;

/// <summary>The rest after a fight with the world boss.</summary>
public static class WorldBossRest
{
    private const int SecondsOfAPrice = 10;

    /// <summary>The price of ending it at once: each ten seconds that are left have theirs.</summary>
    public static CostInfo? PriceOfHaste(GameSettings settings, long secondsLeft) => settings.worldBossFastCoolingCost is [var unit, ..]
        ? new() { Type = unit.Type, Num = unit.Num * (int)Math.Ceiling(Math.Max(0, secondsLeft) / (double)SecondsOfAPrice) }
        : null;
}
