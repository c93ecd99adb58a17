/*
 * Lists commands for the lord's talents, emblems and powers, with the items or power level each
 * needs set up first.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Lords
{
    /// <summary>
    /// The talent reset needs points already spent, hence the level-up before it. The station holds
    /// 10 power, enough for the 6 requested.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_LEVEL_UP_MAIN_HERO_SKILL, "'talentId':118", "give 65011 9") { Repeats = true },
        new(ON_RESET_TALENT_SKILL_POINT, Before: "give 65011 9") { After = [ON_LEVEL_UP_MAIN_HERO_SKILL] },
        new(EMBLEM_COMPOUND, "'emblemId':65011,'count':1", "give 65011 5"),
        new(EMBLEM_CHANGE, "'costId':65011,'targetId':65021,'count':2", "give 65011 3"),
        new(ON_LORD_POWER_STAR, "'type':1", "lordPower 1 9"),
        new(ON_LORD_POWER_BREAK, Before: "lordPower 1 10") { Arrange = BringLuck },
        new(ON_PLAYER_POWER_REC, "'num':6") { Arrange = player => player[ChargingStation.Station]["power"] = 10 },
        new(ON_PLAYER_POWER_REP_LEVEL_UP) { Repeats = true },
    ];

    /// <summary>
    /// Uses the constant from LordGrowth, so the luck follows the growth rules if they change.
    /// </summary>
    private static void BringLuck(LocalServer.Player player) => player[LocalServer.Lord.Record]["powerLucky"] = LordGrowth.Certain;
}
