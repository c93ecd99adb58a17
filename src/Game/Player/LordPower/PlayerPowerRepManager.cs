namespace Sixways.Game.Player;

/// <summary>The store of stamina.</summary>
public sealed class PlayerPowerRepManager : FeatureManager<PlayerPowerRepManager>;
