/*
 * Checks the rules of a summit season on the server, without screens: a Bot sends commands to a
 * TestServer and the tests read its notifications or the stored player. Console commands set
 * scores, jump to a step or let time pass. Step 1 is the score match, steps 2 to 8 are the
 * knockout evenings, and at 9 the season is decided; going back to 1 begins the next. Where a
 * refusal is expected, the tests use Send and look for an sc other than 0. Info, Matches and
 * Letters fetch the present state at each call, so values to be compared across a step must be
 * kept beforehand.
 */
using Sixways.LocalServer;

namespace Sixways.Game.Tests.Summit;

/// <summary>A season on the server: what its clock does, who meets whom, and who is paid.</summary>
public sealed class SummitSeasonTests : IDisposable
{
    private const int Coins = 10069;

    private readonly TestServer server = new();
    private readonly Bot bot;

    public SummitSeasonTests()
    {
        bot = server.NewPlayer();
        bot.Console("grow 60");
        bot.Do(NetProtocol.CHANGE_USER_NAME, new() { ["name"] = "Wayfarer" });
        bot.Console($"give {Coins} 5000");
    }

    public void Dispose() => server.Dispose();

    [Fact]
    public void AScoreMatchCostsAPassAndMovesScoreRankAndPoints()
    {
        var passes = bot.Count(10048);
        // Whoever hasn't fought yet has 1000 points, three opponents and a rank of -1, which means
        // none.
        Assert.Equal((1000, -1, 3), (Info().GetInt("myScore"), Info().GetInt("myRank"), Info()["enemyInfo"].GetLength()));
        var target = Info()["enemyInfo"][0];
        Assert.Equal(10, target["teamInfo"].GetLength());

        var begun = bot.Do(NetProtocol.PEAK_GAME_SCORE_START_BATTLE, new() { ["targetGpId"] = target["gpId"] });
        var teams = begun.Notified(NetCall.ON_LOAD_PVP_BATTLE_INFO).Single();
        // The power of a team must be the sum over its own heroes, on both sides of the fight.
        Assert.All(teams["attack"]["playerList"].Concat(teams["defend"]["playerList"]), team =>
            Assert.Equal(team["teamHeros"].Sum(hero => hero.GetLong("battleSword")), team.GetLong("battleSword")));
        var isWin = bot.FightOut(begun);

        var after = Info();
        // The fight may go either way, so each expected value follows isWin: 1000 + 18 or 1000 -
        // 12 for the score, and 15 or 10 for the active points.
        Assert.Equal(isWin ? 1018 : 988, after.GetInt("myScore"));
        Assert.Equal((1, isWin ? 15 : 10), (after.GetInt("fightCount"), after.GetInt("activeScore")));
        Assert.InRange(after.GetInt("myRank"), 1, 5001);
        Assert.Equal(passes - 1, bot.Count(10048));
        // A lastLogTime of 0 asks for everything. The two calls of Single demand one notification
        // with one record in it.
        var fight = bot.Do(NetProtocol.ON_LOAD_SCORE_ARENA_RECORD, new() { ["lastLogTime"] = 0 })
            .Notified(NetCall.ON_LOAD_SCORE_ARENA_RECORD).Single().Single();
        Assert.Equal((target.GetString("gpId"), isWin ? 18 : -12), (fight.GetString("battleGpId"), fight.GetInt("deltaScore")));
    }

    [Fact]
    public void TheWeekEndsWithALetterAndTheBest64()
    {
        bot.Console("score 1750");
        // 100 active points with no chest opened: what was not collected has to come by letter
        // when the week ends.
        server.Running.Change(player => player[new("scoreMatch", "{}")]["active"] = 100, bot.PlayerId);
        var (before, boxes) = (Letters("Out of Breath"), Letters("Left on the Counter", $"{Coins}"));
        bot.Console("summit 2");

        Assert.Equal((before + 1, boxes + 1), (Letters("Out of Breath"), Letters("Left on the Counter", $"{Coins}")));
        var state = bot.Reload()["summitBattleInfo"];
        // 1750 points lead into the master bracket. A betStatus of 2 means that bets are open;
        // while the matches run it is 0.
        Assert.Equal((2, 2, "master"), (state.GetInt("processStatus"), state.GetInt("betStatus"), state.GetString("myGroupName")));
        Assert.NotEqual(0, bot.Send(NetProtocol.LOAD_SCORE_ARENA_ENEMY_INFO).GetInt("sc"));
        var lords = Matches("king").Concat(Matches("master")).SelectMany(match => new[] { match["attack"], match["defend"] })
            .Select(lord => lord.GetString("gpId"));
        // Two brackets of 16 matches with two lords each make 64 places. That all are distinct
        // shows that nobody stands in both brackets or twice in one.
        Assert.Equal(64, lords.Distinct().Count());
        Assert.Contains(bot.PlayerId, lords);
    }

