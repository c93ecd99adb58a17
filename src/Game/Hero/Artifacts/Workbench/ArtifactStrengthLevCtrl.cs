/*
 * Shows what an amulet that lifts the artifact to a fixed level would do: the level before and
 * after, the change in its attributes, and the lines that open in between.
 */
namespace Sixways.Game.Hero;

/// <summary>Amulets that lift the artifact to a certain level, with all that it will have there.</summary>
public sealed class ArtifactStrengthLevCtrl : ArtifactAmuletPage
{
    private Label curLevel = null!, nextLevel = null!;
    private AttributeRows rows = null!;
    private SceneObject step = null!;
    private Window frame = null!;

    protected override ArtifactAmuletType Kind => ArtifactAmuletType.StrengthLev;

    public override void Reset()
    {
        base.Reset();
        Forget();
    }

    protected override void DrawOutcome()
    {
        // The level neither falls nor passes the artifact's maximum. At level 5 of 20 an amulet
        // for 30 gives 20; at level 12 an amulet for 10, or none, leaves 12 and hides the step.
        var target = Math.Max(Artifact.level, Math.Min(Amulet?.UpLevel ?? 0, Artifact.maxLevel));
        (curLevel.Text, nextLevel.Text, step.Active) = ($"{Artifact.level}", $"{target}", target > Artifact.level);
        rows.Show(
        [
            .. Artifact.curAttrList.Zip(
                Artifact.GetAttrListWithLevel(target), (now, then) => AttributeFact.Change(now.Attr, now.Value, then.Value)),
            .. ArtifactLines.Opening(Artifact, Artifact.level, target),
        ]);
        frame.EndAt(rows, rows.UsedHeight);
    }

    private void OnHelp() => HelpController.Create("artifact_strength_lev_desc");
}
