namespace Sixways.Game.Items;

/// <summary>The pages of the smithy.</summary>
public enum SmithyFunctionType { none = -1, strengthen, upgrade, decompose, decomposeArtifact, devour }
