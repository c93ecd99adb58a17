namespace Sixways.LocalServer;

/// <summary>
/// Stand-in opponents, made when they are asked for. The seed decides who they are, the sheet "opponents" how strong. The same seed and
/// strength give the same team.
/// </summary>
public static class Opponents
{
    public const string IdPrefix = "lord";

    private const int FirstNames = 0, LastNames = 1, Seats = 6;

    // How the sixty others thin out along the ladder: close together at its top.
    private const int Thinning = 47;

    private static readonly Lazy<Dictionary<int, Person>> castByRank = new(() => People.All.Reverse().Index()
        .ToDictionary(entry => 1 + entry.Index + entry.Index * entry.Index * entry.Index / Thinning, entry => entry.Item));

    private static readonly Lazy<Dictionary<string, int>> ranksOfTheCast = new(() =>
        castByRank.Value.ToDictionary(entry => entry.Value.Id, entry => entry.Key));

    /// <summary>Who holds this rank of the ladder from the start.</summary>
    public static string IdAt(int rank) => castByRank.Value.GetValueOrDefault(rank)?.Id ?? $"{IdPrefix}{rank}";

    /// <summary>The rank that somebody held at the start; 0 for players.</summary>
    public static int PlaceOf(string id) => ranksOfTheCast.Value.TryGetValue(id, out var rank) ? rank
        : id.StartsWith(IdPrefix, StringComparison.Ordinal) && int.TryParse(id.AsSpan(IdPrefix.Length), out rank)
            && rank is > 0 and <= Ladder.Lords && IdAt(rank) == id ? rank
        : 0;

    /// <summary>What the lord is called who holds this rank of the ladder from the start.</summary>
    public static string NameAt(Turn turn, int rank) =>
        castByRank.Value.GetValueOrDefault(rank)?.Name ?? NameOf(turn, LuckAfterTheTwin(turn, rank).Luck);

    /// <summary>Whoever holds this rank of the ladder from the start. Beaten, they keep their strength wherever they go.</summary>
    /// <param name="best">They fight no better than the one who holds this rank.</param>
    public static JsonValue OnLadder(Turn turn, int rank, int best = 1)
    {
        var team = Make(turn, seed: rank, Strength.Of(turn, "arena", Math.Max(rank, best)));
        if (castByRank.Value.GetValueOrDefault(rank) is { } person && turn.Find(person.Id) is { } member)
        {
            Sign(team, person.Id, member[Profile.Name], member[Profile.Icon]);
            team["level"] = member.Level;
        }
        return team;
    }

    /// <summary>A team of six, three in front and three behind.</summary>
    public static JsonValue Make(Turn turn, int seed, Strength strength)
    {
        var (luck, age) = (new Random(seed), Age.At(strength.Day));
        var line = luck.GetItems([.. Sheet.Lines("opponent_teams")], 1)[0];
        // Of two lords with the same line-up, one lacks somebody whom the other has.
        var left = seed % 2 == 0 ? -1 : luck.Next(2);
        return Make(turn, seed, strength, Row("front", place: 0).Concat(Row("back", place: 1)));

        IEnumerable<(int Slot, int Hero)> Row(string row, int place) => line[row].Split(' ').Select(int.Parse)
            .Where(hero => (int)turn.Tables.Lookup<HeroGrowth>().Heroes[hero].Quality <= age.Rare)
            .Where((_, index) => index != left).Take(PvpBattleCampPlayerInfo.Roads)
            .Select((hero, road) => (PvpBattleCampPlayerInfo.SlotsOnARoad * road + place, hero));
    }

