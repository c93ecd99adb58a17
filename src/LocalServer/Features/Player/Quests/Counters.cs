namespace Sixways.LocalServer;

/// <summary>A counter of the quests has grown by what the player has done.</summary>
public sealed record Counted(int Counter, long Amount);

/// <summary>
/// What the main quest, the achievements and the daily quests count. Features declare a <see cref="Tally"/> or mark a count.
/// </summary>
public static class Counters
{
    public static readonly Section Values = new("operateTaskInfo", "[]")
    {
        Notify = Notify.Records("taskId", changed: NetCall.ON_MAIN_LINE_TASK_UPDATE, changedInOneArray: true),
    };

    /// <summary>False in older saves: they hold what the player had at the moment, and some of it was reckoned otherwise.</summary>
    private static readonly Section HoldBest = new("countersHoldBest", "false") { Notify = Notify.Private };

    // Without a rank the client expects the worst.
    private const long NoRank = 9999;

    public static bool IsCounted(int counter) => Catalogue.Tallies.ContainsKey(counter) || Catalogue.Counts.ContainsKey(counter);

    public static long Of(Player player, int counter) =>
        player[Values].Find("taskId", counter)?.GetLong("taskValue") ?? (counter == TaskRows.RankKind ? NoRank : 0);

    /// <summary>For what grows by what happens.</summary>
    public static void Count(this Player player, Tally tally, long amount = 1)
    {
        if (amount <= 0)
            return;
        Set(player, tally.Counter, Of(player, tally.Counter) + amount);
        player.Raise(new Counted(tally.Counter, amount));
    }

    /// <summary>For the best ever: a storey, a wave, or a rank, of which less is better.</summary>
    public static void CountBest(this Player player, Tally tally, long reached)
    {
        var best = Of(player, tally.Counter);
        Set(player, tally.Counter, tally.Counter == TaskRows.RankKind ? Math.Min(best, reached) : Math.Max(best, reached));
    }

    [Hears(Order = 90)]
    private static void Begin(Player player, LoggingIn _) => Read(player);

    /// <summary>What was reached is paid by these numbers next.</summary>
    [Hears(Order = -100)]
    private static void End(Player player, DayOver _) => Read(player);

    [Hears(Order = 90)]
    private static void Follow(Player player, CommandDone command)
    {
        if (command.Code != NetProtocol.HEART)
            Read(player);
    }

    [Console("count", "counter", "amount")]
    private static void CountMore(Player player, Arguments args)
    {
        Refusal.Unless(Catalogue.Tallies.TryGetValue(args.Int("counter"), out var tally), Refused.BadArguments);
        player.Count(tally, args.Count("amount"));
    }

    /// <summary>What was reached is never lost: a quest stays done though the artifacts that it asked for are melted.</summary>
    private static void Read(Player player)
    {
        var holdBest = player[HoldBest].GetBoolean();
        var reached = player.Document.Read(() => Catalogue.Counts.ToDictionary(count => count.Key, count => count.Value(player)));
        // After most commands all have stayed as they were.
        foreach (var record in player[Values])
        {
            if (reached.TryGetValue(record.GetInt("taskId"), out var value) && record.GetLong("taskValue") is var best
                && (value == best || (holdBest && value < best)))
                reached.Remove(record.GetInt("taskId"));
        }
        foreach (var (counter, value) in reached)
            Set(player, counter, holdBest ? Math.Max(value, Of(player, counter)) : value);
        if (!holdBest)
            player[HoldBest] = true;
    }

    private static void Set(Player player, int counter, long value)
    {
        if (player[Values].Find("taskId", counter) is not { } record)
            player[Values].Add(new JsonValue { ["taskId"] = counter, ["taskValue"] = value });
        else if (record.GetLong("taskValue") != value)
            record["taskValue"] = value;
    }
}
