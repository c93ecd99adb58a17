namespace Sixways.Game.Modes;

/// <summary>The chaos story.</summary>
public sealed class ChaosStoryManager : FeatureManager<ChaosStoryManager>;
