/*
 * Shows the market as one window of tabs, each with one or more stores, and draws the goods,
 * seller, title bar coins and refresh hours of the store chosen. The ways in lead to OpenAt, which
 * creates the window, picks the tab and calls Show; Show rebuilds the store tabs and the seller,
 * and OnStore then marks the window stale so that DrawState fills it. Goods, prices and opening
 * rules are read from ShopManager at each drawing. The window itself keeps only the order of its
 * tabs, the seller, and what it needs to avoid asking for the same refresh again.
 */
namespace Sixways.Game.Market;

/// <summary>
/// The market: a tab for each house that sells something, with its stores, their goods and who stands behind the counter. The shops of the
/// arena, the guild, the tower and the bosses are its tabs.
/// </summary>
public sealed class StoreCtrl : UIComponent
{
    private const string GUI_PATH = "StorePanel";
    private const int Choose = 1, SellerScale = 142;

    /// <summary>After these refusals no more is asked until another store is shown, or the next day begins.</summary>
    private static readonly int[] NoMoreRefreshes = [Refused.StoreRefreshed, Refused.NoStoreRefreshesLeft];

    /// <summary>
    /// Taken once for each window. CurTab, PlaceOf and the tabs on the rail all count by places in
    /// this list, so its order must not change while the window lives.
    /// </summary>
    private readonly IReadOnlyList<int> tabIds = Shop.GetTabIds();
    private TabRail tabs = null!;
    private SubTabs subTabs = null!;
    private UIEndlessList contentGrid = null!;
    private Label tipLab = null!, hoursLab = null!;
    private SceneObject merchant = null!, hours = null!;
    private Countdown timeLab = null!;
    private PriceButton refreshBtn = null!;
    private SceneObject? seller;
    private int sellerId;
    private bool isCanRequest = true;
    /// <summary>
    /// The NextRefreshTime for which OnRefreshTime has last asked.
    /// </summary>
    private long askedFor;

    private static ShopManager Shop => ShopManager.Instance;

    private int CurTab => tabIds[tabs.Index];

    private IReadOnlyList<StoreEntity> Stores => Shop.GetTabStoreList(CurTab);

    /// <summary>
    /// Capped because the index may come from a tab with more stores: index 3 in a tab with one
    /// store gives place 0. The tab must have at least one store, which GetTabIds relies on too.
    /// </summary>
    private StoreEntity CurStore => Stores[Math.Min(subTabs.Index, Stores.Count - 1)];

    /// <param name="storeTabId">1 lets the market choose: where something is to be had that will not wait.</param>
    public static StoreCtrl Create(int storeTabId = Choose) => OpenAt(storeTabId == Choose ? ChooseTab() : storeTabId);

    /// <summary>Opens the tower's shop on one of its stores.</summary>
    public static void CreateForTower(StoreType store)
    {
        var window = OpenAt(StoreTabId.MagicTowerShop);
        // The store tabs exist only after OpenAt has run Show, so the choice comes second. A store
        // that is not in the tab gives -1, which becomes the first place.
        window.subTabs.Open(Math.Max(0, window.Stores.ToList().FindIndex(row => row.StoreType == (int)store)));
    }

    [Function(WndType.BlackMark)]
    private static JumpResult Open(IReadOnlyList<int> values)
    {
        if (!IsTabOpen(values, tip: true))
            return JumpResult.Refused;
        // An empty list or [0] becomes Choose, [1] is Choose already, and [5] opens tab 5.
        Create(values is [>= 1 and var tab, ..] ? tab : Choose);
        return JumpResult.Made;
    }

    [FunctionCheck(WndType.BlackMark)]
    private static bool IsTabOpen(IReadOnlyList<int> values, bool tip)
    {
        // Only a number above 1 names a tab that can be refused; with anything else the market
        // picks the tab itself.
        if (values is not [> Choose and var tab, ..] || Shop.IsOpen(tab))
            return true;
        if (tip)
            TellWhyTabIsClosed(tab);
        return false;
    }

    /// <summary>Its tab has the number that lets the market choose.</summary>
    [Function(WndType.KarlStore)]
    private static void OpenHeroStore() => OpenAt(StoreTabId.KarlStore);

    [Function(WndType.ArenaStore)]
    private static void OpenArenaStore() => Create(StoreTabId.ArenaStore);

    [Function(WndType.SocietyStore)]
    private static JumpResult OpenGuildStore()
    {
        if (!Shop.IsFullOpenCase(StoreTabId.SocietyShop, isTips: true))
            return JumpResult.Refused;
        Create(StoreTabId.SocietyShop);
        return JumpResult.Made;
    }

