namespace Sixways.LocalServer;

/// <summary>The player's level, which follows from the experience in the bag, and the rewards of each level reached.</summary>
internal static class Experience
{
    // Experience can be taken away by the console; no level pays twice.
    private static readonly Section HighestLevel = new("highestLevel", "1") { Notify = Notify.Private };

    [Hears(Order = -100)]
    private static void RewardNewLevels(Player player, ItemGained gain)
    {
        if (gain.Item != KnapsackType.PlayerExp)
            return;
        var (from, to) = (player[HighestLevel].GetInt(), player.Level);
        if (to <= from)
            return;
        player[HighestLevel] = to;
        foreach (var row in player.Tables.Lookup<PlayerLevels>().Player.Values.Where(row => row.Level > from && row.Level <= to))
            player.Give(row.RewardInfo);
        player.Raise(new LevelGained(from, to));
    }

    [Hears(Order = -100)]
    private static void Grow(Player player, Growing growing) =>
        SetLevel(player, Math.Min(growing.Level, player.Tables.Lookup<PlayerLevels>().Player.Count));

    [Console("level", "level")]
    private static void SetLevel(Player player, Arguments args) => SetLevel(player, args.Int("level"));

    private static void SetLevel(Player player, int level)
    {
        var row = player.Tables.Lookup<PlayerLevels>().Player.GetValueOrDefault(level) ?? throw new Refusal(Refused.BadArguments);
        var missing = row.Exp - player.Count(KnapsackType.PlayerExp);
        if (missing >= 0)
            player.Give(KnapsackType.PlayerExp, missing);
        else
            player.Spend(KnapsackType.PlayerExp, -missing);
    }
}
