namespace Sixways.LocalServer;

/// <summary>What ranks pay, on every board.</summary>
public static class RankRewards
{
    /// <summary>For so many days of an absence a daily rank is paid: as long as its letters are kept.</summary>
    public const int DaysMadeUp = 30;

    /// <summary>Empty for a rank that brings nothing; of overlapping bands the first counts.</summary>
    /// <param name="type">A board of <see cref="RankType"/>, or the number of an event.</param>
    public static IReadOnlyList<RewardInfo> Of(PackagedTables tables, int type, int rank) => tables.Load<GameConfigRankReward>().Root
        .FirstOrDefault(band => band.Type == type && band.RankStart <= rank && rank <= band.RankEnd)?.RewardInfo ?? [];

    /// <summary>The same for a rank that is paid every day: once for each, whatever the clock does.</summary>
    /// <param name="moment">A second of the day.</param>
    public static void PayDay(Player player, int type, int rank, string board, long moment)
    {
        if (Periods.Once(player, $"rank {type}", Periods.Numbers(player).DayOf(moment)))
            Pay(player, type, rank, board);
    }

    /// <summary>By letter, if the rank brings anything.</summary>
    /// <param name="board">The key of the board's name.</param>
    public static void Pay(Player player, int type, int rank, string board)
    {
        if (Of(player.Tables, type, rank) is { Count: > 0 } rewards)
            Post.Send(player, "rank", rewards, ("place", $"{rank:N0}"), ("board", player.Tables.Lookup<Texts>()[board]));
    }
}
