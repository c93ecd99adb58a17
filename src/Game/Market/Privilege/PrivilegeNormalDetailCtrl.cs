/*
 * Shows one pack and hands the chosen count to the callback from Create; the dialog sends nothing
 * itself.
 */
namespace Sixways.Game.Market;

/// <summary>A pack before it is bought: what lies in it, and how many one takes of those for diamonds.</summary>
public sealed class PrivilegeNormalDetailCtrl : CountDlg
{
    private KnapsackItemCtr icon = null!;
    private Label nameLab = null!, desc = null!;
    private RewardRow rewards = null!;
    private Fact limitLab = null!;
    private SceneObject amount = null!;
    private PriceButton buyBtn = null!;
    private PrivilegeGiftInfo gift = null!;
    private Action<int> buy = null!;

    protected override string NoneLeft => "refresh_count_not_enough";

    /// <param name="bought">Gets the count, and sends the command.</param>
    public static PrivilegeNormalDetailCtrl Create(PrivilegeGiftInfo gift, Action<int> bought)
    {
        var dialog = Create<PrivilegeNormalDetailCtrl>("PrivilegeNormalDetailPanel");
        (dialog.gift, dialog.buy) = (gift, bought);
        // The pack must be set before this call, which reads it for the labels and the limit.
        dialog.Show();
        return dialog;
    }

    protected override void DrawState() => RefreshCount();

    /// <summary>
    /// A count of 0 is priced as 1, so the button shows the price of a single pack.
    /// </summary>
    protected override void RefreshCount() => gift.ShowPrice(buyBtn, Math.Max(1, CurNum));

    protected override void OnSure()
    {
        // A pack for money skips the diamond check. For diamonds the whole sum is tested, cast to
        // long before the multiplication so that the product is worked out in 64 bits.
        if (gift.IsForMoney || KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, (long)gift.money * CurNum))
            EndThen(() => buy(CurNum));
    }

    private void Show()
    {
        gift.ShowIcon(icon);
        gift.ShowName(nameLab);
        desc.Text = gift.desc;
        rewards.Show(gift.rewardInfo);
        limitLab.Value = $"{gift.Left}";
        amount.Active = !gift.IsForMoney;
        TotalNum = gift.Left;
    }
}
