namespace Sixways.LocalServer;

/// <summary>What the tower battles of all modes share: the saved line-up, the start, and the end, which counts once.</summary>
public static class TowerBattles
{
    private const double HealthForThreeStars = 0.9, HealthForTwoStars = 0.5;

    /// <summary>
    /// The strongest teams do three times their attack in a second of battle, see <c>scripts/balance modes wildboss payer</c>.
    /// </summary>
    private const int MostAttacksASecond = 10;

    /// <summary>Battles run at double speed at most. A clock that is set right meanwhile makes one look as if it had only begun.</summary>
    private const int FastestSpeed = 2, SecondsAtLeast = 100, LongestBattle = 900;

    // Hero ids by base, 0 for an empty one, under the name of each mode.
    private static readonly Section LineUps = new("towerLineUps", "{}") { Notify = Notify.Private };
    private static readonly Section Running = new("towerBattle", "{}") { Notify = Notify.Private };

    /// <param name="mayFight">Says of an owned hero whether the mode allows it; null allows all.</param>
    public static void SaveLineUp(Player player, string mode, List<int> team, int bases, Func<int, bool>? mayFight = null)
    {
        var heroes = team.Where(hero => hero != 0).ToList();
        Refusal.If(team.Count > bases || heroes.Distinct().Count() < heroes.Count, Refused.BadArguments);
        Refusal.Unless(heroes.All(hero => MayFight(player, hero, mayFight)), Refused.NotOwned);
        player[LineUps][mode] = JsonValue.Array(team);
    }

    /// <summary>As saved, without heroes that may no longer fight.</summary>
    public static List<int> LineUp(Player player, string mode, int bases, Func<int, bool>? mayFight = null) =>
        [.. Enumerable.Range(0, bases).Select(place => player[LineUps][mode].ElementAtOrDefault(place)?.GetInt() ?? 0)
            .Select(hero => MayFight(player, hero, mayFight) ? hero : 0)];

    /// <summary>Begins a battle in place of any other, and tells the client its id and how strong everybody is.</summary>
    /// <param name="battle">The mode and its row, by which the end must name it.</param>
    /// <param name="helper">Somebody else's hero, who fights too, and may do so alone.</param>
    public static void Begin(Player player, string battle, IEnumerable<int> team, JsonValue? helper = null)
    {
        var heroes = team.Where(hero => hero != 0).Select(hero => Roster.Owned(player, hero).DeepCopy()).ToList();
        Refusal.If(heroes.Count == 0 && helper == null, Refused.BadArguments);
        var battleId = Mark(player, battle);
        player[Running]["attack"] = heroes.Append(player[Lord.Record]).Append(helper)
            .Sum(fighter => Attribute(fighter, AttributeType.Attack));
        var side = new JsonValue { ["teamHeros"] = JsonValue.Array(heroes), ["mainHero"] = player[Lord.Record].DeepCopy() };
        // With an "id" the client would take this for a battle between players.
        player.Tell(NetCall.ON_LOAD_PVP_BATTLE_INFO, new JsonValue
        {
            ["battleId"] = battleId,
            ["attack"] = new JsonValue { ["playerList"] = JsonValue.Array(side) },
        });
    }

    /// <summary>Begins a battle of which the client needs to hear nothing. Returns its id.</summary>
    public static string Mark(Player player, string battle)
    {
        var battleId = Guid.NewGuid().ToString("N");
        player[Running] = new JsonValue { ["battleId"] = battleId, ["battle"] = JsonValue.Text(battle), ["begun"] = player.Now };
        return battleId;
    }

    public static bool IsRunning(Player player, string battle) => player[Running].GetString("battle") == battle;

    public static bool IsRunning(Player player, string battle, string battleId) =>
        IsRunning(player, battle) && player[Running].GetString("battleId") == battleId;

    /// <summary>Whether the battle has begun on the day before this one, and may still go on.</summary>
    public static bool IsOvertaken(Player player, string battle) =>
        IsRunning(player, battle) && player.Turn.Dates.DayOf(player[Running].GetLong("begun")) == player.Turn.Today - 1;

    /// <summary>
    /// Ends the battle that was begun last. Any other is refused, and so is a second end. What the command does from here on counts for the
    /// day on which the battle began.
    /// </summary>
    public static void End(Player player, Arguments args, string battle)
    {
        var running = player[Running];
        Refusal.Unless(IsRunning(player, battle), Refused.BadArguments);
        Refusal.If(args.Has("battleId") && args.Text("battleId") != running.GetString("battleId"), Refused.BadArguments);
        player[Running] = JsonValue.Object();
        player.CountFor(running.GetLong("begun"));
    }

    /// <summary>
    /// More than this the team of the running battle cannot have done to a boss by now. The client reports the damage, and a forged report
    /// must neither fell everybody's boss at once nor lead a ranking.
    /// </summary>
    public static long MostDamage(Player player)
    {
        var seconds = Math.Clamp((player.Now - player[Running].GetLong("begun")) * FastestSpeed, SecondsAtLeast, LongestBattle);
        return TeamAttack(player) * MostAttacksASecond * seconds;
    }

    /// <summary>Of all who fight in the running battle, the lord among them.</summary>
    public static long TeamAttack(Player player) => player[Running].GetLong("attack");

    /// <summary>As in the story: nine tenths of the lord's health are three stars, half of it two.</summary>
    /// <param name="lordHealth">A factor on the lord's health in this mode.</param>
    public static int StarsFor(Player player, double remainHp, double lordHealth = 1) => (remainHp / LordHealth(player) / lordHealth) switch
    {
        >= HealthForThreeStars => 3,
        >= HealthForTwoStars => 2,
        > 0 => 1,
        _ => 0,
    };

    public static double LordHealth(Player player) => Attribute(player[Lord.Record], AttributeType.TowerHp);

    private static long Attribute(JsonValue? fighter, AttributeType attribute) =>
        fighter?["battleProp"].Find("attr", (int)attribute).GetLong("value") ?? 0;

    private static bool MayFight(Player player, int hero, Func<int, bool>? mayFight) =>
        Roster.Find(player, hero) != null && mayFight?.Invoke(hero) != false;
}
