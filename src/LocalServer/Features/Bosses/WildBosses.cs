/*
 * Answers what a client asks about wild bosses: to list, call, fight and rob them, and to pay for
 * the end of a rest. Bosses are looked up through WildBossLife.Of, so those whose time is up have
 * passed before a command acts on them. The player's section holds the boss he is with and the
 * moments of his last fight and last robbery. A battle goes from Prepare through Start to End,
 * while an automatic fight needs one command; both deal their damage through Strike, which binds
 * the player and begins his rest.
 */
namespace Sixways.LocalServer;

/// <summary>Wild bosses are called with balls, fought, and robbed. Whoever has fought one stays with it until it is settled.</summary>
public static class WildBosses
{
    /// <summary>
    /// Names the stored line-up and, with the boss's id, the battle: End must build the same text
    /// as Start.
    /// </summary>
    private const string Mode = "wild boss";
    private const int LeastQualityOfALoudOne = 4, CoinsOfAFight = 3000;
    private const int FightRest = 1, RobRest = 2;

    /// <summary>An automatic fight is worth somewhat less than the player's best one.</summary>
    private const double Automatic = .9;

    /// <summary>
    /// An empty id means that the player is with no boss. The two times are when a rest began, not
    /// when it ends, and 0 lies so far back that it counts as rested. The clear counts choose the
    /// price of the next haste.
    /// </summary>
    public static readonly Section State =
        new("wildBoss", """{"id":"","fightBossTime":0,"fightPlayerTime":0,"boxList":""" +
            """[],"openBoxTime":0,"clearFightBossCount":0,"clearFightPlayerCount":0}""")
        {
            DailyCounts = ["clearFightBossCount", "clearFightPlayerCount"],
        };

    internal static bool IsOpenFor(Player player) => player.HasOpen(WndType.WildBossList);

    internal static void Release(Player player, string boss)
    {
        // Compared first, for the player may be with another boss by now, and that tie must stay.
        // His rest goes on.
        if (player[State].GetString("id") == boss)
            player[State]["id"] = "";
    }

    [Hears]
    private static void Greet(Player player, LoggingIn _) => player[State]["boxCapacity"] = player.Settings.wildBossMaxBoxCount;

    /// <summary>The player has no boss of his own, and no rest to wait for.</summary>
    [Console("resetWildBoss")]
    private static void LeaveBoss(Player player, Arguments args)
    {
        player[State]["id"] = "";
        (player[State]["fightBossTime"], player[State]["fightPlayerTime"]) = (0, 0);
    }

    [Command(NetProtocol.ON_LOAD_WILD_BOSS_LIST_INFO)]
    private static void List(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        // True sorts after false: descending order puts the player's own boss first, and ascending
        // order puts standing bosses behind the called ones of the same state.
        var bosses = WildBossLife.Of(player.Turn).OrderByDescending(boss => boss.Id == player[State].GetString("id"))
            .ThenBy(boss => boss.State).ThenBy(boss => boss.IsStanding).ThenByDescending(boss => boss.Row.Quality);
        player.Tell(NetCall.ON_LOAD_FIELD_BOSS_LIST_INFO, new() { ["bossInfo"] = JsonValue.Array(bosses.Select(Line)) });
    }

    [Command(NetProtocol.ON_CALL_WILD_BOSS)]
    private static void Call(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        var ball = args.Int("ballId");
        Refusal.Unless(ball is KnapsackType.NormalBossCallTicket or KnapsackType.AdvancedBossCallTicket, Refused.BadArguments);
        // It would be gone before the player is free to fight it.
        Refusal.Unless(player[State].GetString("id") == "", Refused.WithAnotherBoss);
        player.Spend(ball, 1);
        WildBoss.Come(player.Turn,
            WildBossLife.DrawKind(player.Turn, ball == KnapsackType.AdvancedBossCallTicket ? LeastQualityOfALoudOne : 1), player);
    }

    [Command(NetProtocol.ON_WILD_BOSS_CALL_COMPOSE)]
    private static void Compose(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        var (ball, count) = (args.Int("type"), args.Count("num"));
        Refusal.Unless(ball == KnapsackType.NormalBossCallTicket, Refused.BadArguments);
        // Widened before multiplying, so that a large count cannot overflow and lower the price.
        // At a rate of 5, three advanced balls cost 15 normal ones.
        player.Spend(ball, (long)count * player.Settings.dragonBallTransformCount);
        player.Give(KnapsackType.AdvancedBossCallTicket, count, shown: true);
    }

