namespace Sixways.Game.Modes;

/// <summary>The trial land.</summary>
public sealed class TrialLandManager : FeatureManager<TrialLandManager>;
