namespace Sixways.Rules;

/// <summary>What an altar can give, each thing by its rate, and a rare one after so many draws at the latest.</summary>
public sealed class AltarPool
{
    private readonly int allRates, rareRates;

    internal AltarPool(DrawInfoEntity altar, IReadOnlyList<DrawRewardEntity> rewards)
    {
        (Altar, Rewards) = (altar, rewards);
        (allRates, rareRates) = (rewards.Sum(reward => reward.Rate), rewards.Where(IsRare).Sum(reward => reward.Rate));
    }

    public DrawInfoEntity Altar { get; }

    /// <summary>In the table's order.</summary>
    public IReadOnlyList<DrawRewardEntity> Rewards { get; }

    /// <summary>One of these comes at the latest with the altar's sure draw.</summary>
    public static bool IsRare(DrawRewardEntity reward) => reward.IsBdDrop > 0;

    /// <param name="sinceRare">The draws since the last rare reward; it counts this one.</param>
    public DrawRewardEntity Draw(Random luck, ref int sinceRare)
    {
        sinceRare++;
        var isSure = rareRates > 0 && Altar.MustRareCount > 0 && sinceRare >= Altar.MustRareCount;
        var lot = luck.Next(isSure ? rareRates : allRates);
        var drawn = Rewards.First(reward => (!isSure || IsRare(reward)) && (lot -= reward.Rate) < 0);
        if (IsRare(drawn))
            sinceRare = 0;
        return drawn;
    }
}
