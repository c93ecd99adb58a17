namespace Sixways.Game.Modes;

/// <summary>The magic tower.</summary>
public sealed class MagicTowerManager : FeatureManager<MagicTowerManager>;
