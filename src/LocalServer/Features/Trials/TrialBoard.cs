namespace Sixways.LocalServer;

/// <summary>A board of one trial: a player among the others.</summary>
/// <param name="scoreOf">The score of one of them.</param>
/// <param name="others">Null for everybody.</param>
public sealed class TrialBoard(Player me, long score, Func<Player, long> scoreOf, IEnumerable<Player>? others = null)
{
    private readonly List<(Player Player, long Score)> rows =
    [
        .. (others ?? Others(me)).Select(other => (Player: other, Score: scoreOf(other))).Append((Player: me, Score: score))
            .Order(Ranks.BestFirst),
    ];

    public static IEnumerable<Player> Others(Player player) => Profile.Named(player.Turn).Except([player]).Concat(player.Turn.Cast);

    /// <summary>0 for a player without a score.</summary>
    public int Rank => score > 0 ? rows.FindIndex(row => row.Player == me) + 1 : 0;

    /// <summary>What is missing to the next better place. Any score gives the first one.</summary>
    public long ToNext => score == 0 ? 1 : rows.LastOrDefault(row => row.Score > score, (Player: me, Score: score)).Score - score;

    /// <param name="name">What the client calls the score.</param>
    public JsonValue Rows(int most, string name = "score") =>
        JsonValue.Array(rows.Where(row => row.Score > 0).Take(most).Select((row, place) =>
        {
            var line = PlayerCards.Summary(row.Player);
            (line["rank"], line[name]) = (place + 1, row.Score);
            return line;
        }));
}
