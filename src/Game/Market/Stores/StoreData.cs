using static BaseEntity.Types;

namespace Sixways.Game.Market;

/// <summary>How a store stands that the server stocks. Times are the server's seconds.</summary>
/// <param name="CloseTime">When the black market's cart leaves.</param>
public sealed record StoreData(int StoreType, long NextRefreshTime, long CloseTime, int RefreshedCount, IReadOnlyList<GoodItemData> Goods)
{
    public static StoreData Load(JsonValue state, int? type = null) => new(
        type ?? state.GetInt("storeType"), state.GetLong("nextRefreshTime"), state.GetLong("closeTime"), state.GetInt("refreshedCount"),
        [.. state["goodInfo"].Select(GoodItemData.Load)]);
}

/// <summary>One good of such a store.</summary>
/// <param name="Discount">In tenths of the former price; 0 without one.</param>
public sealed record GoodItemData(int GoodId, int AllowBuyCount, int HasBoughtCount, int Discount, RewardInfo? Reward, CostInfo? Cost)
{
    public static GoodItemData Load(JsonValue good) => new(
        good.GetInt("goodId"), good.GetInt("allowBuyCount"), good.GetInt("hasBoughtCount"), good.GetInt("discount"),
        good["rewardInfo"].Select(item => new RewardInfo { Type = item.GetInt("type"), Num = item.GetInt("num") }).FirstOrDefault(),
        good["costInfo"].Select(cost => new CostInfo { Type = cost.GetInt("type"), Num = cost.GetInt("num") }).FirstOrDefault());
}
