namespace Sixways.LocalServer;

/// <summary>Buying coins for diamonds, a few times a day.</summary>
public static class CoinExchange
{
    public static readonly Section BoughtToday = new("buyCoinCount", "0") { Daily = true };

    [Command(NetProtocol.BUY_COIN)]
    private static void Buy(Player player, Arguments args)
    {
        var bought = player[BoughtToday].GetInt();
        Refusal.If(bought >= player.Tables.Lookup<PlayerLevels>().Privilege(player.VipLevel, CoinPurchase.Privilege),
            Refused.NoneLeftToday);
        player.Spend(KnapsackType.Diamond, CoinPurchase.Price(player.Settings, bought));
        player.Give(KnapsackType.Coin, CoinPurchase.Coins(player.Settings, player.Level, bought), shown: true);
        player.Add(BoughtToday);
    }
}
