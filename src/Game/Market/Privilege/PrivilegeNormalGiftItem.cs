namespace Sixways.Game.Market;

/// <summary>One of several packs: its contents, how many are left and for how long, and its price on the button.</summary>
public sealed class PrivilegeNormalGiftItem : Component
{
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!, desc = null!, limitLab = null!, boughtLab = null!;
    private Badge discount = null!;
    private Countdown timeLab = null!;
    private RewardRow rewards = null!;
    private PriceButton buyBtn = null!;
    private PrivilegeGiftInfo gift = null!;

    public void Show(PrivilegeGiftInfo shown, bool isGolden)
    {
        gift = shown;
        icon.Init(gift.icon);
        icon.Quality = gift.giftQuality;
        (nameLab.Text, nameLab.Colour) = (gift.giftName, QualityLook.Of(gift.giftQuality).Text.Readable());
        (desc.Text, limitLab.Text, discount.Text) = (gift.desc, gift.LimitText, $"-{100 - gift.discount}%");
        timeLab.End = gift.endTime;
        rewards.Show(gift.rewardInfo);
        gift.ShowPrice(buyBtn);
        buyBtn.Kind = isGolden ? ButtonKind.Main : ButtonKind.Plain;
        (buyBtn.Object.Active, boughtLab.Object.Active) = (gift.Left > 0, gift.Left == 0);
    }

    /// <summary>Several are chosen in a dialog of their own.</summary>
    private void OnBuy()
    {
        // The row may show another pack by the time that the player has decided.
        var (chosen, window) = (gift, Object.Above<UIComponent>()!);
        if (!chosen.IsForMoney && chosen.Left > 1)
            ComBuyCountController.Create(KnapsackType.Diamond, [chosen.money], chosen.Left, Buy, 1);
        else
            Buy(1);

        void Buy(int count) => buyBtn.SendOnce(() => PrivilegeGiftMgr.Instance.Buy(chosen, count, window.End));
    }
}
