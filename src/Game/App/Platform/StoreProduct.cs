namespace Sixways.Game.App;

/// <summary>What the platform's store must know of a product.</summary>
/// <param name="Money">The diamonds that it gives.</param>
public sealed record StoreProduct(string IapId, string Name, float Price, int Type, int Money);
