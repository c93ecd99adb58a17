namespace Sixways.LocalServer;

/// <summary>
/// Products, orders and their delivery. No money moves here and no store's receipt exists, so an order that this server gave to this
/// player counts as paid when it is confirmed, once.
/// </summary>
public static class Payments
{
    public static readonly Section BoughtProducts = new("boughtIapInfo", "[]");
    public static readonly Section DiamondsBought = new("moneyTotal", "0");

    private const int PurchaseMessage = 11;
    private const int OrdersKept = 50;

    private static readonly Section Orders = new("orders", "[]") { Notify = Notify.Private };

    private static readonly Product[] diamondPacks =
    [
        new(1, Product.DiamondPack, "Pinch of Diamonds", "item_10000", 0.99f, 60),
        new(2, Product.DiamondPack, "Handful of Diamonds", "item_10000", 4.99f, 300),
        new(3, Product.DiamondPack, "Purse of Diamonds", "item_10000", 14.99f, 980),
        new(4, Product.DiamondPack, "Box of Diamonds", "item_10000", 29.99f, 1980),
        new(5, Product.DiamondPack, "Chest of Diamonds", "item_10000", 49.99f, 3280),
        new(6, Product.DiamondPack, "Cart of Diamonds", "item_10000", 99.99f, 6480),
    ];

    [Request(NetProtocol.ON_GET_GOODS)]
    private static void ListProducts(Turn turn, Arguments args) =>
        turn.Reply["goods"] = JsonValue.Array(Catalogue.Products.Values.Select(product => product.ToJson()));

    [Request(NetProtocol.ON_GET_ORDER_NO)]
    private static void PlaceOrder(Turn turn, Arguments args)
    {
        var player = Login.Identify(turn, Accounts.PlayerIdOf(turn, args.Text("loginId")) ?? "");
        Refusal.If(player.Settings.openRecharge == 0, Status.NotOpen);
        Refusal.Unless(Catalogue.Products.ContainsKey(args.Int("goodId")), Status.BadArguments);
        var order = new JsonValue { ["orderNo"] = Guid.NewGuid().ToString("N"), ["goodId"] = args.Int("goodId"), ["delivered"] = false };
        foreach (var name in ((string[])["giftId", "eventId"]).Where(args.Has))
            order[name] = JsonValue.Text(args.Text(name));
        player[Orders] = JsonValue.Array(player[Orders].Append(order).TakeLast(OrdersKept));
        turn.Reply.Add("orderNo", order["orderNo"]).Add("goodId", order["goodId"]);
    }

    [Command(NetProtocol.ON_PAY_GOOGLE_PLAY)]
    private static void Confirm(Player player, Arguments args)
    {
        // The client does not read this reply: the delivery must reach it as a push.
        player.Turn.Caller = null;
        var order = player[Orders].Find("orderNo", args.Text("orderNo")) ?? throw new Refusal(Status.BadArguments);
        if (order.GetBoolean("delivered"))
            return;
        order["delivered"] = true;
        var product = Catalogue.Products[order.GetInt("goodId")];
        var isFirst = !player[BoughtProducts].Contains(product.StoreId);
        var doubled = isFirst && product.DoublesFirstPurchase;
        if (isFirst)
            player[BoughtProducts].Add(product.StoreId);
        player.Give(ItemId.Diamonds, product.Diamonds * (doubled ? 2 : 1));
        player.Give(product.Rewards);
        player.Add(DiamondsBought, product.Diamonds);
        player.Add(Profile.VipScore, product.VipScore);
        player.Raise(new Purchased(product, order));
        player.Tell(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(new JsonValue
        {
            ["type"] = PurchaseMessage,
            ["orderNo"] = order["orderNo"],
            ["goodId"] = product.Id,
            ["fpd"] = doubled ? 1 : 0,
            ["time"] = player.Now,
            ["rewardInfo"] = Json.Items(product.Rewards),
        }));
    }

    [Command(NetProtocol.ON_GET_PLAYERINFOBYGPID)]
    private static void Refresh(Player player, Arguments args)
    {
        foreach (var section in (Section[])[Inventory.Items, Profile.VipScore, DiamondsBought, BoughtProducts])
            player.Resend(section);
    }
}
