using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server;

/// <summary>One command as an honest client sends it. Its fields are JSON without the outer braces, with ' for ".</summary>
/// <param name="Before">Lines of the console that make it possible, joined by semicolons.</param>
public sealed record HonestCommand(int Code, string Fields = "", string Before = "")
{
    /// <summary>The commands that lead up to it.</summary>
    public int[] After { get; init; } = [];

    public Action<LocalServer.Player>? Arrange { get; init; }

    /// <summary>Fields in which odd values may be sound ones.</summary>
    public string[] Free { get; init; } = [];

    /// <summary>It may be sent again at once.</summary>
    public bool Repeats { get; init; }

    public JsonValue Json => JsonValue.Parse($"{{{Fields}}}".Replace('\'', '"'));
}

/// <summary>An example of every command that a logged-in player can send. The player is of level 50, and rich in currencies.</summary>
public static class HonestCommands
{
    private const string Joss = "'heroId':70018", Wave = "'parentId':1101,'id':1", Hat = "give 20131 1", Passed = "pass 1 1";
    private const string Runes = "give 31011 1;give 31021 1;give 31031 1;give 31041 1";
    private const int GateSlam = 180001;

    public static readonly Dictionary<int, HonestCommand> ByCode = new HonestCommand[]
    {
        new(HEART) { Repeats = true },
        new(ON_TIME_RESET) { Repeats = true },
        new(GET_USER_INFO) { Repeats = true },
        new(ON_SYN_KNAPSACK_INFO) { Repeats = true },
        new(ON_GET_PLAYERINFOBYGPID) { Repeats = true },
        new(CONSOLE_OPERATION, "'module':'help'") { Repeats = true },
        new(CHANGE_USER_NAME, "'name':'Rowan'") { Repeats = true, Free = ["name"] },
        new(CHANGE_USER_HEAD, "'icon':1,'iconFrame':80000") { Repeats = true },
        new(REDPOIONT_RECORD, "'pointType':25") { Repeats = true },
        new(GET_GIFT, "'code':'spring'", "code spring 10001 5"),
        new(BING_ACCOUNT_GET_REWARD, "'type':3"),
        new(ON_PAY_GOOGLE_PLAY, "'orderNo':'a1'") { Arrange = PlaceOrder, Repeats = true },
        new(BUY_COIN) { Repeats = true },
        new(ON_KNAPSACK_BUY_PP, "'buyCount':1") { Repeats = true },

        new(ON_KNAPSACK_GET, "'type':60001,'num':2", "give 60001 3"),
        new(ON_KNAPSACK_BOX, "'type':62001,'num':1,'rewardId':7018", "give 62001 1"),
        new(ON_EQUIP_COMPOUND, "'debrisId':25311,'num':1", "give 25311 20"),
        new(ON_DRESS_EQUIP, $"{Joss},'equipId':'e1'", Hat) { Repeats = true },
        new(ON_EQUIP_ONE_WEAR, $"{Joss},'equipIds':['e1']", Hat) { Repeats = true },
        new(ON_UNDRESS_EQUIP, $"{Joss},'equipId':'e1'", Hat) { After = [ON_DRESS_EQUIP] },
        new(ON_EQUIP_ONE_TAKEOFF, Joss, Hat) { After = [ON_DRESS_EQUIP], Repeats = true },
        new(ON_EQUIP_STRENGTH, "'id':'e1','count':30", Hat),
        new(ON_EQUIP_ONE_SMITHYSTRENG, $"{Joss},'equipInfo':[{{'id':'e1','count':30}}]", Hat) { After = [ON_DRESS_EQUIP] },
        new(ON_UPGRADE_EQUIP, "'equipId':'e1','costInfo':[{'type':14001,'num':1}]", "give 20831 1;give 14001 1"),
        new(ON_DECOMPOSE_EQUIP, "'ids':['e1']", Hat),
        new(ON_EQUIP_DEVOUR, "'equipId':'e1','costItems':[25831]", "give 20831 1;give 25831 1"),

        new(ON_HERO_RECRUIT, "'debrisId':7013", "give 7013 50"),
        new(ON_NEW_HERO_OPEN, Joss) { Repeats = true },
        new(ON_HERO_UPGRADE, Joss) { Repeats = true },
        new(ON_HERO_ONE_UPGRADE, $"{Joss},'targetLevel':9"),
        new(ON_HERO_STEP_UPGRADE, Joss) { Repeats = true },
        new(ON_HERO_STAR_UPGRADE, Joss) { After = [.. Enumerable.Repeat(ON_HERO_STEP_UPGRADE, 5)] },
        new(ON_HERO_FATE_ACTIVE, $"{Joss},'fateId':181", "give 70013 1;grade 70013 1"),
        new(ON_HERO_COMPOSE_HERALDRY, "'heraldryId':31013,'num':1", "give 32013 10"),
        new(ON_HERO_INLAY_HERALDRY, $"{Joss},'heraldryId':31011,'index':1", "give 31011 2"),
        new(ON_HERO_ONE_KEY_INLAY_HERALDRY, $"{Joss},'heraldryInfo':[{string.Join(',', Enumerable.Range(1, 4).Select(Slot))}]", Runes),
        new(ON_HERO_UPGRADE_GRADE, Joss, Runes) { After = [ON_HERO_ONE_KEY_INLAY_HERALDRY] },
        new(ON_HERO_UPGRADE_SKILL, $"{Joss},'skillId':{GateSlam}", "grade 70018 1;give 13001 1"),
        new(ON_HERO_SKILL_AWAKE, $"{Joss},'skillId':{GateSlam}", "grade 70018 6") { Arrange = StudyToTheTop },

        new(HERO_FRAGMENT_DECOMPOSE, "'exchangeInfo':[{'type':7001,'num':3}]", "give 7001 3"),
        new(HERO_FRAGMENT_DECOMPOSE_EXCHANGE, "'type':7018,'num':1", "give 10009 9000") { Repeats = true },

        new(ON_CALL_ALTAR, "'drawType':2,'isFree':0,'count':10,'useItem':1", "give 10012 10"),
        new(ON_MAKE_ALTAR, "'drawType':3,'isFree':1,'count':1,'useItem':0"),
        new(ON_ARITFACT_ALTAR, "'drawType':6,'isFree':0,'count':1,'useItem':0") { Repeats = true },

        new(ON_LEVEL_UP_MAIN_HERO_SKILL, "'talentId':118", "give 65011 9") { Repeats = true },
        new(ON_RESET_TALENT_SKILL_POINT, Before: "give 65011 9") { After = [ON_LEVEL_UP_MAIN_HERO_SKILL] },
        new(EMBLEM_COMPOUND, "'emblemId':65011,'count':1", "give 65011 5"),
        new(EMBLEM_CHANGE, "'costId':65011,'targetId':65021,'count':2", "give 65011 3"),
        new(ON_LORD_POWER_STAR, "'type':1", "lordPower 1 9"),
        new(ON_LORD_POWER_BREAK, Before: "lordPower 1 10") { Arrange = BringLuck },
        new(ON_PLAYER_POWER_REC, "'num':6") { Arrange = player => player[ChargingStation.Station]["power"] = 10 },
        new(ON_PLAYER_POWER_REP_LEVEL_UP) { Repeats = true },

        new(ON_LOAD_EMBATTLE_INFO, Wave) { Repeats = true },
        new(ON_UPDATE_EMBATTLE_INFO, $"{Wave},'team':[70018]") { Repeats = true, Free = ["team"] },
        new(ON_STORY_FIGHT, Wave) { After = [ON_UPDATE_EMBATTLE_INFO], Repeats = true },
        new(ON_SERVER_BATTLE_CHECK, $"{Wave},'remainHp':50") { After = [ON_UPDATE_EMBATTLE_INFO, ON_STORY_FIGHT], Free = ["remainHp"] },
        new(ON_STORY_SWEEP, $"{Wave},'sweepCount':10", Passed),
        new(ON_GET_CHAPTER_WAVE_REWARD, Wave, Passed) { After = [ON_STORY_SWEEP] },
        new(ON_RESET_FIGHT_COUNT, Wave, Passed) { After = [ON_STORY_SWEEP] },
        new(ON_GET_CHAPTER_RE, "'parentId':1101,'rewardNo':1", Passed),
        new(ON_GET_CHAPTER_REWARD, "'parentId':1101", Passed),
    }.ToDictionary(command => command.Code);

    private static string Slot(int index) => $"{{'index':{index},'heraldryId':{31001 + 10 * index}}}";

    private static void PlaceOrder(LocalServer.Player player) =>
        player[new Section("orders", "[]")].Add(new JsonValue { ["orderNo"] = "a1", ["goodId"] = 1, ["delivered"] = false });

    private static void BringLuck(LocalServer.Player player) => player[LocalServer.Lord.Record]["powerLucky"] = LordGrowth.Certain;

    private static void StudyToTheTop(LocalServer.Player player) =>
        Roster.Owned(player, Roster.FirstHero)["skillMap"][$"{GateSlam}"]["level"] = player.Tables.Lookup<HeroGrowth>().SkillLevels.Values
            .Where(row => row.SkillId == GateSlam && row.UnlockGrade < HeroGrowth.AwakenedGrade).Max(row => row.Level);
}
