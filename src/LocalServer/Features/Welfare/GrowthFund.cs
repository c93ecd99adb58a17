namespace Sixways.LocalServer;

/// <summary>Sells the growth fund, once. Its gifts are among the permanent events.</summary>
internal static class GrowthFund
{
    [Hears]
    private static void Refuse(Player player, Ordering ordering) =>
        Refusal.If(ordering.Product.Type == ProductType.GrowthFund && PermanentEvents.OwnsFund(player), Refused.AlreadyClaimed);

    [Hears]
    private static void Buy(Player player, Purchased purchase)
    {
        if (purchase.Product.Type == ProductType.GrowthFund)
            PermanentEvents.GiveFund(player);
    }
}