    /// <summary>The place on the ladder from which on nobody has more power than this.</summary>
    public static int PlaceOfPower(Turn turn, long power)
    {
        var (low, high) = (1, Ladder.Lords);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = Make(turn, seed: 1, Strength.Of(turn, "arena", middle)).GetLong("battleSword") > power
                ? (middle + 1, high)
                : (low, middle);
        }
        return low;
    }

    /// <summary>A match for another team on a road without lords: as many heroes, and as mighty.</summary>
    /// <param name="share">How mighty they are against the others.</param>
    /// <param name="banned">A hero who has to stay away; 0 for none.</param>
    public static JsonValue Like(Turn turn, int seed, JsonValue team, double share = 1, int banned = 0)
    {
        var might = CampTeams.MightOf(team) * share;
        // Heroes grow in steps, so the last ones below are strengthened.
        var rival = Rival(LastDay(day => CampTeams.MightOf(Rival(day)) <= might));
        CampTeams.Strengthen(rival, might / CampTeams.MightOf(rival));
        return rival;

        JsonValue Rival(double day)
        {
            var rival = CampTeams.Without(Make(turn, seed, new(day, 1)), banned);
            CampTeams.ShareOneRoad(rival, team["teamHeros"].GetLength());
            return rival;
        }
    }

    /// <summary>That of the steady player whose heroes have as much power as the best of this one.</summary>
    public static Age AgeOf(Player player)
    {
        // An even seed leaves nobody out. Always the same one, so that the measure doesn't change from day to day.
        const int seedOfTheMeasure = 2;
        var power = player[Roster.Heroes].Select(CampTeams.PowerOf).OrderDescending().Take(Seats).Sum();
        return Age.At(LastDay(day => Make(player.Turn, seedOfTheMeasure, new(day, 1))["teamHeros"].Sum(CampTeams.PowerOf) <= power));
    }

    /// <summary>The last day of a steady player on which something is still true of him.</summary>
    private static double LastDay(Predicate<double> isStill)
    {
        const int halvings = 8;
        var (low, high) = (0d, Age.LastDay);
        for (var halving = 0; halving < halvings; halving++)
        {
            var middle = (low + high) / 2;
            (low, high) = isStill(middle) ? (middle, high) : (low, middle);
        }
        return low;
    }

    /// <summary>A team of certain heroes by their slots.</summary>
    public static JsonValue Make(Turn turn, int seed, Strength strength, IEnumerable<(int Slot, int Hero)> heroes)
    {
        var (age, id, (luck, twin)) = (Age.At(strength.Day), $"{IdPrefix}{seed}", LuckAfterTheTwin(turn, seed));
        var fighters = heroes.Select(hero => age.Hero(turn.Tables, hero.Hero, hero.Slot, id)).ToList();
        var team = new JsonValue
        {
            ["level"] = age.Level,
            ["iconFrame"] = KnapsackType.StartIconFrame,
            ["teamHeros"] = JsonValue.Array(fighters),
        };
        age.AddLord(turn.Tables, team, twin);
        team["battleSword"] = LineUps.Power(fighters.Select(CampTeams.PowerOf), CampTeams.PowerOf(team["mainHero"]));
        CampTeams.Strengthen(team, strength.Factor);
        Sign(team, id, JsonValue.Text(NameOf(turn, luck)), IconOf(turn, fighters[luck.Next(fighters.Count)].GetInt("heroId")));
        return team;
    }

    /// <summary>A seed decides first which of the twins leads the team, and then everything else.</summary>
    private static (Random Luck, PlayerMainHeroEntity Twin) LuckAfterTheTwin(Turn turn, int seed)
    {
        var (luck, lords) = (new Random(seed), turn.Tables.Load<GameConfigMainHero>().Root);
        return (luck, lords[luck.Next(lords.Count)]);
    }

    private static void Sign(JsonValue team, string id, JsonValue name, JsonValue icon)
    {
        (team["id"], team["name"], team["icon"]) = (id, name.DeepCopy(), icon.DeepCopy());
        foreach (var hero in team["teamHeros"])
            hero["gpId"] = id;
    }

    private static int IconOf(Turn turn, int hero) =>
        turn.Tables.Lookup<Rows>().Icons.Values.FirstOrDefault(icon => icon.UnlockValue == hero)?.Icon ?? 0;

    private static string NameOf(Turn turn, Random luck)
    {
        var texts = turn.Tables.Lookup<Texts>();
        return Piece(FirstNames) + Piece(LastNames + luck.Next(2));

        string Piece(int type)
        {
            var pieces = texts.Like($"random_name_{type}_");
            return pieces[luck.Next(pieces.Count)];
        }
    }
}
