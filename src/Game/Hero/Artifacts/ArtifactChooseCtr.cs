namespace Sixways.Game.Hero;

/// <summary>The artifacts that a hero could get: idle ones first, then those that other heroes would have to give up.</summary>
public sealed class ArtifactChooseCtr : UIComponent
{
    private DialogFrame title = null!;
    private UIEndlessList list = null!;
    private Widget foot = null!;
    private Switch showStatusBtn = null!;
    private int heroId;

    public static ArtifactChooseCtr Create(int heroId)
    {
        var dialog = Create<ArtifactChooseCtr>("ArtifactChoosePanel");
        dialog.heroId = heroId;
        dialog.title.Text = LanguageTool.GetText("artifact_choose_for", GameUtil.GetHeroName(heroId));
        return dialog;
    }

    protected override void DrawState()
    {
        var choices = ArtifactManager.Instance.GetChoices(heroId);
        var best = choices.Find(artifact => ArtifactManager.Instance.IsBetter(artifact, heroId));
        showStatusBtn.Object.Active = choices.Exists(artifact => artifact.heroId > 0);
        title.EndAt(foot, showStatusBtn.Object.Active ? (int)foot.Height : 0);
        list.Show(
            choices.FindAll(artifact => showStatusBtn.On || artifact.heroId < 1),
            (ArtifactChooseItem item, ArtifactInfo artifact) => item.SetInfo(artifact, heroId, artifact == best, OnEquipOver));
    }

    private void OnStatus(bool showsWorn)
    {
        list.ToStart();
        Stale();
    }

    private void OnEquipOver(ArtifactInfo artifact)
    {
        AudioManager.Instance.PlaySound("equipStrengthen");
        End();
    }
}
