/*
 * Shows a star's bonuses and price, and lights it together with the dark stars that must come
 * first. Create stores the star, DrawState draws it as lit, dark or on a closed page, and OnActive
 * checks the bag before it sends the request. Both work from Dark, so what is shown and what is
 * asked for follow the same rule.
 */
namespace Sixways.Game.Hero;

/// <summary>One star with all that it takes to light it, the dark ones on the way included.</summary>
public sealed class StarPositionCtrl : UIComponent
{
    private const string GUI_PATH = "StarPositionPanel";
    private const int LeastHeight = 48;

    private DialogFrame frame = null!;
    private AttributeRows grid = null!;
    private Label contentLab = null!, activedLab = null!, consumeLab = null!;
    private KnapsackItemCtr[] costs = [];
    private Button activeBtn = null!;
    private StarPositionEntity positionEntity = null!;

    private static StarAtlasMgr Atlas => StarAtlasMgr.Instance;

    /// <summary>
    /// Worked out anew from the lit stars at each read; a closed page counts as having none lit.
    /// </summary>
    private List<StarPositionEntity> Dark =>
        Atlas.Growth.Dark(positionEntity.StarAtlasId, positionEntity.StarPositionId, Atlas.GetLitStars(positionEntity.StarAtlasId) ?? []);

    public static StarPositionCtrl Create(StarPositionEntity star)
    {
        var dialog = Create<StarPositionCtrl>(GUI_PATH);
        dialog.positionEntity = star;
        return dialog;
    }

    protected override void DrawState()
    {
        var (lit, dark) = (Atlas.GetLitStars(positionEntity.StarAtlasId), Dark);
        var isLit = lit?.Contains(positionEntity.StarPositionId) == true;
        frame.Text = LanguageTool.GetText(positionEntity.Type == AtlasGrowth.Senior ? "star_position_senior" : "star_position_ordinary");
        // A lit star shows its own gain, a dark one the sum over the stars that would be lit with
        // it.
        grid.Show(StarBonuses.Of(isLit ? [positionEntity] : dark));
        frame.EndAt(grid, Math.Max(LeastHeight, grid.UsedHeight));
        costs.ShowCosts(isLit ? [] : StarAtlasMgr.PriceOf(dark));
        var points = Atlas.Growth.PointsIn(positionEntity.StarAtlasId, [positionEntity.StarPositionId]);
        contentLab.Text = isLit ? LanguageTool.GetText("consume_rating_num", points)
            : dark.Count > 1 ? LanguageTool.GetText("active_cur_and_all_star_position")
            : "";
        activedLab.Text = isLit ? LanguageTool.GetText("actived_txt")
            : lit == null ? LanguageTool.GetText("cur_star_atlas_not_active")
            : "";
        (consumeLab.Object.Active, activeBtn.Object.Active) = (!isLit, !isLit && lit != null);
        // More than one dark star means that others lie on the way, and the button then lights
        // them in one go.
        activeBtn.Text = LanguageTool.GetText(dark.Count > 1 ? "one_key_active" : "fate_attr_activation");
        activeBtn.Grey = !Atlas.CanLight(positionEntity.StarAtlasId, positionEntity.StarPositionId);
    }

    private void OnActive()
    {
        var dark = Dark;
        // The first cost that the bag can't cover picks the tip. With none missing the request is
        // sent, and it asks for the other stars as well when the list holds more than one.
        var missing = StarAtlasMgr.PriceOf(dark).Find(cost => !KnapsackManager.Instance.IsItemEnough(cost.Type, cost.Num));
        if (missing == null)
            activeBtn.SendOnce(() => Atlas.Light(positionEntity, dark.Count > 1, OnLit));
        else if (missing.Type == KnapsackType.StarRating)
            WeakTipCtrl.CreateTip("star_rating_not_enough_content");
        else if (missing.Type == KnapsackType.DivineStone)
            WeakTipCtrl.CreateTip("divine_stone_not_enough_content");
    }

    /// <summary>The news stand where the sky has room for them.</summary>
    private void OnLit() => EndThen(() => GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("star_position_active"), null));
}
