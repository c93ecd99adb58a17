namespace Sixways.Game.Items;

/// <summary>
/// Feeds whetstones to a piece: one for each click on them, or as many as its next star needs. Where they are too few for that star, the
/// same button leads to a piece for which they are enough.
/// </summary>
public sealed class SmithyUpgradeCtrl : SmithyBench
{
    /// <summary>
    /// A star that brings a smaller share of the piece's power is told beside it, as are all but the last that can be paid, and the hand
    /// works on.
    /// </summary>
    private const float LeastFeast = .02f;

    private HeroStars currStars = null!, nextStars = null!;
    private Progress expSlider = null!;
    private SmithyStarMaterial[] expList = [];
    private PriceButton oneKeyStar = null!;
    private EquipInfo? next;

    public override bool CanRaise(EquipInfo piece) => Gear.CanPayNextStar(piece);

    protected override void Draw()
    {
        var current = Piece.starConfig;
        var raised = Gear.GetEquipStarConfig(Piece.id, Piece.starLv + 1) ?? current;
        rows.Show(current == null ? [] : SmithyPropItem.OfStars(Piece, current, raised!));
        (currStars.Level, nextStars.Level) = (Piece.starLv, raised?.Star ?? Piece.starLv);
        expSlider.Show(Piece.currExp, Piece.upLevelExp);
        if (Piece.upLevelExp <= 0)
            expSlider.Text = LanguageTool.GetText("dialog_star_full");
        foreach (var (place, material) in expList.Index())
            material.Show(GlobalConfig.Instance.equipUpStarCostList.ElementAtOrDefault(place), onExpClick);
        var progress = Piece.Progress with { Star = raised?.Star ?? Piece.starLv };
        var gain = Piece.Wearer?.GainOf(Piece, progress) ?? Piece.PowerAt(progress) - Piece.swordVal;
        next = CanRaise(Piece) ? null : Smithy.NextToRaise;
        oneKeyStar.Text = next != null ? WayTo(next) : LanguageTool.GetText("btn_one_key_up_star");
        oneKeyStar.Price = next == null && gain > 0 ? LanguageTool.GetText("grow_show_power", $"{gain:N0}") : "";
        oneKeyStar.Obstacle = next != null || Gear.CanFeedStar(Piece) ? ""
            : Piece.upLevelExp <= 0 ? "why_all_stars" : "why_no_whetstones";
        // All whetstones may still be too few for the star.
        oneKeyStar.Kind = next != null || CanRaise(Piece) ? ButtonKind.Main : ButtonKind.Plain;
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
        if (next != null)
            Smithy.Take(next);
        else if (Piece.upLevelExp <= 0)
            WeakTipCtrl.CreateTip("dialog_star_level_full");
        else if (Gear.Costs.MaterialsFor(Piece.GetNextUpStarExp(), Bag.GetItemNum) is { Count: > 0 } materials)
            SendUpStar(materials);
        else
        {
            WeakTipCtrl.CreateTip("main_hero_item_not_enough");
            GetPathTips.Create(GlobalConfig.Instance.equipUpStarCostList[0], 1);
        }
    }

    private void SendUpStar(List<(int, int)> materials) => oneKeyStar.SendOnce(() => Gear.FeedStars(Piece, materials, UpgradeOver));

    private void UpgradeOver(EquipInfo before, EquipInfo piece)
    {
        PlayEff();
        // Whoever has pressed once too often wants no lessons on where to get whetstones.
        if (!Gear.CanFeedStar(piece))
            Pointer.EndClick();
        if (piece.starLv == before.starLv)
            AudioManager.Instance.PlaySound("equipStrengthen");
        else if (CanRaise(piece) || Smithy.NextToRaise != null || piece.swordVal < before.swordVal * (1 + LeastFeast))
            GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_up_star"), before.Attributes.Total, piece.Attributes.Total);
        else
            GrowShowController.CreateByEquip(before, piece);
    }
}
