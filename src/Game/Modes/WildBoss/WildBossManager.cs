namespace Sixways.Game.Modes;

/// <summary>The wild bosses.</summary>
public sealed class WildBossManager : FeatureManager<WildBossManager>
{
    /// <summary>What the banner says of a boss: nothing, since there are no wild bosses yet.</summary>
    public string GetMsgTop(int bossId) => "";
}
