namespace Sixways.Game.Market;

// The stores of the market: what they sell now, who may go in, and buying.
public sealed partial class ShopManager
{
    private const int BlackMarket = (int)StoreType.NobodyStreetStore, Cloister = (int)StoreType.ReincarnationStore;

    private readonly Dictionary<int, StoreData> storeDatas = [];

    public StoreTables Rows { get; private set; } = StoreTables.None;

    /// <summary>The tabs in the order in which they stand.</summary>
    public IReadOnlyList<int> GetTabIds()
    {
        var order = GlobalConfig.Instance.storeTabSort;
        return [.. Rows.Tabs.Where(tab => tab.Key != StoreTables.NoTab && tab.Value[0].IsOpen != 1).Select(tab => tab.Key)
            .OrderBy(tab => order.IndexOf(tab) is >= 0 and var place ? place : order.Count)];
    }

    public IReadOnlyList<StoreEntity> GetTabStoreList(int tabId) => Rows.Tabs.GetValueOrDefault(tabId) ?? [];

    public StoreEntity? GetStoreEntity(int storeType) => Rows.Stores.GetValueOrDefault(storeType);

    /// <summary>Null for a store that a table stocks, and until the server has told of it.</summary>
    public StoreData? GetStoreData(int storeType) => storeDatas.GetValueOrDefault(storeType);

    /// <summary>What a store sells now.</summary>
    public IReadOnlyList<StoreOffer> GetOffers(int storeType) => GetStoreEntity(storeType) is { RefreshType: not 0 }
        ? [.. (GetStoreData(storeType)?.Goods ?? []).Select(good => StoreOffer.Of(storeType, good)).OfType<StoreOffer>()]
        : [.. (Rows.Goods.GetValueOrDefault(storeType) ?? []).Select(StoreOffer.Of)];

    /// <summary>A good that always lies in its store.</summary>
    public StoreGoodEntity? GetStoreGoodConfigByTypeId(int storeType, int id) =>
        Rows.Goods.GetValueOrDefault(storeType)?.Find(good => good.Id == id);

    public int GetStoreRefreshCost(int storeType) => Rows.RefreshPrice(storeType, GetStoreData(storeType)?.RefreshedCount ?? 0);

    /// <summary>Whether a store sells the item at present.</summary>
    public bool IsHasBuy(int storeType, int itemId) => GetOffers(storeType).Any(offer => offer.Reward.Type == itemId);

    /// <summary>
    /// Whether a good still lies there at the same price, and the cart with it. Once the store's hour has struck, only the server knows.
    /// </summary>
    public bool IsOnOffer(StoreOffer offer) => (offer.Store != BlackMarket || IsOpen(StoreTabId.NobodyStreetStore))
        && !(GetStoreData(offer.Store)?.NextRefreshTime <= ServerClock.Now)
        && GetOffers(offer.Store).Any(now => now.Id == offer.Id && now.Cost.Equals(offer.Cost));

    /// <summary>When the cart leaves those who cannot always come to the black market; 0 for none.</summary>
    public long CartLeavesAt => GetStoreEntity(BlackMarket) is { } store && !IsRegular(store)
        && GetStoreData(BlackMarket)?.CloseTime is { } leaves && leaves >= ServerClock.Now
        ? leaves
        : 0;

    public bool IsOpen(int tabId) => GetTabStoreList(tabId) is var stores
        && (stores.Count == 0
            || (stores[0].IsOpen != 1 && (IsRegular(stores[0]) || (stores[0].StoreType == BlackMarket && CartLeavesAt > 0))))
        && IsFullOpenCase(tabId, isTips: false);

    /// <summary>Whether the feature that a tab belongs to is open.</summary>
    /// <param name="isTips">A refusal is told.</param>
    public bool IsFullOpenCase(int tabId, bool isTips)
    {
        if (tabId == StoreTabId.SocietyShop)
            return SocietyManager.Instance.IsOpenSocietyShop(isTips);
        return GetTabStoreList(tabId) is not [{ Gate: not 0 and var function }, ..]
            || GotoFucManager.Instance.IsLevelFull(function, isTips);
    }

    public void BuyShopItem(int storeType, int goodsId, int count, Action<JsonValue>? success = null) =>
        new SocketIOCommand(NetProtocol.BUY_SHOP_ITEM, success)
        {
            ["goodId"] = goodsId, ["storeType"] = storeType, ["count"] = count
        }.Send();

    public void RefreshStore(int storeType, Action<JsonValue>? failure = null) =>
        new SocketIOCommand(NetProtocol.REFRESH_STORE, null, failure) { ["storeType"] = storeType }.Send();

    /// <summary>Only the stores that the data name change.</summary>
    [Reads("fixedTimeStoreInfo", "dailyStoreInfo", "nobodyStreetStoreInfo", "reincarnationStoreInfo")]
    public void LoadStoreDatas(JsonValue data)
    {
        foreach (var state in data["fixedTimeStoreInfo"].Concat(data["dailyStoreInfo"]))
            UpdateFixTimeStore(state);
        if (data.HasKey("nobodyStreetStoreInfo"))
            storeDatas[BlackMarket] = StoreData.Load(data["nobodyStreetStoreInfo"], BlackMarket);
        if (data.HasKey("reincarnationStoreInfo"))
            storeDatas[Cloister] = StoreData.Load(data["reincarnationStoreInfo"], Cloister);
    }

    [Push(NetCall.UPDATE_FIXTIME_STORE, Member = NetStatus.DATA)]
    private void UpdateFixTimeStore(JsonValue state) => storeDatas[state.GetInt("storeType")] = StoreData.Load(state);

    [Push(NetCall.UPDATE_GOOD_DATA, Member = NetStatus.DATA)]
    private void UpdateGoodData(JsonValue good)
    {
        var (store, id) = (good.GetInt("storeType"), good.GetInt("goodId"));
        if (store == (int)StoreType.Shop || !storeDatas.TryGetValue(store, out var state))
            PlayerInfo.Instance.UpdateStoreBuyedNum(id, good.GetInt("boughtCount"));
        else
            storeDatas[store] = state with
            {
                Goods = [.. state.Goods.Select(item =>
                    item.GoodId == id ? item with { HasBoughtCount = good.GetInt("hasBoughtCount") } : item)],
            };
    }

    /// <summary>Whether the player's VIP level opens the store for good.</summary>
    private static bool IsRegular(StoreEntity store) => PlayerInfo.Instance.VipLevel >= store.OpenVipLevel;

    private void ClearStores()
    {
        Rows = StoreTables.None;
        storeDatas.Clear();
    }
}
