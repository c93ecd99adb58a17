namespace Sixways.Game.App;

/// <summary>A channel's choice of the way to pay. It reports exactly one: 0 when it is closed, 1 messenger, 2 wallet.</summary>
public sealed class MirkPayCenterPanel : UIComponent
{
    private const string GUI_PATH = "PayCenterPanel";

    private Label moneyLab = null!, priceLab = null!;
    private Action<int>? payBack;

    public static MirkPayCenterPanel OnCreate(ShopItemConfig product, Action<int>? payBack)
    {
        var (panel, platform) = (Create<MirkPayCenterPanel>(GUI_PATH), GamePlatform.GetInstance());
        panel.payBack = payBack;
        panel.moneyLab.Text = product.Name;
        var storePrice = platform.GetLocalizedPrice(product.IapId);
        panel.priceLab.Text = storePrice != "" ? storePrice : platform.GetDefaultPrice(product.Price);
        return panel;
    }

    public override void BackEnd() => PayEnd(0);

    private void PayEnd(int payType) => EndThen(() => payBack.Call(payType));
}
