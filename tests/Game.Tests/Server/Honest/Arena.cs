/*
 * Lists sample commands for the arena, its ranks and rewards, and for the shared star tasks.
 * Console text first brings the player to the needed level and onto the ladder. Arrange then
 * writes straight into his save what would otherwise take other players or finished fights.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Arena
{
    /// <summary>
    /// The second text holds the first, so it reads "grow 60;give 10000 500;arena 300" and the
    /// player is grown before he joins the ladder.
    /// </summary>
    private const string Grown = "grow 60;give 10000 500", OnTheLadder = Grown + ";arena 300";

    private static readonly HonestCommand[] Commands =
    [
        new(ON_GET_ARENA_DATA, "'isGuide':0,'lastLogTime':0", Grown) { Repeats = true, Free = ["isGuide", "lastLogTime"] },
        new(ON_GET_RANK_DATA, "'num':50", Grown) { Repeats = true, Free = ["num"] },
        new(ON_ARENA_BATTLE, "'targetGpId':'lord77'", OnTheLadder)
        {
            Arrange = player => player[new("arenaOffer", "[]")].Add("lord77"),
            Repeats = true,
        },
        new(ON_GET_ARENA_RECORD, "'id':'1'", OnTheLadder + ";attack") { Repeats = true },
        new(ON_ARENA_BATTLE_RED_CANCEL, "", OnTheLadder) { Repeats = true },
        new(ON_BUY_ARENA_COUNT, "", OnTheLadder) { Arrange = FightOnce },
        new(ON_ARENA_HISTORY_RANK, "", OnTheLadder),
        new(ON_ARENA_HISTORY_RANK_STAGE_GET, "'gear':101017", OnTheLadder),
        new(ON_ARENA_REWARD_RANK, "'eventId':6,'gear':1", OnTheLadder) { Arrange = FightOnce },
        new(ON_STARS_TASK_SHARE, "", Grown) { Arrange = player => GiveStar(player, wins: 0) },
        new(ON_STARS_TASK_SHARE_APPLY_MEMBER_LOAD, "", Grown) { Repeats = true },
        new(ON_STARS_TASK_SHARE_APPLY_MEMBER, "'targetGpId':'cast0060'", Grown) { Arrange = player => GiveStar(player, wins: 0) },
        new(ON_STARS_TASK_SHARE_ACCEPT, "'taskId':'cast0060.0'", Grown) { Arrange = player => GiveStar(player, wins: 0) },
        new(ON_STARS_TASK_SHARE_REWARD, "", Grown) { Arrange = player => GiveStar(player, wins: 9) },
        new(ON_PRAISE, "'rankType':3,'targetId':'cast0060'", Grown),
        new(SOCIETY_RANK, "'page':1,'pageNum':10", Grown) { Repeats = true, Free = ["page", "pageNum"] },
    ];

    /// <summary>
    /// Makes cast0060 both friend and applicant, so one helper serves sharing, applying and
    /// accepting. The wins become the task's schedule: 0 for a task just begun, 9 where the reward
    /// is collected.
    /// </summary>
    private static void GiveStar(LocalServer.Player player, int wins)
    {
        player[new("friends", "[]")].Add("cast0060");
        player[new("starApplicants", "[]")].Add("cast0060");
        player[new("starBuffInfo", "{}")] = new JsonValue
        {
            ["buffId"] = "own", ["camp"] = 1, ["quality"] = 1, ["schedule"] = wins, ["rewardPlayers"] = JsonValue.Array(),
        };
    }

    /// <summary>
    /// One fight counted and nothing received yet, which leaves the reward of gear 1 open.
    /// </summary>
    private static void FightOnce(LocalServer.Player player) => player[new("arenaDailyBattleReward", "{}")] =
        new JsonValue { ["currentValue"] = 1, ["recvInfo"] = JsonValue.Array() };
}
