namespace Sixways.Game.Modes;

/// <summary>The world boss.</summary>
public sealed class WorldBossManager : FeatureManager<WorldBossManager>
{
    /// <summary>What the banner says of the boss: nothing, since no boss has an opening time yet.</summary>
    public string GetMsgTop() => "";
}
