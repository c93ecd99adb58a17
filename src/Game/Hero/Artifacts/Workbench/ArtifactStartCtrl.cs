/*
 * Sets the artifact's present star beside the next one, with bonuses, attributes and cost, and
 * sends the request to raise it. A missing next star means that all are gained; the present one
 * then stands on both sides and the button goes. When the answer comes, the bench cheers and the
 * growth panel opens.
 */
namespace Sixways.Game.Hero;

/// <summary>Stars for an artifact that was made for a hero: each raises its attributes, and some give one more.</summary>
public sealed class ArtifactStartCtrl : ArtifactPage
{
    private SceneObject contentObj = null!;
    private Label notExclusiveLab = null!, openLab = null!, curAddValueLab = null!, nextAddValueLab = null!;
    private Stars curStars = null!, nextStars = null!;
    private UIEndlessList gifts = null!;
    private KnapsackItemCtr[] costItems = [];
    private Button starBtn = null!;

    public override void Draw()
    {
        var (now, next) = (Artifact.s_config, Artifact.NextStar);
        contentObj.Active = now != null && Artifact.isExclusive;
        notExclusiveLab.Object.Active = !contentObj.Active;
        // The rest reads the present star's config, which is certain to exist only past this
        // point.
        if (!contentObj.Active)
            return;
        (curStars.Lit, nextStars.Lit) = (now!.Star, (next ?? now).Star);
        (curAddValueLab.Text, nextAddValueLab.Text) = (BonusOf(now), BonusOf(next ?? now));
        gifts.Show([.. ArtifactLines.GetArtifactStarActiveList(Artifact)], (K_equipAttr row, K_equipAttr.Line line) => row.Show(line));
        // Three cases: all stars gained, stars open and nothing to say, or still closed, with the
        // level and grade that open them.
        openLab.Text = next == null ? LanguageTool.GetText("dialog_star_full")
            : Artifact.CanGainStars ? ""
            : LanguageTool.GetText(
                "artifact_star_open_tips", GlobalConfig.Instance.artifactStarOpenLv,
                LanguageTool.GetText(Artifacts.Growth.Grades[ArtifactGrowth.StarGrade].Desc));
        costItems.ShowCosts(next != null && Artifact.CanGainStars ? next.CostInfo : []);
        starBtn.Object.Active = next != null && Artifact.CanGainStars;
        // The button can be visible and still grey: showing it depends on the stars being open,
        // its colour on IsArtifactStar.
        starBtn.Grey = !Artifact.IsArtifactStar();
    }

    /// <summary>
    /// The ratio is a factor: 1.15 shows as +15%, rounded to whole percents.
    /// </summary>
    private static string BonusOf(ArtifactStarEntity star) => $"+{(star.BattlePropRatio - 1) * 100:0}%";

    private void OnStar()
    {
        if (Artifact.NextStar is { } next && Bag.IsItemEnoughWithTip(next.CostInfo))
            starBtn.SendOnce(() => Artifacts.RaiseStar(Artifact, OnStarSuccess));
    }

    private void OnStarSuccess(ArtifactInfo artifact)
    {
        Bench.Cheer();
        GrowShowTipsCtr.CreateArtifactStar(artifact);
    }
}
