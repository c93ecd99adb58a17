namespace Sixways.Game.Social;

/// <summary>The player's friends.</summary>
public sealed class FriendManager : FeatureManager<FriendManager>;
