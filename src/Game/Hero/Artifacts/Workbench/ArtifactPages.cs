namespace Sixways.Game.Hero;

/// <summary>The pages of the artifact's workbench, in the order of their tabs.</summary>
public static class ArtifactPages
{
    public const int Breakthrough = 3, Stars = 8;

    internal static readonly List<Kind> All =
    [
        new("ArtifactPageInfo", _ => false, _ => true),
        new("ArtifactPageStrength", artifact => artifact.IsArtifactStrength(), artifact => !artifact.IsMaxLevel),
        new("ArtifactPageChange", artifact => artifact.IsArtifactChange(),
            artifact => artifact.tempTalentsList.Count > 0 || artifact.CanDrawTalents),
        new("ArtifactBreach", _ => false, artifact => !artifact.IsMaxLevelFull && SpareFor(artifact).Any()),
        new("ArtifactSynthesis", _ => false, HasAllToFuse),
        new("ArtifactStrengthLev", artifact => HasAmulet(artifact, ArtifactAmuletType.StrengthLev)),
        new("ArtifactStrengthRand", artifact => HasAmulet(artifact, ArtifactAmuletType.StrengthRand)),
        new("ArtifactQualityChange", artifact => artifact.CanRefine()),
        new("ArtifactStar", artifact => artifact.IsArtifactStar()),
    ];

    private static bool HasAmulet(ArtifactInfo artifact, ArtifactAmuletType type) =>
        !artifact.IsMaxLevel && ArtifactManager.Instance.GetArtifactAmuleByType(type, artifact.level).Count > 0;

    private static IEnumerable<ArtifactInfo> SpareFor(ArtifactInfo artifact) =>
        ArtifactManager.Instance.GetArtifactIdleList().Where(other => other != artifact);

    private static bool HasAllToFuse(ArtifactInfo artifact) => artifact.CanBeFused
        && SpareFor(artifact).Count(other => other.GetQuality() == artifact.GetQuality())
            >= ArtifactManager.Instance.Growth.GetArtifactSynthesisMaxCount(artifact.id);

    /// <param name="HasWork">Whether the page can do anything for an artifact now, whether or not it calls for it.</param>
    internal sealed record Kind(string Template, Func<ArtifactInfo, bool> IsRed, Func<ArtifactInfo, bool> HasWork)
    {
        public Kind(string template, Func<ArtifactInfo, bool> hasWork) : this(template, hasWork, hasWork) { }
    }
}
