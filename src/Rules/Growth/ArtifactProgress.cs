namespace Sixways.Rules;

/// <summary>How far an artifact has been raised: all that its attributes depend on.</summary>
public sealed record ArtifactProgress(int ArtifactId, int Level = 0, int Grade = 1, int Star = 0)
{
    /// <summary>The talents that its level has opened.</summary>
    public IReadOnlyList<int> Talents { get; init; } = [];
}
