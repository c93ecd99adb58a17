namespace Sixways.LocalServer;

/// <summary>The week of score matches: three opponents to choose from, ten fights a day, a score, and boxes for being there.</summary>
public static class ScoreMatch
{
    private const int VictoryPoints = 18, DefeatPoints = 12;

    private const int Offered = 3, FightActivity = 10, VictoryActivity = 5;

    /// <summary>Where on the ladder everybody's first opponents stand, or lower for who stands lower.</summary>
    private const int FirstPlace = 1400;

    /// <summary>How far from the place that the sheet gives an opponent may stand.</summary>
    private const double Spread = .15;

    /// <summary>
    /// What the player has done in the season that "begun" names, and in "offer" the ids of those whom the player may challenge.
    /// </summary>
    private static readonly Section Season = new("scoreMatch", "{}") { Notify = Notify.Private };
    private static readonly Section Today = new("scoreMatchToday", """{"fightCount":0,"buyCount":0}""") { Daily = true };
    private static readonly Section Best = new("scoreMatchHistoryTopScore", "0");

    /// <summary>The fight that goes on, as the log keeps it.</summary>
    private static readonly Section Current = new("scoreMatchCurrent", "\"\"") { Notify = Notify.Private };
    private static readonly Tally Victories = new(50);

    /// <summary>Null for who has not fought this season.</summary>
    public static long? ScoreOf(Player player) =>
        player[Season].GetLong("begun") == SummitSeason.Begun(player.Turn) && player[Season].GetBoolean("hasFought")
            ? player[Season].GetLong("score")
            : null;

    /// <summary>Changes the score, though not below nothing, and gives the change.</summary>
    internal static long AddPoints(Player player, int points)
    {
        var record = Record(player);
        var before = record.GetLong("score");
        record["score"] = Math.Max(0, before + points);
        record["hasFought"] = true;
        player[Best] = Math.Max(player[Best].GetLong(), record.GetLong("score"));
        return record.GetLong("score") - before;
    }

    /// <summary>The week is over: rank and division are paid by letter, and so are boxes that nobody has opened.</summary>
    internal static void PayAll(Turn turn)
    {
        var divisions = turn.Tables.Load<GameConfigScoreMatchDivision>().Root;
        var players = Profile.Named(turn).ToList();
        players.ForEach(player => CampBattles.SettleEarly(player, PvpPlayId.PeakGame));
        foreach (var player in players)
        {
            // A fast clock may have ended this week before.
            if (ScoreOf(player) is not { } score || player[Season].GetBoolean("isPaid"))
                continue;
            player[Season]["isPaid"] = true;
            var (rank, division) = (ScoreBoard.RankOf(player), divisions.Last(row => row.ScoreMin <= score));
            Post.Send(player, "score",
                [.. RankRewards.Of(turn.Tables, RankType.ScoreArenaRank, rank).Concat(division.SeasonReward).Heaped()],
                ("place", $"{rank:N0}"), ("division", turn.Tables.Lookup<Texts>()[division.Name]));
            PayForgottenBoxes(player);
        }
    }

    private static void PayForgottenBoxes(Player player)
    {
        var (reached, taken) = (Record(player).GetInt("active"), Record(player)["taken"]);
        var forgotten = Boxes(player).Where(box => box.Score <= reached && !taken.Contains(box.Id)).SelectMany(box => box.RewardInfo);
        player.GiveByLetter(() => player.Give(forgotten));
    }

    private static IReadOnlyList<SummitActiveRewardEntity> Boxes(Player player) => player.Tables.Load<GameConfigSummitActiveReward>().Root;

    /// <summary>The player has not fought this season.</summary>
    [Console("resetScoreMatch")]
    private static void Forget(Player player, Arguments args)
    {
        foreach (var section in (Section[])[Season, Today, Current])
            player[section] = JsonValue.Parse(section.Initial);
    }

    [Command(NetProtocol.LOAD_SCORE_ARENA_ENEMY_INFO)]
    private static void Load(Player player, Arguments args)
    {
        RequireSeason(player);
        if (OfferTo(player).GetLength() == 0)
            DrawOpponents(player);
        TellAll(player);
    }

