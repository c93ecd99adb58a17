namespace Sixways.LocalServer;

/// <summary>A board of one trial: a player among the sixty others, who have come as far as their level lets them.</summary>
/// <param name="scoreOf">The score of somebody at a level.</param>
public sealed class TrialBoard(Player me, long score, Func<int, long> scoreOf)
{
    private readonly List<(Player Player, long Score)> rows =
        [.. me.Turn.Cast.Select(other => (other, scoreOf(other.Level))).Append((me, score)).OrderByDescending(row => row.Item2)];

    /// <summary>0 for a player without a score.</summary>
    public int Rank => score > 0 ? rows.FindIndex(row => row.Player == me) + 1 : 0;

    public JsonValue Rows(int most) => JsonValue.Array(rows.Where(row => row.Score > 0).Take(most).Select(row =>
    {
        var line = Profile.Summary(row.Player);
        line["score"] = row.Score;
        return line;
    }));
}
