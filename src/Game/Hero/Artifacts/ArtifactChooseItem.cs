/*
 * Draws one artifact of the choice list and answers its two clicks. SetInfo has to run first,
 * because OnSelect and OnEquip work on the artifact, hero and callback that it stores.
 */
namespace Sixways.Game.Hero;

/// <summary>An artifact that a hero could get. A click on it shows all of it, its button puts it on.</summary>
public sealed class ArtifactChooseItem : Widget
{
    private KnapsackItemCtr icon = null!;
    private Label artifactName = null!, artifactGrade = null!, artifactStatus = null!;
    private HeroDetarEquipAttr[] attrList = [];
    private ItemPicture heroIcon = null!;
    private Button equipBtn = null!;
    private ArtifactInfo mInfo = null!;
    private ArtifactChanged equipOverFun = null!;
    private int heroId;

    public void SetInfo(ArtifactInfo artifact, int forHero, ArtifactChanged done)
    {
        (mInfo, heroId, equipOverFun) = (artifact, forHero, done);
        icon.Init(artifact);
        icon.HideCollider();
        GameUtil.SetItemNameById(artifactName, artifact.id);
        artifactGrade.Text = artifact.GetGradeText();
        artifactStatus.Text = artifact.GetEquipStatus();
        // Zip stops at the shorter side, so the lines are emptied first. With four lines and two
        // attributes, the last two would otherwise keep the text of the artifact shown before.
        foreach (var line in attrList)
            line.Clear();
        foreach (var (line, entry) in attrList.Zip(artifact.curAttrList))
            line.SetInfo(entry.Attr, entry.Value, 0);
        heroIcon.Object.Active = artifact.heroId > 0;
        // The picture is drawn only when a wearer is found, and a wearer of grade 0 is drawn as
        // grade 1.
        if (artifact.Wearer is { } wearer)
            heroIcon.Show(GameUtil.GetHeroIcon(wearer.heroId), Math.Max(1, wearer.grade));
        // The caption follows the same test as the hero's picture: a worn artifact is taken from
        // its hero, an idle one is just put on.
        equipBtn.Text = LanguageTool.GetText(artifact.heroId > 0 ? "artifact_equip_status_rob" : "artifact_equip_status_up");
    }

    private void OnSelect() => ArtifactPanelCtr.Create(mInfo, isForge: false);

    private void OnEquip() => equipBtn.SendOnce(() => ArtifactManager.Instance.PutOn(mInfo, heroId, equipOverFun));
}
