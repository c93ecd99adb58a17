namespace Sixways.LocalServer;

/// <summary>
/// One of the sixty others: who they are and how they talk. Their level, power, heroes and gear are those of a player, under the same id:
/// <c>turn.Find(person.Id)</c>.
/// </summary>
public sealed class Person(Sheet line)
{
    private readonly (int From, int To)[] hours =
        [.. line["hours"].Split(' ').Select(span => span.Split('-')).Select(span => (int.Parse(span[0]), int.Parse(span[1])))];

    /// <summary>From 1, the weakest, to 60.</summary>
    public int Place { get; } = line.Int("place");

    public string Id => $"{Cast.IdPrefix}{Place:0000}";

    public string Name { get; } = line["name"];

    /// <summary>Their guild's id in the sheet of guilds; empty for those who are in none.</summary>
    public string Guild { get; } = line["guild"];

    /// <summary>How many conversations they begin on a day, about.</summary>
    public int Talks { get; } = line.Int("talks");

    /// <summary>Minutes until they take a friend request.</summary>
    public int Accepts { get; } = line.Int("accepts");

    /// <summary>On how many of ten days they send their friends stamina.</summary>
    public int Gifts { get; } = line.Int("gifts");

    /// <summary>The face of the chat with which they end a line now and then.</summary>
    public int Face { get; } = line.Int("face");

    /// <summary>The hero whom they had first, and whose portrait they wear.</summary>
    public int Hero { get; } = line.Int("hero");

    /// <summary>How they open a private talk.</summary>
    public string Hello { get; } = line["hello"];

    /// <summary>What they say to whatever nobody has a better answer to.</summary>
    public string[] Answers { get; } = line.Texts("answers");

    /// <summary>Whether they play at this hour of the day.</summary>
    public bool IsHereAt(int hour) => hours.Any(span => hour >= span.From && hour < span.To);

    /// <summary>Whether they are online at this moment.</summary>
    public bool IsHere(Turn turn) => NextHere(turn) == turn.Now;

    /// <summary>The server second at which they are here next: now, or when their hours begin.</summary>
    public long NextHere(Turn turn)
    {
        var today = turn.StartOfDay(turn.Now);
        return hours
            .SelectMany(span => new[] { (today, span), (today + Days.Day, span) })
            .Where(time => turn.Now < time.Item1 + time.span.To * Days.Hour)
            .Min(time => Math.Max(turn.Now, time.Item1 + time.span.From * Days.Hour));
    }

    /// <summary>The server second at which they were here last.</summary>
    public long LastHere(Turn turn)
    {
        var today = turn.StartOfDay(turn.Now);
        return hours
            .SelectMany(span => new[] { (today, span), (today - Days.Day, span) })
            .Where(time => turn.Now >= time.Item1 + time.span.From * Days.Hour)
            .Max(time => Math.Min(turn.Now, time.Item1 + time.span.To * Days.Hour));
    }
}

/// <summary>The sixty others whom arena, guilds, friends, teams and chat share.</summary>
public static class People
{
    /// <summary>Weakest first, as in <see cref="Turn.Cast"/>.</summary>
    public static IReadOnlyList<Person> All { get; } = [.. Sheet.Lines("people").Select(line => new Person(line))];

    private static readonly Dictionary<string, Person> byId = All.ToDictionary(person => person.Id);

    public static Person? Find(string id) => byId.GetValueOrDefault(id);

    public static IEnumerable<Person> Here(Turn turn) => All.Where(person => person.IsHere(turn));
}
