namespace Sixways.Game.Player;

/// <summary>Daily and main-line tasks and achievements.</summary>
public sealed class TaskManager : FeatureManager<TaskManager>;
