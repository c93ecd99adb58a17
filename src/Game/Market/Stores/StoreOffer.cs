using static BaseEntity.Types;

namespace Sixways.Game.Market;

/// <summary>A good as it lies on a shelf, whether a table or the server has stocked the store.</summary>
/// <param name="Left">How many may still be bought; null without a limit.</param>
public sealed record StoreOffer(int Store, int Id, RewardInfo Reward, CostInfo Cost, int? Left)
{
    private const int Tenths = 10;

    /// <summary>The former price; 0 where nothing is cheaper than it was.</summary>
    public int OldPrice { get; private init; }

    /// <summary>Why this player cannot buy it; null when he can.</summary>
    public string? Lock { get; private init; }

    public bool IsSoldOut => Left < 1;

    public bool IsOfGuild => Store is >= (int)StoreType.SocietyHeroShop and <= (int)StoreType.SocietyTalentShop;

    /// <summary>In tenths of the former price.</summary>
    public int Discount { get; private init; }

    public static StoreOffer Of(StoreGoodEntity row)
    {
        var bought = PlayerInfo.Instance.GetStoreBuyedNum(row.Id);
        return new(row.Type, row.Id, new() { Type = row.RewardType, Num = row.RewardNum }, new() { Type = row.CostType, Num = row.CostNum },
            row.LimitBuyCount < 1 ? null : Math.Max(0, row.LimitBuyCount - bought))
        {
            Lock = LockOf(row),
        };
    }

    public static StoreOffer? Of(int store, GoodItemData good) => good is not { Reward: { } reward, Cost: { } cost }
        ? null
        : new(store, good.GoodId, reward, cost, Math.Max(0, good.AllowBuyCount - good.HasBoughtCount))
        {
            OldPrice = good.Discount is > 0 and < Tenths ? cost.Num * Tenths / good.Discount : 0,
            Discount = good.Discount,
        };

    private static string? LockOf(StoreGoodEntity row)
    {
        if (MagicTowerManager.Instance.maxStorey < row.LimitStorey)
            return LanguageTool.GetText("need_pass_store_format", row.LimitStorey);
        if (SocietyManager.Instance.Level >= row.LimitSocietyLevel)
            return null;
        return SocietyManager.Instance.HasGuild
            ? LanguageTool.GetText("need_society_level_format", row.LimitSocietyLevel)
            : LanguageTool.GetText("no_coiety");
    }
}
