namespace Sixways.LocalServer;

/// <summary>
/// Fights against the world boss: a few a day, with a rest after each. A battle that has begun in the boss's hour counts to its end, also
/// when the hour is over by then.
/// </summary>
public static class WorldBossFights
{
    private const string Mode = "world boss";
    private const int FightsADay = 3;

    /// <summary>An automatic fight is worth somewhat less than the player's last one.</summary>
    private const double Automatic = .9;

    /// <summary>The hero that is lent, the fights of today, and the end of the rest: as the client knows it.</summary>
    public static readonly Section State = new("worldBoss", "{}") { DailyCounts = ["count"] };

    /// <summary>What the last fight did, and the end of the hour in which it was.</summary>
    public static readonly Section Last = new("worldBossLast", "{}") { Notify = Notify.Private };

    private static readonly Tally Fights = new(37);

    internal static WorldBoss Enter(Player player)
    {
        player.RequireOpen(WndType.WorldBoss);
        return WorldBoss.Of(player.Turn);
    }

    [Hears]
    private static void Greet(Player player, LoggingIn _) => player[State]["countLimit"] = FightsADay;

    [Command(NetProtocol.WORLD_BOSS_LOAD)]
    private static void Load(Player player, Arguments args) => TellBoss(player, Enter(player));

    [Command(NetProtocol.WORLD_BOSS_HURT_RANK)]
    [Command(NetProtocol.WORLD_BOSS_LAST_HURT)]
    private static void TellRanking(Player player, Arguments args)
    {
        var ranking = Enter(player).Ranking();
        var place = ranking.FindIndex(fighter => fighter.Id == player.Id);
        var rows = ranking.Index();
        if (args.Has("pageNum"))
            rows = rows.Skip((args.Count("page") - 1) * args.Count("pageNum")).Take(args.Count("pageNum"));
        player.Tell(NetCall.WORLD_BOSS_ALL_HURT, new()
        {
            ["rank"] = place + 1,
            ["myRank"] = place + 1,
            ["myInjury"] = place < 0 ? 0 : ranking[place].Damage,
            ["rankInfo"] = JsonValue.Array(
                rows.Select(row => Hurt(row.Item.Id, row.Item.Name, row.Item.Damage).Add("rank", row.Index + 1))),
        });
    }

    [Command(NetProtocol.WORLD_BOSS_HURT_INFO)]
    private static void TellRecent(Player player, Arguments args)
    {
        var blows = Enter(player).Recent(args.Int("recentTime", 0, WorldBoss.MostRecent));
        player.Tell(NetCall.WORLD_BOSS_HURT_INFO, new()
        {
            ["injuryInfo"] = JsonValue.Array(blows.Select(blow => Hurt(blow.Id, blow.Name, blow.Damage).Add("injuryTime", blow.At))),
        });
    }

    /// <summary>Asks for the line-up, and takes somebody's lent hero along.</summary>
    [Command(NetProtocol.WORLD_BOSS_LOAD_EMTEAM)]
    private static void Prepare(Player player, Arguments args)
    {
        var boss = EnterToFight(player);
        player[Last]["awaited"] = boss.Id;
        var start = new JsonValue { ["team"] = JsonValue.Array(LineUp(player, boss)) };
        if (WorldBossHelpers.Borrow(player, args.Text("targetId")) is { } helper)
            start["assistHero"] = helper;
        player.Tell(NetCall.WORLD_BOSS_EM_BATTLE_TEAM, start);
    }

    /// <param name="args">The base of the lent hero is named besides, for the line-up remembers only the player's own.</param>
    [Command(NetProtocol.WORLD_BOSS_EMBATTLE)]
    private static void SaveLineUp(Player player, Arguments args)
    {
        var (boss, team, lent) = (Enter(player), args.Ints("team"), args.Int("index", -1));
        RequireTheSame(player, boss);
        if (lent >= 0 && lent < team.Count)
            team[lent] = 0;
        TowerBattles.SaveLineUp(player, Mode, team, Bases(player, boss));
    }

    [Command(NetProtocol.WORLD_BOSS_BATTLE)]
    private static void Start(Player player, Arguments args)
    {
        var boss = EnterToFight(player);
        RequireTheSame(player, boss);
        TowerBattles.Begin(player, Mode, LineUp(player, boss), WorldBossHelpers.Borrowed(player));
        player[Last]["hour"] = boss.Hours.PresentEnd;
    }

