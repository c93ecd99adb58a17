namespace Sixways.Game.Hero;

/// <summary>The summoning altars.</summary>
public sealed class CallAltarManager : FeatureManager<CallAltarManager>;
