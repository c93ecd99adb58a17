namespace Sixways.Game.Battle;

/// <summary>The table of assist towers.</summary>
public sealed class AssistTowerManager : FeatureManager<AssistTowerManager>;
