namespace Sixways.Game.Items;

/// <summary>The equipment tables and the player's pieces.</summary>
public sealed class EquipManager : FeatureManager<EquipManager>;
