/*
 * Turns events into tallies: a player's start and each new day add one, and spending adds the
 * amount spent, all through Counters.Count, which skips amounts of zero or less and raises Counted
 * for the daily quests.
 */
namespace Sixways.LocalServer;

/// <summary>The counters of days, of what is spent and of what is bought.</summary>
internal static class Spending
{
    public const int DiamondsBought = 34;

    private static readonly Tally Days = new(7), Coins = new(33), Diamonds = new(35), Stamina = new(69), Bought = new(DiamondsBought);

    [Hears]
    private static void FirstDay(Player player, NewPlayer _) => player.Count(Days);

    [Hears]
    private static void AnotherDay(Player player, NewDay _) => player.Count(Days);

    [Hears]
    private static void Spend(Player player, ItemSpent spent)
    {
        // Only these three items have a tally; spending any other gives null and is not counted.
        var tally = spent.Item switch
        {
            KnapsackType.Coin => Coins,
            KnapsackType.Diamond => Diamonds,
            KnapsackType.Power => Stamina,
            _ => null,
        };
        if (tally != null)
            player.Count(tally, spent.Count);
    }

    [Hears]
    private static void Buy(Player player, Purchased purchased) => player.Count(Bought, purchased.Product.Score);
}
