namespace Sixways.Game.Events;

/// <summary>The stores and recharge products.</summary>
public sealed class ShopManager : FeatureManager<ShopManager>;
