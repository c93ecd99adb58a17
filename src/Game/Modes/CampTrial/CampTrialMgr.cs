namespace Sixways.Game.Modes;

/// <summary>The time temple and the camp trials.</summary>
public sealed class CampTrialMgr : FeatureManager<CampTrialMgr>;
