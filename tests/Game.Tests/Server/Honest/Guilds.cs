/*
 * Holds a table of guild commands, each with arguments that fit a state prepared for it. An entry
 * gets that state from setup text such as "level 60", from an Arrange method that writes straight
 * into the player and the guild, or from the commands listed under After. Every arrangement except
 * EndWar goes through Fill, which founds a guild with the player as its lord; the war, warehouse,
 * boss and study arrangements then build on that guild. The ids in the arguments must agree with
 * the ids these methods write.
 */
using Sixways.LocalServer;
using static Sixways.Protocol.NetProtocol;

namespace Sixways.Game.Tests.Server.Honest;

internal static class Guilds
{
    /// <summary>
    /// These are fragments of an argument list without outer braces or trailing commas, so entries
    /// join them with commas. Rules serves both the founding of a guild and the later change of its
    /// settings.
    /// </summary>
    private const string Badge = "'icon':1,'iconBg':1,'frame':1,'frameBg':2", Rules = "'joinStatus':1,'swordLimit':0,'levelLimit':1";
    /// <summary>
    /// Fill puts cast0001 among the applicants and cast0002 among the members, so these ids must
    /// change together with it.
    /// </summary>
    private const string Texts = "'notice':'','inNotice':''", Newcomer = "'targetGpId':'cast0001'", Member = "'targetGpId':'cast0002'";

    /// <summary>
    /// Evening starts with its own semicolon because it is only appended: Grown + Evening + ";give
    /// 10007 900" becomes "level 60;wait 19800;give 10007 900".
    /// </summary>
    private const string Grown = "level 60", Evening = ";wait 19800", Team = "'teams':[70018]";

