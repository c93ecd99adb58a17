namespace Sixways.Rules;

/// <summary>What an altar can give, and how likely. A screen shows the chances by which the server draws.</summary>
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

    /// <summary>The share of all draws that give something rare, by luck or because the count has run out.</summary>
    private double RareShare
    {
        get
        {
            var byLuck = (double)rareRates / allRates;
            return Altar.MustRareCount < 1 || rareRates == 0 ? byLuck : byLuck / (1 - Math.Pow(1 - byLuck, Altar.MustRareCount));
        }
    }

    /// <summary>One of these comes at the latest with the altar's sure draw.</summary>
    public static bool IsRare(DrawRewardEntity reward) => reward.IsBdDrop > 0;

    /// <summary>The share of all draws, the sure ones among them, that give this reward: from 0 to 1.</summary>
    public double ChanceOf(DrawRewardEntity reward) => reward.Rate == 0 ? 0
        : IsRare(reward) ? RareShare * reward.Rate / rareRates
        : (1 - RareShare) * reward.Rate / (allRates - rareRates);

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
