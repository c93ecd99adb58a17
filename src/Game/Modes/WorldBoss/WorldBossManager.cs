namespace Sixways.Game.Modes;

/// <summary>The world boss.</summary>
public sealed class WorldBossManager : FeatureManager<WorldBossManager>;
