namespace Sixways.LocalServer;

/// <summary>The commands of both hunts.</summary>
public static class TreasureHunts
{
    private static readonly Section treasures = new("treasureHunt", Hunt.NoRecord) { Notify = Notify.Whole(NetCall.ON_UPDATE_HUNT_TREASURE_DETAIL_INFO) };
    private static readonly Section souls = new("soulHunt", Hunt.NoRecord) { Notify = Notify.Whole(NetCall.ON_UPDATE_HUNT_TREASURE_DETAIL_INFO2) };

    private static readonly Hunt first =
        new(HuntKind.Treasure, treasures, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO, NetCall.ON_HUNT_TREASURE_CALL);

    private static readonly Hunt second =
        new(HuntKind.Souls, souls, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, NetCall.ON_HUNT_TREASURE_CALL2);

    [Command(NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO)]
    private static void Load(Player player, Arguments args) => first.Load(player);

    [Command(NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2)]
    private static void Load2(Player player, Arguments args) => second.Load(player);

    [Command(NetProtocol.ON_HUNT_TREASURE_CALL)]
    private static void Draw(Player player, Arguments args) => first.Draw(player, args.Int("count"));

    [Command(NetProtocol.ON_HUNT_TREASURE_CALL2)]
    private static void Draw2(Player player, Arguments args) => second.Draw(player, args.Int("count"));

    [Command(NetProtocol.ON_HUNT_TREASURE_GET_REWARD)]
    private static void TakeReward(Player player, Arguments args) => first.TakeReward(player, args.Int("taskId"));

    [Command(NetProtocol.ON_HUNT_TREASURE_GET_REWARD2)]
    private static void TakeReward2(Player player, Arguments args) => second.TakeReward(player, args.Int("taskId"));

    [Command(NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE)]
    private static void Exchange(Player player, Arguments args) => first.Exchange(player, args.Int("id"));

    [Command(NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE2)]
    private static void Exchange2(Player player, Arguments args) => second.Exchange(player, args.Int("id"));

    /// <summary>With every heartbeat, a client hears how long a hunt goes on.</summary>
    [Hears]
    private static void TellWindows(Player player, TellingTime time)
    {
        foreach (var (key, hunt) in new[] { ("treasurehunt", first), ("treasurehunt2", second) })
        {
            if (hunt.RunFor(player) is { } run)
                time.Data[key] = $"{run.Begin},{run.End - 1}";
        }
    }

    [Hears]
    private static void Count(Player player, Counted counted)
    {
        first.Count(player, counted);
        second.Count(player, counted);
    }

    [Hears]
    private static void Close(Player player, NewDay _)
    {
        first.Close(player);
        second.Close(player);
    }
}