    protected override void OnCreated()
    {
        base.OnCreated();
        // Added in the order of tabIds, so that a place on the rail is also a place in that list.
        foreach (var tab in tabIds)
            tabs.Add(LanguageTool.GetText($"store_tab_{tab}"), $"menu_item_{Shop.GetTabStoreList(tab)[0].Sign}");
        timeLab.Ended += OnRefreshTime;
        RedrawOn(OnNewDay, SceneEvent.NEW_DAY_UPDATE);
    }

    protected override void DrawState()
    {
        // A tab can close while it is shown, as when the cart leaves. Show then moves the window
        // to another tab, and the lines below already draw that one, since CurTab is read afresh.
        if (!Shop.IsOpen(CurTab))
        {
            if (CurTab == StoreTabId.NobodyStreetStore)
                WeakTipCtrl.CreateTip("store_cart_gone");
            tabs.Index = PlaceOf(ChooseTab());
            Show();
        }
        // GetTabRed asks IsOpen as well, so a locked tab has no red dot.
        foreach (var (place, tab) in tabIds.Index())
            (tabs[place].Locked, tabs[place].Red) = (!Shop.IsOpen(tab), Shop.GetTabRed(tab));
        WndPanel!.SetInfo(CoinsOf((StoreType)CurStore.StoreType));
        var offers = Shop.GetOffers(CurStore.StoreType);
        // Discount is in tenths of the former price, so the lowest is the best: of 7 and 5, the 5
        // wins. Goods without a former price are left out first, or their 0 would win. With none
        // left this is null and no row is golden.
        var bargain = offers.Where(offer => offer.OldPrice > 0 && !offer.IsSoldOut).MinBy(offer => offer.Discount);
        contentGrid.Show(offers, (StoreGoodItemCtr row, StoreOffer offer) => row.SetData(offer, offer == bargain));
        ShowHours();
    }

    /// <summary>What the title bar shows beside a store's goods.</summary>
    private static IReadOnlyList<int> CoinsOf(StoreType store)
    {
        var settings = GlobalConfig.Instance;
        // Two arms span ranges of StoreType numbers, so a type numbered between their ends gets
        // the same coins. A type without an arm gets the normal ones.
        return store switch
        {
            StoreType.ReincarnationStore => settings.storeReincarnationCoin,
            >= StoreType.MagicTowerShopTab1 and <= StoreType.MagicTowerShopTab4 => settings.storeTowerCoin,
            StoreType.ArenaStore => settings.storeArenaCoin,
            >= StoreType.SocietyHeroShop and <= StoreType.SocietyTalentShop => settings.storeSocietyCoin,
            StoreType.RenownStore => settings.storePerstigeCoin,
            StoreType.PeakStore => settings.storePeakCoin,
            StoreType.StarStore => settings.storeStarCoin,
            _ => settings.storeNormalCoin,
        };
    }

    private static StoreCtrl OpenAt(int tab)
    {
        var window = Create<StoreCtrl>(GUI_PATH);
        // Must come before Show, which reads CurTab to choose stores, words and seller.
        window.tabs.Index = window.PlaceOf(tab);
        window.Show();
        return window;
    }

    /// <summary>
    /// The cart goes first because it leaves; CartLeavesAt is 0 for players whose VIP level opens
    /// the black market for good. Then come two fixed tabs, then the rest in the order shown. With
    /// no tab open the result is 0.
    /// </summary>
    private static int ChooseTab()
    {
        if (Shop.CartLeavesAt > 0 && Shop.IsOpen(StoreTabId.NobodyStreetStore))
            return StoreTabId.NobodyStreetStore;
        return new[] { StoreTabId.KarlStore, StoreTabId.ArenaStore }.Concat(Shop.GetTabIds()).FirstOrDefault(Shop.IsOpen);
    }

    /// <summary>
    /// A tab that is not on the rail gives -1 from IndexOf and falls back to the first place.
    /// </summary>
    private int PlaceOf(int tab) => Math.Max(0, tabIds.ToList().IndexOf(tab));

    private void OnTab(int place) => Show();

    private void OnNewDay()
    {
        isCanRequest = true;
        Stale();
    }

    private void OnStore(int place)
    {
        isCanRequest = true;
        contentGrid.ToStart();
        Stale();
    }

    /// <summary>Shows the tab from its first store on.</summary>
    private void Show()
    {
        // Counts the tab as opened today, which puts out its red dot.
        Shop.SetClick(CurTab);
        subTabs.Clear();
        foreach (var store in Stores)
            subTabs.Add(LanguageTool.GetText(Stores.Count == 1 ? $"store_tab_{CurTab}" : $"magic_tower_shop_{store.StoreType}"));
        tipLab.Text = LanguageTool.GetText($"store_words_{CurTab}");
        ShowSeller(CurStore.Seller);
        OnStore(0);
    }

