/*
 * Sells baskets of goods during the sale event, with coupons that are applied to the sum of the
 * whole basket. Buy checks and gives line by line, then takes the diamonds once and tells the
 * client the new counts. How many of each good were bought lies in the player's event page, so the
 * limits start afresh with each new page.
 */
namespace Sixways.LocalServer;

/// <summary>Goods that are bought by the basket: the more it costs, the more a coupon takes off.</summary>
public static class GreatSale
{
    private const int MostGoods = 50;

    private static CalendarEvent Sale => CalendarEvent.Find(OperateEvenType.ElevenMall);

    private static IEnumerable<Sheet> Goods => Sheet.Lines("offers").Where(line => line["shop"] == "sale");

    [Command(NetProtocol.LOAD_ELEVEN_MALL_INFO)]
    private static void Load(Player player, Arguments args) => Tell(player);

    [Command(NetProtocol.BUY_ELEVEN_MALL_INFO)]
    private static void Buy(Player player, Arguments args)
    {
        EventBook.Require(player, Sale.Id);
        var (basket, price) = (args.Objects("items"), 0);
        Refusal.If(basket.Count is 0 or > MostGoods, Refused.BadArguments);
        foreach (var (id, count) in basket.Select(item => (item.Int("id"), item.Count("count"))))
        {
            var good = Goods.FirstOrDefault(good => good.Int("id") == id) ?? throw new Refusal(Refused.BadArguments);
            // With a limit of 5 and 3 bought, 2 more pass and 3 are refused. The count is written
            // back within the loop, so a good listed twice in one basket is held to its limit over
            // both lines.
            Refusal.If(count > good.Int("limit") - BoughtOf(player, good), Refused.NoneLeftToday);
            price += count * good.Int("price");
            player.Give(good.Items("gives"), shown: true, times: count);
            BoughtIn(player)[$"{id}"] = BoughtOf(player, good) + count;
        }
        player.Spend(KnapsackType.Diamond, CouponInfo.PriceOf(price, Coupons()));
        player.Tell(NetCall.UPDATE_ELEVEN_MALL_INFO, JsonValue.Array(
            Goods.Select(good => new JsonValue { ["id"] = good.Int("id"), ["bought"] = BoughtOf(player, good) })));
    }

    /// <summary>Without a sale, an empty one that has ended.</summary>
    internal static void Tell(Player player)
    {
        // Goods are described only during a run, because BoughtOf opens the event page, and that
        // refuses when there is no run.
        var run = EventBook.RunFor(player, Sale);
        player.Tell(NetCall.LOAD_ELEVEN_MALL_INFO, new JsonValue
        {
            ["beginTime"] = run?.Begin ?? 0,
            ["endTime"] = run?.End ?? 0,
            ["coupon"] = JsonValue.Array(
                Coupons().Select(coupon => new JsonValue { ["full"] = coupon.offLevel, ["reduce"] = coupon.offCount })),
            ["items"] = JsonValue.Array(run == null ? [] : Goods.Select(good => Describe(player, good))),
        });
    }

    /// <summary>
    /// Only the first item a good gives is shown as its picture and number, while Buy gives them
    /// all.
    /// </summary>
    private static JsonValue Describe(Player player, Sheet good) => Json.Item(good.Items("gives")[0].Type, good.Items("gives")[0].Num)
        .Add("id", good.Int("id")).Add("limit", good.Int("limit")).Add("cost", good.Int("price")).Add("bought", BoughtOf(player, good));

    /// <summary>
    /// A rule such as "100:10 300:40" makes two coupons, split at the space and then at the colon.
    /// </summary>
    private static List<CouponInfo> Coupons() =>
        [.. Sale.Rule("coupons").Split(' ').Select(coupon => coupon.Split(':'))
            .Select(coupon => new CouponInfo(int.Parse(coupon[0]), int.Parse(coupon[1])))];

    private static JsonValue BoughtIn(Player player) => EventBook.Page(player, Sale).EnsureObject("bought");

    private static int BoughtOf(Player player, Sheet good) => BoughtIn(player).GetInt(good["id"]);
}
