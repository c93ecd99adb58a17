/*
 * Sells stamina for diamonds, up to a daily number that the VIP level allows.
 */
namespace Sixways.LocalServer;

/// <summary>Buying stamina for diamonds, a few times a day.</summary>
public static class StaminaExchange
{
    public static readonly Section BoughtToday = new("dailyBuyPpCount", "0") { Daily = true };

    [Command(NetProtocol.ON_KNAPSACK_BUY_PP)]
    private static void Buy(Player player, Arguments args)
    {
        var (count, bought) = (args.Count("buyCount"), player[BoughtToday].GetInt());
        var allowed = player.Tables.Lookup<PlayerLevels>().Privilege(player.VipLevel, StaminaPurchase.Privilege);
        Refusal.If(player.Settings.buyPpCost.Count == 0, Refused.NotOpen);
        Refusal.If(bought + count > allowed, Refused.NoneLeftToday);
        // Each purchase has its own price, by how many were made before it today. With 2 bought
        // and 3 wanted, the prices for 2, 3 and 4 are added up.
        player.Spend(KnapsackType.Diamond, Enumerable.Range(bought, count).Sum(earlier => StaminaPurchase.Price(player.Settings, earlier)));
        // The cast comes before the multiplication, so a large count cannot overflow an int.
        foreach (var reward in player.Settings.buyPpReward)
            player.Give(reward.Type, (long)reward.Num * count, shown: true);
        player.Add(BoughtToday, count);
    }
}
