namespace Sixways.LocalServer;

/// <summary>
/// The hero trial: heroes are given minutes of battle time, and the points that they win rank the player, in a group of equals and in the
/// season. Each week has another stage.
/// </summary>
public static class HeroTrial
{
    private const string Mode = "herotrial", Week = "hero trial";
    private const int GroupSize = 20, OnBoard = 50;

    /// <summary>
    /// Full teams bring two points for five of their attack, but a single hero at his highest one for one. A client that reports much more
    /// has not seen it.
    /// </summary>
    private const int MostPointsForAttack = 3;

    private static readonly string[] sums = ["week", "season"];

    private static readonly Section Heroes = new("trialHeroInfo", "{}") { Notify = Notify.Whole(NetCall.HERO_TRIAL_UPDATE_HERO_INFO) };
    private static readonly Section Season = new("heroTrialSeason", "{}") { Notify = Notify.Private };
    private static readonly Tally BestScore = new(56);

    [Command(NetProtocol.HERO_TRIAL_LOAD_RANK)]
    private static void Load(Player player, Arguments args)
    {
        Enter(player);
        var state = Standing(player);
        state["groupRankInfo"] = Group(player).Rows(OnBoard);
        state["seasonRankInfo"] = All(player).Rows(OnBoard);
        player.Tell(NetCall.HERO_TRIAL_LOAD_RANK_INFO, state);
    }

    [Command(NetProtocol.HERO_TRIAL_ACTIVATION_HERO)]
    private static void Activate(Player player, Arguments args)
    {
        Enter(player);
        var hero = Roster.Owned(player, args.Int("heroId"));
        var key = hero["heroId"].GetString();
        var count = player[Heroes][key].GetInt("count");
        Refusal.If(player[Heroes][key].GetInt("restTime") > 0, Refused.AlreadyClaimed);
        player.Spend(KnapsackType.HeroToken, player.Settings.GetHeroTrialActivationCost(count));
        player[Heroes][key] = new JsonValue
        {
            ["count"] = count + 1,
            ["restTime"] = HeroTrialTime.Of(player.Settings, hero.GetInt("level"), hero.GetInt("starLevel"), hero.GetInt("grade")),
        };
    }

    [Command(NetProtocol.HERO_TRIAL_ON_BATTLE)]
    private static void Start(Player player, Arguments args)
    {
        Enter(player);
        var team = args.Ints("teamInfo").Where(hero => hero != 0).ToList();
        Refusal.If(team.Count > Stage(player).BattleNum || team.Distinct().Count() < team.Count, Refused.BadArguments);
        Refusal.Unless(team.TrueForAll(hero => player[Heroes][$"{hero}"].GetInt("restTime") > 0), Refused.NotOwned);
        TowerBattles.Begin(player, Mode, team);
        player[Season]["team"] = JsonValue.Array(team);
    }

    /// <summary>A bout ends with the time of its last hero, and counts for the week in which it began.</summary>
    [Command(NetProtocol.HERO_TRIAL_SUBMIT_BATTLE_RESULT)]
    private static void End(Player player, Arguments args)
    {
        player.RequireOpen(WndType.HeroTrial);
        var score = (int)Math.Min(args.Int("score", 0), MostPointsForAttack * TowerBattles.TeamAttack(player));
        TowerBattles.End(player, args, Mode);
        var before = Group(player).Rank;
        foreach (var hero in player[Season]["team"])
            player[Heroes][hero.GetString()]["restTime"] = 0;
        foreach (var sum in sums)
            player[Season][sum] = player[Season].GetInt(sum) + score;
        player.CountBest(BestScore, score);
        var result = Standing(player);
        result["oldGroupRank"] = before;
        EndWeek(player);
        result["mapId"] = Stage(player).Id;
        player.Tell(NetCall.HERO_TRIAL_UPDATE_RANK_INFO, result);
    }

    /// <summary>
    /// On Mondays the ranks are paid by letter, and another stage begins, for which every hero's first minutes cost the least again. The
    /// season ends with the last stage.
    /// </summary>
    private static void Enter(Player player)
    {
        player.RequireOpen(WndType.HeroTrial);
        EndWeek(player);
    }

