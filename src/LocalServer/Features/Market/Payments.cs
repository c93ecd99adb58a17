namespace Sixways.LocalServer;

/// <summary>A product is about to be ordered. Whoever has a reason against it refuses.</summary>
public sealed record Ordering(Product Product, JsonValue Order);

/// <summary>
/// Orders and their delivery. No money moves here and no store's receipt exists, so an order that this server gave to this player counts
/// as paid when it is confirmed, once. The news of a delivery is repeated until the client has answered it.
/// </summary>
public static class Payments
{
    public static readonly Section BoughtProducts = new("boughtIapInfo", "[]");
    public static readonly Section MoneyTotal = new("moneyTotal", "0");

    private const int PurchaseMessage = 11;
    private const int OrdersKept = 50, SecondsToAnswer = 20;

    /// <summary>So many cents of play money for a beginning, and as many more each time that so much time has passed.</summary>
    private const int PlayMoney = 1500, PlayMoneyEvery = 30 * Days.Day;

    private static readonly Section Orders = new("orders", "[]") { Notify = Notify.Private };

    /// <summary>What the client has not answered yet.</summary>
    private static readonly Section Deliveries = new("deliveries", "[]") { Notify = Notify.Private };

    private static readonly Section ToldAt = new("deliveriesToldAt", "0") { Notify = Notify.Private };

    private static readonly Section PlayMoneySpent = new("playMoneySpent", "0") { Notify = Notify.Private };

    [Request(NetProtocol.ON_GET_GOODS)]
    private static void ListProducts(Turn turn, Arguments args) =>
        turn.Reply["goods"] = JsonValue.Array(Catalogue.Products.Values.Select(product => product.ToJson()));

    [Request(NetProtocol.ON_GET_ORDER_NO)]
    private static void PlaceOrder(Turn turn, Arguments args)
    {
        var player = Login.Identify(turn, Accounts.PlayerIdOf(turn, args.Text("loginId")) ?? "");
        Refusal.If(player.Settings.openRecharge == 0, Refused.NotOpen);
        var product = Catalogue.Products.GetValueOrDefault(args.Int("goodId")) ?? throw new Refusal(Refused.BadArguments);
        var order = new JsonValue { ["orderNo"] = Guid.NewGuid().ToString("N"), ["goodId"] = product.Id, ["delivered"] = false };
        foreach (var name in ((string[])["giftId", "eventId"]).Where(args.Has))
            order[name] = JsonValue.Text(args.Text(name));
        player.Raise(new Ordering(product, order));
        player[Orders] = JsonValue.Array(player[Orders].Append(order).TakeLast(OrdersKept));
        turn.Reply.Add("orderNo", order["orderNo"]).Add("goodId", order["goodId"])
            .Add("purse", PurseOf(player)).Add("daysToMore", (PlayMoneyEvery - AgeOf(player) % PlayMoneyEvery + Days.Day - 1) / Days.Day);
    }

    [Command(NetProtocol.ON_PAY_GOOGLE_PLAY)]
    private static void Confirm(Player player, Arguments args)
    {
        // The client does not read this reply: the delivery must reach it as a push.
        player.Turn.Caller = null;
        var order = player[Orders].Find("orderNo", args.Text("orderNo")) ?? throw new Refusal(Refused.BadArguments);
        if (order.GetBoolean("delivered"))
            return;
        Refusal.If(PriceOf(order) > PurseOf(player), Refused.BadArguments);
        player.Add(PlayMoneySpent, PriceOf(order));
        order["delivered"] = true;
        Deliver(player, order);
        DropSoldOut(player, order);
    }

    /// <summary>
    /// Several orders may lie open for what is sold once. When one has been paid, those that could not be placed any more are gone.
    /// </summary>
    private static void DropSoldOut(Player player, JsonValue paid) => player[Orders].RemoveAll(order =>
        !order.GetBoolean("delivered") && order["goodId"].Equals(paid["goodId"]) && !IsForSale(player, order));

    private static bool IsForSale(Player player, JsonValue order)
    {
        try
        {
            player.Raise(new Ordering(Catalogue.Products[order.GetInt("goodId")], order));
            return true;
        }
        catch (Refusal)
        {
            return false;
        }
    }

    [Console("purse", "acorns")]
    private static void FillPurse(Player player, Arguments args) => player.Add(PlayMoneySpent, -100 * args.Count("acorns"));

    private static long AgeOf(Player player) => player.Now - player[Profile.CreatedAt].GetLong();

    private static long PurseOf(Player player) => PlayMoney * (1 + AgeOf(player) / PlayMoneyEvery) - player[PlayMoneySpent].GetLong();

    private static long PriceOf(JsonValue order) => (long)Math.Round(Catalogue.Products[order.GetInt("goodId")].Price * 100);

    /// <summary>The client has heard of its purchases, and wants to know how it stands.</summary>
    [Command(NetProtocol.ON_GET_PLAYERINFOBYGPID)]
    private static void Refresh(Player player, Arguments args)
    {
        player[Deliveries] = JsonValue.Array();
        foreach (var section in (Section[])[Inventory.Items, Profile.VipScore, MoneyTotal, BoughtProducts])
            player.Resend(section);
    }

    /// <summary>A push may have died with its connection, or with the game.</summary>
    [Hears]
    private static void TellAgain(Player player, TimePassed _)
    {
        if (player[Deliveries].Any() && player.Now >= player[ToldAt].GetLong() + SecondsToAnswer)
            TellOf(player, player[Deliveries]);
    }

    private static void Deliver(Player player, JsonValue order)
    {
        var product = Catalogue.Products[order.GetInt("goodId")];
        var isFirst = !player[BoughtProducts].Contains(product.StoreId);
        var doubled = isFirst && product.DoublesFirstPurchase;
        if (isFirst)
            player[BoughtProducts].Add(product.StoreId);
        player.Give(KnapsackType.Diamond, product.Diamonds * (doubled ? 2 : 1));
        player.Add(MoneyTotal, product.Score);
        player.Add(Profile.VipScore, product.Score);
        var purchase = player.Raise(new Purchased(product, order));
        player.Give(purchase.Rewards);
        var delivery = new JsonValue
        {
            ["type"] = PurchaseMessage,
            ["orderNo"] = order["orderNo"],
            ["goodId"] = product.Id,
            ["fpd"] = doubled ? 1 : 0,
            ["time"] = player.Now,
            ["rewardInfo"] = Json.Items(purchase.Rewards),
        };
        player[Deliveries].Add(delivery);
        TellOf(player, JsonValue.Array(delivery));
    }

    private static void TellOf(Player player, JsonValue deliveries)
    {
        player[ToldAt] = player.Now;
        player.Tell(NetCall.ON_SYNC_MESSAGE, deliveries.DeepCopy());
    }
}
