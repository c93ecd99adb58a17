namespace Sixways.Game.Hero;

/// <summary>
/// A page on which other artifacts are given away for the one on the bench. A click on that one lets the player choose another.
/// </summary>
public abstract class ArtifactGivingPage : ArtifactPage
{
    private readonly List<ArtifactInfo> given = [];
    private KnapsackItemCtr mainItem = null!;
    private UIEndlessList list = null!;
    private Label listTitle = null!;
    private bool isChoosing;

    protected IReadOnlyList<ArtifactInfo> Given => given;

    /// <summary>How many artifacts can be given at once.</summary>
    protected abstract int MostGiven { get; }

    /// <summary>The text for an artifact that can gain nothing more here.</summary>
    protected abstract string Full { get; }

    public override void Reset()
    {
        given.Clear();
        isChoosing = false;
        list.ToStart();
    }

    public override void Draw()
    {
        var offered = Artifacts.GetArtifactList().FindAll(artifact => isChoosing ? CanBeRaised(artifact) : IsOffered(artifact));
        given.RemoveAll(artifact => !offered.Contains(artifact));
        if (isChoosing)
            offered = [.. offered.OrderByDescending(artifact => (artifact.heroId > 0, artifact.GetQuality(), artifact.grade))];
        mainItem.Init(Artifact, callback: OnMain);
        mainItem.Selected = isChoosing;
        listTitle.Text = isChoosing
            ? LanguageTool.GetText("artifact_change_choose")
            : LanguageTool.GetText("artifact_give", given.Count, MostGiven);
        list.Show(offered, (KnapsackItemCtr icon, ArtifactInfo artifact) =>
        {
            icon.Init(artifact, callback: OnPick);
            icon.Selected = given.Contains(artifact);
        });
        DrawWork();
    }

    protected abstract void DrawWork();

    /// <summary>The artifact can still gain something here.</summary>
    protected abstract bool CanBeRaised(ArtifactInfo artifact);

    /// <summary>Only artifacts that nobody wears are given away.</summary>
    protected virtual bool IsOffered(ArtifactInfo artifact) => artifact != Artifact && artifact.heroId < 1;

    private void OnMain(KnapsackItemCtr icon)
    {
        isChoosing = !isChoosing;
        given.Clear();
        list.ToStart();
        Draw();
    }

    private void OnPick(KnapsackItemCtr icon)
    {
        var artifact = Artifacts.GetArtifact(icon.ItemUuid)!;
        if (isChoosing)
        {
            Bench.Visit(artifact);
            Pointer.EndClick();
            return;
        }
        if (!given.Remove(artifact))
            Add(artifact);
        Draw();
    }

    private void Add(ArtifactInfo artifact)
    {
        if (!CanBeRaised(Artifact))
            WeakTipCtrl.CreateTip(Full);
        else if (given.Count < MostGiven)
            given.Add(artifact);
    }
}
