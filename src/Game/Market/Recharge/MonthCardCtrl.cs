namespace Sixways.Game.Market;

/// <summary>The month card and the life card, on a page of the shop and of the welfare window.</summary>
public sealed class MonthCardCtrl : Component
{
    private CardOfferCtrl month = null!, life = null!;

    public void Refresh()
    {
        var shop = ShopManager.Instance;
        var left = shop.IsOwnMonthCard ? LanguageTool.GetText("month_card_residue_day", shop.GetMonthCardResidue()) : "";
        month.Show(shop.GetMonthCardConfig(), "month_card_des", left);
        life.Show(shop.GetLifeCardConfig(), "life_card_des", shop.IsOwnLifeCard ? LanguageTool.GetText("already_bought") : "",
            isSold: shop.IsOwnLifeCard);
    }
}

/// <summary>One of the cards: what it gives, how long it still runs, and its price.</summary>
public sealed class CardOfferCtrl : Component
{
    private Label des = null!, residue = null!;
    private PriceButton buyBtn = null!;
    private ShopItemConfig? card;

    /// <param name="isSold">It is bought once.</param>
    public void Show(ShopItemConfig? product, string text, string state, bool isSold = false)
    {
        card = product;
        var (now, daily) = (product?.Gifts.At(0), product?.Gifts.At(1));
        des.Text = product == null ? "" : LanguageTool.GetText(
            text, now?.Num ?? 0, daily == null ? "" : GameUtil.GetItemNameById(daily.Type), daily?.Num ?? 0, product.ContinueDays);
        residue.Text = state;
        buyBtn.ShowMoney(product?.PriceText);
        buyBtn.Grey |= isSold;
    }

    private void OnBuy()
    {
        if (card?.Type == ProductType.LifeCard && !PlayerInfo.Instance.isFirstRecharge(card.IapId))
            WeakTipCtrl.CreateTip("already_bought_life_card");
        else if (card != null)
            buyBtn.SendOnce(() => ShopManager.Instance.GoPay(card, Object.Above<UIComponent>()!.End));
    }
}
