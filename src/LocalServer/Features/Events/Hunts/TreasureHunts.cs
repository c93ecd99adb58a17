/*
 * Passes the client's commands and the server's events on to two hunts that share one
 * implementation. A command brings the index of its hunt as the last argument, and the handler
 * calls the same method on that entry of the array. The listeners take no index and go through the
 * hunts themselves, so that what a player does counts for both and a new day closes both. The
 * state of each hunt lies in a section of its own.
 */
namespace Sixways.LocalServer;

/// <summary>The commands of both hunts.</summary>
public static class TreasureHunts
{
    private static readonly Section treasures =
        new("treasureHunt", Hunt.NoRecord) { Notify = Notify.Whole(NetCall.ON_UPDATE_HUNT_TREASURE_DETAIL_INFO) };
    private static readonly Section souls =
        new("soulHunt", Hunt.NoRecord) { Notify = Notify.Whole(NetCall.ON_UPDATE_HUNT_TREASURE_DETAIL_INFO2) };

    /// <summary>
    /// The order is part of the protocol: commands marked For = 1 reach the second entry, and
    /// TellWindows pairs its keys with the entries by position. Swapping the two would send each
    /// command to the wrong hunt.
    /// </summary>
    private static readonly Hunt[] hunts =
    [
        new(HuntKind.Treasure, treasures, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO, NetCall.ON_HUNT_TREASURE_CALL),
        new(HuntKind.Souls, souls, NetCall.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, NetCall.ON_HUNT_TREASURE_CALL2),
    ];

    [Command(NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO)]
    [Command(NetProtocol.ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, For = 1)]
    private static void Load(Player player, Arguments args, int hunt) => hunts[hunt].Load(player);

    [Command(NetProtocol.ON_HUNT_TREASURE_CALL)]
    [Command(NetProtocol.ON_HUNT_TREASURE_CALL2, For = 1)]
    private static void Draw(Player player, Arguments args, int hunt) => hunts[hunt].Draw(player, args.Int("count"));

    [Command(NetProtocol.ON_HUNT_TREASURE_GET_REWARD)]
    [Command(NetProtocol.ON_HUNT_TREASURE_GET_REWARD2, For = 1)]
    private static void TakeReward(Player player, Arguments args, int hunt) => hunts[hunt].TakeReward(player, args.Int("taskId"));

    [Command(NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE)]
    [Command(NetProtocol.ON_HUNT_TREASURE_SCORE_EXCHANGE2, For = 1)]
    private static void Exchange(Player player, Arguments args, int hunt) => hunts[hunt].Exchange(player, args.Int("id"));

    /// <summary>With every heartbeat, a client hears how long a hunt goes on.</summary>
    [Hears]
    private static void TellWindows(Player player, TellingTime time)
    {
        // Zip pairs by position: the first key belongs to the hunt at index 0, the second to the
        // one at index 1.
        foreach (var (key, hunt) in new[] { "treasurehunt", "treasurehunt2" }.Zip(hunts))
        {
            // The client gets the last moment that still belongs to the run, hence one less than
            // End: a run from 1000 to 2000 is told as "1000,1999". A hunt without a run for this
            // player leaves its key out.
            if (hunt.RunFor(player) is { } run)
                time.Data[key] = $"{run.Begin},{run.End - 1}";
        }
    }

    /// <summary>Or the hunt would be missing from what the new level opens, until the next heartbeat.</summary>
    [Hears]
    private static void TellOfLevel(Player player, LevelGained gained)
    {
        // Any stops at the first hunt that this level opens, so the time is told once even if it
        // opens both.
        if (!player.IsOfTheCast && hunts.Any(hunt => hunt.OpensWith(gained)))
            Days.TellTime(player);
    }

    [Hears]
    private static void Count(Player player, Counted counted)
    {
        foreach (var hunt in hunts)
            hunt.Count(player, counted);
    }

    [Hears]
    private static void Close(Player player, NewDay _)
    {
        foreach (var hunt in hunts)
            hunt.Close(player);
    }
}
