using static BaseEntity.Types;

namespace Sixways.Game.App;

/// <summary>Something that is sold for money. The platform's store must know the members in the brackets.</summary>
/// <param name="Money">The diamonds that it gives.</param>
public sealed record ShopItemConfig(string IapId, string Name, float Price, int Type, int Money)
{
    public int Id { get; init; }

    public string Icon { get; init; } = "";

    public int VipScore { get; init; }

    public bool DoublesFirstPurchase { get; init; }

    /// <summary>What a card gives at once, then what it gives every day.</summary>
    public IReadOnlyList<RewardInfo> Gifts { get; init; } = [];

    /// <summary>For how long a card gives; 0 for ever.</summary>
    public int ContinueDays { get; init; }

    /// <summary>In the store's own words, or else in the channel's currency.</summary>
    public string PriceText => GamePlatform.GetInstance() is var platform && platform.GetLocalizedPrice(IapId) is { Length: > 0 } price
        ? price
        : platform.GetDefaultPrice(Price);

    public static ShopItemConfig Load(JsonValue good) => new(
        good.GetString("localIap") is { Length: > 0 } local ? local : good.GetString("iapId"),
        good["name"].GetText(), good.GetFloat("price"), good.GetInt("type"), good.GetInt("money"))
    {
        Id = good.GetInt("id"),
        Icon = good.GetString("icon"),
        VipScore = good.GetInt("vipScore"),
        DoublesFirstPurchase = good.GetInt("firstPayDouble") > 0,
        ContinueDays = good.GetInt("continueDays"),
        Gifts = [.. good["giftInfo"].Select(item => new RewardInfo { Type = item.GetInt("type"), Num = item.GetInt("num") })],
    };
}
