namespace Sixways.Game.Social;

/// <summary>The chat channels.</summary>
public sealed class ChatManager : FeatureManager<ChatManager>;
