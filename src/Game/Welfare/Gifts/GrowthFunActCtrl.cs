namespace Sixways.Game.Welfare;

/// <summary>The growth fund: bought once, it pays out at every few levels. All who hold it share further gifts.</summary>
[ActivityPage("GrowthFundActObj", EventKind.GrowthFund)]
public sealed class GrowthFunActCtrl : SellingPage
{
    private PriceButton buyBtn = null!;
    private Fact curValueLab = null!;
    private Button totalBtn = null!;
    private UIEndlessList ItemGrid = null!;

    private static ShopItemConfig? Fund => ShopManager.Instance.GetGrowthFunConfig();

    public override void Refresh()
    {
        buyBtn.Object.Active = Fund != null && !Manager.GetLongTimeReceiveState(EventId).Bought;
        buyBtn.ShowMoney(Fund?.PriceText);
        curValueLab.Value = $"{PlayerInfo.Instance.Level}";
        totalBtn.Red = Manager.GetActivityRedById(LongTimeActivityEventId.AllPlayerGift);
        ItemGrid.Show(Manager.StepsOf(EventId), (ComActContentItem item, ActStep step) => item.Show(step));
    }

    private void OnBuy()
    {
        if (Fund is { } fund)
            buyBtn.SendOnce(() => ShopManager.Instance.GoPay(fund, Object.Above<UIComponent>()!.End));
    }

    private void OnTotal() => AllPlayerGiftCtrl.Create();
}

/// <summary>The gifts for all who hold the growth fund, which come as their number grows.</summary>
public sealed class AllPlayerGiftCtrl : UIComponent
{
    private ComActContentCtrl page = null!;

    public static AllPlayerGiftCtrl Create() => Create<AllPlayerGiftCtrl>("AllPlayerGiftPanel");

    protected override void DrawState()
    {
        page.EventId = LongTimeActivityEventId.AllPlayerGift;
        page.Refresh();
    }
}
