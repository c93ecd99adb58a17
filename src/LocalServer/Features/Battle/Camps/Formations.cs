namespace Sixways.LocalServer;

/// <summary>A player saves a line-up. Whoever hears it may refuse.</summary>
public sealed record SavingLineUp(int Play);

/// <summary>
/// The line-ups that players save for the plays in which camps fight: for each play one to attack with and one to defend with. A line-up
/// has a hero or 0 for each pit; pits 1 to 5 lie on the first road, and so on.
/// </summary>
public static class Formations
{
    public static readonly Section Saved = new("battleFormationInfo", "[]");

    /// <summary>The player has chosen no defenders: they are the attackers.</summary>
    private const string GoesAlong = "goesAlong";

    private const int Pits = PvpBattleCampPlayerInfo.SlotsOnARoad * PvpBattleCampPlayerInfo.Roads;

    /// <summary>The plays whose line-up is cut into teams that fight one after another.</summary>
    private static readonly int[] SplitPlays = [PvpPlayId.ScoreArena, PvpPlayId.PeakGame, PvpPlayId.OutGame, PvpPlayId.CampTrial];

    /// <summary>
    /// The teams of a player, each with its heroes by slots. Who has saved no line-up, such as the computer's players, comes with the
    /// strongest heroes; where a player has none to defend with, the attackers defend.
    /// </summary>
    public static List<OrderedDictionary<int, int>> Teams(Player player, int play, bool defends = false)
    {
        var row = player.Tables.Lookup<PvpTables>().Plays[play];
        var saved = Find(player, play, defends) ?? Find(player, play, defends: false);
        var pits = saved is null ? Quick(player, row) : [.. saved["formation"].Select(hero => hero.GetInt())];
        // Attributes may have changed, and so may the roster.
        var placed = pits.Index().Where(pit => Roster.Find(player, pit.Item) != null).ToList();
        if (!SplitPlays.Contains(play))
            return [new(placed.Select(pit => KeyValuePair.Create(pit.Index, pit.Item)))];
        var size = row.MaxHeroNum / row.MaxTeamNum;
        return [.. Enumerable.Range(0, row.MaxTeamNum)
            .Select(team => placed.Where(pit => pit.Index / size == team))
            .Select(team => new OrderedDictionary<int, int>(team.Select(pit => KeyValuePair.Create(pit.Index % size, pit.Item))))
            .Where(team => team.Count > 0)];
    }

    /// <summary>
    /// Somebody who comes to a play for the first time finds the strongest heroes in their places, on both sides.
    /// </summary>
    internal static void Begin(Player player, int play)
    {
        var row = player.Tables.Lookup<PvpTables>().Plays[play];
        foreach (var defends in new[] { false, true }.Where(defends => Find(player, play, defends) is null))
            Keep(player, play, defends, Quick(player, row), hidden: -1, goesAlong: defends);
    }

    /// <summary>In place of the line-up that the play had on this side.</summary>
    private static void Keep(Player player, int play, bool defends, IEnumerable<int> pits, int hidden, bool goesAlong = false)
    {
        player[Saved].RemoveAll(saved => saved.GetInt("playId") == play && saved.GetInt("camp") == (defends ? 1 : 0));
        player[Saved].Add(new JsonValue
        {
            ["playId"] = play, ["camp"] = defends ? 1 : 0, ["formation"] = JsonValue.Array(pits),
            ["hideIndex"] = hidden, [GoesAlong] = goesAlong,
        });
    }

    private static JsonValue? Find(Player player, int play, bool defends) =>
        player[Saved].FirstOrDefault(saved => saved.GetInt("playId") == play && saved.GetInt("camp") == (defends ? 1 : 0));

    /// <summary>Warriors, then those who dodge, shoot and cast.</summary>
    internal static IEnumerable<int> FrontFirst(PackagedTables tables, IEnumerable<int> heroes) =>
        heroes.OrderBy(hero => tables.Lookup<PvpTables>().HeroTypeOf(tables.Lookup<HeroGrowth>().Heroes[hero].ModelId));

    /// <summary>
    /// The strongest heroes on the pits that the play names first. In each team warriors stand in front, and mages behind.
    /// </summary>
    private static int[] Quick(Player player, PvpBattleFunctionEntity row)
    {
        var pits = new int[Pits];
        var strongest = player[Roster.Heroes].OrderByDescending(hero => hero.GetLong("battleSword")).Take(row.MaxHeroNum);
        var placed = strongest.Select(hero => hero.GetInt("heroId")).Chunk(row.MaxHeroNum / row.MaxTeamNum)
            .SelectMany(team => FrontFirst(player.Tables, team));
        foreach (var (pit, hero) in row.BattleLineupArray.Zip(placed))
            pits[pit - 1] = hero;
        return pits;
    }

    [Command(NetProtocol.TEAM_EMBATTLE_SAVE)]
    private static void Save(Player player, Arguments args)
    {
        var row = player.Tables.Lookup<PvpTables>().Plays.GetValueOrDefault(args.Int("playId")) ?? throw new Refusal(Refused.BadArguments);
        var (pits, defends) = (args.Ints("formation"), args.Flag("camp"));
        var heroes = pits.Where(hero => hero != 0).ToList();
        Refusal.If(heroes.Count == 0 || heroes.Count > row.MaxHeroNum || heroes.Distinct().Count() < heroes.Count, Refused.BadArguments);
        Refusal.Unless(pits.Index().All(pit => pit.Item == 0 || row.BattleLineupArray.Contains(pit.Index + 1)), Refused.BadArguments);
        heroes.ForEach(hero => Roster.Owned(player, hero));
        player.Raise(new SavingLineUp(row.Id));
        var hidden = args.Int("hideIndex", -1, Math.Max(1, row.MaxTeamNum) - 1);

        Keep(player, row.Id, defends, pits, hidden);
        if (!defends && Find(player, row.Id, defends: true) is { } defenders && defenders[GoesAlong].GetBoolean())
            Keep(player, row.Id, defends: true, pits, hidden, goesAlong: true);
        // The formation screen waits for the line-up, even when it is the same again.
        player.Resend(Saved);
    }
}
