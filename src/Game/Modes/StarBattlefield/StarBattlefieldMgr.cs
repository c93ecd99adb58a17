namespace Sixways.Game.Modes;

/// <summary>The star battlefield.</summary>
public sealed class StarBattlefieldMgr : FeatureManager<StarBattlefieldMgr>;
