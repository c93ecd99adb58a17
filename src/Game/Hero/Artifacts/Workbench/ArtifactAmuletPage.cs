/*
 * Lists the amulets of one kind for the artifact's level, lets the player pick one and sends it
 * with a strengthening request. Subclasses name the kind and draw the outcome. The choice is kept
 * as an id, with 0 for none, and a click changes it and draws the page again.
 */
namespace Sixways.Game.Hero;

/// <summary>An amulet moves the artifact to another level at once, without breath and charms.</summary>
public abstract class ArtifactAmuletPage : ArtifactPage
{
    private UIEndlessList endLess = null!;
    private Button strengthBtn = null!;
    private int curAmuletId, levelBefore;

    protected abstract ArtifactAmuletType Kind { get; }

    protected ArtifactAmuletEntity? Amulet => Artifacts.Growth.Amulets.GetValueOrDefault(curAmuletId);

    public override void Reset() => endLess.ToStart();

    public override void Draw()
    {
        var amulets = Artifacts.GetArtifactAmuleByType(Kind, Artifact.level);
        // An id that is missing from the fresh list is dropped first, as the rows and the button
        // below are drawn from it.
        if (!amulets.Exists(amulet => amulet.Id == curAmuletId))
            curAmuletId = 0;
        endLess.Show(
            amulets, (ArtifactAmuletItem row, ArtifactAmuletEntity amulet) => row.Init(amulet, amulet.Id == curAmuletId, OnAmulet));
        strengthBtn.Grey = curAmuletId == 0 || Artifact.IsMaxLevel;
        DrawOutcome();
    }

    /// <summary>What the chosen amulet would do.</summary>
    protected abstract void DrawOutcome();

    protected void Forget() => curAmuletId = 0;

    /// <summary>A second click takes the choice back.</summary>
    private void OnAmulet(int amuletId)
    {
        curAmuletId = amuletId == curAmuletId ? 0 : amuletId;
        Draw();
    }

    private void OnStrength()
    {
        if (Artifact.IsMaxLevel)
            WeakTipCtrl.CreateTip("artifact_curr_level_full");
        else if (curAmuletId != 0)
            strengthBtn.SendOnce(Use);
    }

    private void Use()
    {
        // Noted before sending, since OnUsed can tell a rise from a loss only by comparing with
        // it.
        levelBefore = Artifact.level;
        Artifacts.Strengthen(Artifact, usesCharms: false, curAmuletId, OnUsed);
    }

    private void OnUsed(ArtifactInfo artifact) => ArtifactOutcome.TellOfAmulet(Bench, artifact, levelBefore);
}
