/*
 * Fuses artifacts of the same quality into the one on the bench. The base page handles what is
 * given; this class sets how many are needed, which are offered and whether the artifact can rise
 * at all. DrawWork previews the result, and OnSynthesis sends the command once the full number is
 * given.
 */
namespace Sixways.Game.Hero;

/// <summary>Artifacts of one quality become one of the next. The one on the bench keeps its levels, grade and talents.</summary>
public sealed class AritfactSynthesis : ArtifactGivingPage
{
    private KnapsackItemCtr nextItem = null!;
    private Label noNext = null!;
    private Button button = null!;

    /// <summary>
    /// A 0 also serves as the sign that no fusing is possible, which DrawWork and OnSynthesis test.
    /// </summary>
    protected override int MostGiven => CanBeRaised(Artifact) ? Artifacts.Growth.GetArtifactSynthesisMaxCount(Artifact.id) : 0;

    protected override string Full => "artifact_synthesis_full";

    protected override void DrawWork()
    {
        // Emptied first, so that an artifact without a next quality does not show the result of
        // the one before.
        nextItem.Clear();
        if (CanBeRaised(Artifact))
            nextItem.Init(Artifacts.Growth.GetNextQualityId(Artifact.id));
        noNext.Text = CanBeRaised(Artifact) ? "" : LanguageTool.GetText(Full);
        // With 3 needed, the button is grey at 2 and lit at 3. The test for 0 is needed because 0
        // given is not fewer than 0.
        button.Grey = MostGiven == 0 || Given.Count < MostGiven;
    }

    /// <summary>
    /// Both must hold: the quality lies below the configured limit, and the tables name a next
    /// artifact, where 0 means none.
    /// </summary>
    protected override bool CanBeRaised(ArtifactInfo artifact) =>
        !artifact.IsLimiQuality && Artifacts.Growth.GetNextQualityId(artifact.id) != 0;

    protected override bool IsOffered(ArtifactInfo artifact) => base.IsOffered(artifact) && artifact.GetQuality() == Artifact.GetQuality();

    private void OnHelp() => HelpController.Create("artifact_synthesis_desc");

    private void OnSynthesis()
    {
        if (MostGiven == 0)
            WeakTipCtrl.CreateTip(Full);
        else if (Given.Count < MostGiven)
            WeakTipCtrl.CreateTip("artifact_synthesis_material_not_enough");
        else
            button.SendOnce(() => Artifacts.Fuse(Artifact, Given, OnFused));
    }

    private void OnFused(ArtifactInfo artifact)
    {
        Bench.Cheer();
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("artifact_synthesis_success"), null);
    }
}
