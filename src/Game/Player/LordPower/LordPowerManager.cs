namespace Sixways.Game.Player;

/// <summary>The lord's power.</summary>
public sealed class LordPowerManager : FeatureManager<LordPowerManager>;
