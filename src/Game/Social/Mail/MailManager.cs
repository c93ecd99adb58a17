namespace Sixways.Game.Social;

/// <summary>The mailbox.</summary>
public sealed class MailManager : FeatureManager<MailManager>;
