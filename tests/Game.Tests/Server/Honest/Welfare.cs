/*
 * Supplies sample requests for sign-in, seven-day, feast, desire and war token rewards, which
 * HonestCommands.ByCode picks up by the array's type. Where console lines cannot bring about the
 * needed state, an Arrange step writes it into the player's sections or into data shared by the
 * server, before the After commands are sent.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Welfare
{
    private static readonly HonestCommand[] Commands =
    [
        new(WEEK_SIGN),
        new(MAKE_UP_SIGN, "'weekDay':1"),
        new(ON_MONTHLY_SIGNIN),
        new(SEVEN_SIGN),
        new(ON_GET_OPEN_SERVER_ONLINE, "'gear':1", "wait 600"),
        new(SEVEN_ACHIEVE, "'id':110"),
        new(GET_SERVEN_ACHIEVE_BOX, "'id':1") { Arrange = player => player[new Section("achieveWeekScore", "0")] = 60 },
        new(SEVEN_RANK_LOAD) { Repeats = true },
        new(GET_SEVEN_RANK, "'rankType':2") { Arrange = EndFirstRace, Repeats = true },
        new(GET_SEVEN_RANK_REWARD, "'rankType':2") { Arrange = EndFirstRace },
        new(FEAST_UP_LEVEL, Before: "give 10035 14"),
        new(FEAST_GET_REWARD, "'level':1,'target':0", "give 10035 20") { After = [FEAST_UP_LEVEL] },
        new(SAVE_DESIRE_CHOICE, "'item':2") { Repeats = true },
        new(GET_DESIRE_REWARD, Before: "level 60;grow 60") { After = [SAVE_DESIRE_CHOICE] },
        new(ON_LOAD_WAR_TOKEN_INFO) { Repeats = true },
        new(ON_GET_WAR_TOKEN_REWARD, "'id':10101") { After = [ON_LOAD_WAR_TOKEN_INFO], Arrange = Play },
        new(ON_GET_WAR_TOKEN_WELFARE_REWARD, "'id':11")
        {
            After = [ON_LOAD_WAR_TOKEN_INFO], Arrange = SellTokens
        },
    ];

    /// <summary>
    /// The key "2" matches rankType 2 in both requests. The entry is replaced whole, with this
    /// player in fifth place and no rows.
    /// </summary>
    private static void EndFirstRace(LocalServer.Player player) => player.Turn.Shared("sevenDayRanks")["2"] =
        new JsonValue { ["ranks"] = new JsonValue { [player.Id] = 5 }, ["rows"] = JsonValue.Array() };

    private static void SellTokens(LocalServer.Player player)
    {
        // Two records are needed: the shared count under "1", and the player's own purchase, 411,
        // added to boughtItems.
        player.Turn.Shared("warTokensSold")["1"] = 9;
        player[new Section("warTokenInfo", "{}")]["boughtItems"].Add(411);
    }

    private static void Play(LocalServer.Player player)
    {
        // Raises the tokens already in the list; an empty list stays empty.
        foreach (var token in player[new Section("warTokens", "[]")])
            token["currValue"] = 400;
    }
}
