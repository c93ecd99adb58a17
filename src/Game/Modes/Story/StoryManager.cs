namespace Sixways.Game.Modes;

/// <summary>The story's tables and the player's progress in it.</summary>
public sealed class StoryManager : FeatureManager<StoryManager>;
