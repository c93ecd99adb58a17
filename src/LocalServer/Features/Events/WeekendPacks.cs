/*
 * Offers a set of packs that changes with the week and counts what each player has bought on his
 * page of the weekend event. Packs without a product are paid in diamonds through Buy. The others
 * pass Check when they are ordered, and Deliver adds their contents to the purchase once it is
 * paid. Find guards everything that happens before payment: the event must be on, the pack must
 * belong to this week's set, and its limit must not be reached.
 */
using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>
/// The packs of the weekend: four sets of content/server/offers.tsv take turns. Some cost diamonds; the others are ordered as products,
/// whose type is the pack's number.
/// </summary>
public static class WeekendPacks
{
    /// <summary>
    /// The position ties a name to its set: the name at index 0 goes with the lines whose shop is
    /// "weekend 1". The length also sets how many weeks pass before a set returns, so a new name
    /// needs lines of its own.
    /// </summary>
    private static readonly string[] names = ["Breakfast at the Inn", "A Letter From Nowhere", "The Smith Is Bored", "A Quiet Weekend"];

    private static CalendarEvent Weekend => CalendarEvent.Find(OperateEvenType.PromotionGift);

    [Command(NetProtocol.PROMOTION_GIFT_DATA)]
    private static void Tell(Player player, Arguments args) => Tell(player);

    [Command(NetProtocol.PROMOTION_GIFT_BUY)]
    private static void Buy(Player player, Arguments args)
    {
        var pack = Find(player, args.Int("goodType"));
        // A pack that is sold as a product can't be had for diamonds.
        Refusal.If(ProductOf(pack) != null, Refused.BadArguments);
        player.Spend(KnapsackType.Diamond, pack.Int("price"));
        player.Give(pack.Items("gives"), shown: true);
        Count(player, pack);
    }

    /// <summary>The client announces an order, so that it asks nobody to pay for what has just sold out.</summary>
    [Command(NetProtocol.PROMOTION_GIFT_CHECK)]
    private static void Announce(Player player, Arguments args) => Find(player, args.Int("goodType"));

    internal static void Tell(Player player)
    {
        // Without a run the client still gets an answer, with an empty name, an end of 0 and no
        // items.
        var run = EventBook.RunFor(player, Weekend);
        var offer = run == null ? null : names[SetOf(player)];
        player.Tell(NetCall.PROMOTION_GIFT_DATA, new JsonValue
        {
            ["eventName"] = JsonValue.Array(new JsonValue { ["lang"] = "en", ["value"] = JsonValue.Text(offer ?? "") }),
            ["endTime"] = run?.End ?? 0,
            ["items"] = JsonValue.Array(run == null ? [] : Packs(player).Select(pack => Describe(player, pack))),
        });
    }

    [Hears]
    private static void Check(Player player, Ordering ordering)
    {
        // Other products pass unchecked. For a pack, Find refuses what is not on offer or sold
        // out, and the product ordered must also be the very one that belongs to the pack.
        if (ordering.Product.IsWeekendPack)
            Refusal.If(ProductOf(Find(player, ordering.Product.Type)) != ordering.Product, Refused.BadArguments);
    }

    /// <summary>What has been paid for is delivered, even if the weekend has ended meanwhile.</summary>
    [Hears]
    private static void Deliver(Player player, Purchased purchase)
    {
        if (!purchase.Product.IsWeekendPack)
            return;
        // Searches all sets by the id alone. Find would refuse a pack whose weekend is over, whose
        // set has changed or whose limit has been reached since the order.
        var pack = Sheet.Lines("offers").First(line => line["id"] == $"{purchase.Product.Type}");
        // The contents join the rewards of the purchase and are not given here, unlike in Buy.
        purchase.Rewards.AddRange(pack.Items("gives"));
        // After the weekend nothing is counted, as there is no current page to count on.
        if (EventBook.RunFor(player, Weekend) != null)
            Count(player, pack);
    }

    /// <summary>
    /// Weeks run through the sets in turn: week 5 gives 5 % 4 = 1, the second name and "weekend 2".
    /// A negative week counts as 0, since the remainder would otherwise be negative and no valid
    /// index.
    /// </summary>
    private static int SetOf(Player player) => Math.Max(0, player.Turn.Dates.WeekOf(player.Now)) % names.Length;

    private static IEnumerable<Sheet> Packs(Player player) =>
        Sheet.Lines("offers").Where(line => line["shop"] == $"weekend {SetOf(player) + 1}");

    /// <summary>A pack that the player can still buy; any other refuses the command.</summary>
    private static Sheet Find(Player player, int number)
    {
        EventBook.Require(player, Weekend.Id);
        var pack = Packs(player).FirstOrDefault(pack => pack.Int("id") == number) ?? throw new Refusal(Refused.BadArguments);
        // The limit holds for the page of the event, where each purchase left one entry.
        Refusal.If(BoughtOf(player, pack) >= pack.Int("limit"), Refused.NoneLeftToday);
        return pack;
    }

    private static int BoughtOf(Player player, Sheet pack) => EventGifts.TimesTaken(EventBook.Page(player, Weekend), pack.Int("id"));

    /// <summary>
    /// Adds the pack's id once for each purchase, and BoughtOf counts how often it occurs. Without
    /// this entry a pack would never sell out.
    /// </summary>
    private static void Count(Player player, Sheet pack) => EventBook.Page(player, Weekend)["taken"].Add(pack.Int("id"));

    /// <summary>
    /// Null means that the pack costs diamonds. Buy, Check and Describe all tell the two sorts
    /// apart by this.
    /// </summary>
    private static Product? ProductOf(Sheet pack) => Catalogue.Products.Values.FirstOrDefault(product => product.Type == pack.Int("id"));

    /// <summary>
    /// Reads "$4.99" as well as a plain number of diamonds. The invariant culture keeps the point a
    /// decimal point whatever the machine's language.
    /// </summary>
    private static float Money(string price) => float.Parse(price.TrimStart('$'), CultureInfo.InvariantCulture);

    private static JsonValue Describe(Player player, Sheet pack)
    {
        // The share is what remains of the old price in percent, not the discount: 300 instead of
        // 400 gives 75.
        var (product, share) = (ProductOf(pack), 100 * Money(pack["price"]) / Money(pack["was"]));
        return new()
        {
            ["goodType"] = pack.Int("id"),
            ["promotionType"] = product == null ? 0 : 1,
            ["promotionMoney"] = product == null ? pack.Int("price") : 0,
            ["promotionPrice"] = product?.StoreId ?? "",
            ["costMoney"] = share,
            ["costPrice"] = share,
            ["limitCount"] = pack.Int("limit"),
            ["boughtCount"] = BoughtOf(player, pack),
            // The client shows the first one as the pack's picture.
            ["rewardInfo"] = Json.Items(pack.Items("gives").OrderByDescending(item => item.Type == pack.Int("picture"))),
        };
    }
}
