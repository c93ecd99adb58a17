namespace Sixways.Game.Items;

/// <summary>Raises a piece by one level, or by as many as the coins pay for, up to the player's own.</summary>
public sealed class SmithyStrengThenCtrl : SmithyBench
{
    private Label currLevel = null!, nextLevel = null!, lastLevel = null!, limitLab = null!;
    private SceneObject step = null!;
    private PriceButton strengThen = null!, oneKeyStrengThen = null!;
    private OneOrMany pair = null!;

    /// <summary>What the button leads to once this piece can't grow; null while it can.</summary>
    private EquipInfo? next;

    private static int PlayerLevel => PlayerInfo.Instance.Level;

    private bool IsAtLimit => Gear.IsAtLimit(Piece);

    public override bool CanRaise(EquipInfo piece) => Gear.CanPayNextLevel(piece);

    protected override void Draw()
    {
        var isAtEnd = Gear.IsAtEnd(Piece);
        step.Active = !isAtEnd;
        (currLevel.Text, nextLevel.Text) = ($"{Piece.intensifyLv}/{PlayerLevel}", $"{Piece.intensifyLv + 1}/{PlayerLevel}");
        nextLevel.Colour = IsAtLimit ? Palette.Bad : Palette.Good;
        lastLevel.Text = isAtEnd ? currLevel.Text : "";
        rows.Show(SmithyPropItem.OfStrengthening(Piece, isAtEnd));
        limitLab.Text = IsAtLimit ? LanguageTool.GetText(Gear.WhyNoHigher(Piece)) : "";
        var (price, levels, total) = Gear.GetCostAndCountForCurStrengthenEquip(Piece);
        Offer(strengThen, price, levels > 0);
        Offer(oneKeyStrengThen, Math.Max(price, total), levels > 0);
        var isSame = levels < 2;
        pair.Show(isSame);
        next = IsAtLimit ? Smithy.NextToRaise : null;
        oneKeyStrengThen.Text = next != null ? WayTo(next)
            : LanguageTool.GetText(isSame ? "btn_strengthen" : "btn_one_key_strengthen");
        oneKeyStrengThen.Kind = isSame ? ButtonKind.Main : ButtonKind.Plain;
        oneKeyStrengThen.Grey &= next == null;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        pair = new(strengThen, oneKeyStrengThen);
    }

    private void Offer(PriceButton button, int price, bool canPay)
    {
        button.Show(KnapsackType.Coin, price);
        (button.Grey, button.Red) = (!canPay, Gear.CanStrength(Piece));
        if (IsAtLimit)
            button.Price = "";
    }

    private void onStrengThen() => Strengthen(strengThen, most: 1, "main_hero_item_not_enough");

    private void onOneKeyStrengThen()
    {
        if (next != null)
            Smithy.Take(next);
        else
            Strengthen(oneKeyStrengThen, most: int.MaxValue, StatusCode.TextKey(Refused.NotEnoughCoins));
    }

    private void Strengthen(Button button, int most, string whenShort)
    {
        var levels = Math.Min(most, Gear.GetCostAndCountForCurStrengthenEquip(Piece).Levels);
        if (levels > 0)
            button.SendOnce(() => Gear.Strengthen(Piece, levels, StrengthenOver));
        else
            WeakTipCtrl.CreateTip(IsAtLimit ? Gear.WhyNoHigher(Piece) : whenShort);
    }

    private void StrengthenOver(EquipInfo before, EquipInfo piece)
    {
        GrowShowTipsCtr.CreateByAttr(LanguageTool.GetText("dialog_equip_strengthen_success"), null);
        PlayEff();
    }
}
