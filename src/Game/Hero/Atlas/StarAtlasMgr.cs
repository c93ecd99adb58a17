namespace Sixways.Game.Hero;

/// <summary>The hero and star atlas.</summary>
public sealed class StarAtlasMgr : FeatureManager<StarAtlasMgr>;
