namespace Sixways.Game.Lord;

/// <summary>The dialog in which one talent of the lord is read and raised.</summary>
public sealed class MainHeroTalentTipsCtrl : UIComponent
{
    private MainHeroSkillLevelUpCtrl sheet = null!;
    private int talentId;

    public static MainHeroTalentTipsCtrl Create(int talentId)
    {
        var tips = Create<MainHeroTalentTipsCtrl>("MainHeroTalentTips");
        tips.talentId = talentId;
        return tips;
    }

    protected override void DrawState() =>
        sheet.Show(talentId, () => GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("upgrade_success"), null));
}
