namespace Sixways.Game.Events;

/// <summary>The events of the activity centre.</summary>
public sealed class ActivityManager : FeatureManager<ActivityManager>;
