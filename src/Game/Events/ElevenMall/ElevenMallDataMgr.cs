namespace Sixways.Game.Events;

/// <summary>The Great Sale: its goods, and the coupons for large baskets.</summary>
public sealed class ElevenMallDataMgr : FeatureManager<ElevenMallDataMgr>
{
    private OrderedDictionary<int, MallGoodInfo> goods = [];
    private long beginTime;

    public long endTime { get; private set; }

    /// <summary>By rising thresholds.</summary>
    public IReadOnlyList<CouponInfo> CouponList { get; private set; } = [];

    /// <summary>False, too, until the sale has been loaded.</summary>
    public bool IsMallOpen => beginTime <= ServerClock.Now && ServerClock.Now < endTime;

    /// <summary>What can still be bought comes first.</summary>
    public IReadOnlyList<MallGoodInfo> GetGoods() => [.. goods.Values.OrderBy(good => good.Left < 1).ThenBy(good => good.goodId)];

    /// <summary>The coupon that a larger basket would reach.</summary>
    public CouponInfo? GetNextCouponInfoWithCost(int total) => CouponList.FirstOrDefault(coupon => coupon.offLevel > total);

    public static void LoadData() => new SocketIOCommand(NetProtocol.LOAD_ELEVEN_MALL_INFO).Send();

    public override void Clear() => (goods, CouponList, beginTime, endTime) = ([], [], 0, 0);

    [Push(NetCall.LOAD_ELEVEN_MALL_INFO, Member = NetStatus.DATA)]
    private void Load(JsonValue data)
    {
        // No sale: the last one has ended, and whoever looks at it still sees what it was.
        if (data.GetLong("endTime") == 0)
        {
            endTime = Math.Min(endTime, ServerClock.Now);
            return;
        }
        (beginTime, endTime) = (data.GetLong("beginTime"), data.GetLong("endTime"));
        CouponList = [.. data["coupon"].Select(coupon => new CouponInfo(coupon.GetInt("full"), coupon.GetInt("reduce")))];
        goods = data["items"].Select(MallGoodInfo.Load).LastWins(good => good.goodId);
    }

    [Push(NetCall.UPDATE_ELEVEN_MALL_INFO, Member = NetStatus.DATA)]
    private void UpdataMallInfo(JsonValue counts)
    {
        foreach (var count in counts)
        {
            if (goods.TryGetValue(count.GetInt("id"), out var good))
                goods[good.goodId] = good with { bought = count.GetInt("bought") };
        }
    }
}

/// <summary>A good of the sale, for diamonds.</summary>
/// <param name="itemNum">So many of the item are one purchase.</param>
public sealed record MallGoodInfo(int goodId, int itemType, int itemNum, int limit, int costNum, int bought)
{
    public int Left => Math.Max(0, limit - bought);

    public static MallGoodInfo Load(JsonValue good) => new(
        good.GetInt("id"), good.GetInt("type"), good.GetInt("num"), good.GetInt("limit"), good.GetInt("cost"), good.GetInt("bought"));
}