    [Command(NetProtocol.WORLD_BOSS_BATTLE_OVER)]
    private static void End(Player player, Arguments args)
    {
        var boss = Enter(player);
        var damage = Math.Min(args.Long("injury"), Math.Min(boss.MostDamage, TowerBattles.MostDamage(player)));
        Refusal.If(damage < 0, Refused.BadArguments);
        TowerBattles.End(player, args, Mode);
        // The client knows the count as part of a record that is not the day's.
        if (player.Turn.IsToday(player.CountedTime.Now))
            CountFight(player);
        WorldBossHelpers.Thank(player, args.Text("assistantid"));
        player[Last]["damage"] = damage;
        var felled = Strike(player, boss, damage);
        List<RewardInfo> rewards = [.. player.Tables.Lookup<BossRows>().Battles[boss.Id].RewardInfo, .. boss.RewardsFor(felled)];
        player.Give(rewards);
        player.Tell(NetCall.ON_BATTLE_END_REWARD, new()
        {
            ["rewardInfo"] = Json.Items(rewards),
            ["totalFinishCount"] = boss.Ranking().FindIndex(fighter => fighter.Id == player.Id) + 1,
            ["isFelled"] = felled.Count > 0 ? 1 : 0,
        });
    }

    /// <summary>Its pay comes without a popup, for the next fight may follow at once.</summary>
    [Command(NetProtocol.WORLD_BOSS_AUTO_BATTLE)]
    private static void FightByItself(Player player, Arguments args)
    {
        var boss = EnterToFight(player);
        Refusal.If(player[State].GetInt("count") == 0 || !player[Last].HasKey("damage"), Refused.NotOpen);
        player[Last]["hour"] = boss.Hours.PresentEnd;
        var damage = Math.Min((long)(player[Last].GetLong("damage") * Automatic), boss.MostDamage);
        CountFight(player);
        WorldBossHelpers.Thank(player, lender: "");
        player.Give(player.Tables.Lookup<BossRows>().Battles[boss.Id].RewardInfo);
        player.Give(boss.RewardsFor(Strike(player, boss, damage)), shown: true);
        TellBoss(player, boss);
    }

    [Command(NetProtocol.WORLD_BOSS_FINISH_CD)]
    private static void EndRest(Player player, Arguments args)
    {
        var (boss, left) = (Enter(player), player[State].GetLong("timeFlag") - player.Now);
        if (left > 0)
        {
            player.Spend(WorldBossRest.PriceOfHaste(player.Settings, left) is { } price ? [price] : []);
            player[State]["timeFlag"] = player.Now;
        }
        TellBoss(player, boss);
    }

    private static void CountFight(Player player) => player[State]["count"] = player[State].GetInt("count") + 1;

    /// <returns>The levels that this has felled.</returns>
    private static List<int> Strike(Player player, WorldBoss boss, long damage)
    {
        player[State]["timeFlag"] = player.Now + player.Settings.worldBossFightCoolingTime;
        player[Last]["chests"] = WorldBossChests.ForAFighter;
        player.Count(Fights);
        player.Tell(
            NetCall.WORLD_BOSS_HURT_ITEM, Hurt(player.Id, Profile.NameOf(player), damage).Add("injuryTime", player.Now));
        return boss.Strike(player, damage);
    }

    private static WorldBoss EnterToFight(Player player)
    {
        var boss = Enter(player);
        Refusal.Unless(boss.Hours.AreOpen, Refused.BossAway);
        Refusal.If(player[State].GetInt("count") >= FightsADay, Refused.NoneLeftToday);
        Refusal.If(player.Now < player[State].GetLong("timeFlag"), Refused.HeroesResting);
        return boss;
    }

    /// <summary>Whoever places heroes over night stands on the field of yesterday's boss.</summary>
    private static void RequireTheSame(Player player, WorldBoss boss) =>
        Refusal.Unless(player[Last].GetInt("awaited", boss.Id) == boss.Id, Refused.BossAway);

    private static void TellBoss(Player player, WorldBoss boss) => player.Tell(NetCall.WORLD_BOSS_BOSS_INFO, new()
    {
        ["bossId"] = boss.Id,
        ["level"] = boss.Level,
        ["bossHp"] = boss.Hp,
        ["battleCount"] = player[State].GetInt("count"),
        ["countLimit"] = FightsADay,
        ["timeFlag"] = player[State].GetLong("timeFlag"),
    });

    private static JsonValue Hurt(string id, string name, long damage) =>
        new() { ["gpId"] = id, ["name"] = JsonValue.Text(name), ["injury"] = damage };

    private static List<int> LineUp(Player player, WorldBoss boss) => TowerBattles.LineUp(player, Mode, Bases(player, boss));

    private static int Bases(Player player, WorldBoss boss) => player.Tables.Lookup<BossRows>().Battles[boss.Id].Tower.Count;
}
