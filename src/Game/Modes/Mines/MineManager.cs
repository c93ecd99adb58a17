namespace Sixways.Game.Modes;

/// <summary>The mines.</summary>
public sealed class MineManager : FeatureManager<MineManager>;
