/*
 * Holds the three pages of the shop in one window, and the index of the tab rail decides which is
 * visible. Both jump functions go through Create, which refuses while recharging is closed, turns
 * the pages of an open window, or makes a new one and asks for the products. DrawState fills the
 * pages from what ShopManager holds at that moment, so the window is marked stale once the reply
 * has replaced the list.
 */
namespace Sixways.Game.Market;

/// <summary>What is sold for money: the cards, diamonds, and the VIP levels that come of it.</summary>
public sealed class ShopCtrl : UIComponent
{
    public const int Month = 0, Diamond = 1, VIPDetail = 2;

    private TabRail tabs = null!;
    private MonthCardCtrl monthCtrl = null!;
    private UIEndlessList diamondList = null!;
    private VIPController vipController = null!;

    private static ShopManager Shop => ShopManager.Instance;

    /// <summary>Opens the shop on a page, or turns the pages of the open one.</summary>
    public static ShopCtrl? Create(int pageType)
    {
        if (GlobalConfig.Instance.openRecharge == 0)
        {
            WeakTipCtrl.CreateTip("recharge_open_limit");
            return null;
        }
        if (UIManager.FindSeen<ShopCtrl>() is { IsClosed: false } open)
        {
            open.tabs.Open(pageType);
            return open;
        }
        var window = Create<ShopCtrl>("ShopPanel");
        // A page number out of range is brought to the nearest page: 7 becomes VIPDetail, -1
        // becomes Month.
        window.tabs.Index = Math.Clamp(pageType, Month, VIPDetail);
        // Prices and offers may have changed since the login.
        Shop.SendRecharge(reply =>
        {
            Shop.ServerSuccess(reply);
            window.Stale();
        });
        return window;
    }

    public void SwithPage(int pageType)
    {
        vipController.ShowOwnLevel();
        Stale();
    }

    protected override void DrawState()
    {
        (monthCtrl.Object.Active, diamondList.Object.Active, vipController.Object.Active) =
            (tabs.Index == Month, tabs.Index == Diamond, tabs.Index == VIPDetail);
        // Seeing the VIP page uses up the notice. This has to precede the next line, which would
        // otherwise still draw the red mark on the open page.
        if (tabs.Index == VIPDetail)
            PlayerManager.Instance.VipLevelGiftBuy = false;
        tabs[VIPDetail].Red = PlayerManager.Instance.VipLevelGiftBuy;
        monthCtrl.Refresh();
        vipController.Refresh();
        var packs = Shop.GetShopDiamondList();
        // The list runs from the smallest pack up, so the smallest doubled one gets the main
        // button. If none is doubled this is null, and every row stays plain.
        var golden = packs.FirstOrDefault(ShopDiamondItemCtrl.IsDoubled);
        diamondList.Show(packs, (ShopDiamondItemCtrl row, ShopItemConfig pack) => row.SetData(pack, pack == golden));
    }

    /// <summary>
    /// Without values the page is 0, which is Month.
    /// </summary>
    [Function(WndType.Shop)]
    private static JumpResult Open(IReadOnlyList<int> values) =>
        Create(values.FirstOrDefault()) == null ? JumpResult.Refused : JumpResult.Made;

    [Function(WndType.VipPanel)]
    private static JumpResult OpenVip() => Create(VIPDetail) == null ? JumpResult.Refused : JumpResult.Made;
}
