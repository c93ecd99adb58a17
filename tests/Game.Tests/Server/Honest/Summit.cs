/*
 * Lists the commands of the score match, the knockout that follows it and the overlords. The score
 * entries need little more than the Climber setup, while ReachKnockout and Crown write shared
 * server state to bring about the later stages.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Summit
{
    private const string Climber = "level 60;give 10048 50;give 10069 5000;score 2149", FirstMatch = "'groupName':'king','teamId':1";

    /// <summary>
    /// The opponent 'lord77' has to stand in the player's offer before the battle can name it. In
    /// the same way the overlord reward asks for 'first', the id that Crown adds.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(LOAD_SCORE_ARENA_ENEMY_INFO, "", Climber) { Repeats = true },
        new(UPDATE_SCORE_ARENA_ENEMY_INFO, "", Climber) { Repeats = true },
        new(PEAK_GAME_SCORE_START_BATTLE, "'targetGpId':'lord77'", Climber)
        {
            Arrange = player => player[new("scoreMatch", "{}")].EnsureArray("offer").Add("lord77"),
            Repeats = true,
        },
        new(BUY_SCORE_ARENA_COUNT, "", Climber) { Repeats = true },
        new(GET_PEAK_GAME_SCORE_ACTIVITY_REWARD, "'id':1", Climber) { Arrange = player => player[new("scoreMatch", "{}")]["active"] = 100 },
        new(ON_LOAD_SCORE_ARENA_RECORD, "'lastLogTime':0", Climber) { Repeats = true, Free = ["lastLogTime"] },
        new(ON_RECORD_SCORE_ARENA, "'id':'1'", $"{Climber};tried") { Repeats = true },

        new(GET_OUTGAME_MY_GROUP, "", Climber) { Repeats = true },
        new(GET_OUT_GAME_MATCH_LIST, "'groupName':'king','step':2", Climber) { Arrange = ReachKnockout, Repeats = true, Free = ["step"] },
        new(GET_OUT_GAME_MATCH_TEAM_INFO, FirstMatch, Climber) { Arrange = ReachKnockout, Repeats = true },
        new(PEAK_GAME_OUT_ARENA_BAN_HERO, "'heroId':70002", Climber) { Arrange = ReachKnockout, Repeats = true, Free = ["heroId"] },
        new(PEAK_GAME_OUT_ARENA_BET, $"{FirstMatch},'targetGpId':'cast0060','betNum':100", Climber) { Arrange = ReachKnockout },
        new(LOAD_PEAK_GAME_BET_HISTORY, "'count':20,'lastLoadTime':0", Climber)
        {
            Arrange = ReachKnockout, Repeats = true, Free = ["count", "lastLoadTime"]
        },

        new(PEAK_GAME_OVERLORD_INFO, "", Climber) { Repeats = true, Arrange = Crown },
        new(GET_OVERLORD_REWARD, "'type':2,'id':'first','isHistory':1", Climber) { Arrange = Crown, Free = ["isHistory"] },
    ];

    /// <summary>As if the score match had ended at midnight: the clock stays, and with it everybody's day.</summary>
    private static void ReachKnockout(LocalServer.Player player)
    {
        const int week = 7 * 86400;
        var turn = player.Turn;
        // Only who has a name takes part.
        turn.Shared("names")[player.Id] = "x";
        // The player's own match and the shared summit get the same start, so both belong to one
        // season. At 05:00 on day 100 that start is 00:00 on day 93.
        player[new("scoreMatch", "{}")]["begun"] = turn.Shared("summit")["begun"] = turn.StartOfDay(turn.Now) - week;
        // Setting the alarm to the present moment makes it due at once, so the season can move on
        // without a change of the clock.
        turn.Shared("alarms")["SummitSeason.GoOn"] = turn.Now;
    }

    /// <summary>
    /// The overlord added is cast0060, not the player, who only looks and collects.
    /// </summary>
    private static void Crown(LocalServer.Player player) =>
        player.Turn.Shared("overlords").EnsureArray("list").Add(new JsonValue { ["id"] = "first", ["gpId"] = "cast0060" });
}
