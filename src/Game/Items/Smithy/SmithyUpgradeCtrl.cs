/*
 * Draw compares the present star with the next one and fills the whetstone slots from the
 * configured list. A click on a stone feeds one of it, while the one-key button lets Gear.Costs
 * pick the stones for the experience still needed. Both end in SendUpStar, and UpgradeOver then
 * celebrates according to whether a star was gained.
 */
namespace Sixways.Game.Items;

/// <summary>Feeds whetstones to a piece: one for each click on them, or as many as its next star needs.</summary>
public sealed class SmithyUpgradeCtrl : SmithyBench
{
    private HeroStars currStars = null!, nextStars = null!;
    private Progress expSlider = null!;
    private SmithyStarMaterial[] expList = [];
    private Button oneKeyStar = null!;

    protected override void Draw()
    {
        var current = Piece.starConfig;
        // With no row for the next star the current one stands on both sides, so OfStars finds no
        // gain to show. The result is null only when current is null too, and then OfStars is not
        // called.
        var raised = Gear.GetEquipStarConfig(Piece.id, Piece.starLv + 1) ?? current;
        rows.Show(current == null ? [] : SmithyPropItem.OfStars(Piece, current, raised!));
        (currStars.Level, nextStars.Level) = (Piece.starLv, raised?.Star ?? Piece.starLv);
        expSlider.Show(Piece.currExp, Piece.upLevelExp);
        if (Piece.upLevelExp <= 0)
            expSlider.Text = LanguageTool.GetText("dialog_star_full");
        // A slot beyond the end of the configured list gets item 0, which hides it.
        foreach (var (place, material) in expList.Index())
            material.Show(GlobalConfig.Instance.equipUpStarCostList.ElementAtOrDefault(place), onExpClick);
        oneKeyStar.Grey = !Gear.CanFeedStar(Piece);
    }

    private void onExpClick(KnapsackItemCtr icon)
    {
        icon.Selected = false;
        if (Piece.upLevelExp <= 0)
            WeakTipCtrl.CreateTip("dialog_star_level_full");
        else if (!Bag.IsItemEnough(icon.itemType, 1))
            GetPathTips.Create(icon.itemType, 1);
        else
            SendUpStar([(icon.itemType, 1)]);
    }

    private void onOneKeyStar()
    {
        if (Piece.upLevelExp <= 0)
            WeakTipCtrl.CreateTip("dialog_star_level_full");
        else if (Gear.Costs.MaterialsFor(Piece.GetNextUpStarExp(), Bag.GetItemNum) is { Count: > 0 } materials)
            SendUpStar(materials);
        else
            WeakTipCtrl.CreateTip("main_hero_item_not_enough");
    }

    private void SendUpStar(List<(int, int)> materials) => oneKeyStar.SendOnce(() => Gear.FeedStars(Piece, materials, UpgradeOver));

    private void UpgradeOver(EquipInfo before, EquipInfo piece)
    {
        PlayEff();
        // Experience can be gained without reaching a star, so the two states are compared: only a
        // higher star opens the growth display, otherwise a sound is enough.
        if (piece.starLv > before.starLv)
            GrowShowController.CreateByEquip(before, piece);
        else
            AudioManager.Instance.PlaySound("equipStrengthen");
    }
}
