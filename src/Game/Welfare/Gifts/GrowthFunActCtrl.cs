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
        var state = Manager.GetLongTimeReceiveState(EventId);
        buyBtn.Object.Active = Fund != null && !state.Bought;
        buyBtn.ShowMoney(Fund?.PriceText);
        curValueLab.Value = $"{state.BoughtCount:N0}";
        totalBtn.Red = Manager.GetActivityRedById(LongTimeActivityEventId.AllPlayerGift);
        ItemGrid.Show(Manager.StepsOf(EventId), (ComActContentItem item, ActStep step) => item.Show(step));
    }

    /// <summary>The window closes without waiting for the order.</summary>
    private void OnBuy()
    {
        if (Fund is not { } fund)
            return;
        buyBtn.SendOnce(() => ShopManager.Instance.GoPay(fund));
        Object.Above<UIComponent>()!.End();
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
