namespace Sixways.Rules;

/// <summary>Stamina for diamonds: dearer with each purchase of the day.</summary>
public static class StaminaPurchase
{
    /// <summary>The VIP privilege that holds the purchases of a day.</summary>
    public const int Privilege = 6;

    public static int Price(GameSettings settings, int boughtToday) => settings.buyPpCost.AtOrLast(boughtToday);

    public static int Amount(GameSettings settings) => settings.buyPpReward.FirstOrDefault()?.Num ?? 0;
}
