namespace Sixways.Game.Player;

/// <summary>The tables of the player's levels and the lord.</summary>
public sealed class PlayerManager : FeatureManager<PlayerManager>;