    /// <summary>The boss with its members, and what has happened since the lines that the client has.</summary>
    [Command(NetProtocol.ON_LOAD_WILD_BOSS_INFO)]
    private static void Load(Player player, Arguments args)
    {
        var (boss, since) = (Find(player, args), player.KnownUntil(args.Long("lastLoadTime")));
        player.Tell(NetCall.ON_LOAD_WILD_BOSS_INFO, Line(boss)
            .Add("roseAt", boss.Record.GetLong("roseAt"))
            .Add("myMaxDamage", boss.Members[player.Id].GetLong("best"))
            .Add("rank", JsonValue.Array(boss.Ranking.Select((member, place) => PlayerCards.Summary(member)
                .Add("scoietyName", PlayerCards.GuildNameOf(member))
                .Add("isOwner", boss.Record.GetString("summonerId") == member.Id ? 1 : 0)
                .Add("score", boss.Members[member.Id]["score"])
                .Add("rank", place + 1))))
            .Add("allLogs", JsonValue.Array(boss.LogSince(since, _ => true)))
            .Add("myLogs", JsonValue.Array(boss.LogSince(since, line =>
                line["msg"].GetString("battleGpId") == player.Id || line["msg"].GetString("targetGpId") == player.Id))));
    }

    /// <summary>The client asks before it says which boss it means.</summary>
    [Command(NetProtocol.ON_WILD_BOSS_GAME_START)]
    private static void Prepare(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        // No boss is named yet, so the rest is all that can be checked here; Start checks the
        // boss.
        RequireRested(player, "fightBossTime");
        player.Tell(NetCall.ON_WILD_BOSS_HERO_TEAM, JsonValue.Array(LineUp(player)));
    }

    [Command(NetProtocol.ON_WILD_BOSS_EMBATTLE)]
    private static void SaveLineUp(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        TowerBattles.SaveLineUp(player, Mode, args.Ints("team"), Bases(player));
    }

    [Command(NetProtocol.ON_WILD_BOSS_BATTLE)]
    private static void Start(Player player, Arguments args)
    {
        var boss = Find(player, args);
        RequireFight(player, boss);
        // Saved first, since the battle begins with the line-up as it is read back. The rest does
        // not begin here but in Strike, so a battle that is never ended costs none.
        TowerBattles.SaveLineUp(player, Mode, args.Ints("battleArray"), Bases(player));
        TowerBattles.Begin(player, $"{Mode} {boss.Id}", LineUp(player));
    }

    /// <summary>Others may have felled the boss meanwhile, or it has run away: then the fight has only cost time, and no rest.</summary>
    [Command(NetProtocol.ON_WILD_BOSS_BATTLE_END)]
    private static void End(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        // The client reports the damage. Min bounds it from above alone, so a negative number
        // needs its own refusal, before the battle is closed and anything is paid.
        var (id, damage) = (args.Text("bossId"), Math.Min(args.Long("damage"), TowerBattles.MostDamage(player)));
        Refusal.If(damage < 0, Refused.BadArguments);
        TowerBattles.End(player, args, $"{Mode} {id}");
        // Not by Find, which would refuse when the boss is gone and so withhold the coins. For a
        // missing boss the state is null, which is not Live, and the fight gives 0 points.
        var boss = WildBossLife.Of(player.Turn).Find(boss => boss.Id == id);
        var points = boss?.State == WildBossState.Live ? Strike(player, boss, damage) : 0;
        List<RewardInfo> rewards = [new() { Type = KnapsackType.Coin, Num = CoinsOfAFight }];
        player.Give(rewards);
        player.Tell(NetCall.ON_WILD_BOSS_RESULT, new() { ["rewardInfo"] = Json.Items(rewards), ["deltaScore"] = points });
    }

    /// <summary>A fight without a battle, against the boss that the player is with.</summary>
    [Command(NetProtocol.ON_WILD_BOSS_AUTO_BATTLE)]
    private static void FightByItself(Player player, Arguments args)
    {
        var boss = Find(player, player[State].GetString("id"));
        RequireFight(player, boss);
        var best = boss.Members[player.Id].GetLong("best");
        Refusal.If(best == 0, Refused.BadArguments);
        var before = boss.Hp;
        // The cast drops the fraction: a best of 15 strikes for 13. Hp is read before and after,
        // so the client hears what the boss has really lost.
        Strike(player, boss, (long)(best * Automatic));
        player.Tell(NetCall.ON_WILD_BOSS_UPDATE_INFO, boss.Loss(before - boss.Hp));
    }

