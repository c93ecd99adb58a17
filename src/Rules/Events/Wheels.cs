namespace Sixways.Rules;

/// <summary>Amounts of the games of chance, which both ends reckon in the same way.</summary>
public static class Wheels
{
    private const int LastOfTheCards = 3;

    /// <summary>What a stake on the Big Wheel comes back as. In floats, 1.3 times 1,500 would be 1,949.</summary>
    public static int Winnings(float odds, int stake) => (int)((decimal)odds * stake);

    /// <summary>
    /// How many prizes of each level one chooses for the cards: one, unless the settings name another number. Further levels are not
    /// offered.
    /// </summary>
    public static Dictionary<int, int> PrizesAsked(this GameSettings settings, IEnumerable<HappyLotteryEntity> prizes) =>
        prizes.Select(prize => prize.Level).Where(level => level <= LastOfTheCards).Distinct()
            .ToDictionary(level => level, level => settings.happyLotteryRewardCount.GetValueOrDefault(level, 1));

    /// <summary>How many cards can still be turned. The settings may leave the last ones face down.</summary>
    public static int CardsLeft(this GameSettings settings, int cards, int turned) =>
        Math.Max(0, Math.Min(cards, settings.happyLotteryGridCount.FirstOrDefault(cards)) - turned);

    /// <summary>The price of all cards that can still be turned; lower while none has been.</summary>
    public static List<BaseEntity.Types.CostInfo> CostOfAllCards(this GameSettings settings, int left, int turned) =>
    [
        .. settings.happyLotterySingleCost.Select(cost => new BaseEntity.Types.CostInfo
        {
            Type = cost.Type,
            Num = turned > 0 ? cost.Num * left : (int)MathF.Ceiling(cost.Num * left * settings.happyLotteryAllCostRate),
        }),
    ];
}
