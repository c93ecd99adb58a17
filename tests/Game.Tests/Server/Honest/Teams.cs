/*
 * Lists team commands, from creating and joining rooms to matching, banning and placing heroes.
 * The stage a command belongs to comes from the "team" word at the end of its setup text, so an
 * entry needs the word that fits its stage.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Teams
{
    /// <summary>
    /// Each longer text begins with Grown, so the level and the items are in place before the team
    /// is made.
    /// </summary>
    private const string Grown = "grow 60;give 10000 500", Full = Grown + ";team full", Placing = Grown + ";team placing";

    /// <summary>
    /// Entries without arguments must name Before, or the setup text would be taken as the
    /// arguments. Sending an invitation follows TEAM_CTREATE because its setup makes no team, and
    /// TEAM_INVITATION_ONE needs the robots unlocked as well. The room id to join is computed from
    /// TestServer.Start / 300, so it moves with the start time of the test server.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(TEAM_LOAD, Before: Full) { Repeats = true },
        new(TEAM_CTREATE, "'instanceId':1,'level':1", Grown) { Repeats = true },
        new(PVP_TEAM_CTREATE, "'type':0", Grown) { Repeats = true },
        new(TEAM_SEARCH, "'playId':50110101,'pageNo':1", Grown) { Repeats = true, Free = ["playId", "pageNo"] },
        new(TEAM_ROOM_FAST_JOIN, "'playId':50110101", Grown) { Repeats = true },
        new(TEAM_ROOM_JOIN, $"'roomId':'open_50110101_{TestServer.Start / 300}_0'", Grown) { Repeats = true },
        new(TEAM_INVITATION_OPERATOR, "'fromGpId':'cast0060'", Grown + ";team asked"),
        new(TEAM_INVITATION_LIST, "'type':0,'level':1", Full) { Repeats = true, Free = ["level"] },
        new(TEAM_INVITATION_SEND, "'targetId':'cast0050','roomId':''", Grown) { After = [TEAM_CTREATE], Repeats = true, Free = ["roomId"] },
        new(TEAM_UNLOCK_ROBOT, Before: Full),
        new(TEAM_INVITATION_ONE, "'roomId':''", Grown) { After = [TEAM_CTREATE, TEAM_UNLOCK_ROBOT], Repeats = true, Free = ["roomId"] },
        new(TEAM_MEMBER_READY, "'operator':1", Grown + ";team guest") { Repeats = true },
        new(TEAM_REMOVE_MEMBER, "'targetId':'cast0060','roomId':''", Full) { Free = ["roomId"] },
        new(TEAM_MOVE_MEMBER_POS, "'targetId':'cast0060','roomId':''", Full) { Repeats = true, Free = ["roomId"] },
        new(TEAM_CHANGE_LEADER, "'targetId':'cast0060','roomId':''", Full) { Free = ["roomId"] },
        new(TEAM_LEAVE, "'roomId':''", Full) { Free = ["roomId"] },
        new(ON_SEND_TEAM_CHAT_MSG, "'msg':'SGVsbG8='", Full) { Repeats = true },
        new(GET_COMMON_RANK_INFO, "'rankType':14,'page':1,'pageNum':10") { Repeats = true, Free = ["rankType", "page", "pageNum"] },
        new(BUY_PVP_COUNT, "'type':0,'count':1", Grown) { Arrange = player => player[new("arena3v3BattleCount", "0")] = 2, Repeats = true },
        new(TEAM_BATTLE_BEGIN, Before: Full) { Repeats = true },
        new(TEAM_CANCEL_MATCH, Before: Grown + ";team matching") { Repeats = true },
        new(TEAM_BAN_HERO, "'heroId':70018", Grown + ";team banning") { Repeats = true, Free = ["heroId"] },
        new(TEAM_ARRAY_LOAD_BATTLE_HERO, Before: Placing) { Repeats = true },
        new(TEAM_ARRAY_BATTLE_HERO, "'heroId':70018,'index':1", Placing) { Repeats = true, Free = ["heroId"] },
        new(TEAM_ARRAY_READY, Before: Placing) { Repeats = true },
        new(TEAM_CHANGE_ARRAY_INDEX, "'targetGp':'cast0060','targetOrder':1", Placing) { Repeats = true, Free = ["targetOrder"] },
        new(TEAM_CHANGE_REQ_ANSWER, "'requestId':'cast0059','agree':1", Grown + ";team swap"),
    ];
}
