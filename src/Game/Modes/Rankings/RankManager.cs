namespace Sixways.Game.Modes;

/// <summary>The ranking boards.</summary>
public sealed class RankManager : FeatureManager<RankManager>;
