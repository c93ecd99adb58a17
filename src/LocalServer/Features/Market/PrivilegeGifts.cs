/*
 * Sells the packs that the offers sheet lists as "weekly" or "level", and tells the client which
 * of them are on sale. A pack priced in diamonds is bought and handed over in one command; one
 * whose price starts with a dollar sign is checked when the order is made and delivered once it is
 * purchased. Both ways end in Count, which raises the player's record in Bought and sends the
 * client the pack anew. Bought holds what the limits are measured against, and Reached, filled as
 * levels are gained, starts the time of a level pack.
 */
using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>
/// Packs at a good price, from content/server/offers.tsv: some every week anew, others for two days from a level on. One is paid with
/// diamonds, or through an order that names it.
/// </summary>
public static class PrivilegeGifts
{
    private const int NormalTab = 1, SpecialTab = 2, WeeklyTab = 1, FirstLevelTab = 100;
    private const int PacksChanged = 30;
    private const int ByDiamonds = 0, ByMoney = 1, WholeSale = 1, ByLevel = 3;
    private const int LevelPackStay = 2 * Days.Day, Week = 7 * Days.Day, WeeksKept = 5;
    private const string Weekly = "weekly", Level = "level";

    /// <summary>Purchases, each with the number of its week.</summary>
    private static readonly Section Bought = new("packsBought", "[]") { Notify = Notify.Private };

    /// <summary>When the player reached the levels of the packs.</summary>
    private static readonly Section Reached = new("packLevelsReachedAt", "{}") { Notify = Notify.Private };

    private static IEnumerable<Sheet> Offers => Sheet.Lines("offers").Where(line => line["shop"] is Weekly or Level);

    [Command(NetProtocol.ON_LOAD_PRIVILEGE_GIFT_INFO)]
    private static void Load(Player player, Arguments args)
    {
        var tabs = JsonValue.Array();
        var gifts = new JsonValue();
        // GroupBy keeps the order of the sheet, so tabs appear in the order of their first pack on
        // sale. A tab without such a pack is not sent at all.
        foreach (var tab in Offers.Where(offer => IsOnSale(player, offer)).GroupBy(TabOf))
        {
            var name = tab.Key == WeeklyTab ? "This Week" : $"Level {tab.First()["from"]}";
            tabs.Add(new JsonValue
            {
                ["id"] = tab.Key, ["tabName"] = JsonValue.Text(name), ["type"] = tab.Key == WeeklyTab ? NormalTab : SpecialTab
            });
            gifts[$"{tab.Key}"] = new JsonValue { ["giftList"] = JsonValue.Array(tab.Select(offer => Describe(player, offer))) };
        }
        player.Tell(NetCall.ON_LOAD_PRIVILEGE_GIFT_INFO, new JsonValue { ["tabInfo"] = tabs, ["giftInfo"] = gifts });
    }

    [Command(NetProtocol.ON_BUY_PRIVILEGE_GIFT)]
    private static void Buy(Player player, Arguments args)
    {
        var offer = Find(player, args.Text("giftId"));
        var count = args.IntOr("count", 1);
        // A pack with a product is paid for through an order, so this command turns it away before
        // its price is read as diamonds.
        Refusal.If(ProductOf(offer) != null || count < 1, Refused.BadArguments);
        Refusal.If(count > LeftOf(player, offer), Refused.NoneLeftToday);
        // The product is computed as a long, since an int could overflow with a large count and
        // price.
        player.Spend(KnapsackType.Diamond, (long)count * offer.Int("price"));
        player.Give(offer.Items("gives"), shown: true, times: count);
        // Comes last because it also tells the client the new count.
        Count(player, offer, count);
    }

    /// <summary>The client announces an order, and shows the answer by itself.</summary>
    [Command(NetProtocol.ON_YUGOU_PRIVILEGE_GIFT)]
    private static void Announce(Player player, Arguments args) => Find(player, args.Text("giftId"));

    [Hears]
    private static void CheckOrder(Player player, Ordering ordering)
    {
        if (ordering.Product.Type != ProductType.PrivilegeGift)
            return;
        var offer = Find(player, ordering.Order["giftId"].GetText());
        // An order names both a product and a pack, and the two must belong together. A pack for
        // diamonds has no product, so it is refused here as well.
        Refusal.If(ProductOf(offer) != ordering.Product, Refused.BadArguments);
        // An order buys one pack, as Deliver counts it, so one left is enough.
        Refusal.If(LeftOf(player, offer) < 1, Refused.NoneLeftToday);
    }

    /// <summary>What has been paid for is delivered, even if the sale has ended meanwhile.</summary>
    [Hears]
    private static void Deliver(Player player, Purchased purchase)
    {
        if (purchase.Product.Type != ProductType.PrivilegeGift)
            return;
        // Searches all offers instead of calling Find, which would refuse a pack whose time is
        // over. The line must still be in the sheet, or First throws.
        var offer = Offers.First(line => IdOf(line) == purchase.Order["giftId"].GetText());
        purchase.Rewards.AddRange(offer.Items("gives"));
        Count(player, offer, 1);
    }

    [Hears]
    private static void Offer(Player player, LevelGained gained)
    {
        // One gain may pass several levels; each pack among them gets the same moment as its
        // beginning.
        foreach (var offer in Offers.Where(line => line["shop"] == Level && gained.Passes(line.Int("from"))))
            player[Reached][IdOf(offer)] = player.Now;
    }

    /// <summary>
    /// Another week may have begun, perhaps some days ago: a computer sleeps with the game open. At a login and a new level the client asks
    /// by itself.
    /// </summary>
    [Hears]
    private static void AskAnew(Player player, TellingDate _) =>
        player.TellOnline(NetCall.ON_SYNC_MESSAGE, JsonValue.Array(new JsonValue { ["type"] = PacksChanged }));

