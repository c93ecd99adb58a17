namespace Sixways.Game.Hero;

/// <summary>The player's codes.</summary>
public sealed class DaduruCodeMgr : FeatureManager<DaduruCodeMgr>;
