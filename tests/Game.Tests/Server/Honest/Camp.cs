/*
 * Lists sample commands for saving teams and for handing in the result of a battle that
 * BeginBattle has stored beforehand.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Camp
{
    private const int Check = 7;

    /// <summary>
    /// The check is computed for a win, as BeginBattle stores it. This field must stand above
    /// Commands, because static fields are set in the order of the text and Commands would
    /// otherwise take in null.
    /// </summary>
    private static readonly string CheckValues =
        $"'battleId':'b1','flag':{Check},'checkWin':{PvpBattleManager.CheckWin(Check, isWin: true)}";

    private static readonly HonestCommand[] Commands =
    [
        new(TEAM_EMBATTLE_SAVE, "'playId':10110101,'camp':false,'formation':[70018,0,0],'hideIndex':-1")
        {
            Repeats = true, Free = ["camp", "hideIndex"],
        },
        new(ON_SAVE_TEAM_INFO, "'teamType':1,'team':[70018,0,0]") { Repeats = true },
        new(ON_SUBMIT_BATTLE_RESULT, $"{CheckValues},'isWin':1") { Arrange = BeginBattle },
        new(ON_SUBMIT_SOCIETY_RESULT, $"{CheckValues},'win':true") { Arrange = BeginBattle, Free = ["win"] },
    ];

    private static void BeginBattle(LocalServer.Player player) => player[new Section("campBattle", "{}")] = new JsonValue
    {
        ["battleId"] = "b1", ["play"] = 10110101, ["isWin"] = true, ["check"] = Check, ["begun"] = player.Now,
        ["about"] = JsonValue.Object(),
    };
}
