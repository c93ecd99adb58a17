/*
 * Lists sample commands for the timed events: gifts, prayers, turntables, card lottery, lucky
 * roll, mall and fragment boxes. Since an event is open only on some days, the console text first
 * moves the world to a fitting day and then gives the items to spend. Where a reward needs an
 * earlier step, After names the commands that lead to it, and Arrange writes the state directly
 * where playing up to it would take too long.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

/// <summary>The servers of the tests open on a Wednesday.</summary>
internal static class Events
{
    /// <summary>
    /// Day 1 is the opening Wednesday, so day 4 is a Saturday. Days 8, 36 and 64 are Wednesdays
    /// again, 28 days apart, and each belongs to one of the three prayers, which all get 50 of item
    /// 10068.
    /// </summary>
    private const string Saturday = "day 4", Well = "day 8;give 10068 50", Owl = "day 36;give 10068 50", Bell = "day 64;give 10068 50";

    /// <summary>
    /// Day 20 is a Monday, in the third week.
    /// </summary>
    private const string Cards = "day 20", Fragments = "give 10059 90";

    /// <summary>
    /// The first prayer's box comes after a prayer, those of the second and third after a wait of
    /// 172800. In the lottery the rewards must be chosen before a card is opened, and all cards
    /// opened before the update. The last entry sets pandoraTime and pandoraId together, since a
    /// time without its box, or a box without its time, would describe no finished opening.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(LOAD_LONG_ACT) { Repeats = true },
        new(ON_ONLINE_TIME_REWARD, "'id':1", "wait 400"),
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
        new(ON_LOAD_TURNTABLE_INFO) { Repeats = true },
        new(ON_UPDATE_TURNTABLE_INFO) { After = [ON_LOAD_TURNTABLE_INFO], Repeats = true },
        new(ON_TURNTABLE_START, "'count':10,'type':1") { Repeats = true },
        new(ON_LOAD_TURNTABLE_REWARD_LOG) { Repeats = true },
        new(ON_GET_TURNTABLE_BOX_REWARD, "'boxId':401") { After = [ON_TURNTABLE_START] },
        new(ON_DIAMOND_TURNTABLE_START, "", "day 20") { Arrange = player => EventBook.Page(player, 505)["money"] = 60 },
        new(ON_LOAD_LOTTERY_INFO, "", Cards) { Repeats = true },
        new(ON_CHOOSE_LOTTERY_REWARD, "'rewardList':[101,201,202,301,302,303]", Cards),
        new(ON_OPEN_CARD_LOTTERY_REWARD, "'index':2", Cards) { After = [ON_CHOOSE_LOTTERY_REWARD], Free = ["index"] },
        new(ON_FAST_OPEN_CARD_LOTTERY_REWARD, "", Cards) { After = [ON_CHOOSE_LOTTERY_REWARD] },
        new(ON_UPDATE_LOTTERY_INFO, "", Cards) { After = [ON_CHOOSE_LOTTERY_REWARD, ON_FAST_OPEN_CARD_LOTTERY_REWARD] },
        new(ON_LOAD_LOTTERY_LOG, "", Cards) { Repeats = true },
        new(BUY_LUCKY_ROLL_TIMES, "", "day 27") { Repeats = true },
        new(LUCKY_ROLL_OPEN, "", "day 27") { Repeats = true },
        new(LOAD_ELEVEN_MALL_INFO) { Repeats = true },
        new(BUY_ELEVEN_MALL_INFO, "'items':[{'id':5,'count':2},{'id':7,'count':1}]", "day 36") { Repeats = true },
        new(ON_PANDORA_FRAGMENT_MIX, "'type':0,'count':2", Fragments) { Repeats = true, Free = ["type", "count"] },
        new(ON_PANDORA_FRAGMENT_OPEN, "'boxId':10060", Fragments) { After = [ON_PANDORA_FRAGMENT_MIX] },
        new(ON_PANDORA_FRAGMENT_SPEED_UP, "'count':1", Fragments)
        {
            After = [ON_PANDORA_FRAGMENT_MIX, ON_PANDORA_FRAGMENT_OPEN], Repeats = true, Free = ["count"]
        },
        new(ON_PANDORA_FRAGMENT_GET_REWARD, "", Fragments) { Arrange = player =>
            (player[new("pandoraTime", "0")], player[new("pandoraId", "0")]) = (player.Now, 10060) },
    ];
}
