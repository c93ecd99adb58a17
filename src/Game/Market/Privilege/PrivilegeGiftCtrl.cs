/*
 * Sells packs by tabs: an ordinary tab lists its packs side by side, a special one shows a single
 * pack with the figure of its hero. Turn settles which tab is open and calls Stale; DrawState then
 * asks PrivilegeGiftMgr for the present tabs and packs and fills the matching half of the window.
 * It is drawn again and again on a timer, so the tab rail and the figure are rebuilt only when
 * they change.
 */
namespace Sixways.Game.Market;

/// <summary>The special packs: those of the week side by side, and one for each tenth level.</summary>
public sealed class PrivilegeGiftCtrl : UIComponent
{
    private const int SellerScale = 150;

    private TabRail tabs = null!;
    private UIEndlessList normalList = null!;
    private PrivilegeSpecialGiftCtrl special = null!;
    private SceneObject modelPos = null!, stand = null!;
    private SceneObject? seller;
    /// <summary>
    /// openTab is a tab's id, not its place in the rail; 0 means that there is none to show.
    /// </summary>
    private int sellerId, openTab;
    private IReadOnlyList<PrivilegeTabInfo> shown = [];

    private static PrivilegeGiftMgr Gifts => PrivilegeGiftMgr.Instance;

    [Function(WndType.Privilege)]
    public static void Create(IReadOnlyList<int> values) => Create(values.FirstOrDefault());

    /// <param name="tabId">0 is the first one.</param>
    public static PrivilegeGiftCtrl Create(int tabId = 0)
    {
        // An open window is turned to the wanted tab instead of being covered by a second one.
        var window = UIManager.FindSeen<PrivilegeGiftCtrl>() is { IsClosed: false } open
            ? open
            : Create<PrivilegeGiftCtrl>("PrivilegeGiftPanel");
        window.Turn(tabId);
        // Packs for money take their price from the shop's products, so these are fetched if
        // missing and the window is drawn again once they are there.
        if (!ShopManager.Instance.HasProducts)
            ShopManager.Instance.SendRecharge(reply =>
            {
                ShopManager.Instance.ServerSuccess(reply);
                window.Stale();
            });
        return window;
    }

    /// <summary>
    /// Whether a pack is on sale depends on the server's clock, so the window has to be redrawn
    /// without any click.
    /// </summary>
    protected override void OnStarted() => Repeat(1, 1, Stale);

    /// <summary>The pack of a level has an icon of its own, which counts down to its end.</summary>
    [ShowsIcon(21)]
    private static EventIcon? ShowLevelPack() => Gifts.GetLevelMinGiftInfo() is not { } gift ? null
        : new("product_4", gift.giftName, () => Create(gift.tabId)) { EndTime = gift.endTime, HintKey = "icon_hint_level_pack" };

    protected override void DrawState()
    {
        // Turn leaves 0 only when no tab was listed, and then the window closes itself.
        if (openTab == 0)
        {
            End();
            return;
        }
        var now = Gifts.GetTabList();
        // What ends while the player looks at it stays until he turns to another one, or until it is for sale anew.
        if (now.All(tab => tab.tabId != openTab))
            return;
        ShowTabs(now);
        var tab = shown[tabs.Index];
        var onSale = Gifts.GetGiftInfoList(tab.tabId).Where(gift => gift.IsOnSale).ToList();
        var isSpecial = tab.type == PrivilegeTabInfo.Special;
        (special.Object.Active, normalList.Object.Active, modelPos.Active) = (isSpecial, !isSpecial, isSpecial);
        if (isSpecial)
        {
            special.Show(onSale[0]);
            ShowSeller(onSale[0].heroId);
            return;
        }
        // The first pack that can still be bought is the one marked; when all are bought out, none
        // is.
        var golden = onSale.Find(gift => gift.Left > 0);
        normalList.Show(onSale, (PrivilegeNormalGiftItem item, PrivilegeGiftInfo gift) => item.Show(gift, gift == golden));
    }

    /// <summary>
    /// The index belongs to shown, the list from which the rail was built, not to a fresh list that
    /// may have shifted.
    /// </summary>
    private void OnTab(int tab) => Turn(shown[tab].tabId);

    private void Turn(int tabId)
    {
        var now = Gifts.GetTabList();
        // With tabs 4 and 7 listed, a wish for 7 opens 7, while 0 or 9 opens 4.
        openTab = now.Any(tab => tab.tabId == tabId) ? tabId : now.FirstOrDefault()?.tabId ?? 0;
        Stale();
    }

    private void ShowTabs(IReadOnlyList<PrivilegeTabInfo> now)
    {
        // Tabs are records and compare by value, so an unchanged list leaves the rail alone.
        if (!now.SequenceEqual(shown))
        {
            shown = now;
            tabs.Clear();
            foreach (var tab in shown)
                tabs.Add(tab.tabName, tab.type == PrivilegeTabInfo.Special
                    ? $"hero_{Gifts.GetGiftInfoList(tab.tabId)[0].heroId}"
                    : "product_5");
        }
        // Looked up on each draw, because a tab's place can move: 7 is at index 1 behind 4, and at
        // 0 once 4 is gone. DrawState has already made sure that openTab is listed.
        tabs.Index = shown.ToList().FindIndex(tab => tab.tabId == openTab);
    }

    private void ShowSeller(int hero)
    {
        // Keeps the figure while the hero stays the same; otherwise each redraw would destroy and
        // create it anew.
        if (hero == sellerId)
            return;
        seller?.Destroy();
        (sellerId, seller) =
            (hero, ViewManager.Instance.CreateUIModel(ShownRows.Hero(hero)?.ModelId ?? 0, stand, SellerScale, pathName: "HeroView"));
    }
}
