namespace Sixways.LocalServer;

/// <summary>Something that the platform's store sells. Features with products of their own declare static fields of this type.</summary>
public sealed record Product(int Id, int Type, string Name, string Icon, float Price, int Diamonds)
{
    public const int DiamondPack = 1;

    public int VipScore { get; init; } = Diamonds;

    /// <summary>Given with the purchase.</summary>
    public RewardInfo[] Rewards { get; init; } = [];

    /// <summary>Named in the description, and given by the feature later, such as a card's daily gift.</summary>
    public RewardInfo[] Gifts { get; init; } = [];

    public int Days { get; init; }

    public string StoreId => $"sixways.product{Id}";

    public bool DoublesFirstPurchase => Type == DiamondPack;

    internal JsonValue ToJson() => new()
    {
        ["id"] = Id,
        ["type"] = Type,
        ["name"] = JsonValue.Text(Name),
        ["icon"] = Icon,
        ["price"] = Price,
        ["money"] = Diamonds,
        ["vipScore"] = VipScore,
        ["iapId"] = StoreId,
        ["rewardInfo"] = Json.Items(Rewards),
        ["giftInfo"] = Json.Items(Gifts),
        ["firstPayDouble"] = DoublesFirstPurchase ? 1 : 0,
        ["continueDays"] = Days,
    };
}
