using static BaseEntity.Types;

namespace Sixways.Game.Market;

/// <summary>A page of packs: several to choose from, or a special one.</summary>
public sealed record PrivilegeTabInfo(int tabId, string tabName, int type)
{
    public const int Special = 2;

    public static PrivilegeTabInfo Load(JsonValue tab) => new(tab.GetInt("id"), tab["tabName"].GetText(), tab.GetInt("type"));
}

/// <summary>A pack that is sold for a while, for diamonds or for money. Times are the server's seconds.</summary>
public sealed record PrivilegeGiftInfo(string giftId, int tabId, string giftName, string desc, long beginTime, long endTime)
{
    private const int ByLevel = 3, ByMoney = 1, EveryDay = 2, PlainBox = 60023;

    /// <summary>The clocks of both ends may differ by so many seconds.</summary>
    private const int Lead = 3;

    public int resetType { get; private init; }

    public int timeRule { get; private init; }

    public int minLevel { get; private init; }

    public int buyWay { get; private init; }

    public int money { get; private init; }

    public int heroId { get; private init; }

    public int giftQuality { get; private init; }

    /// <summary>The item that stands for the pack.</summary>
    public int icon { get; private init; }

    /// <summary>The store's id of the product that pays for it.</summary>
    public string price { get; private init; } = "";

    public string originPrice { get; private init; } = "";

    public string eventId { get; private init; } = "";

    /// <summary>The per cent of the former price that are still to be paid.</summary>
    public int discount { get; private init; }

    public string DiscountText => discount < 100 ? $"-{100 - discount}%" : "";

    public int buyCount { get; private init; }

    public int boughtCount { get; private init; }

    public IReadOnlyList<RewardInfo> rewardInfo { get; private init; } = [];

    public int Left => Math.Max(0, buyCount - boughtCount);

    public bool IsForMoney => buyWay == ByMoney;

    /// <summary>It is there from a level on.</summary>
    public bool IsOfALevel => timeRule == ByLevel;

    public ShopItemConfig? Product => IsForMoney ? ShopManager.Instance.GetGoodItem(ProductType.PrivilegeGift, price) : null;

    public bool IsOnSale => beginTime - Lead <= ServerClock.Now && (endTime == 0 || ServerClock.Now < endTime)
        && (!IsOfALevel || PlayerInfo.Instance.Level >= minLevel);

    public string LimitText =>
        LanguageTool.GetText(resetType == EveryDay ? "limit_day_buy_format" : "limit_buy_format", boughtCount, buyCount);

    public string LeftText => $"{LanguageTool.GetText(resetType == EveryDay ? "limit_day_buy_count" : "limit_buy_count")} {Left}";

    public static PrivilegeGiftInfo Load(JsonValue gift) => new(
        gift.GetString("id"), gift.GetInt("tabId"), gift["giftName"].GetText(), gift["desc"].GetText(),
        gift.GetLong("beginTime"), gift.GetLong("endTime"))
    {
        resetType = gift.GetInt("resetType"),
        timeRule = gift.GetInt("timeRule"),
        minLevel = gift.GetInt("minLevel"),
        buyWay = gift.GetInt("buyWay"),
        money = gift.GetInt("money"),
        heroId = gift.GetInt("heroId"),
        giftQuality = gift.GetInt("giftQuality"),
        icon = int.TryParse(gift.GetString("icon"), out var item) ? item : PlainBox,
        price = gift.GetString("price"),
        originPrice = gift.GetString("originPrice"),
        eventId = gift.GetString("eventId"),
        discount = int.TryParse(gift.GetString("discount"), out var share) && share > 0 ? share : 100,
        buyCount = gift.GetInt("buyCount"),
        boughtCount = gift.GetInt("boughtCount"),
        rewardInfo = RewardTip.TransformToReward(gift["rewardInfo"]),
    };

    public void ShowIcon(KnapsackItemCtr picture)
    {
        picture.Init(icon);
        picture.Quality = giftQuality;
    }

    public void ShowName(Label label) => (label.Text, label.Colour) = (giftName, QualityLook.Of(giftQuality).Text.Readable());

    /// <summary>What it costs now, for so many.</summary>
    public void ShowPrice(PriceButton button, int count = 1)
    {
        button.Grey = false;
        if (IsForMoney)
            button.ShowMoney(Product?.PriceText);
        else
            button.Show(KnapsackType.Diamond, (long)money * count, KnapsackManager.Instance.GetItemNum(KnapsackType.Diamond));
    }
}
