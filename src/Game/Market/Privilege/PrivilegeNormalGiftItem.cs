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
        gift.ShowIcon(icon);
        gift.ShowName(nameLab);
        (desc.Text, limitLab.Text, discount.Text) = (gift.desc, gift.LimitText, gift.DiscountText);
        timeLab.End = gift.endTime;
        rewards.Show(gift.rewardInfo);
        gift.ShowPrice(buyBtn);
        buyBtn.Kind = isGolden ? ButtonKind.Main : ButtonKind.Plain;
        (buyBtn.Object.Active, boughtLab.Object.Active) = (gift.Left > 0, gift.Left == 0);
    }

    private void OnBuy()
    {
        // The row may show another pack by the time that the player has decided.
        var (chosen, window) = (gift, Object.Above<UIComponent>()!);
        PrivilegeNormalDetailCtrl.Create(
            chosen, count => buyBtn.SendOnce(() => PrivilegeGiftMgr.Instance.Buy(chosen, count, window.End)));
    }
}
