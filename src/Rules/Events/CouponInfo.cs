namespace Sixways.Rules;

/// <summary>A basket of at least <paramref name="offLevel"/> diamonds costs <paramref name="offCount"/> less.</summary>
public sealed record CouponInfo(int offLevel, int offCount)
{
    /// <summary>The last one in the list that a basket reaches.</summary>
    public static CouponInfo? Reached(int total, IEnumerable<CouponInfo> coupons) =>
        coupons.LastOrDefault(coupon => coupon.offLevel <= total);

    /// <summary>What a basket costs. A coupon never makes it free.</summary>
    public static int PriceOf(int total, IEnumerable<CouponInfo> coupons) =>
        total - (Reached(total, coupons)?.offCount ?? 0) is > 0 and var price ? price : total;
}