    /// <summary>Everybody begins at 1,000 again, and meets those who belong there.</summary>
    [Fact]
    public void ANewSeasonBringsOtherOpponents()
    {
        bot.Console("score 1700");
        var last = Opponents();
        bot.Console("summit 2");
        bot.Console("summit 1");

        // An opponent from the old list can't be challenged any more, even though his id was valid
        // in the last season.
        Assert.NotEqual(0, bot.Send(NetProtocol.PEAK_GAME_SCORE_START_BATTLE, new() { ["targetGpId"] = last[0] }).GetInt("sc"));
        Assert.Empty(Opponents().Intersect(last));

        List<string> Opponents() => [.. Info()["enemyInfo"].Select(enemy => enemy.GetString("gpId"))];
    }

    /// <summary>Some of the lords are known from elsewhere, where all their heroes count.</summary>
    [Fact]
    public void TheBoardShowsThePowerThatAnOpponentBringsToTheSummit()
    {
        bot.Console("score 2149");
        var board = bot.Do(NetProtocol.GET_COMMON_RANK_INFO,
            new() { ["rankType"] = RankType.ScoreArenaRank, ["page"] = 1, ["pageNum"] = 50 })
            .Notified(NetCall.RANK_).Single()["rankInfo"].ToDictionary(row => row.GetString("gpId"), row => row.GetLong("battleSword"));
        // Five new draws give enough opponents to compare. Those who are not among the 50 on the
        // first page are left out, because there is nothing to compare them with.
        var met = Enumerable.Range(0, 5).SelectMany(_ => Info(NetProtocol.UPDATE_SCORE_ARENA_ENEMY_INFO)["enemyInfo"])
            .Where(enemy => board.ContainsKey(enemy.GetString("gpId"))).ToList();

        // At least one lord known from elsewhere must be among them. Without this check the next
        // line would pass on an empty list, or without ever meeting the case in question.
        Assert.Contains(met, enemy => People.Find(enemy.GetString("gpId")) != null);
        Assert.All(met, enemy => Assert.Equal(enemy.GetLong("battleSword"), board[enemy.GetString("gpId")]));
    }

    [Fact]
    public void AFightThatTheLastMidnightOvertakesStillCounts()
    {
        var target = Info()["enemyInfo"][0]["gpId"];
        var fight = bot.Do(NetProtocol.PEAK_GAME_SCORE_START_BATTLE, new() { ["targetGpId"] = target });
        bot.Console("summit 2");
        // Taken after the step has changed but before the fight is over. The target must already
        // be entered in it, and the late result may change nothing.
        var record = Record();
        bot.FightOut(fight);

        Assert.Equal(1, record["fought"].GetInt(target.GetString()));
        Assert.Equal(record, Record());

        // A copy is needed: the stored object itself would change along with the player, and the
        // comparison would then hold whatever happened.
        JsonValue Record() => server.Running.Read(player => player[new("scoreMatch", "{}")].DeepCopy(), bot.PlayerId);
    }