    /// <summary>
    /// The entries for creating, applying and cancelling have no Arrange, so the player comes to
    /// them without the guild of Fill. Demotion and transfer add cast0002 to viceLord themselves,
    /// since Fill makes it a plain member. Withdrawal relies on After to found the guild by command
    /// instead of by arrangement.
    /// </summary>
    private static readonly HonestCommand[] Commands =
    [
        new(ON_SOCIETY_CREATE, $"'name':'Late Lunch',{Badge},{Rules},{Texts}") { Free = ["name", "notice", "inNotice", "swordLimit"] },
        new(ON_SOCIETY_LOAD) { Repeats = true },
        new(ON_SOCIETY_LIST, "'page':1,'pageNum':10") { Repeats = true, Free = ["page"] },
        new(ON_SOCIETY_APPLY, "'societyId':'fees'"),
        new(ON_SOCIETY_APPLY_CANCEL, "'societyId':'fees'") { After = [ON_SOCIETY_APPLY], Repeats = true },
        new(ON_SOCIETY_APPLY_OK, Newcomer) { Arrange = Lead },
        new(ON_SOCIETY_APPLY_NO, Newcomer) { Arrange = Lead },
        new(ON_SOCIETY_APPLY_ALL_OK) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_APPLY_ALL_NOT) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_CHANGE, Rules) { Arrange = Lead, Repeats = true, Free = ["swordLimit"] },
        new(CHANGE_SOCIETY_NAME, "'name':'Early Lunch'") { Arrange = Lead, Free = ["name"] },
        new(ON_SOCIETY_DUTY_UP, Member) { Arrange = Lead },
        new(ON_SOCIETY_DUTY_DOWN, Member) { Arrange = player => Fill(player).Record["viceLord"].Add("cast0002") },
        new(ON_SOCIETY_TRANSFER_LORD, Member) { Arrange = player => Fill(player).Record["viceLord"].Add("cast0002") },
        new(ON_SOCIETY_MEMBER_OUT, Member) { Arrange = Lead },
        new(ON_SOCIETY_WITHDRAW) { After = [ON_SOCIETY_CREATE] },

        new(ON_SOCIETY_SIGN_IN, "'status':1") { Arrange = Lead },
        new(CONSOLE_ADD_SOCIETY_ASSETS) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_SIGN_IN_STATISTICS) { Arrange = Lead, Repeats = true },
        new(SOCIETY_BOX_REWARD, "'boxId':301") { Arrange = Lead },
        new(ON_SOCIETY_LOG, "'lastLoadTime':0") { Arrange = Lead, Repeats = true, Free = ["lastLoadTime"] },
        new(ON_SOCIETY_GIFE_LOAD) { Repeats = true },
        new(ON_SOCIETY_GIFE_OPEN, "'id':'a'") { Arrange = Lead },
        new(ON_SOCIETY_GIFE_LOG, "'id':'a'") { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_GIFE_ONE_OPEN) { Arrange = Lead },
        new(ON_SOCIETY_TECHONLOGY_STUDY, "'techId':11,'level':1") { Arrange = Lead },
        new(ON_SOCIETY_TECHONLOGY_ACCELERATE, "'techId':11,'type':1") { Arrange = BeginStudy },
        new(ON_SOCIETY_TECHONLOGY_LOOK_UP_LOG) { Arrange = Lead, Repeats = true },

        new(ON_SOCIETY_STORY_LOAD_BOSS_INFO, "", Grown) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_STORY_LOAD_BOSS_DAMAGE_RANK, "", Grown) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_LOAD_EMBATTLE_INFO, "", Grown) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_BOSS_EMBATTLE, Team, Grown) { Arrange = Lead, Repeats = true, Free = ["teams"] },
        new(ON_SOCIETY_BATTLE_START, Team, Grown) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_BATTLE_OVER, "'injury':900", Grown) { Arrange = Lead, After = [ON_SOCIETY_BATTLE_START], Free = ["injury"] },
        new(ON_SOCIETY_STORY_BUY_BATTLE_COUNT, "", Grown) { Arrange = Lead, Repeats = true },
        new(ON_GET_SOCIETY_BOSS_BOX_REWARD, "'boxId':501", Grown)
        {
            After = [ON_SOCIETY_BATTLE_START, ON_SOCIETY_BATTLE_OVER], Arrange = Lead
        },
        new(ON_SOCIETY_STORY_SET_DOUBLE_DAMAGE_TIME, "'beginHour':18", Grown) { Arrange = Lead },
        new(ON_SOCIETY_STORY_SET_BOSS_LEVEL, "'level':1", Grown) { Arrange = MeetAStrongBoss },
        new(ON_SOCIETY_STORY_LOAD_BOX, "", Grown) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_STORY_OPEN_BOX, "'index':1", $"{Grown};give 10045 3") { Arrange = Lead },
        new(ON_SOCIETY_STORY_CLEAR_BOSS_DAMAGE_RANK, "", Grown) { Arrange = Lead, Repeats = true },

        new(ON_SOCIETY_STORY_LOAD_WAREHOUSE, "", Grown) { Arrange = Lead, Repeats = true },
        new(ON_SOCIETY_STORY_ALLOT_TO_MENBER, "'targetId':'cast0002','rewardInfo':[{'type':14002,'num':5}]", Grown)
        {
            Arrange = FillWarehouse, Repeats = true
        },
        new(ON_SOCIETY_WARE_HOUSE_ROCK_DETAIL, "'type':14002", Grown + Evening + ";give 10007 900") { Arrange = FillWarehouse },

        new(WAR_POINT_LIST, "", Grown) { Arrange = Lead, Repeats = true },
        new(SOCIETY_WAR_POINT, "'pointId':3", Grown) { Arrange = Lead, Repeats = true },
        new(SOCIETY_WAR_TIME_RANK, "", Grown) { Arrange = Lead, Repeats = true },
        new(SOCIETY_WAR_RANK, "", Grown) { Arrange = Lead, Repeats = true },
        new(SOCIETY_WAR_MY_RANK, "", Grown) { Arrange = Lead, Repeats = true },
        new(SOCIETY_WAR_ACT_STATE, "'pageNo':1,'pageSize':10,'type':1", Grown)
        {
            Arrange = Lead, Repeats = true, Free = ["pageNo", "pageSize"]
        },
        new(SOCIETY_WAR_LOG, "'fromTime':0", Grown) { Arrange = Lead, Repeats = true, Free = ["fromTime"] },
        new(SOCIETY_WAR_FIGHT, "'pointId':3", Grown) { Arrange = BeginWar, Repeats = true },
        new(SOCIETY_WAR_DEF, "'pointId':3", Grown) { Arrange = HoldAPoint },
        new(SOCIETY_WAR_BUY_ACT, "", Grown) { Arrange = BeginWar, Repeats = true },
        new(SOCIETY_WAR_BATTLE_REC, "'battleId':1", Grown)
        {
            Arrange = BeginWar, After = [SOCIETY_WAR_FIGHT, TEAM_BATTLE_BEGIN], Repeats = true
        },
        new(SOCIETY_BATTLE_RANK_REWARD, "", Grown) { Arrange = EndWar },
        new(JOIN_SOCIETY_BATTL_EREWARD, "", Grown) { Arrange = EndWar },
    ];

    /// <summary>
    /// Fill has to come first, so that the player already leads a guild when the war begins.
    /// </summary>
    private static void BeginWar(LocalServer.Player player)
    {
        Fill(player);
        new GuildWar(player.Turn).Begin();
    }

    /// <summary>
    /// Prepares SOCIETY_WAR_DEF, whose pointId of 3 must match the point taken here.
    /// </summary>
    private static void HoldAPoint(LocalServer.Player player)
    {
        BeginWar(player);
        // The null-forgiving mark relies on BeginWar having entered the player into a guild
        // through Fill. This GuildWar is a new object that has only the turn in common with the
        // one that began the war.
        new GuildWar(player.Turn).Take(3, LocalServer.Guild.Of(player)!);
    }

    /// <summary>
    /// Writes the outcome of a war directly, two rewards of 10 and a place of 2, without fighting
    /// one. It calls neither Fill nor BeginWar, so the player gets no guild here.
    /// </summary>
    private static void EndWar(LocalServer.Player player) =>
        (player[new("societyBattleRankReward", "0")], player[new("joinSocietyBattleReward", "0")],
            player[new("societyWarPlace", "0")]) = (10, 10, 2);

    /// <summary>
    /// Replaces the whole store, so 14002 is its only content. The 20 pieces cover four allotments
    /// of 5, which matters because that entry is marked as repeatable.
    /// </summary>
    private static void FillWarehouse(LocalServer.Player player) => Fill(player).Record["store"] = new JsonValue { ["14002"] = 20 };

    /// <summary>
    /// Drops the guild that Fill returns: Arrange takes methods without a result, so Fill itself
    /// could not be assigned to it.
    /// </summary>
    private static void Lead(LocalServer.Player player) => Fill(player);

    /// <summary>Strong enough to be lowered more than once, if that were allowed.</summary>
    private static void MeetAStrongBoss(LocalServer.Player player) => GuildBoss.Of(Fill(player), player.Turn).Come(9);

    /// <summary>
    /// The study must still be running to be accelerated, so its end lies 900 seconds ahead. The
    /// key "11" matches the techId of that entry.
    /// </summary>
    private static void BeginStudy(LocalServer.Player player) =>
        Fill(player).Record["technologies"]["11"] = new JsonValue { ["level"] = 1, ["end"] = player.Now + 900 };

    /// <summary>The player leads a guild of level 3 with a member, an applicant, a gift and an active day.</summary>
    private static LocalServer.Guild Fill(LocalServer.Player player)
    {
        // The guild has to exist before anybody can enter it. Its record names the player as lord,
        // and the Enter call below gives the same player the matching duty, so the two must stay
        // in agreement.
        var guild = LocalServer.Guild.Found(player.Turn, "lunch", new() { ["name"] = "Late Lunch", ["lord"] = player.Id, ["exp"] = 2500 });
        Membership.Enter(guild, player, SocietyDuty.Lord);
        guild.Record["activity"] = 60;
        // This id is an applicant only, not a member, which is what the accept and refuse entries
        // need.
        guild.Applicants["cast0001"] = player.Now;
        guild.Members["cast0002"] = new JsonValue { ["joinTime"] = player.Now, ["counts"] = JsonValue.Object() };
        // The id "a" is the one the gift entries ask for. The end lies 99999 seconds ahead, nearly
        // 28 hours, and takers starts empty, so the gift is still running and nobody has had a
        // share of it.
        guild.Record["gifts"].Add(new JsonValue
        {
            ["id"] = "a",
            ["giftId"] = 18610,
            ["endTime"] = player.Now + 99999,
            ["takers"] = JsonValue.Object(),
        });
        // The gift score is kept on the player and not in the guild record.
        player[GuildGifts.Score] = 1500;
        return guild;
    }
}
