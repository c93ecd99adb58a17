/*
 * Draws new talents for the artifact and, while they wait, lists them under the old ones with
 * buttons to keep or drop them. Whether any wait is read from the artifact each time, so the page
 * holds no state of its own for it. In Draw the order counts: noAttr is set before the rest reads
 * it, and the lines are filled before their used height is measured.
 */
namespace Sixways.Game.Hero;

/// <summary>Other talents: the new ones wait beside the old ones until the player has chosen.</summary>
public sealed class ArtifactPageChange : ArtifactPage
{
    private const int GapBelowLines = 14;

    private UIEndlessList lines = null!;
    private SceneObject noAttr = null!;
    private Widget toCome = null!;
    private KnapsackItemCtr[] costItems = [];
    private Button changeBtn = null!, saveBtn = null!, unSaveBtn = null!;

    private bool IsWaiting => Artifact.tempTalentsList.Count > 0;

    public override void Draw()
    {
        noAttr.Active = Artifact.q_config.TalentCount < 1;
        lines.Show(noAttr.Active ? [] : [.. Lines()], (K_equipAttr row, K_equipAttr.Line line) => row.Show(line));
        toCome.Object.Active = !noAttr.Active && !IsWaiting;
        // The list's centre plus half its height is its top edge, and the box hangs 14 below the
        // last line. With centre 0, height 400 and 150 used, foot is 200 - 150 - 14 = 36, so a box
        // 60 high gets its centre at 6.
        var foot = lines.Transform.LocalPosition.Y + lines.Height / 2f - lines.UsedHeight - GapBelowLines;
        toCome.Transform.LocalPosition = toCome.Transform.LocalPosition with { Y = foot - toCome.Height / 2f };
        costItems.ShowCosts(noAttr.Active || IsWaiting ? [] : Artifact.q_config.ForgeCost);
        (changeBtn.Object.Active, saveBtn.Object.Active, unSaveBtn.Object.Active) = (!IsWaiting, IsWaiting, IsWaiting);
        changeBtn.Grey = noAttr.Active || !Bag.IsCostEnough(Artifact.q_config.ForgeCost);
    }

    /// <summary>Whoever has seen the page knows of the chance.</summary>
    public override void Reset()
    {
        Artifacts.IsArtifactChangeRed = false;
        lines.ToStart();
    }

    private IEnumerable<K_equipAttr.Line> Lines()
    {
        var former = Artifact.talentList.Select(ArtifactLines.Talent).Prepend(ArtifactLines.Heading("artifact_change_cur_attr"));
        if (!IsWaiting)
            return former;
        // Shown as they will be: open wherever the old ones are.
        var fresh = Artifact.tempTalentsList.Select(talent => talent with { isActivate = Artifact.level >= talent.unLockLevel });
        // Old talents stay on top; the new ones are copies, so the waiting list keeps its own
        // flags. One that unlocks at 10 shows as open from level 10.
        return [.. former, ArtifactLines.Heading("artifact_change_new_attr"), .. fresh.Select(ArtifactLines.Talent)];
    }

    private void OnHelp() => HelpController.Create("artifact_change_desc");

    private void OnChange()
    {
        if (noAttr.Active)
            WeakTipCtrl.CreateTip("artifact_no_attr");
        else if (Bag.IsItemEnoughWithTip(Artifact.q_config.ForgeCost))
            changeBtn.SendOnce(() => Artifacts.DrawTalents(Artifact, OnDrawn));
    }

    private void OnDrawn(ArtifactInfo artifact) => Bench.Cheer();

    private void OnSave() => saveBtn.SendOnce(() => Artifacts.ChooseTalents(Artifact, keepsNew: true, OnDrawn));

    private void OnUnSave() => unSaveBtn.SendOnce(() => Artifacts.ChooseTalents(Artifact, keepsNew: false, OnDropped));

    private void OnDropped(ArtifactInfo artifact) => lines.ToStart();
}
