namespace Sixways.Game.Hero;

/// <summary>A skill's tips as a screen of their own, where no hero is involved.</summary>
public sealed class SkillTipsPanelCtrl : UIComponent
{
    private const string PREFAB_PATH = "SkillTipsPanel";

    private SkillTipsCtr tips = null!;

    public static SkillTipsPanelCtrl CreatePanel(int id, int lv)
    {
        var panel = Create<SkillTipsPanelCtrl>(PREFAB_PATH);
        panel.tips.SetInfo(0, id, lv);
        return panel;
    }
}
