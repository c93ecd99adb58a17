namespace Sixways.Game.Market;

// What is sold for money: the list, and an order from the press to the platform's store. What follows is ShopManager.Deliveries.
public sealed partial class ShopManager
{
    private OrderedDictionary<int, ShopItemConfig> products = [];

    /// <summary>False until the list has come from the server.</summary>
    public bool HasProducts => products.Count > 0;

    public ShopItemConfig? GetMonthCardConfig() => GetWarTokenShopItem(ProductType.MonthCard);

    public ShopItemConfig? GetLifeCardConfig() => GetWarTokenShopItem(ProductType.LifeCard);

    public ShopItemConfig? GetGrowthFunConfig() => GetWarTokenShopItem(ProductType.GrowthFund);

    public ShopItemConfig? GetGoodItem(int id) => products.GetValueOrDefault(id);

    public ShopItemConfig? GetGoodItem(int type, string iap) =>
        products.Values.FirstOrDefault(product => product.Type == type && product.IapId == iap);

    /// <summary>The last product of a type of which there is only one, such as a token's edition.</summary>
    public ShopItemConfig? GetWarTokenShopItem(int type) => products.Values.LastOrDefault(product => product.Type == type);

    /// <summary>The smallest first.</summary>
    public IReadOnlyList<ShopItemConfig> GetShopDiamondList() =>
        [.. products.Values.Where(product => product.Type == ProductType.DiamondPack).OrderBy(product => product.Money)];

    /// <summary>Asks for the list of products.</summary>
    public void SendRecharge(Action<JsonValue> success, Action<JsonValue>? failure = null) =>
        new SocketPinponCommand(NetProtocol.ON_GET_GOODS, success, failure)
        {
            IsAddGID = false,
            BlockType = BlockType.NoBlock,
            ["storeId"] = GamePlatform.GetInstance().GetStoreId(),
        }.SendToLoginServer();

    public void ServerSuccess(JsonValue reply) =>
        products = reply[NetStatus.GOODS].Select(ShopItemConfig.Load).LastWins(product => product.Id);

    /// <summary>
    /// Takes a gift for minutes online by its number; <see cref="PlayerInfo.IsGotOnlineRewardById"/> tells which have been taken today.
    /// </summary>
    public static void GetOnlineReward(int id, Action<JsonValue>? success = null, Action<JsonValue>? failure = null) =>
        new SocketIOCommand(NetProtocol.ON_ONLINE_TIME_REWARD, success, failure) { ["id"] = id }.Send();

    /// <summary>
    /// Orders a product and hands the order to the platform's store. Inside a button's <c>SendOnce</c> the button lives again when that is
    /// done, or when it has failed. What has been paid for comes as a push.
    /// </summary>
    /// <param name="placed">Follows once the store has the order: the window closes.</param>
    /// <param name="fields">What the order names besides, such as a gift.</param>
    public void GoPay(ShopItemConfig product, Action? placed = null, JsonValue? fields = null)
    {
        if (GlobalConfig.Instance.openRecharge == 0)
            WeakTipCtrl.CreateTip("recharge_open_limit");
        else if (GamePlatform.GetInstance().GetPlatformType() == PlatformType.Mirk)
            MirkPayCenterPanel.OnCreate(product, payType => { if (payType != 0) PayOrder(product, placed, fields, payType); });
        else
            PayOrder(product, placed, fields, payType: 0);
    }

    private static void PayOrder(ShopItemConfig product, Action? placed, JsonValue? fields, int payType)
    {
        var (session, platform, buyer) = (SessionManager.GetInstance(), GamePlatform.GetInstance(), PlayerInfo.Instance.GpId);
        var order = new SocketPinponCommand(NetProtocol.ON_GET_ORDER_NO, reply =>
        {
            // Nobody is asked to pay at the gate, after he has logged out.
            if (PlayerInfo.Instance.GpId != buyer)
                return;
            platform.Pay(reply, product, payType);
            placed.Call();
        })
        {
            // It is one of the order's own fields.
            IsAddChannel = false,
            ["loginId"] = session.GetLoginId(),
            ["areaId"] = session.GetCurrentServer()?.Id ?? 0,
            ["accountType"] = session.GetAccountType(),
            ["goodId"] = product.Id,
            ["storeId"] = platform.GetStoreId(),
            ["roleName"] = JsonValue.Text(PlayerInfo.Instance.Name),
            ["level"] = PlayerInfo.Instance.Level,
            ["channel"] = platform.GetChannelName(),
        };
        foreach (var (key, value) in fields?.Members ?? [])
            order[key] = value;
        order.SendToLoginServer();
    }
}
