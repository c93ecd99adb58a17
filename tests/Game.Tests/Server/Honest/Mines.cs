/*
 * Lists mine commands, most of them plain look-ups that need no preparation.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Mines
{
    /// <summary>
    /// Both texts mean the same mine, area 1, page 2, index 4, and must change together.
    /// </summary>
    private const string Place = "'area':1,'page':2,'index':4", Held = "mine 1 2 4";

    /// <summary>
    /// Upgrading and the box reward start from a mine already held, and the box also needs the wait
    /// that follows. The fight uses Place without Held.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(LOAD_MINE_PAGE, "'area':1,'page':2") { Repeats = true, Free = ["area", "page"] },
        new(LOAD_MY_MINE, "") { Repeats = true },
        new(LOAD_MINE_LOG, "'lastLoadTime':0") { Repeats = true, Free = ["lastLoadTime"] },
        new(LOAD_MINE_ENEMY, "") { Repeats = true },
        new(DELETE_ENEMY_LOG, "'targetGpid':'cast0060'") { Repeats = true, Free = ["targetGpid"] },
        new(LOAD_SOCIETY_MINE, "") { Repeats = true },
        new(LOAD_MINE_INFO, Place) { Repeats = true, Free = ["area", "page", "index"] },
        new(GET_MINE_MSG, "'area':1") { Repeats = true, Free = ["area"] },
        new(UPGRADE_MINE, Place, Held) { Repeats = true },
        new(GET_BOX_REWARD, $"{Place},'boxId':1", $"{Held};wait 10801"),
        new(MINE_FIGHT, Place) { Free = ["area", "page", "index"] },
    ];
}
