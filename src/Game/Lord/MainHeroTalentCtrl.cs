/*
 * Draws the lord's talent tree with the sheet of one talent beside it; both follow the id held in
 * chosen. Create starts with the first id of the player's talent levels, and a tap on another
 * talent replaces it and calls Stale, so that DrawState shows both parts for the new id. The reset
 * goes through a dialog that names the price before anything is sent.
 */
namespace Sixways.Game.Lord;

/// <summary>The whole talent tree with the chosen talent beside it, the points that are left, and the reset.</summary>
public sealed class MainHeroTalentCtrl : UIComponent
{
    private UIEndlessList skillGrid = null!;
    private MainHeroSkillLevelUpCtrl mSkillLevelUpCtrl = null!;
    private Label leftTalentPointLab = null!;
    private Button resetPointBtn = null!;
    private int chosen;

    private static PlayerMainHeroInfo Lord => PlayerManager.Instance.GetPlayerMainHeroInfo();

    private static int PointsEarned => LordGrowth.PointsEarned(GlobalConfig.Instance, Lord.level);

    /// <summary>
    /// Fewer points left than the level has earned means some are spent: with 7 left of 10 earned,
    /// 3 are in the tree and a reset has something to give back.
    /// </summary>
    private static bool HasStudied => Lord.talentPoint < PointsEarned;

    public static MainHeroTalentCtrl Create()
    {
        var screen = Create<MainHeroTalentCtrl>("MainHeroTalentPanel");
        screen.mSkillLevelUpCtrl.CostsAPoint = true;
        screen.chosen = PlayerManager.Instance.GetPlayerTalentLevelDic().Keys.FirstOrDefault();
        return screen;
    }

    protected override void DrawState()
    {
        leftTalentPointLab.Text = LanguageTool.GetText("left_talent_point_format", Lord.talentPoint, PointsEarned);
        resetPointBtn.Grey = !HasStudied;
        MainHeroSkillRowsItem.ShowTree(skillGrid, OnTalentSkillItem, chosen);
        mSkillLevelUpCtrl.Show(chosen, () => WeakTipCtrl.CreateTip("upgrade_success"));
    }

    private void OnTalentSkillItem(int id)
    {
        chosen = id;
        Stale();
    }

    private void OnResetTalentPoint()
    {
        if (!HasStudied)
        {
            WeakTipCtrl.Refuse(Refused.NoTalentsToReset);
            return;
        }
        // Only the first entry of the list sets the price; an empty list still gives the dialog a
        // currency.
        var price = GlobalConfig.Instance.talentResetCostList.FirstOrDefault() ?? new() { Type = KnapsackType.Diamond };
        var command = new SocketIOCommand(this, NetProtocol.ON_RESET_TALENT_SKILL_POINT, _ => WeakTipCtrl.CreateTip("reset_success"));
        // While resetCount is 0 the dialog shows a price of 0 in place of price.Num.
        CostConfirmDlg.Create(
            price.Type,
            Lord.resetCount > 0 ? price.Num : 0,
            () => resetPointBtn.SendOnce(command.Send),
            title: LanguageTool.GetText("reset_talent"),
            context: LanguageTool.GetText("confirm_reset_talent_content"),
            tipString: LanguageTool.GetText("reset_need_cost"));
    }
}
