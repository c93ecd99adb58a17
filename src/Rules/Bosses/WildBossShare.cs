namespace Sixways.Rules;

/// <summary>What a fallen wild boss leaves to those who have fought it, and what it costs not to wait for the next chest.</summary>
public static class WildBossShare
{
    /// <summary>The chests for a rank: few members go by a list, many by which part of them stands higher.</summary>
    public static int ChestsFor(GameSettings settings, int rank, int members) => rank < 1 ? 0
        : members <= settings.wildBossRewardBoxTopPlayers ? settings.wildBossTop3Reward.ElementAtOrDefault(rank - 1)
        : settings.wildBossRewardRangeList.Find(band => band.Start * members < rank && rank <= band.End * members)?.BoxCount ?? 0;

    /// <summary>
    /// The diamonds for opening a chest with so many seconds left: every minute that has begun has its part of the highest price.
    /// </summary>
    public static int PriceOfHaste(GameSettings settings, long seconds)
    {
        if (settings.wildBossOpenBoxCdTime <= 0)
            return 0;
        var minutes = (int)MathF.Ceiling(seconds / 60f);
        return (int)((float)minutes / settings.wildBossOpenBoxCdTime * settings.wildBossOpenBoxMaxCost);
    }
}
