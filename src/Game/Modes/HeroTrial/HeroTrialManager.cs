namespace Sixways.Game.Modes;

/// <summary>The hero trial.</summary>
public sealed class HeroTrialManager : FeatureManager<HeroTrialManager>;
