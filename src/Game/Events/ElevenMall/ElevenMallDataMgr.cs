namespace Sixways.Game.Events;

/// <summary>The Eleven mall.</summary>
public sealed class ElevenMallDataMgr : FeatureManager<ElevenMallDataMgr>;
