namespace Sixways.Game.Hero;

/// <summary>A skill's tips as a screen of their own.</summary>
public sealed class SkillTipsPanelCtrl : UIComponent
{
    private const string PREFAB_PATH = "SkillTipsPanel";

    private SkillTipsCtr tips = null!;

    /// <param name="heroId">For one of the player's heroes, the tips say what opens the skill.</param>
    public static SkillTipsPanelCtrl CreatePanel(int id, int lv, int heroId = 0)
    {
        var panel = Create<SkillTipsPanelCtrl>(PREFAB_PATH);
        panel.tips.SetInfo(heroId, id, lv);
        return panel;
    }
}
