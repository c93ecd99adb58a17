namespace Sixways.Game.Modes;

/// <summary>The team room.</summary>
public sealed class TeamChapterManager : FeatureManager<TeamChapterManager>;
