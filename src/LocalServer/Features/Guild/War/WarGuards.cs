namespace Sixways.LocalServer;

/// <summary>
/// Who stands at the points of the war: members of the guild that holds one, and the point's own watch where too few of them have come.
/// What is kept of them is what the map shows; their teams are made when somebody attacks.
/// </summary>
public static class WarGuards
{
    // Where on the ladder the fighters of the others' guilds stand, and the watches, point by point: so everybody finds one to win and one
    // to long for.
    private static readonly int[] firstRanks = [1500, 1350, 1200, 1050, 900, 750, 650, 600, 550, 500, 720];
    private const int BetweenFighters = 40, BetweenGuilds = 40;

    /// <summary>Whoever attacks brings better people: their ranks in hundredths of the guards'.</summary>
    private const int RankOfAttackers = 60;

    /// <summary>Nobody fights better here than who holds this rank: the best save themselves for the arena, on either side.</summary>
    private const int BestFighter = 400;

    /// <summary>The watch alone, for a point that nobody holds.</summary>
    public static JsonValue Watch(Turn turn, SocietyWarPointEntity row) => Fill(turn, row, []);

    /// <summary>Those who stay when a guild has taken a point. Players choose themselves where they stand.</summary>
    public static JsonValue For(Turn turn, Guild guild, SocietyWarPointEntity row) =>
        Fill(turn, row, guild.IsOfTheCast ? Fighters(turn, guild, row).Select(rank => OfTheLadder(turn, rank)) : []);

    /// <summary>The teams with which a guild of the others comes to attack a point.</summary>
    public static List<JsonValue> Attackers(Turn turn, Guild guild, SocietyWarPointEntity row) =>
        [.. Fighters(turn, guild, row, RankOfAttackers).Select(rank => Opponents.OnLadder(turn, rank, BestFighter))];

    public static List<JsonValue> Teams(Turn turn, SocietyWarPointEntity row, JsonValue guards) => [.. guards.Select(guard =>
    {
        if (guard.GetInt("rank") == 0)
            return TeamOf(turn.Find(guard.GetString("gpId"))!, defends: true);
        var team = Opponents.OnLadder(turn, guard.GetInt("rank"), BestFighter);
        if (guard.GetInt("isNpc") == 1)
            team["name"] = JsonValue.Text(turn.Tables.Lookup<Texts>()[row.Name]);
        return team;
    })];

    /// <summary>
    /// With whom somebody comes to the war. The computer's players fight as they do in the arena, but for the best: nobody wins a war who
    /// only knows the right people.
    /// </summary>
    public static JsonValue TeamOf(Player player, bool defends = false)
    {
        var team = player.IsOfTheCast
            ? Opponents.OnLadder(player.Turn, Opponents.PlaceOf(player.Id), BestFighter)
            : CampTeams.Of(player, PvpPlayId.SocietyWar, defends)[0];
        CampTeams.ShareOneRoad(team);
        return team;
    }

    public static long PowerOf(Player player) => TeamOf(player).GetLong("battleSword");

    /// <summary>How the room's team compares with those who stand at its point.</summary>
    internal static void TellPower(TeamRoom room, JsonValue told)
    {
        foreach (var member in told["members"])
            member["battleSword"] = PowerOf(room.Captain.Turn.Find(member.GetString("gpId"))!);
        told["attackBattleSword"] = told["members"].Sum(member => member.GetLong("battleSword"));
        told["defendBattleSword"] = new GuildWar(room.Captain.Turn).GuardsAt(room.WarPoint)
            .Sum(guard => guard.GetLong("battleSword"));
    }

    /// <summary>Somebody comes to defend a point, and one of the watch may sit down.</summary>
    public static void Come(GuildWar war, Player player, int point)
    {
        var (row, guards) = (war.Row(point), war.GuardsAt(point));
        var people = guards.Where(IsPerson).ToList();
        Refusal.If(people.Count >= MostOf(player.Turn), Refused.NoRoomLeft);
        people.Add(new JsonValue
        {
            ["gpId"] = player.Id, ["icon"] = player[Profile.Icon], ["iconFrame"] = player[Profile.Frame],
            ["battleSword"] = PowerOf(player), ["rank"] = 0,
        });
        war.Point(point)["guards"] = Fill(player.Turn, row, people);
    }

    public static void Go(GuildWar war, Player player, int point)
    {
        var people = war.GuardsAt(point).Where(guard => IsPerson(guard) && guard.GetString("gpId") != player.Id);
        war.Point(point)["guards"] = Fill(player.Turn, war.Row(point), people);
    }

    /// <summary>The point at which a member stands; 0 for none.</summary>
    public static int PostOf(GuildWar war, string player) =>
        war.Rows.FirstOrDefault(row => war.GuardsAt(row.Id).Any(guard => guard.GetString("gpId") == player))?.Id ?? 0;

    internal static bool IsPerson(JsonValue guard) => guard.GetInt("isNpc") == 0;

    /// <summary>How many guards a point takes, and fighters a room.</summary>
    internal static int MostOf(Turn turn) =>
        turn.Tables.Load<GameConfigBattleTotalFunction>().Root.First(row => row.Id == PvpPlayId.SocietyWar).MaxPlayer;

    private static int SizeOf(SocietyWarPointEntity row) => row.Level + 2;

    private static JsonValue Fill(Turn turn, SocietyWarPointEntity row, IEnumerable<JsonValue> people)
    {
        var guards = people.Select(guard => guard.DeepCopy()).ToList();
        while (guards.Count < SizeOf(row))
        {
            var rank = firstRanks.AtOrLast(row.Id - 1) + guards.Count * BetweenFighters;
            guards.Add(OfTheLadder(turn, rank).Add("isNpc", 1));
        }
        return JsonValue.Array(guards);
    }

    private static JsonValue OfTheLadder(Turn turn, int rank)
    {
        var team = Opponents.OnLadder(turn, rank, BestFighter);
        // Neither the lord nor a sixth hero fights here.
        CampTeams.ShareOneRoad(team);
        return new()
        {
            ["gpId"] = team["id"], ["icon"] = team["icon"], ["iconFrame"] = team["iconFrame"],
            ["battleSword"] = team["battleSword"], ["rank"] = rank,
        };
    }

    /// <summary>
    /// The ranks of a guild's fighters for a point, as many as stand there: lords of the ladder, led by the member who is most like them.
    /// </summary>
    private static IEnumerable<int> Fighters(Turn turn, Guild guild, SocietyWarPointEntity row, int inAHundred = 100)
    {
        var first = firstRanks.AtOrLast(row.Id - 1) * inAHundred / 100
            + BetweenGuilds * Guild.All(turn).ToList().FindIndex(other => other.Id == guild.Id);
        var leader = guild.Members.GetKeys().Select(Opponents.PlaceOf).Where(rank => rank > 0)
            .OrderBy(rank => Math.Abs(rank - first)).Skip(row.Id % 2).Take(1);
        return leader.Concat(Enumerable.Range(0, SizeOf(row)).Select(number => first + number * BetweenFighters)).Take(SizeOf(row));
    }
}
