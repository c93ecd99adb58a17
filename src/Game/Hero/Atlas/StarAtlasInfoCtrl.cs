/*
 * Sums up the lit stars of one page, or of all pages on the other tab: the points in them and the
 * bonuses they give. OnTab does the drawing, and closed pages add nothing to either sum.
 */
namespace Sixways.Game.Hero;

/// <summary>What the lit stars give, those of one page or of all.</summary>
public sealed class StarAtlasInfoCtrl : UIComponent
{
    private const string GUI_PATH = "StarInfoPanel";

    /// <summary>Of the words for a page without lit stars.</summary>
    private const int WordsHeight = 150;

    private DialogFrame frame = null!;
    private Fact inputValueLab = null!;
    private AttributeRows grid = null!;
    private Label notActiveContentLab = null!, topLab = null!;
    private int page;

    private static StarAtlasMgr Atlas => StarAtlasMgr.Instance;

    public static StarAtlasInfoCtrl Create(int page)
    {
        var dialog = Create<StarAtlasInfoCtrl>(GUI_PATH);
        dialog.page = page;
        // OnTab reads the page at once, so it has to be stored before this call.
        dialog.OnTab(0);
        return dialog;
    }

    private void OnTab(int tab)
    {
        int[] pages = tab == 0 ? [page] : [.. Atlas.Growth.Pages.Keys];
        inputValueLab.Text = LanguageTool.GetText(tab == 0 ? "cur_input_star_atlas" : "all_input_star_atlas");
        inputValueLab.Value = $"{pages.Sum(shown => Atlas.Growth.PointsIn(shown, Atlas.GetLitStars(shown) ?? [])):N0}";
        List<AttributeFact> facts = [.. StarBonuses.Of(pages.SelectMany(Atlas.GetLitRows))];
        grid.Show(facts);
        // Without facts the frame keeps room for the words that then take the grid's place.
        frame.EndAt(grid, facts.Count == 0 ? WordsHeight : grid.UsedHeight, notActiveContentLab.Object);
        (notActiveContentLab.Object.Active, topLab.Object.Active) = (facts.Count == 0, facts.Count > 0);
    }
}
