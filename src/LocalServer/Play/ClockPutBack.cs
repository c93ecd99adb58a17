namespace Sixways.LocalServer;

/// <summary>
/// The machine's clock has been put back by so many seconds: it had been fast, or it is slow now. All moments of the player's sections have
/// been moved already, but for those that <see cref="Section.Expires"/>.
/// </summary>
/// <param name="LeaptTo">
/// The first moment that the fast clock has shown, where it had leapt over the present one; else 0. Whatever ends before it was begun by
/// the right clock, and ends when it would have.
/// </param>
internal sealed record ClockPutBack(long By, long LeaptTo = 0)
{
    /// <summary>A clock that is corrected by less than this has not been wrong.</summary>
    public const int Least = Days.Hour / 2;

    /// <summary>What lies further ahead than this is nothing that anybody waits for.</summary>
    private const int LongestWait = 40 * Days.Day;

    /// <summary>
    /// What moments are called besides those that end in "Time" or "At", and what lists and dictionaries of them are called. Nothing else
    /// is moved, however much it looks like a moment: a seed, a score, an amount.
    /// </summary>
    private static readonly HashSet<string> Names =
    [
        "at", "begun", "came", "deadline", "end", "hour", "last", "lastSeen", "onlineCountedUntil", "seen", "settled",
        "since", "societyWarFought",
        "teamArenaWeek", "time", "timeFlag", "until",
        "applicants", "autoRecoverProp", "chatSaid", "conversations", "guilds", "invited", "remarked", "takers",
    ];

    /// <summary>
    /// Whatever was to come after a while still comes after that while, and what has just happened has happened now. Otherwise a rest of an
    /// hour would last until the wrong date comes round.
    /// </summary>
    /// <param name="name">What the value is called: the key of a section or of a shared object.</param>
    public JsonValue Move(string name, JsonValue value, long now) => Move(value, now, IsMoment(name));

    private static bool IsMoment(string name) =>
        Names.Contains(name) || name.EndsWith("Time", StringComparison.Ordinal) || name.EndsWith("At", StringComparison.Ordinal);

    private JsonValue Move(JsonValue value, long now, bool isMoment)
    {
        if (value.Kind == JsonKind.Integer)
            return isMoment ? Move(value, now) : value;
        foreach (var (key, member) in value.Members.ToList())
        {
            if (Move(member, now, isMoment || IsMoment(key)) is var moved && !ReferenceEquals(moved, member))
                value[key] = moved;
        }
        for (var index = 0; value.IsArray() && index < value.GetLength(); index++)
        {
            if (Move(value[index], now, isMoment) is var moved && !ReferenceEquals(moved, value[index]))
                value[index] = moved;
        }
        return value;
    }

    /// <summary>The chat counts in milliseconds.</summary>
    private JsonValue Move(JsonValue value, long now)
    {
        var unit = value.GetLong() / 100 > now ? 1000 : 1;
        var moment = value.GetLong() / unit;
        return moment > now && moment >= LeaptTo && moment < now + By + LongestWait ? Math.Max(now, moment - By) * unit : value;
    }
}
