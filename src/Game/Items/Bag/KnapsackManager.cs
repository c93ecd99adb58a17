namespace Sixways.Game.Items;

/// <summary>The item tables and the player's bag.</summary>
public sealed class KnapsackManager : FeatureManager<KnapsackManager>;