    /// <summary>Seven evenings: on each of them those who have won meet, and at the end one is left.</summary>
    [Fact]
    public void SevenEveningsLeaveOneOverlord()
    {
        bot.Console("score 2150");
        bot.Console("summit 2");
        // A bet on either side of a match: one of them is right.
        var (match, other) = (Matches("king")[0], server.NewPlayer("other"));
        other.Console("level 60");
        other.Console($"give {Coins} 1000");
        Bet(bot, match, "attack");
        Bet(other, match, "defend");
        // A second bet on the same match is refused.
        Assert.NotEqual(0, bot.Send(NetProtocol.PEAK_GAME_OUT_ARENA_BET, BetOn(match, "attack")).GetInt("sc"));

        // 16 matches are known at the start. The winners then make 8, 4, 2 and 2 more, so from
        // step 7 on all 32 are there.
        int[] expected = [16, 16, 24, 28, 30, 32, 32, 32];
        for (var step = 2; step <= 9; step++)
        {
            // The first round asks for step 2 although it is already running. That must neither
            // draw the bracket again nor lose the bets.
            bot.Console($"summit {step}");
            var matches = Matches("king");
            Assert.Equal(expected[step - 2], matches.Count);
            // Decided matches are exactly those of earlier steps: an isWin of -1 before the
            // evening, 0 or 1 after it.
            Assert.All(matches, known => Assert.Equal(known.GetInt("step") < step, known.GetInt("isWin") >= 0));
        }

        // Sorted so that the winner comes first, because the test doesn't know which side won. Two
        // winners or two losers would fail.
        Assert.Equal([true, false], new[] { bot, other }.Select(HasWonBet).OrderDescending());
        var overlord = bot.Do(NetProtocol.PEAK_GAME_OVERLORD_INFO).Notified(NetCall.GET_OUT_GAME_OVER_LOAD_INFO).Single()["currInfo"];
        var final = Matches("king").Single(known => known.GetInt("step") == 8);
        // An isWin of 1 names the attacker as winner, and 0 the defender. The overlord must be
        // whoever won the match of step 8.
        Assert.Equal(final[final.GetInt("isWin") == 1 ? "attack" : "defend"].GetString("gpId"), overlord.GetString("gpId"));
        var replay = bot.Do(NetProtocol.ON_RECORD_SCORE_ARENA, new() { ["id"] = final["logId"] }).Notified(NetCall.ON_ARENA_LOG).Single();
        // Computing the stored fight again must give the winner that the bracket shows.
        Assert.Equal(final.GetInt("isWin") == 1, CampBattles.Compute(PackagedTables.Shipped, replay).IsAttackWin);

        // The statue stands until the next one, and respects are paid once.
        bot.Console("summit 1");
        // The new season has begun, so the overlord is asked for with isHistory 1.
        var worship = new JsonValue { ["type"] = 2, ["id"] = overlord["id"], ["isHistory"] = 1 };
        Assert.Equal(30, bot.Do(NetProtocol.GET_OVERLORD_REWARD, worship).BagChange(Coins));
        Assert.NotEqual(0, bot.Send(NetProtocol.GET_OVERLORD_REWARD, worship).GetInt("sc"));
        Assert.Equal(-1, Info().GetInt("myRank"));
    }

    /// <summary>
    /// Two lords of the same power are seldom even. If the odds didn't know it, whoever does would never run out of coins.
    /// </summary>
    [Fact]
    public void TheOddsKnowWhoBeatsWhom()
    {
        // At a chance of .776 an even payout would be 100 / .776, about 129. 116 is nine tenths of
        // that, so betting on the favourite every time loses in the long run.
        Assert.Equal(116, SummitBets.Payout(100, chance: .776));
        bot.Console("summit 2");
        var ids = Matches("king").Where(match => match.GetInt("step") == 2).Select(match => match.GetInt("teamId")).ToList();
        foreach (var id in ids)
            Bet(bot, Matches("king").Find(match => match.GetInt("teamId") == id)!, "attack");
        var odds = ids.ToDictionary(id => id, id => Match(id)["attack"].GetInt("supportRate"));
        // The supportRate counts in ten-thousandths. At 7760 the bet may return at most 9100 /
        // 7760 = 1.17 times the stake; at 9500 that would be .96, so the lower limit of 1.02 holds
        // instead.
        Assert.All(ids, id => Assert.InRange(Match(id)["attack"].GetDouble("betRate"), 1.02, Math.Max(1.02, 9100.0 / odds[id])));
        bot.Console("summit 3");

        // Only clear favourites are judged. A match without noted odds counts as 5000 and drops
        // out, so the lookup in odds below finds every id.
        var clear = Matches("king").Where(match => odds.GetValueOrDefault(match.GetInt("teamId"), 5000) is < 2000 or > 8000).ToList();
        Assert.NotEmpty(clear);
        // A match agrees when the attacker was favoured and won, or was not and lost. More than
        // half must agree, since luck may still decide some.
        Assert.True(clear.Count(match => odds[match.GetInt("teamId")] > 5000 == match.GetInt("isWin") > 0) > clear.Count / 2);

        JsonValue Match(int id) => bot.Do(NetProtocol.GET_OUT_GAME_MATCH_TEAM_INFO, new() { ["groupName"] = "king", ["teamId"] = id })
            .Notified(NetCall.GET_OUT_GAME_MATCH_INFO).Single();
    }

    [Fact]
    public void BetsBansAndFormationsRestWhileTheMatchesRun()
    {
        bot.Console("score 2150");
        bot.Console("summit 2");
        var match = Matches("king")[0];
        Assert.Equal(0, Ban());
        // One minute past eight in the evening, counted from the start of the step.
        bot.Console($"wait {9 * 3600 + 60}");

        Assert.Equal(0, bot.Reload()["summitBattleInfo"].GetInt("betStatus"));
        Assert.NotEqual(0, bot.Send(NetProtocol.PEAK_GAME_OUT_ARENA_BET, BetOn(match, "attack")).GetInt("sc"));
        Assert.NotEqual(0, Ban());

        // From midnight on, bets are open again.
        bot.Console($"wait {4 * 3600}");
        // The matches of the past evening are decided by now, so the bet needs one whose isWin is
        // still -1.
        Bet(bot, Matches("king").First(known => known.GetInt("isWin") < 0), "attack");

        int Ban() => bot.Send(NetProtocol.PEAK_GAME_OUT_ARENA_BAN_HERO, new() { ["heroId"] = 70016 }).GetInt("sc");
    }

