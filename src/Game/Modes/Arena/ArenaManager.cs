namespace Sixways.Game.Modes;

/// <summary>The arena ladder.</summary>
public sealed class ArenaManager : FeatureManager<ArenaManager>;
