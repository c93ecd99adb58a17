namespace Sixways.Game.Modes;

/// <summary>The mirror trial.</summary>
public sealed class MirrorManager : FeatureManager<MirrorManager>;