    /// <summary>
    /// The server runs only while somebody plays. A season in which nobody did is passed over, but one that had begun is paid.
    /// </summary>
    [Fact]
    public void WhoeverComesBackAfterAMonthFindsTheLettersOfTheOldSeason()
    {
        bot.Console("score 1500");
        var before = Letters("Out of Breath");
        bot.Console($"wait {33 * 86400}");

        // One letter and no more: the season that had begun is paid, and those that passed with
        // nobody there send nothing.
        Assert.Equal(before + 1, Letters("Out of Breath"));
        Assert.InRange(bot.Reload()["summitBattleInfo"].GetInt("processStatus"), 1, 9);
        Assert.Empty(server.Log);
    }

    /// <summary>Strength and luck have decided what nobody watched. Both lords can still be looked at.</summary>
    [Fact]
    public void AMatchThatNobodyWatchedShowsWhoHasWon()
    {
        bot.Console("summit 2");
        server.Restart();
        bot.Dispose();
        // The bot has left, so the command goes straight to the running server and the evenings
        // pass with no player there.
        server.Running.Console("summit 4", bot.PlayerId);

        // Decided, but without a logId: these are the matches for which no fight was recorded.
        var unwatched = Matches("king").First(match => match.GetInt("isWin") >= 0 && match.GetInt("logId") == 0);
        var shown = bot.Do(NetProtocol.GET_OUT_GAME_MATCH_TEAM_INFO, new() { ["groupName"] = "king", ["teamId"] = unwatched["teamId"] })
            .Notified(NetCall.GET_OUT_GAME_MATCH_INFO).Single();
        Assert.Equal(unwatched["attack"].GetString("gpId"), shown["attack"].GetString("gpId"));
        Assert.NotEqual(0, bot.Send(NetProtocol.ON_RECORD_SCORE_ARENA, new() { ["id"] = "0" }).GetInt("sc"));
    }

    /// <summary>
    /// The group is fixed, so the match has to come from the king bracket. The side is "attack" or
    /// "defend" and picks whose id the bet names.
    /// </summary>
    private static JsonValue BetOn(JsonValue match, string side) => new()
    {
        ["groupName"] = "king", ["teamId"] = match["teamId"], ["targetGpId"] = match[side]["gpId"], ["betNum"] = 100,
    };

    private static void Bet(Bot player, JsonValue match, string side) => player.Do(NetProtocol.PEAK_GAME_OUT_ARENA_BET, BetOn(match, side));

    /// <summary>
    /// Expects a player with a single bet in the history. A win pays more than the stake of 100.
    /// </summary>
    private static bool HasWonBet(Bot player) =>
        player.Do(NetProtocol.LOAD_PEAK_GAME_BET_HISTORY, new() { ["count"] = 20, ["lastLoadTime"] = 0 })
            .Notified(NetCall.GET_BET_HISTORY).Single().Single().GetInt("winNum") > 100;

    private JsonValue Info(int command = NetProtocol.LOAD_SCORE_ARENA_ENEMY_INFO) =>
        bot.Do(command).Notified(NetCall.ON_LOAD_PEAK_SCORE_INFO).Single();

    /// <summary>
    /// The first rounds are listed under the groups and the last ones under championInfo. Both are
    /// joined into one list, and each match is given the step that only its surrounding entry
    /// names.
    /// </summary>
    private List<JsonValue> Matches(string group)
    {
        var bracket = bot.Do(NetProtocol.GET_OUT_GAME_MATCH_LIST, new() { ["groupName"] = group, ["step"] = 0 })
            .Notified(NetCall.GET_OUT_GAME_INFO).Single();
        return [.. bracket["groupBattleInfo"].SelectMany(entry => entry["teamInfo"]).Concat(bracket["championInfo"])
            .SelectMany(step => step["groupInfo"].Select(match => match.Add("step", step["step"])))];
    }

    /// <summary>The letters that have all of these words.</summary>
    private int Letters(params string[] words) =>
        server.Running.Read(player => player[new("letters", "[]")].Count(letter => words.All(letter.ToJson().Contains)), bot.PlayerId);
}
