/*
 * Lists the holy device commands for camp 1, most of them prepared by WakeWithStars, which
 * provides starred heroes and a level 1 record.
 */
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Hallows
{
    private const string Water = "give 10013 99";

    /// <summary>
    /// Removing the seal is the one entry without that arrangement: its setup text gives the 36
    /// heroes 70001 to 70036, one each. Saving a result needs a super trans before it.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(HOLY_DEVICE_SEAL_REMOVE, "'camp':1", string.Join(';', Enumerable.Range(70001, 36).Select(hero => $"give {hero} 1"))),
        new(HOLY_DEVICE_ADD_LEVEL, "'camp':1,'level':2") { Arrange = WakeWithStars },
        new(HOLY_DEVICE_NOR_TRANS, "'camp':1", Water) { Arrange = WakeWithStars, Repeats = true },
        new(HOLY_DEVICE_SUPER_TRANS, "'camp':1", Water) { Arrange = WakeWithStars, Repeats = true },
        new(HOLY_DEVICE_BATCH_CLEAR, "'camp':1,'targetProp':2,'count':5", Water) { Arrange = WakeWithStars, Repeats = true },
        new(HOLY_DEVICE_SAVE_RESULT, "'camp':1", Water) { Arrange = WakeWithStars, After = [HOLY_DEVICE_SUPER_TRANS] },
    ];

    private static void WakeWithStars(LocalServer.Player player)
    {
        // Takes the first two heroes of camp 1 from the growth table, so no hero ids are fixed
        // here.
        foreach (var hero in player.Tables.Lookup<HeroGrowth>().Heroes.Values.Where(hero => hero.Camp == 1).Take(2))
        {
            // The hero must be given before its owned record can be starred.
            player.Give(hero.Id, 1);
            LocalServer.Roster.Owned(player, hero.Id)["starLevel"] = 3;
        }
        // Adds a record only when there is none, which avoids a second one for camp 1. Level 1
        // makes the requested level 2 the next step.
        if (player[LocalServer.Hallows.Records].GetLength() == 0)
            player[LocalServer.Hallows.Records].Add(JsonValue.Parse("""{"camp":1,"level":1,"purifyCount":0,"extraBattleProp":[]}"""));
    }
}
