namespace Sixways.Game.Modes;

/// <summary>The random checkpoint.</summary>
public sealed class RandomCheckpointManager : FeatureManager<RandomCheckpointManager>;
