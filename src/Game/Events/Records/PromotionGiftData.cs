using static BaseEntity.Types;

namespace Sixways.Game.Events;

/// <summary>The packs of the weekend. At any time there is one such offer, or none.</summary>
public sealed class PromotionGiftData
{
    private readonly Dictionary<string, string> nameDic = [];

    /// <summary>The server second at which the offer ends, or has ended; 0 while there has been none.</summary>
    public long EndTime { get; private set; }

    public IReadOnlyList<PromotionGiftItemData> items { get; private set; } = [];

    public bool IsOpen => ServerClock.Now < EndTime;

    /// <summary>In the player's language, or in whichever there is.</summary>
    public string Name => nameDic.GetValueOrDefault(LanguageManager.GetInstance().GetLanguage(), nameDic.Values.FirstOrDefault(""));

    internal void Init(JsonValue json)
    {
        // No offer: the last one has ended, and whoever looks at it still sees what it was.
        if (json.GetLong("endTime") == 0)
        {
            EndTime = Math.Min(EndTime, ServerClock.Now);
            return;
        }
        nameDic.Clear();
        foreach (var name in json["eventName"])
            nameDic[name.GetString("lang")] = name["value"].GetText();
        EndTime = json.GetLong("endTime");
        items = [.. json["items"].Select((item, place) => PromotionGiftItemData.Load(item, items.At(place)))];
    }
}

/// <summary>One pack, for diamonds or for money.</summary>
public sealed record PromotionGiftItemData(int GoodType, IReadOnlyList<RewardInfo> rewardInfo)
{
    private const int EveryDay = 1;

    public int PromotionType { get; private init; }

    /// <summary>The price in diamonds.</summary>
    public int PromotionMoney { get; private init; }

    /// <summary>The store's id of the product that pays for it.</summary>
    public string PromotionPrice { get; private init; } = "";

    /// <summary>The per cent of the former price that are still to be paid, in diamonds.</summary>
    public float CostMoney { get; private init; }

    /// <summary>The same in money.</summary>
    public float CostPrice { get; private init; }

    public int LimitCount { get; private init; }

    public int BoughtCount { get; private init; }

    public int refreshType { get; private init; }

    public bool IsForMoney => PromotionType != 0;

    public bool IsSoldOut => LimitCount != 0 && BoughtCount >= LimitCount;

    public bool IsLimitedByDay => refreshType == EveryDay;

    /// <summary>Null for a pack for diamonds, and while the product is not known.</summary>
    public ShopItemConfig? Product => IsForMoney ? ShopManager.Instance.GetGoodItem(GoodType, PromotionPrice) : null;

    /// <summary>The price before the offer; empty where nothing tells it.</summary>
    public string OldPriceText => !IsForMoney ? CostMoney > 0 ? $"{PromotionMoney * 100 / CostMoney:N0}" : ""
        : Product is { } product && CostPrice > 0
            ? GamePlatform.GetInstance().GetDefaultPrice(MathF.Round(product.Price * 100 / CostPrice, 2))
        : "";

    public void ShowPrice(PriceButton button)
    {
        button.Grey = false;
        if (IsForMoney)
            button.ShowMoney(Product?.PriceText);
        else
            button.Show(KnapsackType.Diamond, PromotionMoney);
    }

    /// <param name="former">The pack that stood in this place. Its limit holds on when the server doesn't tell one.</param>
    internal static PromotionGiftItemData Load(JsonValue json, PromotionGiftItemData? former) =>
        new(json.GetInt("goodType"), RewardTip.TransformToReward(json["rewardInfo"]))
        {
            PromotionType = json.GetInt("promotionType"),
            PromotionMoney = json.GetInt("promotionMoney"),
            PromotionPrice = json.GetString("promotionPrice"),
            CostMoney = json["costMoney"].GetFloat(),
            CostPrice = json["costPrice"].GetFloat(),
            LimitCount = json.GetInt("limitCount"),
            BoughtCount = json.GetInt("boughtCount"),
            refreshType = json.GetInt("refreshType", former?.refreshType ?? 0),
        };
}