    [Command(NetProtocol.UPDATE_SCORE_ARENA_ENEMY_INFO)]
    private static void Change(Player player, Arguments args)
    {
        RequireSeason(player);
        DrawOpponents(player);
        TellAll(player);
    }

    [Command(NetProtocol.PEAK_GAME_SCORE_START_BATTLE)]
    private static void Fight(Player player, Arguments args)
    {
        RequireSeason(player);
        var (turn, target) = (player.Turn, args.Text("targetGpId"));
        Refusal.Unless(OfferTo(player).Contains(target), Refused.BadArguments);
        Refusal.If(Left(player) <= 0, Refused.NoFightsLeft);
        player.Spend(player.Settings.scoreMatchFightCost);
        var document = CampBattles.Document(turn, PvpPlayId.PeakGame, SummitTeams.Of(turn, player.Id), SummitTeams.Of(turn, target));
        CampBattles.Begin(player, document, about: new() { ["target"] = target });
        player[Current] = FightLog.Pack(document);
        player[Today]["fightCount"] = player[Today].GetInt("fightCount") + 1;
    }

    [Hears]
    private static void End(Player player, CampBattleEnded battle)
    {
        if (battle.Play != PvpPlayId.PeakGame || !battle.About.HasKey("target"))
            return;
        var (turn, target, packed) = (player.Turn, battle.About.GetString("target"), player[Current].GetString());
        player[Current] = "";
        if (battle.IsWin)
            player.Count(Victories);
        var (record, fought) = (Record(player), FoughtWith(player, target));
        // Whoever beats the same lord again and again earns half.
        var victory = fought >= player.Settings.summitScoreMatchFightCountTip ? VictoryPoints / 2 : VictoryPoints;
        var change = AddPoints(player, battle.IsWin ? victory : -DefeatPoints);
        record["fought"][target] = fought + 1;
        record["active"] = record.GetInt("active") + FightActivity + (battle.IsWin ? VictoryActivity : 0);
        ScoreMatchLog.Add(player, target, packed, battle.IsWin, change, isDefence: false);
        if (People.Find(target) is { } person)
            SmallTalk.Remark(player, battle.IsWin ? "ARENA WON" : "ARENA LOST", person);
    }

    [Command(NetProtocol.BUY_SCORE_ARENA_COUNT)]
    private static void Buy(Player player, Arguments args)
    {
        RequireSeason(player);
        var (bought, prices) = (player[Today].GetInt("buyCount"), player.Settings.summitScoreMatchBuyFightCountCost);
        Refusal.If(bought >= player.Settings.summitScoreMatchDailyBuyCount || prices.Count == 0, Refused.NoneLeftToday);
        player.Spend(prices[0].Type, prices[0].Num);
        player[Today]["buyCount"] = bought + 1;
        player.Tell(NetCall.ON_LOAD_PEAK_SCORE_INFO, Describe(player));
    }

    [Command(NetProtocol.GET_PEAK_GAME_SCORE_ACTIVITY_REWARD)]
    private static void OpenBox(Player player, Arguments args)
    {
        RequireSeason(player);
        var (record, id) = (Record(player), args.Int("id"));
        var box = Boxes(player).FirstOrDefault(row => row.Id == id);
        Refusal.If(box == null || record.GetInt("active") < box.Score, Refused.BadArguments);
        Refusal.If(record["taken"].Contains(id), Refused.AlreadyClaimed);
        record["taken"].Add(id);
        player.Give(box.RewardInfo, shown: true);
    }

    private static void RequireSeason(Player player)
    {
        player.RequireOpen(WndType.ScoreArena);
        Refusal.Unless(SummitSeason.StepOf(player.Turn) == PeakGameState.ScoreGame, Refused.NotOpen);
    }