    /// <summary>
    /// The kind is part of the id, as in "weekly-3" and "level-3", so both kinds may use the same
    /// numbers. Purchases and reached levels are stored under this text: renaming a pack in the
    /// sheet cuts it off from them.
    /// </summary>
    private static string IdOf(Sheet offer) => $"{offer["shop"]}-{offer["id"]}";

    /// <summary>
    /// Weekly packs share tab 1, while a level pack has its own: the one with id 3 lies under tab
    /// 103.
    /// </summary>
    private static int TabOf(Sheet offer) => offer["shop"] == Weekly ? WeeklyTab : FirstLevelTab + offer.Int("id");

    private static Sheet Find(Player player, string id) =>
        Offers.FirstOrDefault(offer => IdOf(offer) == id && IsOnSale(player, offer)) ?? throw new Refusal(Refused.BadArguments);

    /// <summary>0 for a pack whose level the player has not reached.</summary>
    private static long BeginOf(Player player, Sheet offer) =>
        offer["shop"] == Level ? player[Reached].GetLong(IdOf(offer)) : player.Turn.Calendar.WeekStart(player.Now);

    private static long EndOf(Player player, Sheet offer) => BeginOf(player, offer) + (offer["shop"] == Level ? LevelPackStay : Week);

    /// <summary>
    /// The end itself no longer counts: a level pack begun at second 1,000,000 is on sale up to
    /// second 1,172,799.
    /// </summary>
    private static bool IsOnSale(Player player, Sheet offer) =>
        player.HasOpen(WndType.Privilege) && BeginOf(player, offer) > 0 && player.Now < EndOf(player, offer);

    private static int LeftOf(Player player, Sheet offer) => offer.Int("limit") - BoughtOf(player, offer);

    private static int BoughtOf(Player player, Sheet offer) => PurchasesOf(player, offer).GetInt("count");

    /// <summary>Of this week; but a level is reached once.</summary>
    private static JsonValue? PurchasesOf(Player player, Sheet offer) => player[Bought].FirstOrDefault(record =>
        record["id"].GetText() == IdOf(offer) && (offer["shop"] == Level || WeekOf(player, record) == ThisWeek(player)));

    private static int WeekOf(Player player, JsonValue record) => Periods.Numbers(player).ReadWeek(record.GetLong("sale"));

    private static int ThisWeek(Player player) => Periods.Numbers(player).WeekOf(player.Now);

    private static void Count(Player player, Sheet offer, int count)
    {
        // A level pack's record is found whatever its week, so it gets only one and its count
        // never starts again. A weekly pack gets a new record in each week in which it is bought.
        if (PurchasesOf(player, offer) is not { } record)
        {
            var week = ThisWeek(player);
            // Only a clock that is put back asks again for an earlier week.
            player[Bought].RemoveAll(old => old["id"].GetText() == IdOf(offer) && WeekOf(player, old) < week - WeeksKept);
            /// <summary>
            /// The count starts at 0 because the line after this block adds the purchase for new
            /// and old records alike.
            /// </summary>
            player[Bought].Add(record = new JsonValue { ["id"] = IdOf(offer), ["sale"] = week, ["count"] = 0 });
        }
        record["count"] = record.GetInt("count") + count;
        player.Tell(NetCall.ON_UPDATE_PRIVILEGE_GIFT_INFO, Describe(player, offer));
    }

    /// <summary>
    /// The pack's price is the only link to its product, so packs of equal price share one, and the
    /// order has to name the pack. Both prices are parsed as floats in the same way, so "$4.99"
    /// here equals 4.99 there. A price without a product of this type throws.
    /// </summary>
    private static Product? ProductOf(Sheet offer) => offer["price"].StartsWith('$')
        ? Catalogue.Products.Values.First(product => product.Type == ProductType.PrivilegeGift && product.Price == Money(offer["price"]))
        : null;

    private static float Money(string price) => float.Parse(price.TrimStart('$'), CultureInfo.InvariantCulture);

    /// <summary>
    /// The discount is the share that is still to be paid, in percent: "$4.99" instead of "$9.99"
    /// gives "50". Money drops the dollar sign if there is one, so this works for diamonds too.
    /// </summary>
    private static JsonValue Describe(Player player, Sheet offer)
    {
        var product = ProductOf(offer);
        var isLevelPack = offer["shop"] == Level;
        return new()
        {
            ["id"] = IdOf(offer),
            ["tabId"] = TabOf(offer),
            ["resetType"] = WholeSale,
            ["timeRule"] = isLevelPack ? ByLevel : 0,
            ["minLevel"] = offer.Int("from"),
            ["buyWay"] = product == null ? ByDiamonds : ByMoney,
            ["money"] = product == null ? offer.Int("price") : 0,
            ["price"] = product?.StoreId ?? "",
            ["originPrice"] = offer["was"].TrimStart('$'),
            ["discount"] = $"{Math.Round(100 * Money(offer["price"]) / Money(offer["was"]))}",
            ["giftQuality"] = offer.Int("quality"),
            ["beginTime"] = BeginOf(player, offer),
            ["endTime"] = EndOf(player, offer),
            ["heroId"] = isLevelPack ? offer.Int("picture") : 0,
            ["icon"] = offer["picture"],
            ["giftName"] = JsonValue.Text(offer["name"]),
            ["desc"] = JsonValue.Text(offer["text"]),
            ["buyCount"] = offer.Int("limit"),
            ["boughtCount"] = BoughtOf(player, offer),
            ["eventId"] = "",
            ["rewardInfo"] = Json.Items(offer.Items("gives")),
        };
    }
}
