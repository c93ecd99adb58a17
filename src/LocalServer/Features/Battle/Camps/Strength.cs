using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>How strong an opponent is: as strong as a steady player on this day, times a factor.</summary>
public sealed record Strength(double Day, double Factor)
{
    /// <summary>How steeply the chance falls: measured by twelve hundred computed fights among lords of the ladder.</summary>
    private const double Steepness = 11;

    private static readonly Lazy<Dictionary<string, List<(int Place, Sheet Line)>>> sheet = new(() => Sheet.Lines("opponents")
        .GroupBy(line => line["mode"], line => (line.Int("place"), line)).ToDictionary(mode => mode.Key, mode => mode.ToList()));

    /// <summary>
    /// What the sheet "opponents" says of a place: a rank, storey, wave, difficulty or mine. What lies between two of its lines is drawn
    /// evenly, for ranks by their logarithm.
    /// </summary>
    public static Strength Of(Turn turn, string mode, double place) => Of(turn.Today, mode, place);

    /// <param name="today">How many midnights the server has seen.</param>
    public static Strength Of(int today, string mode, double place)
    {
        var lines = sheet.Value[mode];
        var after = lines.FindIndex(line => line.Place >= place) is >= 0 and var found ? found : lines.Count - 1;
        var ((first, low), (last, high)) = (lines[Math.Max(0, after - 1)], lines[after]);
        var (from, to) = (Scale(first), Scale(last));
        var share = from == to ? 0 : Math.Clamp((Scale(place) - from) / (to - from), 0, 1);
        return new(Between(Day(low), Day(high)), Between(Number(low["factor"]), Number(high["factor"])));

        double Scale(double rank) => mode == "arena" ? Math.Log(Math.Max(1, rank)) : rank;
        double Between(double first, double second) => first + (second - first) * share;
        double Day(Sheet line) => line["day"].Split('+').Sum(days => Number(days) * (days.EndsWith('x') ? today + 1 : 1));
    }

    /// <summary>
    /// The rank on the ladder from which a mode takes its people, for the places where the sheet goes by the player's own.
    /// </summary>
    public static int RankOf(string mode, int place, int playersRank)
    {
        var line = Sheet.Lines("opponents").First(line => line["mode"] == mode && line.Int("place") == place);
        return (int)Math.Clamp(Number(line["day"]) * playersRank, 1, Ladder.Lords);
    }

    /// <summary>How likely this one beats the other in a fight that nobody computes.</summary>
    public double ChanceAgainst(Strength other) => 1 / (1 + Math.Pow(other.Day * other.Factor / (Day * Factor), Steepness));

    private static double Number(string cell) => double.Parse(cell.TrimEnd('x', 'r'), CultureInfo.InvariantCulture);
}
