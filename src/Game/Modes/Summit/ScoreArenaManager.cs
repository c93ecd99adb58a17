namespace Sixways.Game.Modes;

/// <summary>The score match of the summit season.</summary>
public sealed class ScoreArenaManager : FeatureManager<ScoreArenaManager>;
