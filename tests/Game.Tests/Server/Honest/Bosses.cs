/*
 * Lists sample commands for the world boss, its red envelopes and the wild bosses. World bosses
 * depend on the hour, so their entries move the clock by console, while those for wild bosses
 * mostly need only a grown player. The helpers below write the fights, envelopes and wounds that
 * an entry relies on into the player's save or the shared world, under the ids that its fields
 * name.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Bosses
{
    /// <summary>A little after eight, when the boss is back.</summary>
    private const string Grown = "level 60", Evening = $"{Grown};wait 18300";

    /// <summary>
    /// A battle follows the line-up, and its end follows both. Opening the box waits until 21660,
    /// which is 3360 later than the Evening of the fights.
    /// </summary>
    private static readonly HonestCommand[] World =
    [
        new(WORLD_BOSS_HELP_HERO, "'heroId':70018", Evening) { Repeats = true },
        new(WORLD_BOSS_HELP_HERO_LIST, "", Evening) { Repeats = true },
        new(WORLD_BOSS_UPDATE_HELP_HERO, "'isFree':1", Evening) { Repeats = true },
        new(WORLD_BOSS_GOOD_PERSON_RANK, "", Evening) { Repeats = true },
        new(WORLD_BOSS_FINISH_CD, "", Evening) { Repeats = true },
        new(WORLD_BOSS_HURT_RANK, "", Evening) { Repeats = true },
        new(WORLD_BOSS_LAST_HURT, "'page':1,'pageNum':50", Evening) { Repeats = true, Free = ["page", "pageNum"] },
        new(WORLD_BOSS_LOAD, "", Evening) { Repeats = true },
        new(WORLD_BOSS_HURT_INFO, "'recentTime':5", Evening) { Repeats = true },
        new(WORLD_BOSS_LOAD_EMTEAM, "'targetId':''", Evening) { Repeats = true, Free = ["targetId"] },
        new(WORLD_BOSS_EMBATTLE, "'team':[70018],'index':-1", Evening) { Repeats = true, Free = ["team", "index"] },
        new(WORLD_BOSS_BATTLE, "", Evening) { After = [WORLD_BOSS_EMBATTLE], Repeats = true },
        new(WORLD_BOSS_BATTLE_OVER, "'injury':90000,'assistantid':''", Evening)
        {
            After = [WORLD_BOSS_EMBATTLE, WORLD_BOSS_BATTLE],
            Free = ["injury", "assistantid"],
        },
        new(WORLD_BOSS_AUTO_BATTLE, "", Evening) { Arrange = HaveFought },
        new(WORLD_BOSS_BOX_OPEN, "", $"{Grown};wait 21660") { Arrange = HaveFought },
        new(WORLD_BOSS_BOX_OPEN_COUNT, "", Evening) { Repeats = true },
        new(WORLD_BOSS_BOX_LOG, "", Evening) { Repeats = true },
        new(WORLD_BOSS_RED_BAG_LOAD) { Repeats = true },
        new(WORLD_BOSS_RED_BAG_INFO, "'envelopeId':'e1'", Grown) { Arrange = FindAnEnvelope, Repeats = true },
        new(WORLD_BOSS_RED_BAG_OPEN, "'envelopeId':'e1','type':1", Grown) { Arrange = FindAnEnvelope, Free = ["type"] },
    ];

    /// <summary>
    /// All entries that name a boss mean 'w1'. Calling one takes a single ball 10049, while
    /// composing is given three of them to make one.
    /// </summary>
    private static readonly HonestCommand[] Wild =
    [
        new(ON_LOAD_WILD_BOSS_LIST_INFO, "", Grown) { Repeats = true },
        new(ON_CALL_WILD_BOSS, "'ballId':10049", $"{Grown};give 10049 1"),
        new(ON_WILD_BOSS_CALL_COMPOSE, "'type':10049,'num':1", $"{Grown};give 10049 3"),
        new(ON_LOAD_WILD_BOSS_INFO, "'bossId':'w1','lastLoadTime':0", Grown) { Repeats = true, Free = ["lastLoadTime"] },
        new(ON_WILD_BOSS_GAME_START, "", Grown) { Repeats = true },
        new(ON_WILD_BOSS_EMBATTLE, "'team':[70018]", Grown) { Repeats = true, Free = ["team"] },
        new(ON_WILD_BOSS_BATTLE, "'bossId':'w1','battleArray':[70018]", Grown) { Repeats = true },
        new(ON_WILD_BOSS_BATTLE_END, "'bossId':'w1','damage':900", Grown) { After = [ON_WILD_BOSS_BATTLE], Free = ["damage"] },
        new(ON_WILD_BOSS_AUTO_BATTLE, "", Grown) { Arrange = player => Strike(player, 900) },
        new(ON_WILD_BOSS_ROB_OTHER_PLAYER, "'bossId':'w1','targetGpId':'cast0050'", Grown) { Arrange = FellTogether },
        new(ON_WILD_BOSS_CLEAR_COOL_TIME, "'type':1", Grown)
        {
            Arrange = player => player[WildBosses.State]["fightBossTime"] = player.Now,
            Repeats = true,
            Free = ["type"],
        },
        new(ON_OPEN_WILD_BOSS_BOX, "'type':18400", Grown) { Arrange = player =>
            player[WildBosses.State]["boxList"].Add(Json.Item(18400, 1)) },
    ];

    /// <summary>
    /// Leaves one fight behind with its damage and one chest. Its hour is the end of the boss's
    /// present hours, which ties the fight to the boss of the current turn and not to an earlier
    /// one.
    /// </summary>
    private static void HaveFought(LocalServer.Player player)
    {
        player[WorldBossFights.State]["count"] = 1;
        player[WorldBossFights.Last] = new JsonValue
        {
            ["damage"] = 50_000,
            ["chests"] = 1,
            ["hour"] = WorldBoss.Of(player.Turn).Hours.PresentEnd,
        };
    }

    /// <summary>
    /// The entries ask for 'e1', so this must be the first envelope left in the world.
    /// </summary>
    private static void FindAnEnvelope(LocalServer.Player player) =>
        RedEnvelopes.Leave(player.Turn, ("Two Spoons", 1), "The Index", player.Now);

    /// <summary>
    /// Takes the first boss of the world and notes its id in the player's state before the blow, so
    /// that the state and the boss agree on whom he fights.
    /// </summary>
    private static WildBoss Strike(LocalServer.Player player, long damage)
    {
        var boss = WildBossLife.Of(player.Turn)[0];
        player[WildBosses.State]["id"] = boss.Id;
        boss.Strike(player, damage);
        return boss;
    }

    /// <summary>
    /// The order matters: the player strikes first with 900, and cast0050 then deals the largest
    /// possible damage, which ends the boss. Both have a part in it by then, as robbing cast0050
    /// requires.
    /// </summary>
    private static void FellTogether(LocalServer.Player player)
    {
        Strike(player, 900);
        Strike(player.Turn.Find("cast0050")!, long.MaxValue);
    }
}
