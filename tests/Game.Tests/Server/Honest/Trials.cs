/*
 * Supplies sample requests for the trial, tower, cloister, purgatory and chaos battles, for tests
 * that send them to the local server. No code names this class: HonestCommands.ByCode collects the
 * array by reflection, going by its field type. For a request, HonestCommand.LeadUp runs the
 * console lines in Before, then the Arrange method, then sends the commands in After. The methods
 * below are those Arrange steps. They write straight into the player's saved sections, so they can
 * correct what a console line has just set.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Trials
{
    /// <summary>
    /// These are pieces of requests and of console scripts. The quoted ones lack the outer braces
    /// and use ' for ", because HonestCommand.Json adds the braces and swaps the quotes before it
    /// parses. Grown and Passed are console lines, split at the semicolons.
    /// </summary>
    private const string Alone = "'type':1,'level':1", Backwards = "'id':1,'parentId':1001", Grown = "level 60",
        Passed = $"{Grown};chapterCheat 1", Team = "'heroIds':[70018]";

    /// <summary>
    /// One whole monster record, braces included, since it is set inside the monsterInfo array and
    /// only the outermost braces are added later.
    /// </summary>
    private const string Left =
        "{'monsterId':100001,'pos':{'x':1,'y':0,'z':1},'dir':{'x':0,'y':90,'z':0},'hp':7,'pathId':9,'pathIndex':2,'pathType':0}";

    /// <summary>
    /// A code may stand here once and in no other such array, because ToDictionary throws on a
    /// duplicate key. LeadUp sends only the fields of an After command and does not run that
    /// command's own lead-up. A chain must therefore be listed whole and in order:
    /// TRIAL_STORY_SUBMIT names both the embattle and the fight, although the fight already names
    /// the embattle.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(TRIAL_STORY_BATTLE_INFO, Alone, Grown) { Repeats = true },
        new(TRIAL_STORY_EMBATTLE, $"{Alone},'team':[70018]", Grown) { Repeats = true, Free = ["team"] },
        new(TRIAL_STORY_FIGHT, Alone, Grown) { After = [TRIAL_STORY_EMBATTLE], Repeats = true },
        new(TRIAL_STORY_SUBMIT, $"{Alone},'remainHp':50,'dogShit':500", Grown)
        {
            After = [TRIAL_STORY_EMBATTLE, TRIAL_STORY_FIGHT],
            Free = ["remainHp", "dogShit"],
        },
        new(TRIAL_STORY_SWEEP, Alone, Grown) { Arrange = WinAllStars, Repeats = true },

        new(ON_LOAD_STAR_BATTLEFIELD_INFO, "", Grown) { Repeats = true },
        new(ON_LOAD_STAR_BATTLEFIELD_EMBATILE, "", Grown) { Repeats = true },
        new(ON_STAR_BATTLEFIELD_EMBATTLE, "'teamInfo':[70018]", Grown) { Repeats = true, Free = ["teamInfo"] },
        new(ON_STAR_BATTLEFIELD_BATTLE, "", Grown) { After = [ON_STAR_BATTLEFIELD_EMBATTLE], Arrange = AllowAnybody, Repeats = true },
        new(ON_SUBMIT_STAR_BATTLEFIELD_RESULT, "'waveId':1,'chapterId':1,'isWin':1", Grown)
        {
            After = [ON_STAR_BATTLEFIELD_EMBATTLE, ON_STAR_BATTLEFIELD_BATTLE],
            Arrange = AllowAnybody,
            Free = ["isWin", "waveId", "chapterId"],
        },
        new(CONSOLE_STAR_BATTLEFIELD_JUMP, "'chapterId':1,'waveId':2", Grown) { Repeats = true },
        new(ON_STAR_BATTLEFIELD_REFRESH_CONDITION, "", Grown) { Repeats = true },
        new(ON_STAR_BATTLEFIELD_GET_PASS_REWARD, "'chapterId':1", Grown) { Arrange = WinFirstStars },

        new(LOST_CLOISTER_LOAD, "", Grown) { Repeats = true },
        new(LOST_CLOISTER_BATTLE_ARRAY, Team, Grown) { Repeats = true, Free = ["heroIds"] },
        new(LOST_CLOISTER_BATTLE_START, "'wave':1", Grown) { After = [LOST_CLOISTER_BATTLE_ARRAY], Repeats = true, Free = ["wave"] },
        new(LOST_CLOISTER_BATTLE_SAVA, $"'energyArray':[20],'monsterInfo':[{Left}],'buffInfo':[101]", Grown)
        {
            After = [LOST_CLOISTER_BATTLE_ARRAY, LOST_CLOISTER_BATTLE_START],
            Free = ["energyArray", "monsterInfo", "buffInfo"],
        },
        new(LOST_CLOISTER_SWEEP, "", $"{Grown};cloister 12") { Arrange = FallBack },
        new(LOST_CLOISTER_HANGUP_REWARD, "", $"{Grown};cloister 12"),
        new(LOST_CLOISTER_RECVED_WAVES_MAX, "'wave':5", $"{Grown};cloister 12"),
        new(LOST_CLOISTER_RANKING, "'page':1,'pageNum':20", Grown) { Repeats = true, Free = ["page", "pageNum"] },
        new(LOST_CLOISTER_GET_CARD, "", Grown) { Repeats = true },

        new(HERO_TRIAL_LOAD_RANK, "", Grown) { Repeats = true },
        new(HERO_TRIAL_ACTIVATION_HERO, "'heroId':70018", Grown),
        new(HERO_TRIAL_ON_BATTLE, "'teamInfo':[70018]", Grown) { After = [HERO_TRIAL_ACTIVATION_HERO], Repeats = true },
        new(HERO_TRIAL_SUBMIT_BATTLE_RESULT, "'score':90", Grown)
        {
            After = [HERO_TRIAL_ACTIVATION_HERO, HERO_TRIAL_ON_BATTLE],
            Free = ["score"],
        },

        new(ON_RANDOMPOINT_BATTLE_START, "'teamInfo':[70018],'costEnergy':10", Grown) { Repeats = true },
        new(ON_REFRESH_PASS, "", Grown) { Repeats = true },
        new(ON_ADD_VITALITY, "'buyCount':1", Grown) { Repeats = true, Free = ["buyCount"] },
        new(ON_OPEN_BOX, "", $"{Grown};give 10044 90000") { Repeats = true },
        new(ON_EXCHANGE_BOX, "", Grown) { Repeats = true },

        new(MAGIC_TOWER_CHALLENGE, "'storey':1,'level':1", Grown) { Repeats = true, Free = ["level"] },
        new(MAGIC_TOWER_SWEEP, "", $"{Grown};tower 6") { Arrange = ResetTower },
        new(MAGIC_TOWER_RESET, "", $"{Grown};tower 6"),
        new(MAGIC_TOWER_CHOOSE_BUFF, "'buffInfos':[{'storey':3,'buffId':0}]", $"{Grown};tower 3"),
        new(MAGIC_TOWER_REWARD_BOX, "'storey':5", $"{Grown};tower 6"),
        new(MIRROR_START_BATTLE, "'heroId':70018", Grown) { Arrange = RaiseFirst, Repeats = true },
        new(ON_BATTLE_TIME_TEMPLE, "", Grown) { Repeats = true },
        new(ON_RECEIVE_TIME_TEMPLE_REWARD, "", Grown) { Arrange = PassAMaster },
        new(ON_TIME_TRIAL_REFRESH, "", Grown) { Repeats = true },
        new(ON_TIME_TRIAL, "", Grown) { Repeats = true },

        new(ON_PURGATORY_EMBATTLE, "'id':1311,'team':[70018]", $"{Passed};chapterCheat 2;give 10020 9") { Repeats = true, Free = ["team"] },
        new(ON_PURGATORY_BATTLE_FINISH, "'id':1311,'ratio':1,'reduceHp':50", $"{Passed};chapterCheat 2;give 10020 9")
        {
            After = [ON_PURGATORY_EMBATTLE],
            Free = ["ratio", "reduceHp"],
        },
        new(ON_LOAD_RECOMMEND_EMBATTLE, "'id':1,'parentId':1101", Grown) { Repeats = true },
        new(ON_LIKE_RECOMMEND_EMBATTLE, "'id':1,'parentId':1101,'embattle':[70018]", Grown) { Free = ["embattle"] },

        new(ON_LOAD_CHAOS_EMBATTLE_INFO, Backwards, Passed) { Repeats = true },
        new(ON_CHAOS_EMBATTLE, $"{Backwards},'team':[70018]", Passed) { Repeats = true, Free = ["team"] },
        new(ON_CHAOS_BATTLE_START, Backwards, Passed) { After = [ON_CHAOS_EMBATTLE], Repeats = true },
        new(ON_CHAOS_BATTLE_FINISH, $"{Backwards},'remainHp':50", Passed)
        {
            After = [ON_CHAOS_EMBATTLE, ON_CHAOS_BATTLE_START],
            Free = ["remainHp"],
        },
        new(ON_CHAOS_BATTLE_SWEEP, Backwards, Passed) { Arrange = WinInChaos, Repeats = true },
        new(ON_BUY_CHAOS_FIGHT_COUNT, $"{Backwards},'count':1", Passed) { Repeats = true, Free = ["count"] },
        new(ON_GET_CHAOS_FIRST_REWATD, Backwards, Passed) { Arrange = WinInChaos },
    ];

    /// <summary>
    /// Runs after the console line "tower 6" and puts the current storey back to 1 with no buffs to
    /// choose. Three fields are overwritten and the rest of what the console line set stays.
    /// </summary>
    private static void ResetTower(LocalServer.Player player)
    {
        var tower = player[new Section("magicTowerInfo", "{}")];
        (tower["curStorey"], tower["status"], tower["chooseBuff"]) = (1, 1, JsonValue.Array());
    }

    /// <summary>
    /// Hero 70018 has to be in the roster already, as the ! only quiets the compiler and creates no
    /// record.
    /// </summary>
    private static void RaiseFirst(LocalServer.Player player) =>
        player[Roster.Heroes].Find("heroId", 70018)!["level"] = 60;

    private static void PassAMaster(LocalServer.Player player)
    {
        // Every house is marked, with wave 5 passed and wave 6 current. An empty trialInfo would
        // leave the player unchanged.
        foreach (var house in player[new Section("timeTempleInfo", "{}")]["trialInfo"])
            (house["passedWave"], house["currWave"]) = (5, 6);
    }

    /// <summary>
    /// The ids must agree with Backwards, where parentId 1001 is the chapter and id 1 the wave. The
    /// record is appended without a search for an older one of the same chapter.
    /// </summary>
    private static void WinInChaos(LocalServer.Player player) => player[new Section("chaoticRealmInfo", "[]")].Add(new JsonValue
    {
        ["chapterId"] = 1001,
        ["waves"] = JsonValue.Array(new JsonValue { ["id"] = 1, ["star"] = 3, ["fp"] = 0 }),
    });

    /// <summary>
    /// The console line "cloister 12" comes first; only currWave is then lowered to 8, so that the
    /// other progress stays ahead of it.
    /// </summary>
    private static void FallBack(LocalServer.Player player) => player[new Section("lostCloister", "{}")]["currWave"] = 8;

    /// <summary>
    /// Replaces the whole section, so earlier star progress is lost. The refresh time lies 1000
    /// past the player's present time, which keeps the condition set here from being due at once.
    /// </summary>
    private static void AllowAnybody(LocalServer.Player player) => player[new Section("starChapter", "{}")] = new JsonValue
    {
        ["chapterInfo"] = JsonValue.Array(),
        ["conditionId"] = 0,
        ["refreshTime"] = player.Now + 1000,
        ["currChapterId"] = 1,
    };

    private static void WinFirstStars(LocalServer.Player player)
    {
        // This must come first: it assigns a new section, which would wipe out the chapter added
        // below.
        AllowAnybody(player);
        // Chapter 1 is the one that ON_STAR_BATTLEFIELD_GET_PASS_REWARD asks for, here with waves
        // 1 to 6 listed.
        player[new Section("starChapter", "{}")]["chapterInfo"].Add(
            new JsonValue { ["chapterId"] = 1, ["waves"] = JsonValue.Array(1, 2, 3, 4, 5, 6) });
    }

    /// <summary>
    /// Type 1 and level 1 are the same as in Alone, so the sweep finds three stars on the very
    /// level it names.
    /// </summary>
    private static void WinAllStars(LocalServer.Player player) => player[new Section("trialStoryStar", "[]")].Add(
        new JsonValue { ["type"] = 1, ["level"] = 1, ["star"] = 3 });
}
