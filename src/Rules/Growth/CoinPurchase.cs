namespace Sixways.Rules;

/// <summary>Coins for diamonds: price and yield both rise with each purchase of the day.</summary>
public static class CoinPurchase
{
    /// <summary>The VIP privilege that says how many purchases a day allows.</summary>
    public const int Privilege = 7;

    public static int Price(GameSettings settings, int boughtToday) => settings.buyGoldCost.AtOrLast(boughtToday);

    public static int Coins(GameSettings settings, int level, int boughtToday) =>
        (int)((settings.buyCoinRewardParam2 * level + settings.buyCoinRewardParam1) * (boughtToday + 1));
}
