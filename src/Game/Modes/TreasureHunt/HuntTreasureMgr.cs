namespace Sixways.Game.Modes;

/// <summary>The first treasure hunt.</summary>
public sealed class HuntTreasureMgr : FeatureManager<HuntTreasureMgr>;
