namespace Sixways.Game.Hero;

/// <summary>Amulets that move the artifact to some level of a range, up or down.</summary>
public sealed class ArtifactStrengthRandCtrl : ArtifactAmuletPage
{
    private Label strengthLev = null!, range = null!;
    private SceneObject outcome = null!;

    protected override ArtifactAmuletType Kind => ArtifactAmuletType.StrengthRand;

    protected override void DrawOutcome()
    {
        strengthLev.Text = $"{Artifact.level}";
        outcome.Active = Amulet is not null;
        if (Amulet is { } amulet)
            range.Text = $"{amulet.LevelMin}-{Math.Min(amulet.LevelMax, Artifact.maxLevel)}";
    }

    private void OnHelp() => HelpController.Create("artifact_strength_lev_rand_desc");
}