    [Hears]
    private static void EndWeek(Player player, NewDay day)
    {
        if (!player.IsOfTheCast && player[Season].HasKey("begun") && !TowerBattles.IsOvertaken(player, Mode))
            EndWeek(player);
    }

    /// <summary>Ends the week now, or the season with it.</summary>
    [Console("resetHeroTrial", "resetSeason")]
    private static void EndNow(Player player, Arguments args)
    {
        Enter(player);
        if (args.Int("resetSeason", 0, 1) == 1)
            player[Season]["map"] = player.Tables.Load<GameConfigHeroTrialWave>().Root.First(row => row.NextId == 1).Id;
        CloseWeek(player);
    }

    private static void EndWeek(Player player)
    {
        if (Periods.BeginWeek(player, Week,
            before: player[Season].HasKey("begun") ? WeekOf(player, player[Season].GetLong("begun")) : null))
            CloseWeek(player);
    }

    private static void CloseWeek(Player player)
    {
        var season = player[Season];
        if (season.HasKey("begun"))
        {
            var then = player.AtEndOfWeek(season.GetLong("begun"));
            RankRewards.Pay(player, RankType.HeroTrialGroupRank, Group(then).Rank, "hero_trial_reward_rank_page_0");
            RankRewards.Pay(player, RankType.HeroTrialSeasonRank, All(then).Rank, "hero_trial_reward_rank_page_2");
            // Whoever comes back later is ranked among these.
            foreach (var sum in sums)
                Periods.PageOf(player, Week, WeekOf(player, season.GetLong("begun")))[sum] = season.GetInt(sum);
        }
        var next = season.HasKey("map") ? Stage(player).NextId : 1;
        (season["begun"], season["map"], season["week"]) = (player.Now, next, 0);
        if (next == 1)
            season["season"] = 0;
        // The client keeps whom nobody mentions. Minutes that were paid for and not fought stay.
        foreach (var (_, hero) in player[Heroes].Members)
            hero["count"] = 0;
    }

    private static JsonValue Standing(Player player)
    {
        var group = Group(player);
        return new JsonValue
        {
            ["myGroupRank"] = group.Rank,
            ["myGroupScore"] = player[Season].GetInt("week"),
            ["groupDeltaScore"] = group.ToNext,
            ["mySeasonRank"] = All(player).Rank,
            ["mySeasonScore"] = player[Season].GetInt("season"),
            ["mapId"] = player[Season].GetInt("map"),
        };
    }

    private static HeroTrialWaveEntity Stage(Player player) =>
        player.Tables.Load<GameConfigHeroTrialWave>().Root.First(row => row.Id == player[Season].GetInt("map"));

    /// <summary>Those whose power is nearest.</summary>
    private static TrialBoard Group(Player player) => new(player, player[Season].GetInt("week"), other => PointsOf(other, "week", 1),
        TrialBoard.Others(player).OrderBy(other => Math.Abs(other[Profile.Power].GetLong() - player[Profile.Power].GetLong()))
            .Take(GroupSize - 1));

    private static TrialBoard All(Player player) =>
        new(player, player[Season].GetInt("season"), other => PointsOf(other, "season", Math.Max(1, player[Season].GetInt("map"))));

    /// <param name="weeks">For how many points are gathered, up to and with the present one.</param>
    private static long PointsOf(Player other, string sum, int weeks)
    {
        if (other.IsOfTheCast)
            return Cast.Reached(other, "heroTrial") * weeks;
        var (season, week) = (other[Season], WeekOf(other, other.Now));
        var begun = WeekOf(other, season.GetLong("begun"));
        // Whoever has been away since last week still has his points of the season, but nobody those of a season that is over.
        return begun <= week - weeks ? 0 : (begun > week ? Periods.Find(other, Week, week) : season)?.GetLong(sum) ?? 0;
    }

    private static int WeekOf(Player player, long moment) => Periods.Numbers(player).WeekOf(moment);
}
