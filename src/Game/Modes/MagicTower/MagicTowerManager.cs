namespace Sixways.Game.Modes;

/// <summary>The magic tower.</summary>
public sealed class MagicTowerManager : FeatureManager<MagicTowerManager>
{
    /// <summary>The highest storey that has been passed.</summary>
    public int maxStorey { get; private set; }
}
