namespace Sixways.LocalServer;

/// <summary>
/// Where everybody stands in the score match. A lord's score goes by the place on the arena's ladder, and grows in the course of the week.
/// </summary>
public static class ScoreBoard
{
    public const int StartScore = 1000;

    private const int BestScore = 2150, RowsToSee = 50;

    /// <summary>So many points less for each e-th part of the ladder: the 500th ends near 1,480.</summary>
    private const int Slope = 108;

    /// <summary>Below 1, since the first opponents of a week are the easiest.</summary>
    private const double Haste = .75;

    public static long ScoreOf(Turn turn, int place) =>
        StartScore + (long)((BestScore - StartScore - Slope * Math.Log(place)) * Math.Pow(SummitSeason.ShareOfScoreMatch(turn), Haste));

    /// <summary>The lord's place who ends the week with such a score.</summary>
    public static int PlaceWorth(long score) => (int)Math.Clamp(Math.Exp((BestScore - score) / (double)Slope), 1, Ladder.Lords);

    /// <summary>From 1; -1 for a player who has not fought this season.</summary>
    public static int RankOf(Player player)
    {
        if (ScoreMatch.ScoreOf(player) is not { } score)
            return -1;
        var lords = Enumerable.Range(1, Ladder.Lords).TakeWhile(place => ScoreOf(player.Turn, place) > score).Count();
        return lords + Ranks.PlaceAmong(Fighters(player.Turn), player, score);
    }

    /// <summary>The ids of the first so many, best first.</summary>
    internal static IEnumerable<(string Id, long Score)> First(Turn turn, int count) =>
        Fighters(turn).Order(Ranks.BestFirst).Select(fighter => (fighter.Player.Id, fighter.Score))
            .Concat(Enumerable.Range(1, count).Select(place => (Id: Opponents.IdAt(place), Score: ScoreOf(turn, place))))
            .OrderByDescending(lord => lord.Score).Take(count);

    /// <summary>The players who have fought this season.</summary>
    private static IEnumerable<(Player Player, long Score)> Fighters(Turn turn) =>
        from player in Profile.Named(turn)
        let score = ScoreMatch.ScoreOf(player)
        where score != null
        select (player, score.Value);

    /// <summary>A page of the ranking screen.</summary>
    internal static JsonValue Page(Player player, int first, int rows) => new()
    {
        ["myRank"] = Math.Max(0, RankOf(player)),
        ["myScore"] = ScoreMatch.ScoreOf(player) ?? 0,
        ["rankInfo"] = JsonValue.Array(First(player.Turn, Math.Min(RowsToSee, first + rows)).Index().Skip(first).Select(entry =>
            Line(player.Turn, entry.Item.Id).Add("rank", entry.Index + 1).Add("value", entry.Item.Score))),
    };

    /// <summary>
    /// The members by which lists show a lord of the ladder or a player, with the power of the teams that they bring here.
    /// </summary>
    internal static JsonValue Line(Turn turn, string id)
    {
        var teams = SummitTeams.Of(turn, id);
        var line = turn.Find(id) is { } player
            ? Profile.Face(player).Add("societyName", PlayerCards.GuildNameOf(player))
            : new JsonValue { ["gpId"] = id }
                .Add("name", teams[0]["name"]).Add("icon", teams[0]["icon"]).Add("iconFrame", teams[0]["iconFrame"])
                .Add("level", teams[0]["level"]);
        return line.Add("battleSword", SummitTeams.PowerOf(teams));
    }
}
