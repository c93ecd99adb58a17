namespace Sixways.Game.Guild;

/// <summary>The player's guild.</summary>
public sealed class SocietyManager : FeatureManager<SocietyManager>;
