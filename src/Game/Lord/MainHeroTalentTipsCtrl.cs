namespace Sixways.Game.Lord;

/// <summary>The dialog in which one talent of the lord is read and raised.</summary>
public sealed class MainHeroTalentTipsCtrl : UIComponent
{
    private MainHeroSkillLevelUpCtrl sheet = null!;
    private int talentId;
    private Action? upLevelBackFun;

    /// <param name="fun">Runs after each level gained.</param>
    public static MainHeroTalentTipsCtrl Create(int talentId, Action? fun)
    {
        var tips = Create<MainHeroTalentTipsCtrl>("MainHeroTalentTips");
        (tips.talentId, tips.upLevelBackFun) = (talentId, fun);
        tips.RedrawOn(tips.SetInfo, SceneEvent.ON_KNAPSACK_CHANGE, KnapsackManager.CoinsChanged, SceneEvent.ON_PLAYER_LEVEL_CHANGE);
        tips.SetInfo();
        return tips;
    }

    private void SetInfo() => sheet.Show(talentId, OnRaised);

    private void OnRaised()
    {
        SetInfo();
        upLevelBackFun.Call();
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("upgrade_success"), null);
    }
}
