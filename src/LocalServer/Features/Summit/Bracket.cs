namespace Sixways.LocalServer;

/// <summary>
/// One of the two brackets of the knockout. It has 32 lords in four groups, and a match for each pair that has met so far or is to meet
/// next: {"teamId", "step", "group", "attack", "defend", "isWin" (below 0 until it is fought), "logId"}.
/// </summary>
public sealed record Bracket(Turn Turn, string Name)
{
    public const int Size = 32;

    private const int Groups = 4, Finals = 4;

    /// <summary>Who meets whom in a group of eight, by their order: the best two can only meet at its end.</summary>
    private static readonly int[] FirstPairs = [0, 7, 3, 4, 2, 5, 1, 6];

    public static string[] Names { get; } = ["king", "master"];

    /// <summary>By id, with the members by which lists show them.</summary>
    public JsonValue Lords => State.EnsureObject("lords");

    public JsonValue Matches => State.EnsureArray("matches");

    private JsonValue State => Turn.Shared($"summit-{Name}");

    public static IEnumerable<Bracket> All(Turn turn) => Names.Select(name => new Bracket(turn, name));

    /// <summary>The bracket in which a player fights this season; null for most.</summary>
    public static Bracket? Of(Player player) => SummitSeason.StepOf(player.Turn) > PeakGameState.ScoreGame
        ? All(player.Turn).FirstOrDefault(bracket => bracket.Lords.HasKey(player.Id))
        : null;

    public static Bracket Find(Turn turn, Arguments args)
    {
        Refusal.Unless(SummitSeason.StepOf(turn) > PeakGameState.ScoreGame && Names.Contains(args.Text("groupName")), Refused.BadArguments);
        return new(turn, args.Text("groupName"));
    }

    public JsonValue Match(int id) => Matches.Find("teamId", id) ?? throw new Refusal(Refused.BadArguments);

    public IEnumerable<JsonValue> MatchesOf(PeakGameState step) => Matches.Where(match => match.GetInt("step") == (int)step);

    /// <summary>The match that a player has to fight next.</summary>
    public JsonValue? NextOf(string id) => Matches.FirstOrDefault(match => match.GetInt("isWin") < 0 && HasSide(match, id));

    /// <summary>The match that a player has to fight next, or else the one that he has fought in this step.</summary>
    public JsonValue? PresentOf(string id) =>
        NextOf(id) ?? MatchesOf(SummitSeason.StepOf(Turn)).FirstOrDefault(match => HasSide(match, id));

    public static bool HasSide(JsonValue match, string id) => match.GetString("attack") == id || match.GetString("defend") == id;

    /// <summary>The rank at the end: from 1 to 32.</summary>
    public int RankOf(string id)
    {
        var last = Matches.Last(match => HasSide(match, id));
        var hasWon = Winner(last) == id;
        return (PeakGameState)last.GetInt("step") switch
        {
            PeakGameState.OutGameChampion => hasWon ? 1 : 2,
            PeakGameState.OutGameThird => hasWon ? 3 : 4,
            PeakGameState.OutGame8TO4 => 8,
            PeakGameState.OutGame16TO8 => 16,
            _ => Size,
        };
    }

    /// <param name="ids">The best first.</param>
    internal void Draw(IReadOnlyList<string> ids)
    {
        State.Clear();
        foreach (var id in ids)
            Lords[id] = ScoreBoard.Line(Turn, id);
        for (var group = 0; group < Groups; group++)
        {
            // The best four come into different groups, the next four in the opposite order, and so on.
            var members = ids.Chunk(Groups).Select((rank, number) => rank[number % 2 == 0 ? group : Groups - 1 - group]).ToList();
            var pairs = FirstPairs.Select(place => members[place]).ToList();
            Pair(PeakGameState.OutGame32To16FirstDay, group, pairs.Take(Groups));
            Pair(PeakGameState.OutGame32To16SecondDay, group, pairs.Skip(Groups));
        }
    }

    /// <summary>Lets those who have won so far meet each other.</summary>
    internal void Pair(PeakGameState step)
    {
        switch (step)
        {
            case PeakGameState.OutGame16TO8 or PeakGameState.OutGame8TO4:
                for (var group = 0; group < Groups; group++)
                    Pair(step, group, Survivors(group));
                break;
            case PeakGameState.OutGame4To2:
                Pair(step, Finals, new[] { 0, 2, 1, 3 }.SelectMany(Survivors));
                break;
            case PeakGameState.OutGameThird:
                Pair(step, Finals, MatchesOf(PeakGameState.OutGame4To2).Select(Loser));
                // The final is a day later, but whoever is in it wants to prepare.
                Pair(PeakGameState.OutGameChampion, Finals, MatchesOf(PeakGameState.OutGame4To2).Select(Winner));
                break;
        }
    }

    internal static string Winner(JsonValue match) => match.GetString(match.GetInt("isWin") == 1 ? "attack" : "defend");

    private static string Loser(JsonValue match) => match.GetString(match.GetInt("isWin") == 1 ? "defend" : "attack");

    /// <summary>Those of a group whose last match was a victory, in the order of their places.</summary>
    private IEnumerable<string> Survivors(int group)
    {
        var matches = Matches.Where(match => match.GetInt("group") == group).ToList();
        return matches.Where(match => matches.FindLast(other => HasSide(other, Winner(match))) == match).Select(Winner).ToList();
    }

    private void Pair(PeakGameState step, int group, IEnumerable<string> lords)
    {
        foreach (var pair in lords.ToList().Chunk(2))
        {
            Matches.Add(new JsonValue
            {
                ["teamId"] = Matches.GetLength() + 1, ["step"] = (int)step, ["group"] = group,
                ["attack"] = pair[0], ["defend"] = pair[1], ["isWin"] = -1, ["logId"] = 0,
            });
        }
    }
}
