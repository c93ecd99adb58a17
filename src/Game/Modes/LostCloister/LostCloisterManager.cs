namespace Sixways.Game.Modes;

/// <summary>The lost cloister.</summary>
public sealed class LostCloisterManager : FeatureManager<LostCloisterManager>;
