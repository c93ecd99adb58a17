namespace Sixways.Rules;

/// <summary>The boxes for the ranks above <paramref name="Start"/> and up to <paramref name="End"/>, as shares of all who fought.</summary>
public sealed record WildBossRewardRangeConfig(float Start, float End, int BoxCount);
