namespace Sixways.Game.Hero;

/// <summary>Other artifacts are given away so that this one can be forged further. What they are worth decides the chance.</summary>
public sealed class AritfactBreach : ArtifactGivingPage
{
    private Label capNow = null!, capNext = null!;
    private Progress successRate = null!;
    private Button button = null!;

    /// <summary>What was on the bench then, and how far it could be forged. Something else may lie there when the answer comes.</summary>
    private (ArtifactInfo Artifact, int Cap) tried;

    protected override int MostGiven => Artifact.q_config.SurmountCostMaxCount;

    /// <summary>In per cent, with what is given.</summary>
    private float Chance => Artifacts.Growth.BreakthroughChance(Artifact.id, Given.Select(artifact => artifact.id));

    protected override string Full => "artifact_breach_level_full";

    protected override void DrawWork()
    {
        var next = Math.Min(Artifacts.Growth.HighestLevel, Artifact.maxLevel + ArtifactGrowth.LevelsOfABreakthrough);
        (capNow.Text, capNext.Text) = ($"{Artifact.maxLevel}", $"{next}");
        successRate.Value = Chance / ArtifactGrowth.Certain;
        successRate.Text = LanguageTool.GetText("artifact_breach_success_rate", $"{Chance:0}");
        button.Grey = Given.Count == 0;
    }

    protected override bool CanBeRaised(ArtifactInfo artifact) => !artifact.IsMaxLevelFull;

    private void OnHelp() => HelpController.Create("artifact_breach_desc");

    private void OnBreach()
    {
        if (Given.Count == 0)
            WeakTipCtrl.CreateTip(CanBeRaised(Artifact) ? "artifact_breach_material_not_enough" : Full);
        else
            button.SendOnce(Try);
    }

    private void Try()
    {
        tried = (Artifact, Artifact.maxLevel);
        Artifacts.BreakThrough(Artifact, Given, OnTried);
    }

    private void OnTried(bool succeeded)
    {
        if (!succeeded)
        {
            WeakTipCtrl.CreateTip("artifact_breach_fail");
            return;
        }
        Bench.Cheer();
        GrowShowTipsCtr.CreateArtifactBreach(tried.Cap, tried.Artifact.maxLevel);
    }
}
