/*
 * Shows one skill of a code beside its next star and lets the player buy that star. Create stores
 * the two ids; after that the star, the next row and the code's value are read anew from
 * DaduruCodeMgr, so nothing here goes out of date when a star is gained. DrawState draws both
 * sides, and OnConfirm repeats the checks one by one to name what is lacking before it sends
 * LearnSkill.
 */
namespace Sixways.Game.Hero;

/// <summary>A skill of a code, now and one star on. It stays open for the next star.</summary>
public sealed class CodeActiveAndUpCtrl : UIComponent
{
    private const string GUI_PATH = "CodeActiveAndUpPanel";

    private DialogFrame frame = null!;
    private SkillPicture preIconSpr = null!, nextIconSpr = null!;
    private Stars preStarLab = null!, nextStarLab = null!;
    private AttributeRows attrGrid = null!;
    private Label conditionLab = null!;
    private Widget step = null!;
    private KnapsackItemCtr[] rewardGrid = [];
    private PriceButton confirmBtn = null!;
    private int codeId, skillId;

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    private int Star => Codes.StarOfSkill(codeId, skillId);

    /// <summary>
    /// Null when the table has no row one star on, which means that the skill is complete. At star
    /// 2 the row of star 3 is sought.
    /// </summary>
    private DaduruCodeSkillEntity? Next => Codes.Growth.Skills.GetValueOrDefault((skillId, Star + 1));

    /// <summary>
    /// A code without a record counts as worth 0. Without a next star the comparison is with null
    /// and so false, which is why DrawState asks for next == null first.
    /// </summary>
    private bool IsWorthEnough => (Codes.GetDaduruCodeInfo(codeId)?.codePoint ?? 0) >= Next?.CodePoint;

    public static CodeActiveAndUpCtrl Create(int codeId, int skillId)
    {
        var dialog = Create<CodeActiveAndUpCtrl>(GUI_PATH);
        (dialog.codeId, dialog.skillId) = (codeId, skillId);
        dialog.frame.Text = LanguageTool.GetText($"daduru_code_skill_{skillId}");
        dialog.preIconSpr.Picture = dialog.nextIconSpr.Picture = $"daduru_code_skill_{skillId}";
        return dialog;
    }

    protected override void DrawState()
    {
        var (now, next) = (Codes.Growth.Skills.GetValueOrDefault((skillId, Star)), Next);
        preIconSpr.Locked = Star < 0;
        (preStarLab.Lit, nextStarLab.Lit) = (Math.Max(0, Star), next?.Star ?? Star);
        // Bonuses of the two stars are paired by their place in the row: 100 now and 150 next is
        // shown as a change from 100 to 150. A bonus that the present star lacks starts from 0.
        attrGrid.Show((next ?? now)!.AddBattleProp.Select((bonus, place) => next == null
            ? AttributeFact.Of(bonus.Attr, bonus.Value, 1)
            : AttributeFact.Change(bonus.Attr, now?.AddBattleProp.ElementAtOrDefault(place)?.Value ?? 0, bonus.Value, 1)));
        conditionLab.Text = next == null ? LanguageTool.GetText("had_max_star")
            : LanguageTool.GetText(Star < 0 ? "code_val_reach_active_format" : "code_val_reach_upgrade_format", next.CodePoint);
        conditionLab.Colour = next == null || IsWorthEnough ? Palette.Good : Palette.Bad;
        rewardGrid.ShowCosts(next?.CostInfo ?? [], confirmBtn);
        step.Object.Active = next != null;
        frame.EndAt(step, next == null ? 0 : (int)step.Height);
        confirmBtn.Text = LanguageTool.GetText(Star < 0 ? "fate_attr_activation" : "upstage");
        confirmBtn.Red = Codes.IsSkillRed(codeId, skillId);
        confirmBtn.Grey = !confirmBtn.Red;
    }

    private void OnConfirm()
    {
        // This is also false when there is no next star, so Next is not null in the branch below.
        if (!IsWorthEnough)
            WeakTipCtrl.Refuse(Refused.CodeValueTooLow);
        else if (!KnapsackManager.Instance.IsCostEnough(Next!.CostInfo))
            WeakTipCtrl.CreateTip(Star < 0 ? "not_enough_material_for_active" : "not_enough_material_for_upgrade");
        else
            confirmBtn.SendOnce(() => Codes.LearnSkill(codeId, skillId, OnSuccess));
    }

    /// <summary>
    /// The new star is already in the record: 0 means just activated, anything higher a raised
    /// star.
    /// </summary>
    private void OnSuccess() =>
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText(Star == 0 ? "activation_success" : "grow_show_up_star"), null);
}
