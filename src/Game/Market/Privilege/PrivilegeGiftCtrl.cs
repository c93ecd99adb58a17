namespace Sixways.Game.Market;

/// <summary>The special packs: those of the week side by side, and one for each level that the player has just reached.</summary>
public sealed class PrivilegeGiftCtrl : UIComponent
{
    private const int SellerScale = 150;

    private TabRail tabs = null!;
    private UIEndlessList normalList = null!;
    private PrivilegeSpecialGiftCtrl special = null!;
    private SceneObject modelPos = null!, stand = null!;
    private SceneObject? seller;
    private int sellerId;
    private IReadOnlyList<PrivilegeTabInfo> shown = [];

    private static PrivilegeGiftMgr Gifts => PrivilegeGiftMgr.Instance;

    /// <param name="tabId">0 is the first one.</param>
    [Function(WndType.Privilege)]
    public static void Create(IReadOnlyList<int> values) => Create(values.FirstOrDefault());

    public static PrivilegeGiftCtrl Create(int tabId = 0)
    {
        var window = UIManager.Find<PrivilegeGiftCtrl>() is { IsClosed: false } open
            ? open
            : Create<PrivilegeGiftCtrl>("PrivilegeGiftPanel");
        window.Turn(tabId);
        if (!ShopManager.Instance.HasProducts)
            ShopManager.Instance.SendRecharge(reply =>
            {
                ShopManager.Instance.ServerSuccess(reply);
                window.Stale();
            });
        return window;
    }

    protected override void OnStarted() => Repeat(1, 1, Stale);

    protected override void DrawState()
    {
        // A pack that ends stays until the player turns to another one.
        if (special.Object.Active && special.IsOver())
            return;
        ShowTabs();
        if (shown.Count == 0)
        {
            End();
            return;
        }
        var tab = shown[Math.Min(tabs.Index, shown.Count - 1)];
        var onSale = Gifts.GetGiftInfoList(tab.tabId).Where(gift => gift.IsOnSale).ToList();
        var isSpecial = tab.type == PrivilegeTabInfo.Special;
        (special.Object.Active, normalList.Object.Active, modelPos.Active) = (isSpecial, !isSpecial, isSpecial);
        if (isSpecial)
        {
            special.Show(onSale[0]);
            ShowSeller(onSale[0].heroId);
            return;
        }
        var golden = onSale.Find(gift => gift.Left > 0);
        normalList.Show(onSale, (PrivilegeNormalGiftItem item, PrivilegeGiftInfo gift) => item.Show(gift, gift == golden));
    }

    private void OnTab(int tab) => Turn(shown[tab].tabId);

    private void Turn(int tabId)
    {
        special.Object.Active = false;
        ShowTabs();
        tabs.Index = Math.Max(0, shown.ToList().FindIndex(tab => tab.tabId == tabId));
        Stale();
    }

    private void ShowTabs()
    {
        var now = Gifts.GetTabList();
        if (now.SequenceEqual(shown))
            return;
        shown = now;
        tabs.Clear();
        foreach (var tab in shown)
            tabs.Add(tab.tabName, tab.type == PrivilegeTabInfo.Special
                ? $"hero_{Gifts.GetGiftInfoList(tab.tabId)[0].heroId}"
                : "product_5");
    }

    private void ShowSeller(int hero)
    {
        if (hero == sellerId)
            return;
        seller?.Destroy();
        (sellerId, seller) =
            (hero, ViewManager.Instance.CreateUIModel(ShownRows.Hero(hero)?.ModelId ?? 0, stand, SellerScale, pathName: "HeroView"));
    }
}
