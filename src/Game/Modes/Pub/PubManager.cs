namespace Sixways.Game.Modes;

/// <summary>The tavern's tasks.</summary>
public sealed class PubManager : FeatureManager<PubManager>;
