namespace Sixways.Game.Modes;

/// <summary>The wild bosses.</summary>
public sealed class WildBossManager : FeatureManager<WildBossManager>;
