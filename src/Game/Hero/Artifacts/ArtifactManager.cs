namespace Sixways.Game.Hero;

/// <summary>The player's artifacts.</summary>
public sealed class ArtifactManager : FeatureManager<ArtifactManager>;
