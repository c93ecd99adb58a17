/*
 * Lists all lines of one artifact and leads on from it to other screens. Init must come before any
 * click, since the handlers use the artifact that it stores.
 */
namespace Sixways.Game.Hero;

/// <summary>The details of an artifact in the bag, and the ways to its hero, to the workbench and into the smithy's fire.</summary>
public sealed class ArtifactInfoTips : Component
{
    private UIEndlessList lines = null!;
    private ArtifactInfo? mInfo;

    public void Init(ArtifactInfo artifact)
    {
        // Pushes refill the same object, so a redraw after a change keeps the player's place in
        // the list. Only another artifact sends it back to the start.
        if (artifact != mInfo)
            lines.ToStart();
        mInfo = artifact;
        lines.Show([.. ArtifactLines.Of(artifact)], (K_equipAttr row, K_equipAttr.Line line) => row.Show(line));
    }

    /// <summary>
    /// An artifact that suits anybody leads to the list of heroes. One made for a single hero leads
    /// to that hero's page, or only to a tip while the player does not own him.
    /// </summary>
    private void OnEquip()
    {
        if (!mInfo!.isExclusive)
            GotoFucManager.Instance.GotoFunctionOfId(WndType.HeroList);
        else if (HeroManager.Instance.IsOwnHero(mInfo.a_config.ExclusiveHero))
            GotoFucManager.Instance.GotoFunctionOfId(WndType.Hero, mInfo.a_config.ExclusiveHero, HeroPages.Attributes);
        else
            WeakTipCtrl.CreateTip("knapsack_user_artifact_no_hero");
    }

    private void OnForge()
    {
        if (GotoFucManager.Instance.IsLevelFull(WndType.Artifact, tip: true))
            ArtifactPanelCtr.Create(mInfo!, isForge: true);
    }

    private void OnDecompose()
    {
        if (GotoFucManager.Instance.IsLevelFull(WndType.Smithy))
            SmithyPanelController.Create(SmithyFunctionType.decomposeArtifact, mInfo!.uuId);
    }
}
