namespace Sixways.Game.Hero;

/// <summary>The hero tables and the player's heroes.</summary>
public sealed class HeroManager : FeatureManager<HeroManager>;
