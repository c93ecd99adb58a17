namespace Sixways.LocalServer;

/// <summary>One of those who come to the world boss: somebody of the sixty, or a lord of the arena's ladder.</summary>
public sealed record BossFighter(string Id, string Name, int Rank);

/// <param name="Fighter">The place in <see cref="WorldBossCrowd.Fighters"/>.</param>
public readonly record struct Blow(long At, int Fighter, long Damage);

/// <summary>
/// The three hundred who fight the world boss on one day, blow by blow. All of it follows from the day, so nothing is stored and a server
/// that was off knows what has happened.
/// </summary>
public sealed class WorldBossCrowd
{
    private const int Lords = 240, FightsADay = 3, BlowsOfAFight = 20, BetweenBlows = 5;

    /// <summary>The higher, the more of the crowd comes from the top of the ladder.</summary>
    private const double Bent = 1.6;

    /// <summary>Today's, and in the morning that of the day before.</summary>
    private const int Kept = 2;

    private static readonly Lock gate = new();
    private static readonly Dictionary<(PackagedTables Tables, long Midnight, int Day), WorldBossCrowd> known = [];

    private readonly ServerCalendar calendar;
    private readonly int day;

    private WorldBossCrowd(Turn turn, ServerCalendar calendar, int day)
    {
        (this.calendar, this.day) = (calendar, day);
        var ranks = Enumerable.Range(0, Lords).Select(place => 1 + (int)(Ladder.Lords * Math.Pow((double)place / Lords, Bent)));
        var cast = People.All.Select(person => Opponents.PlaceOf(person.Id));
        Fighters = [.. ranks.Concat(cast).Distinct()
            .Select(rank => new BossFighter(Opponents.IdAt(rank), Opponents.NameAt(turn, rank), rank))];
        Blows = [.. Fighters.SelectMany((fighter, place) => BlowsOf(turn, fighter, place)).OrderBy(blow => blow.At)];
    }

    public IReadOnlyList<BossFighter> Fighters { get; }

    /// <summary>Those of the whole day, in their order.</summary>
    public List<Blow> Blows { get; }

    /// <param name="day">The day's number.</param>
    public static WorldBossCrowd Of(Turn turn, int day)
    {
        var key = (turn.Tables, Midnight: turn.Dates.StartOf(day), day);
        lock (gate)
        {
            if (known.TryGetValue(key, out var crowd))
                return crowd;
            if (known.Count >= Kept)
                known.Clear();
            return known[key] = new(turn, new(key.Midnight, turn.Zone), day);
        }
    }

    /// <summary>That of the world boss who comes on this weekday.</summary>
    public static double RatioOn(Turn turn, int weekday) => turn.Tables.Lookup<BossRows>().World[(weekday, 1)].CrowdRatio;

    /// <summary>The blows after one moment, up to and with another.</summary>
    public IEnumerable<Blow> Between(long after, long until) =>
        Blows.Skip(CountUntil(after)).TakeWhile(blow => blow.At <= until);

    public int FightsUntil(long moment) => CountUntil(moment) / BlowsOfAFight;

    private int CountUntil(long moment)
    {
        var (low, high) = (0, Blows.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = Blows[middle].At <= moment ? (middle + 1, high) : (low, middle);
        }
        return low;
    }

    private IEnumerable<Blow> BlowsOf(Turn turn, BossFighter fighter, int place)
    {
        var luck = new Random(HashCode(place));
        var person = People.Find(fighter.Id);
        var hours = turn.Tables.Settings.worldBossOpenTime.Where(hour => person?.IsHereAt(hour[0]) != false)
            .Select(hour => (Start: calendar.StartToday(hour), End: calendar.EndToday(hour))).ToArray();
        if (hours.Length == 0)
            yield break;
        var strength = Strength.Of(Math.Max(0, day), "arena", fighter.Rank);
        var damage = BossDamage.Of(strength, RatioOn(turn, calendar.Weekday), BossDamage.ToWorldBoss) / BlowsOfAFight;
        var begins = Enumerable.Range(0, FightsADay).Select(_ => hours[luck.Next(hours.Length)])
            .Select(hour => luck.NextInt64(hour.Start, hour.End - BlowsOfAFight * BetweenBlows)).Order().ToList();
        var rested = 0L;
        foreach (var begin in begins)
        {
            var at = Math.Max(begin, rested);
            for (var blow = 0; blow < BlowsOfAFight; blow++)
            {
                at += BetweenBlows + luck.Next(-2, 3);
                if (hours.Any(hour => at >= hour.Start && at < hour.End))
                    yield return new(at, place, (long)(damage * (.6 + .8 * luck.NextDouble())));
            }
            rested = at + turn.Tables.Settings.worldBossFightCoolingTime;
        }
    }

    private int HashCode(int place) => (int)((calendar.Today / Days.Day * 1000 + place) % int.MaxValue);
}
