/*
 * Lists the stars of one rule in the order of the table, one DaduruCodeStarItem to a row.
 */
namespace Sixways.Game.Hero;

/// <summary>What every star of a rule gives.</summary>
public sealed class DaduruCodeStarCtrl : UIComponent
{
    private const string GUI_PATH = "DaduruCodeStarPanel";

    private UIEndlessList grid = null!;

    public static DaduruCodeStarCtrl Create(int ruleId)
    {
        var dialog = Create<DaduruCodeStarCtrl>(GUI_PATH);
        // Star 0 is the activation and is left out: rows 0, 1 and 2 give 1 and 2.
        var stars = DaduruCodeMgr.Instance.Growth.Rules.Values.Where(row => row.AttrId == ruleId && row.Star > 0).ToList();
        dialog.grid.Show(stars, (DaduruCodeStarItem item, DaduruCodeAttrEntity row) => item.Init(row));
        return dialog;
    }
}