    [Command(NetProtocol.ON_WILD_BOSS_ROB_OTHER_PLAYER)]
    private static void Rob(Player player, Arguments args)
    {
        var (boss, target) = (Find(player, args), args.Text("targetGpId"));
        Refusal.Unless(boss.State == WildBossState.Rob, Refused.NotOpen);
        Refusal.Unless(boss.Members.HasKey(player.Id), Refused.NotInTheFight);
        Refusal.Unless(target != player.Id && boss.Members.HasKey(target), Refused.BadArguments);
        RequireRested(player, "fightPlayerTime");
        boss.Rob(player, player.Turn.Find(target)!);
        // Set last, so a refused robbery costs no rest. It is kept apart from the rest between
        // fights, and neither holds up the other.
        player[State]["fightPlayerTime"] = player.Now;
    }

    [Command(NetProtocol.ON_WILD_BOSS_CLEAR_COOL_TIME)]
    private static void EndRest(Player player, Arguments args)
    {
        player.RequireOpen(WndType.WildBossList);
        var (since, cleared) = args.Int("type", FightRest, RobRest) == FightRest
            ? ("fightBossTime", "clearFightBossCount")
            : ("fightPlayerTime", "clearFightPlayerCount");
        if (IsRested(player, since))
            return;
        // The count is read before it is raised: the first haste of a day takes the price at index
        // 0, the second that at 1. A time of 0 then ends the rest.
        player.Spend(KnapsackType.Diamond, player.Settings.wildBossFightBossCdCosList.AtOrLast(player[State].GetInt(cleared)));
        (player[State][since], player[State][cleared]) = (0, player[State].GetInt(cleared) + 1);
    }

    /// <summary>
    /// The tie and the rest are written before the blow: should the blow settle the boss and
    /// release the player, an id written afterwards would bind him to it again.
    /// </summary>
    private static long Strike(Player player, WildBoss boss, long damage)
    {
        (player[State]["id"], player[State]["fightBossTime"]) = (boss.Id, player.Now);
        return boss.Strike(player, damage);
    }

    private static void RequireFight(Player player, WildBoss boss)
    {
        Refusal.Unless(boss.State == WildBossState.Live, Refused.WildBossBeaten);
        // Whoever is with no boss may choose one; whoever has one may fight that one alone.
        Refusal.Unless(player[State].GetString("id") is var other && (other == "" || other == boss.Id), Refused.WithAnotherBoss);
        RequireRested(player, "fightBossTime");
    }

    private static void RequireRested(Player player, string since) => Refusal.Unless(IsRested(player, since), Refused.HeroesResting);

    /// <summary>
    /// With a setting of 10 minutes, a fight at second 1000 allows the next from second 1600 on,
    /// that second included.
    /// </summary>
    private static bool IsRested(Player player, string since) =>
        player.Now >= player[State].GetLong(since) + player.Settings.wildBossFightCdTime * Days.Minute;

    private static WildBoss Find(Player player, Arguments args) => Find(player, args.Text("bossId"));

    private static WildBoss Find(Player player, string id)
    {
        player.RequireOpen(WndType.WildBossList);
        return WildBossLife.Of(player.Turn).Find(boss => boss.Id == id) ?? throw new Refusal(Refused.WildBossGone);
    }

    private static List<int> LineUp(Player player) => TowerBattles.LineUp(player, Mode, Bases(player));

    /// <summary>One line-up serves all of them.</summary>
    private static int Bases(Player player) => player.Tables.Lookup<BossRows>().Wild.Values.Max(row => row.Tower.Count);

    /// <summary>
    /// The values are copied, so the message shares nothing with the boss's own record, and Load
    /// can add to it.
    /// </summary>
    private static JsonValue Line(WildBoss boss) => JsonValue.GetJsonByDictionary(
        ((string[])["id", "configId", "hp", "maxHp", "level", "deadline", "summoner", "killer", "killTime", "isDead"])
            .Select(name => KeyValuePair.Create(name, boss.Record[name].DeepCopy())));
}
