/*
 * Lists the commands of two treasure hunts, the second set marked by a 2 at the end of its names.
 * Which hunt is open depends on the age of the server, so each entry first moves the opening date
 * back through Treasures or Souls.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Hunts
{
    private const string Keys = "give 14219 40";

    /// <summary>
    /// Rewards and score exchanges come after a call of the same hunt, and the arrangement must
    /// belong to that hunt too.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_LOAD_HUNT_TREASURE_DETAIL_INFO, "", Keys) { Repeats = true, Arrange = Treasures },
        new(ON_HUNT_TREASURE_CALL, "'count':10", Keys) { Repeats = true, Arrange = Treasures },
        new(ON_HUNT_TREASURE_GET_REWARD, "'taskId':1", Keys) { After = [ON_HUNT_TREASURE_CALL], Arrange = Treasures },
        new(ON_HUNT_TREASURE_SCORE_EXCHANGE, "'id':2", Keys) { After = [ON_HUNT_TREASURE_CALL], Arrange = Treasures },
        new(ON_LOAD_HUNT_TREASURE_DETAIL_INFO2, "", Keys) { Repeats = true, Arrange = Souls },
        new(ON_HUNT_TREASURE_CALL2, "'count':10", Keys) { Repeats = true, Arrange = Souls },
        new(ON_HUNT_TREASURE_GET_REWARD2, "'taskId':1", Keys) { After = [ON_HUNT_TREASURE_CALL2], Arrange = Souls },
        new(ON_HUNT_TREASURE_SCORE_EXCHANGE2, "'id':3", Keys) { After = [ON_HUNT_TREASURE_CALL2], Arrange = Souls },
    ];

    /// <summary>
    /// Puts the opening 15 * 86400 = 1296000 seconds before now.
    /// </summary>
    private static void Treasures(LocalServer.Player player) => OpenAgo(player, days: 15);

    /// <summary>
    /// Puts the opening 29 days back, for the entries ending in 2.
    /// </summary>
    private static void Souls(LocalServer.Player player) => OpenAgo(player, days: 29);

    /// <summary>The hunts go by the age of the server.</summary>
    private static void OpenAgo(LocalServer.Player player, int days) =>
        player.Turn.Shared("server")["openedAt"] = player.Now - days * 86400;
}
