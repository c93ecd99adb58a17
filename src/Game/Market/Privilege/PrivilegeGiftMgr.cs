namespace Sixways.Game.Market;

/// <summary>The special packs, and buying them.</summary>
public sealed class PrivilegeGiftMgr : ISingletonManager<PrivilegeGiftMgr>
{
    // A pack's id tells it from the others of its tab.
    private readonly OrderedDictionary<(int Tab, string Id), PrivilegeGiftInfo> gifts = [];
    private readonly Dictionary<string, long> orderedAt = [];
    private List<PrivilegeTabInfo> tabList = [];

    /// <summary>The tabs on which something is sold at present.</summary>
    public IReadOnlyList<PrivilegeTabInfo> GetTabList() => tabList.FindAll(tab => GetGiftInfoList(tab.tabId).Any(gift => gift.IsOnSale));

    public IReadOnlyList<PrivilegeGiftInfo> GetGiftInfoList(int tabId) => [.. gifts.Values.Where(gift => gift.tabId == tabId)];

    public bool HaveGift() => GetTabList().Count > 0;

    /// <summary>The pack of a level that ends first.</summary>
    public PrivilegeGiftInfo? GetLevelMinGiftInfo() => LevelPacks.MinBy(gift => gift.endTime);

    private IEnumerable<PrivilegeGiftInfo> LevelPacks =>
        gifts.Values.Where(gift => gift is { IsOfALevel: true, endTime: > 0, IsOnSale: true });

    /// <summary>The pack of exactly the player's level.</summary>
    private PrivilegeGiftInfo? GetCurLevelGiftInfo() => LevelPacks.FirstOrDefault(gift => gift.minLevel == PlayerInfo.Instance.Level);

    /// <param name="leave">Closes the window, which does not wait for the order of a pack for money.</param>
    public void Buy(PrivilegeGiftInfo gift, int count, Action leave)
    {
        if (!gift.IsOnSale)
            WeakTipCtrl.CreateTip("not_in_activity_time");
        else if (gift.Left < count)
            WeakTipCtrl.CreateTip("refresh_count_not_enough");
        else if (gift.IsForMoney)
            Order(gift, leave);
        else if (KnapsackManager.Instance.IsItemEnoughWithTip(KnapsackType.Diamond, (long)gift.money * count))
            new SocketIOCommand(NetProtocol.ON_BUY_PRIVILEGE_GIFT) { ["giftId"] = gift.giftId, ["count"] = count }.Send();
    }

    /// <summary>One channel greets the player with them.</summary>
    [OnLogin]
    public void LoadPrivilegeGiftInfo() => new SocketIOCommand(NetProtocol.ON_LOAD_PRIVILEGE_GIFT_INFO, _ =>
    {
        if (GamePlatform.GetInstance().IsGlimbrook() && HaveGift())
            GotoFucManager.Instance.ToFirst(() => PrivilegeGiftCtrl.Create());
    }).Send();

    private void Order(PrivilegeGiftInfo gift, Action leave)
    {
        if (gift.Product is not { } product)
            return;
        // This channel's store takes a while to tell of a payment, and would take a second one.
        if (GamePlatform.GetInstance().IsGlimbrook()
            && ServerClock.Now - orderedAt.GetValueOrDefault(gift.giftId) <= GlobalConfig.Instance.packShopCdTime)
        {
            WeakTipCtrl.CreateTip("pack_shop_cd_tips");
            return;
        }
        new SocketIOCommand(NetProtocol.ON_YUGOU_PRIVILEGE_GIFT) { ["giftId"] = gift.giftId }.Send();
        JsonValue named = new() { ["giftId"] = gift.giftId, ["type"] = ProductType.PrivilegeGift, ["eventId"] = gift.eventId };
        // Packs of one price are one product, whose name would tell the player nothing.
        ShopManager.Instance.GoPay(product with { Name = gift.giftName }, () => orderedAt[gift.giftId] = ServerClock.Now, named);
        leave();
    }

    [ShowsIcon(20)]
    private static EventIcon? ShowIcon() => !Instance.HaveGift() ? null
        : new("product_5", LanguageTool.GetText("privilege_gift_lab"), () => PrivilegeGiftCtrl.Create());

    /// <summary>A new level brings news, and so does each midnight.</summary>
    public static void LoadAgain() => new SocketIOCommand(NetProtocol.ON_LOAD_PRIVILEGE_GIFT_INFO).Send();

    [SyncMessage(SyncMessageType.PrivilegeGiftsChanged)]
    private static void OnChanged(JsonValue message) => LoadAgain();

    private void ShowPackOfThisLevel()
    {
        if (GetCurLevelGiftInfo() is { } gift)
            PrivilegeGiftCtrl.Create(gift.tabId);
        else
            GotoFucManager.Instance.DequeueFunc();
    }

    [Push(NetCall.ON_LOAD_PRIVILEGE_GIFT_INFO, Member = NetStatus.DATA)]
    private void Load(JsonValue data)
    {
        tabList = [.. data["tabInfo"].Select(PrivilegeTabInfo.Load)];
        gifts.Clear();
        foreach (var tabId in tabList.Select(tab => tab.tabId))
        {
            foreach (var gift in data["giftInfo"][$"{tabId}"]["giftList"].Select(PrivilegeGiftInfo.Load))
                gifts[(tabId, gift.giftId)] = gift with { tabId = tabId };
        }
        if (GetCurLevelGiftInfo() != null)
            GotoFucManager.Instance.EnqueueForTown(ShowPackOfThisLevel);
        else if (!HaveGift())
            UIManager.Find<PrivilegeGiftCtrl>()?.End();
    }

    [Push(NetCall.ON_UPDATE_PRIVILEGE_GIFT_INFO, Member = NetStatus.DATA)]
    private void UpdateSingleGift(JsonValue data)
    {
        if (PrivilegeGiftInfo.Load(data) is var gift && gifts.ContainsKey((gift.tabId, gift.giftId)))
            gifts[(gift.tabId, gift.giftId)] = gift;
    }
}
