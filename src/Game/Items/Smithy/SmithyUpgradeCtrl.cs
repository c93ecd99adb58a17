namespace Sixways.Game.Items;

/// <summary>Feeds whetstones to a piece: one for each click on them, or as many as its next star needs.</summary>
public sealed class SmithyUpgradeCtrl : SmithyBench
{
    /// <summary>A star that brings a smaller share of the piece's power is told beside it, and the hand works on.</summary>
    private const float LeastFeast = .02f;

    private HeroStars currStars = null!, nextStars = null!;
    private Progress expSlider = null!;
    private SmithyStarMaterial[] expList = [];
    private PriceButton oneKeyStar = null!;

    public override bool CanRaise(EquipInfo piece) => Gear.CanPayNextStar(piece);

    protected override void Draw()
    {
        var current = Piece.starConfig;
        var next = Gear.GetEquipStarConfig(Piece.id, Piece.starLv + 1) ?? current;
        rows.Show(current == null ? [] : SmithyPropItem.OfStars(Piece, current, next!));
        (currStars.Level, nextStars.Level) = (Piece.starLv, next?.Star ?? Piece.starLv);
        expSlider.Show(Piece.currExp, Piece.upLevelExp);
        if (Piece.upLevelExp <= 0)
            expSlider.Text = LanguageTool.GetText("dialog_star_full");
        foreach (var (place, material) in expList.Index())
            material.Show(GlobalConfig.Instance.equipUpStarCostList.ElementAtOrDefault(place), onExpClick);
        var raised = Piece.Progress with { Star = next?.Star ?? Piece.starLv };
        var gain = Piece.Wearer?.GainOf(Piece, raised) ?? Piece.PowerAt(raised) - Piece.swordVal;
        oneKeyStar.Price = gain > 0 ? LanguageTool.GetText("grow_show_power", $"{gain:N0}") : "";
        oneKeyStar.Grey = !Gear.CanFeedStar(Piece);
        // All whetstones may still be too few for the star.
        oneKeyStar.Kind = CanRaise(Piece) ? ButtonKind.Main : ButtonKind.Plain;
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
        {
            WeakTipCtrl.CreateTip("main_hero_item_not_enough");
            GetPathTips.Create(GlobalConfig.Instance.equipUpStarCostList[0], 1);
        }
    }

    private void SendUpStar(List<(int, int)> materials) => oneKeyStar.SendOnce(() => Gear.FeedStars(Piece, materials, UpgradeOver));

    private void UpgradeOver(EquipInfo before, EquipInfo piece)
    {
        PlayEff();
        if (piece.starLv == before.starLv)
            AudioManager.Instance.PlaySound("equipStrengthen");
        else if (piece.swordVal < before.swordVal * (1 + LeastFeast))
            GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("grow_show_up_star"), before.Attributes.Total, piece.Attributes.Total);
        else
            GrowShowController.CreateByEquip(before, piece);
    }
}
