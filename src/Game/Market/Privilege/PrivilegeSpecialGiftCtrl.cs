/*
 * Draws one pack with its old and new price, and buys a single piece at a press through
 * PrivilegeGiftMgr; Show must come first, since the press relies on the pack that it stores.
 */
namespace Sixways.Game.Market;

/// <summary>A single pack beside the hero who sells it, while it is for sale.</summary>
public sealed class PrivilegeSpecialGiftCtrl : Component, IEnds
{
    private Label nameLab = null!, desc = null!, limitLab = null!, boughtLab = null!;
    private OldPrice oldPrice = null!;
    private PriceUnit priceLab = null!;
    private Badge discount = null!;
    private RewardRow rewards = null!;
    private Countdown timeLab = null!;
    private PriceButton buyBtn = null!;
    private PrivilegeGiftInfo? gift;

    /// <summary>
    /// Gives 0 until a pack has been shown.
    /// </summary>
    public long EndTime => gift?.endTime ?? 0;

    public void Show(PrivilegeGiftInfo shown)
    {
        gift = shown;
        (nameLab.Text, desc.Text, limitLab.Text) = (gift.giftName, gift.desc, gift.LeftText);
        // The store's product has only the reduced price, so the old one is worked back from the
        // percentage still paid: a price of 6 at a discount of 60 gives 6 * 100 / 60 = 10. Without
        // a product, both prices come from the pack itself.
        var (before, now) = gift.Product is { } product
            ? (GamePlatform.GetInstance().GetDefaultPrice(MathF.Round(product.Price * 100 / gift.discount)), product.PriceText)
            : (gift.originPrice, $"{gift.money:N0}");
        var coin = gift.IsForMoney ? 0 : KnapsackType.Diamond;
        oldPrice.Show(before, coin);
        priceLab.SetPriceShow(coin, now);
        discount.Text = gift.DiscountText;
        rewards.Show(gift.rewardInfo);
        timeLab.Count();
        gift.ShowPrice(buyBtn);
        (buyBtn.Object.Active, boughtLab.Object.Active) = (gift.Left > 0, gift.Left == 0);
    }

    private void OnBuy() => buyBtn.SendOnce(() => PrivilegeGiftMgr.Instance.Buy(gift!, 1, Object.Above<UIComponent>()!.End));
}
