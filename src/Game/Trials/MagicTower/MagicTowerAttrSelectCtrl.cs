/*
 * Handles the first offer in the manager's list, one storey at a time. Buying sends that storey
 * with the blessing's id and keeping the stars sends it with 0; the page changes no state itself.
 * A later drawing shows whichever offer is then first, or ends the page when none is left.
 */
namespace Sixways.Game.Trials;

/// <summary>A storey's blessings, of which the player may buy one.</summary>
public sealed class MagicTowerAttrSelectCtrl : UIComponent
{
    private readonly List<MTAttrSelectItemCtrl> attrSelectItemList = [];
    private Label storeyLab = null!;
    private Fact curResidueStarLab = null!;
    private UIEndlessList attrGird = null!;
    private Button keepBtn = null!;

    private static MagicTowerManager Tower => MagicTowerManager.Instance;

    public static void Create() => Create<MagicTowerAttrSelectCtrl>("MagicTowerAttrSelectPanel");

    protected override void DrawState()
    {
        if (Tower.chooseBuff is not [var offer, ..])
        {
            End();
            return;
        }
        storeyLab.Text = LanguageTool.GetText("storey_format_1", offer.Storey);
        curResidueStarLab.Value = $"{Tower.stars}";
        foreach (var (item, blessing) in attrSelectItemList.Zip(offer.Buffs))
            item.SetData(blessing, Choose);
        MagicTowerAttrShowCtrl.ListIn(attrGird);
    }

    private void Choose(MagicTowerBuffEntity blessing)
    {
        // A blessing that costs exactly the stars left can be bought; a dearer one brings a toast
        // and sends nothing.
        if (Tower.stars < blessing.StarCost)
            WeakTipCtrl.CreateTip("star_count_not_enough");
        else
            keepBtn.SendOnce(() => Tower.MagicTowerChooseBuff((Tower.chooseBuff[0].Storey, blessing.Id)));
    }

    /// <summary>
    /// Needs an offer in the list, as its storey is read at the moment of the press.
    /// </summary>
    private void OnKeep() => keepBtn.SendOnce(() => Tower.MagicTowerChooseBuff((Tower.chooseBuff[0].Storey, 0)));
}
