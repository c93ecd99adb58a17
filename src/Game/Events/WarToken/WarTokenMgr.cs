namespace Sixways.Game.Events;

/// <summary>The war token.</summary>
public sealed class WarTokenMgr : FeatureManager<WarTokenMgr>;
