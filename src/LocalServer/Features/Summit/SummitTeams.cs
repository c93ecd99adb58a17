namespace Sixways.LocalServer;

/// <summary>The two teams of five with which somebody comes to the summit.</summary>
public static class SummitTeams
{
    private const int Teams = 2, InFront = 3, Behind = 2;

    /// <summary>
    /// Nobody raises ten heroes as far as six: the lords of the ladder bring such as they would have after this share of their days.
    /// </summary>
    private const double ShareOfDays = .85;

    /// <param name="banned">A hero who has to stay away; 0 for none.</param>
    public static List<JsonValue> Of(Turn turn, string id, int banned = 0)
    {
        var teams = Opponents.PlaceOf(id) is > 0 and var place ? OfLord(turn, place) : CampTeams.Of(turn.Find(id)!, PvpPlayId.PeakGame);
        // Only heroes fight here, so a team's power is theirs.
        foreach (var team in teams)
            team["battleSword"] = PowerOf([CampTeams.Without(team, banned)]);
        return teams;
    }

    public static long PowerOf(IEnumerable<JsonValue> teams) =>
        LineUps.Power(teams.SelectMany(team => team["teamHeros"]).Select(CampTeams.PowerOf));

    /// <summary>The heroes' ids, five for each team and 0 for an empty place, and what is known of each of them.</summary>
    public static (JsonValue Ids, JsonValue Heroes) Describe(IReadOnlyList<JsonValue> teams)
    {
        const int size = InFront + Behind;
        var ids = teams.SelectMany(team => team["teamHeros"].Select(hero => hero.GetInt("heroId")).Concat(new int[size]).Take(size));
        var heroes = teams.SelectMany(team => team["teamHeros"])
            .Select(hero => PlayerCards.Known(hero).Add("battleSword", hero["battleSword"]));
        return (JsonValue.Array(ids), JsonValue.Array(heroes));
    }

    /// <summary>Each of these lords brings heroes from other line-ups, the strongest of which they own.</summary>
    private static List<JsonValue> OfLord(Turn turn, int place)
    {
        var (lord, strength, lines) = (Opponents.OnLadder(turn, place), Strength.Of(turn, "arena", place), Sheet.Lines("opponent_teams"));
        var age = Age.At(strength.Day * ShareOfDays);
        var (front, back) = (Row("front"), Row("back"));
        return [.. Enumerable.Range(0, Teams).Select(team =>
            Team([.. front.Skip(team * InFront).Take(InFront), .. back.Skip(team * Behind).Take(Behind)]))];

        List<int> Row(string row) =>
        [
            .. Enumerable.Range(place, lines.Count).SelectMany(line => lines[line % lines.Count][row].Split(' '))
                .Select(int.Parse).Distinct()
                .Where(hero => (int)turn.Tables.Lookup<HeroGrowth>().Heroes[hero].Quality <= age.Rare),
        ];

        JsonValue Team(List<int> heroes)
        {
            var team = lord.DeepCopy();
            team["teamHeros"] = JsonValue.Array(
                heroes.Index().Select(hero => age.Hero(turn.Tables, hero.Item, hero.Index, lord.GetString("id"))));
            CampTeams.Strengthen(team, strength.Factor);
            return team;
        }
    }
}
