using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>Something that the platform's store sells: a line of content/server/products.tsv.</summary>
public sealed record Product(int Id, int Type, string Name, string Icon, float Price, int Diamonds)
{
    /// <summary>VIP points, and what the gifts for payments count.</summary>
    public int Score { get; init; }

    /// <summary>Given with the purchase.</summary>
    public IReadOnlyList<RewardInfo> Rewards { get; init; } = [];

    /// <summary>Named in the description, and given by the feature later, such as a card's daily gift.</summary>
    public IReadOnlyList<RewardInfo> Gifts { get; init; } = [];

    public int Days { get; init; }

    public bool DoublesFirstPurchase { get; init; }

    public string StoreId => $"sixways.product{Id}";

    public bool IsWeekendPack => Type is > 500 and < 600;

    internal static OrderedDictionary<int, Product> ReadAll() =>
        Sheet.Lines("products").Select(Read).Unique(product => product.Id);

    private static Product Read(Sheet line) => new(line.Int("id"), line.Int("type"), line["name"], line["icon"],
        float.Parse(line["price"], CultureInfo.InvariantCulture), line.Int("diamonds"))
    {
        Score = line.Int("score"),
        DoublesFirstPurchase = line.Int("double") == 1,
        Rewards = line.Items("gives"),
        Gifts = line.Items("daily"),
        Days = line.Int("days"),
    };

    /// <summary>A card's text names what it gives at once, then what it gives every day.</summary>
    internal JsonValue ToJson() => new()
    {
        ["id"] = Id,
        ["type"] = Type,
        ["name"] = JsonValue.Text(Name),
        ["icon"] = Icon,
        ["price"] = Price,
        ["money"] = Diamonds,
        ["vipScore"] = Score,
        ["iapId"] = StoreId,
        ["rewardInfo"] = Json.Items(Rewards),
        ["giftInfo"] = Json.Items(Gifts.Count == 0 ? [] : Rewards.Concat(Gifts)),
        ["firstPayDouble"] = DoublesFirstPurchase ? 1 : 0,
        ["continueDays"] = Days,
    };
}