    private static JsonValue Record(Player player)
    {
        var begun = SummitSeason.Begun(player.Turn);
        if (player[Season].GetLong("begun") != begun)
        {
            player[Season] = new JsonValue
            {
                ["begun"] = begun, ["score"] = ScoreBoard.StartScore, ["hasFought"] = false, ["active"] = 0,
                ["taken"] = JsonValue.Array(), ["fought"] = JsonValue.Object(),
            };
        }
        return player[Season];
    }

    private static JsonValue OfferTo(Player player) => Record(player).EnsureArray("offer");

    private static int Left(Player player) =>
        player.Settings.summitScoreMatchDailyFightCount + player[Today].GetInt("buyCount") - player[Today].GetInt("fightCount");

    private static int FoughtWith(Player player, string id) => Record(player)["fought"].GetInt(id);

    /// <summary>The place on the ladder that fits the player, who may never have been there.</summary>
    internal static int PlaceOf(Player player) =>
        Ladder.RankOf(player) is > 0 and var rank
        ? rank
        : Opponents.PlaceOfPower(player.Turn, CampTeams.Of(player, PvpPlayId.Arena)[0].GetLong("battleSword"));

    /// <summary>
    /// The place on the ladder around which a player with such a score meets others: that of the lord who will end the week with it, but
    /// for a beginner none far below the own one.
    /// </summary>
    private static int MeetingPlace(Player player, long score) =>
        Math.Min(ScoreBoard.PlaceWorth(score), Math.Max(FirstPlace, PlaceOf(player)));

    /// <summary>Three lords, the weakest first.</summary>
    private static void DrawOpponents(Player player)
    {
        var (own, ids) = (MeetingPlace(player, Record(player).GetLong("score")), new List<string>());
        for (var choice = 1; choice <= Offered; choice++)
        {
            var place = Strength.RankOf("match", choice, own);
            var near = Enumerable.Range((int)(place * (1 - Spread)), (int)(2 * place * Spread) + Offered)
                .Where(other => other is > 0 and <= Ladder.Lords);
            var free = near.Select(Opponents.IdAt).Except(ids).Except(OfferTo(player).Select(id => id.GetString())).ToArray();
            ids.Add(free.Length == 0 ? Opponents.IdAt(choice) : player.Random.GetItems(free, 1)[0]);
        }
        Record(player)["offer"] = JsonValue.Array(ids);
    }

    private static JsonValue Describe(Player player)
    {
        var record = Record(player);
        return new()
        {
            ["buyCount"] = player[Today]["buyCount"],
            ["fightCount"] = player[Today]["fightCount"],
            ["myScore"] = record["score"],
            ["activeScore"] = record["active"],
            ["activeRewardRecvInfo"] = record["taken"].DeepCopy(),
            ["myRank"] = ScoreBoard.RankOf(player),
        };
    }

    private static void TellAll(Player player) => player.Tell(NetCall.ON_LOAD_PEAK_SCORE_INFO, Describe(player)
        .Add("enemyInfo", JsonValue.Array(OfferTo(player).Select(id => Opponent(player, id.GetString())))));

    private static JsonValue Opponent(Player player, string id)
    {
        var (turn, place, teams) = (player.Turn, Opponents.PlaceOf(id), SummitTeams.Of(player.Turn, id));
        var (ids, heroes) = SummitTeams.Describe(teams);
        // One in three shows everything, the others hide a team.
        const int choices = 3;
        return new JsonValue
        {
            ["gpId"] = id,
            ["score"] = ScoreBoard.ScoreOf(turn, place),
            ["battleSword"] = SummitTeams.PowerOf(teams),
            ["teamInfo"] = ids,
            ["teamHeros"] = heroes,
            ["hideTeamIndex"] = place % choices - 1,
            ["fightCount"] = FoughtWith(player, id),
        }.Add("name", teams[0]["name"]).Add("icon", teams[0]["icon"])
            .Add("iconFrame", teams[0]["iconFrame"]).Add("level", teams[0]["level"]);
    }

    /// <summary>"score 1800" puts the player where such a score leads.</summary>
    [Console("score", "points")]
    private static void SetScore(Player player, Arguments args)
    {
        Record(player)["score"] = 0;
        AddPoints(player, args.Int("points", 0, 9999));
    }
}
