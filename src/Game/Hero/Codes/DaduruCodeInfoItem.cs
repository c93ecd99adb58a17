/*
 * Draws one rule of a code and handles its wish and its next star. Init stores the ids and a
 * callback and reads the star from DaduruCodeMgr. After a changed wish or a learned star the
 * callback tells the owner, since the place of the rule in the list may have changed too.
 */
namespace Sixways.Game.Hero;

/// <summary>A rule of a code: what its next star gives and costs, and a heart for wishes.</summary>
public sealed class DaduruCodeInfoItem : Widget
{
    private Label nameLab = null!, attrLab = null!, maxLab = null!;
    private Stars starLab = null!;
    private KnapsackItemCtr[] costGrid = [];
    private PriceButton btn = null!;
    private Sprite likeIcon = null!;
    private Action changed = null!;
    private int codeId, ruleId;

    private static DaduruCodeMgr Codes => DaduruCodeMgr.Instance;

    private int Star => Codes.StarOfRule(codeId, ruleId);

    public void Init(int code, int rule, Action onChange)
    {
        (codeId, ruleId, changed) = (code, rule, onChange);
        // At star 2 these are the rows of stars 2 and 3. Before activation the next row can be the
        // only one, and at the top it is missing, so the lines below fall back from one to the
        // other; a rule needs at least one of them.
        var (now, next) = (Codes.Growth.Rules.GetValueOrDefault((rule, Star)), Codes.Growth.Rules.GetValueOrDefault((rule, Star + 1)));
        nameLab.Text = LanguageTool.GetText((now ?? next)!.Title);
        (starLab.Object.Active, starLab.Lit) = (Star >= 0, Star);
        attrLab.Text = CodeTexts.BonusOf((next ?? now)!.AddBattleProp, (next ?? now)!.RewardPoint);
        costGrid.ShowCosts((next ?? now)!.CostInfo, btn);
        (btn.Object.Active, maxLab.Object.Active) = (next != null, next == null);
        btn.Text = LanguageTool.GetText(Star < 0 ? "fate_attr_activation" : "upstage");
        btn.Grey = !Codes.IsAttrRed(code, rule);
        btn.Red = !btn.Grey;
        likeIcon.SpriteName = Codes.GetLike(code, rule) ? "c_aixin" : "c_aixin01";
    }

    private void OnPreview() => DaduruCodeStarCtrl.Create(ruleId);

    private void OnLike()
    {
        // Among the wishes the next rule moves up.
        Pointer.EndClickOnceChanged();
        Codes.SetLike(codeId, ruleId, !Codes.GetLike(codeId, ruleId));
        changed();
    }

    private void OnBtn()
    {
        // The star is read at the click, and a complete rule ends here before any cost is checked.
        if (Codes.Growth.Rules.GetValueOrDefault((ruleId, Star + 1)) is { } next
            && KnapsackManager.Instance.IsItemEnoughWithTip(next.CostInfo))
            btn.SendOnce(() => Codes.LearnRule(codeId, ruleId, OnLearned));
    }

    private void OnLearned()
    {
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText(Star == 0 ? "activation_success" : "grow_show_up_star"), null);
        changed();
    }
}