    /// <summary>
    /// Keeps the model when the next tab has the same seller. Otherwise the old one is destroyed
    /// first, or two would stand behind the counter. The hero must have a row in ShownRows.
    /// </summary>
    private void ShowSeller(int hero)
    {
        if (hero == sellerId)
            return;
        seller?.Destroy();
        (sellerId, seller) =
            (hero, ViewManager.Instance.CreateUIModel(ShownRows.Hero(hero)!.ModelId, merchant, SellerScale, pathName: "HeroView"));
    }

    private void TellWhyClosed(int place) => TellWhyTabIsClosed(tabIds[place]);

    private static void TellWhyTabIsClosed(int tab)
    {
        // A tab is closed by its feature or by the VIP level. IsFullOpenCase tells the first
        // reason itself, so only the second is left to tell below.
        if (!Shop.IsFullOpenCase(tab, isTips: true))
            return;
        var (level, name) = (Shop.GetTabStoreList(tab)[0].OpenVipLevel, LanguageTool.GetText($"store_tab_{tab}"));
        WeakTipCtrl.Create($"{LanguageTool.GetText("vip_limit_open", level)} {name}");
    }

    /// <summary>When new goods come, or when the cart leaves. Stores with fixed goods have as many of them again at midnight.</summary>
    private void ShowHours()
    {
        var state = Shop.GetStoreData(CurStore.StoreType);
        // A visitor is below the store's VIP level and is there only while the cart stays, so he
        // sees when it leaves and gets no refresh button.
        var isVisit = PlayerInfo.Instance.VipLevel < CurStore.OpenVipLevel;
        hours.Active = CurStore.StoreType != (int)StoreType.StarStore;
        hoursLab.Text = LanguageTool.GetText(
            isVisit ? "auto_close_store" : CurStore.RefreshType == 0 ? "reincarnation_store_reset_time" : "refresh_auto_store");
        // A visitor counts down to CloseTime, others to the store's next refresh. A store stocked
        // from a table has no state and counts to the player's next reset.
        timeLab.End = isVisit ? state?.CloseTime ?? 0 : state?.NextRefreshTime ?? PlayerInfo.Instance.GetNextResetTime();
        // OnRefreshTime reads this too, so hiding the button also stops the request made when the
        // hour strikes.
        refreshBtn.Object.Active = CurStore.RefreshCostInfo.Count > 0 && !isVisit;
        if (CurStore.RefreshCostInfo is [var cost, ..])
            refreshBtn.Show(cost.Type, Shop.GetStoreRefreshCost(CurStore.StoreType));
    }

    /// <summary>The server gives new goods at its hour; this asks once to see them. A cart that has left closes its tab.</summary>
    private void OnRefreshTime()
    {
        Stale();
        var hour = Shop.GetStoreData(CurStore.StoreType)?.NextRefreshTime ?? 0;
        // Until the server sends a new hour, the old one stands and the countdown may end on it
        // again. If 7200 was asked for, it is not asked for twice; once the state says 14400, that
        // hour can be.
        if (!refreshBtn.Object.Active || hour == askedFor)
            return;
        askedFor = hour;
        RequestRefresh();
    }

    private void OnRefresh()
    {
        var store = CurStore.StoreType;
        var (item, price) = (CurStore.RefreshCostInfo[0].Type, Shop.GetStoreRefreshCost(store));
        // Both are held from before the dialog opens. Refresh compares the hour with the one known
        // when the player confirms, and a different one means that the goods have changed.
        var (refreshed, hour) = (Shop.GetStoreData(store)?.RefreshedCount ?? 0, Shop.GetStoreData(store)?.NextRefreshTime);
        // The price depends on the refreshes already made in any store, but only this one's dialog
        // tells their number.
        var isDearer = store == (int)StoreType.ReincarnationStore;
        CostConfirmDlg.Create(item, price, Refresh,
            title: LanguageTool.GetText(isDearer ? "shop_refresh_title" : "refresh_confirm"),
            context: isDearer ? LanguageTool.GetText("shop_refresh_tip", refreshed) : LanguageTool.GetText("refresh_store_tip"),
            tipString: isDearer ? LanguageTool.GetText("shop_refresh_desc") : null);

        // Nobody pays to be rid of goods that have come while he decided.
        void Refresh()
        {
            if (Shop.GetStoreData(store)?.NextRefreshTime == hour)
                refreshBtn.SendOnce(RequestRefresh);
            else
                WeakTipCtrl.CreateTip("store_goods_changed");
        }
    }

    /// <summary>
    /// Serves both the button and the striking hour. Each refusal sets the flag anew: the two codes
    /// in NoMoreRefreshes stop further requests, any other leaves them allowed.
    /// </summary>
    private void RequestRefresh()
    {
        if (isCanRequest)
            Shop.RefreshStore(CurStore.StoreType, reply => isCanRequest = !NoMoreRefreshes.Contains(reply[NetStatus.SC].GetInt()));
    }
}
