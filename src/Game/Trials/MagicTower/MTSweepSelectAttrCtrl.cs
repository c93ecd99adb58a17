/*
 * Keeps a draft of one blessing per storey and sends it only when the player confirms. Create
 * fills the draft through ChooseTheBest, Choose changes it, and OnClickSure turns it into a single
 * request. The stars left and the attribute sums are worked out from the draft and the manager's
 * state at each drawing. The page ends when it is drawn and the manager has no offers left.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Trials;

/// <summary>The blessings of all storeys that a sweep has passed, on one page. The best that the stars allow are chosen already.</summary>
public sealed class MTSweepSelectAttrCtrl : UIComponent
{
    // By storey.
    private readonly Dictionary<int, MagicTowerBuffEntity> curSelectRecordDic = [];
    private readonly List<Label> starCostArrLab = [];
    private DialogFrame frame = null!;
    private UIEndlessList selectGrid = null!, showAttrGird = null!;
    private Fact curResidueStarLab = null!, nextPassConditionLab = null!;
    private Button sureBtn = null!;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    /// <summary>
    /// The draft's cost is taken off here only; the manager's stars stay as they are. With 10 stars
    /// and choices for 3 and 6, 1 is left.
    /// </summary>
    private int StarsLeft => Tower.stars - curSelectRecordDic.Values.Sum(blessing => blessing.StarCost);

    public static void Create() => Create<MTSweepSelectAttrCtrl>("MagicTowerSweepBuffPanel").ChooseTheBest();

    protected override void DrawState()
    {
        if (Tower.chooseBuff.Count == 0)
        {
            End();
            return;
        }
        foreach (var (column, cost) in starCostArrLab.Zip(Tower.BuffCostList))
            column.Text = LanguageTool.GetText("tower_stars", cost);
        (curResidueStarLab.Value, nextPassConditionLab.Value) = ($"{StarsLeft}", Tower.Goal);
        // A storey without a choice passes null, so none of its blessings is marked.
        selectGrid.Show(Tower.chooseBuff, (MTSweepSelectAttrItemCtrl row, StoreyChooseBuff offer) =>
            row.SetData(offer, curSelectRecordDic.GetValueOrDefault(offer.Storey), blessing => Choose(offer.Storey, blessing)));
        ShowSums();
        // The taller of the two lists, rows times cell height, decides where the frame ends.
        frame.EndAt(selectGrid, (int)Math.Max(selectGrid.Count * selectGrid.Cell.Y, showAttrGird.Count * showAttrGird.Cell.Y));
    }

    private void ChooseTheBest()
    {
        // Goes storey by storey in the order of the offers. Blessings are sorted by cost, so the
        // last affordable one is the dearest, and each choice lowers StarsLeft for the next. With
        // 10 stars and costs of 3, 6 and 9 in two storeys, the first takes 9 and the second gets
        // none.
        foreach (var offer in Tower.chooseBuff)
        {
            if (offer.Buffs.LastOrDefault(blessing => blessing.StarCost <= StarsLeft) is { } best)
                curSelectRecordDic[offer.Storey] = best;
        }
    }

    /// <summary>All attributes of the climb, as they are and as they would be.</summary>
    private void ShowSums()
    {
        // Several storeys may raise the same attribute, so gains are grouped to be summed. A
        // lookup gives an empty group for an absent key, which sums to 0.
        var gains = curSelectRecordDic.Values.ToLookup(blessing => (AttributeType)blessing.AttrType, blessing => (float)blessing.AttrValue);
        // The union also gives a line to an attribute that only the draft would add.
        var types = Tower.Blessings.Keys.Union(gains.Select(gain => gain.Key)).Order().ToList();
        showAttrGird.Show(types, (AttributeLine line, AttributeType type) =>
        {
            var (before, gain) = (Tower.Blessings.GetValueOrDefault(type), gains[type].Sum());
            if (gain > 0)
                line.Init(type, before, before + gain);
            else
                line.SetInfo(type, before);
        });
    }

    /// <summary>A second press keeps that storey's stars.</summary>
    private void Choose(int storey, MagicTowerBuffEntity blessing)
    {
        // The storey's former choice is given back before the price is compared: with 1 star left
        // and a former choice for 3, one for 4 can be taken.
        var former = curSelectRecordDic.GetValueOrDefault(storey);
        if (former == blessing)
            curSelectRecordDic.Remove(storey);
        else if (StarsLeft + (former?.StarCost ?? 0) >= blessing.StarCost)
            curSelectRecordDic[storey] = blessing;
        else
            WeakTipCtrl.CreateTip("star_count_not_enough");
        Stale();
    }

    /// <summary>
    /// Each offered storey is named in the request; 0 stands for those without a choice and keeps
    /// their stars.
    /// </summary>
    private void OnClickSure() => sureBtn.SendOnce(() => Tower.MagicTowerChooseBuff(
        [.. Tower.chooseBuff.Select(offer => (offer.Storey, curSelectRecordDic.GetValueOrDefault(offer.Storey)?.Id ?? 0))]));
}
