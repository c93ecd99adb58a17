using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

/// <summary>The servers of the tests open on a Wednesday.</summary>
internal static class Events
{
    private const string Saturday = "day 4", Well = "day 8;give 10068 50", Owl = "day 36;give 10068 50", Bell = "day 64;give 10068 50";

    private static readonly HonestCommand[] Commands =
    [
        new(LOAD_LONG_ACT) { Repeats = true },
        new(LOAD_FESTIVAL_ACT_LIST) { Repeats = true },
        new(OPERATIONAL_ACTIVITIES_INFO_LOAD) { Repeats = true },
        new(OPERATIONAL_ACTIVITIES_RANK_LOAD, "'eventId':2001", "day 22") { Repeats = true },
        new(PROMOTION_GIFT_DATA) { Repeats = true },
        new(PROMOTION_GIFT_BUY, "'goodType':501", Saturday),
        new(PROMOTION_GIFT_CHECK, "'goodType':503", Saturday) { Repeats = true },
        new(ON_PRAY, "'type':1", Well) { Repeats = true },
        new(ON_PRAY_2, "'type':0", Owl) { Repeats = true },
        new(ON_PRAY_3, "'type':0", Bell) { Repeats = true },
        new(ON_GET_PRAY_REWARD, "'boxId':601", Well) { After = [ON_PRAY] },
        new(ON_GET_PRAY_REWARD_2, "'boxId':901", Owl + ";wait 172800"),
        new(ON_GET_PRAY_REWARD_3, "'boxId':1101", Bell + ";wait 172800"),
        new(ON_GET_PRAY_RANK, "", Well) { Repeats = true },
        new(ON_GET_PRAY_RANK_2, "", Owl) { Repeats = true },
        new(ON_GET_PRAY_RANK_3, "", Bell) { Repeats = true },
        new(ON_ADD_PRAY_TIMES, "'count':3", Well) { Repeats = true, Free = ["count"] },
        new(ON_ADD_PRAY_TIMES_2, "'count':1", Owl) { Repeats = true, Free = ["count"] },
        new(ON_ADD_PRAY_TIMES_3, "'count':1", Bell) { Repeats = true, Free = ["count"] },
    ];
}
