namespace Sixways.Game.Hero;

/// <summary>All that the artifact is, and two buttons for its hero.</summary>
public sealed class ArtifactPageInfo : ArtifactPage
{
    private UIEndlessList lines = null!, tallLines = null!;
    private SceneObject buttons = null!;
    private Button changeBtn = null!, offEquipBtn = null!;

    public override void Draw()
    {
        buttons.Active = Bench.IsOfAHero;
        var list = Bench.IsOfAHero ? lines : tallLines;
        (lines.Object.Active, tallLines.Object.Active) = (list == lines, list == tallLines);
        list.Show([.. ArtifactLines.Of(Artifact)], (K_equipAttr row, K_equipAttr.Line line) => row.Show(line));
        changeBtn.Red = Bench.IsOfAHero && Artifacts.GetArtifactHasBetter(Artifact.heroId);
    }

    public override void Reset()
    {
        lines.ToStart();
        tallLines.ToStart();
    }

    /// <summary>It may have been taken off a moment ago, and the page goes with the next picture.</summary>
    private void OnChange()
    {
        if (Artifact.heroId > 0)
            ArtifactChooseCtr.Create(Artifact.heroId);
    }

    private void OnTakeOff() => offEquipBtn.SendOnce(() => Artifacts.TakeOff(Artifact));
}
