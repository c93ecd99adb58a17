/*
 * Pairs the template of each workbench page with the test that puts a red mark on its tab. The
 * panel finds both by position, so moving or inserting an entry renumbers the tabs after it.
 */
namespace Sixways.Game.Hero;

/// <summary>The pages of the artifact's workbench, in the order of their tabs.</summary>
public static class ArtifactPages
{
    /// <summary>
    /// Positions in All, counted from 0: 3 is ArtifactBreach and 8 is ArtifactStar. They must
    /// change along with the list.
    /// </summary>
    public const int Breakthrough = 3, Stars = 8;

    internal static readonly List<Kind> All =
    [
        new("ArtifactPageInfo", _ => false),
        new("ArtifactPageStrength", artifact => artifact.IsArtifactStrength()),
        new("ArtifactPageChange", artifact => artifact.IsArtifactChange()),
        new("ArtifactBreach", _ => false),
        new("ArtifactSynthesis", _ => false),
        new("ArtifactStrengthLev", artifact => HasAmulet(artifact, ArtifactAmuletType.StrengthLev)),
        new("ArtifactStrengthRand", artifact => HasAmulet(artifact, ArtifactAmuletType.StrengthRand)),
        new("ArtifactQualityChange", artifact => artifact.CanRefine()),
        new("ArtifactStar", artifact => artifact.IsArtifactStar()),
    ];

    /// <summary>
    /// At the top level the tab stays unmarked, whatever amulets there are.
    /// </summary>
    private static bool HasAmulet(ArtifactInfo artifact, ArtifactAmuletType type) =>
        !artifact.IsMaxLevel && ArtifactManager.Instance.GetArtifactAmuleByType(type, artifact.level).Count > 0;

    internal sealed record Kind(string Template, Func<ArtifactInfo, bool> IsRed);
}
