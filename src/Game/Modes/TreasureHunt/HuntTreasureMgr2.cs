namespace Sixways.Game.Modes;

/// <summary>The second treasure hunt.</summary>
public sealed class HuntTreasureMgr2 : FeatureManager<HuntTreasureMgr2>;
