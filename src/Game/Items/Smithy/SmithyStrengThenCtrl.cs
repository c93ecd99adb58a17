/*
 * Draw sets the piece's level against the player's and prices two buttons, one for a single level
 * and one for several. Both clicks run Strengthen, which asks Gear anew how many levels can be
 * paid for, caps that number and sends it through the clicked button. StrengthenOver is the
 * callback that reports success and plays the effect.
 */
namespace Sixways.Game.Items;

/// <summary>Raises a piece by one level, or by as many as the coins pay for, up to the player's own.</summary>
public sealed class SmithyStrengThenCtrl : SmithyBench
{
    private Label currLevel = null!, nextLevel = null!, lastLevel = null!, limitLab = null!;
    private SceneObject step = null!;
    private PriceButton strengThen = null!, oneKeyStrengThen = null!;

    private static int PlayerLevel => PlayerInfo.Instance.Level;

    private bool IsAtLimit => Gear.IsAtLimit(Piece);

    protected override void Draw()
    {
        var isAtEnd = Gear.IsAtEnd(Piece);
        step.Active = !isAtEnd;
        (currLevel.Text, nextLevel.Text) = ($"{Piece.intensifyLv}/{PlayerLevel}", $"{Piece.intensifyLv + 1}/{PlayerLevel}");
        nextLevel.Colour = IsAtLimit ? Palette.Bad : Palette.Good;
        lastLevel.Text = isAtEnd ? currLevel.Text : "";
        rows.Show(SmithyPropItem.OfStrengthening(Piece, isAtEnd));
        limitLab.Text = IsAtLimit ? LanguageTool.GetText(isAtEnd ? "reach_max_level" : "dialog_equip_strengthen_max") : "";
        var (price, levels, total) = Gear.GetCostAndCountForCurStrengthenEquip(Piece);
        Offer(strengThen, price, levels > 0);
        // The larger of the two keeps the price of one level in view when the total is lower: a
        // price of 500 with a total of 0 shows 500.
        Offer(oneKeyStrengThen, Math.Max(price, total), levels > 0);
    }

    private void Offer(PriceButton button, int price, bool canPay)
    {
        button.Show(KnapsackType.Coin, price);
        (button.Grey, button.Red) = (!canPay, canPay);
        if (IsAtLimit)
            button.Price = "";
    }

    private void onStrengThen() => Strengthen(strengThen, most: 1, "main_hero_item_not_enough");

    private void onOneKeyStrengThen() => Strengthen(oneKeyStrengThen, most: int.MaxValue, StatusCode.TextKey(Refused.NotEnoughCoins));

    private void Strengthen(Button button, int most, string whenShort)
    {
        // With 7 payable levels, a cap of 1 sends 1 and a cap of int.MaxValue sends 7. At 0
        // nothing is sent, and the tip names the limit before it names a lack of coins.
        var levels = Math.Min(most, Gear.GetCostAndCountForCurStrengthenEquip(Piece).Levels);
        if (levels > 0)
            button.SendOnce(() => Gear.Strengthen(Piece, levels, StrengthenOver));
        else
            WeakTipCtrl.CreateTip(IsAtLimit ? "dialog_equip_strengthen_max" : whenShort);
    }

    private void StrengthenOver(EquipInfo before, EquipInfo piece)
    {
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("dialog_equip_strengthen_success"), null);
        PlayEff();
    }
}
