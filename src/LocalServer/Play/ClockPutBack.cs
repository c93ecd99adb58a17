namespace Sixways.LocalServer;

/// <summary>
/// The machine's clock has been put back by so many seconds: it had been fast, or it is slow now. All moments of the player's sections have been
/// moved already, but for those that <see cref="Section.Expires"/>.
/// </summary>
internal sealed record ClockPutBack(long By)
{
    /// <summary>A clock that is corrected by less than this has not been wrong.</summary>
    public const int Least = Days.Hour / 2;

    /// <summary>What lies further ahead than this is nothing that anybody waits for.</summary>
    private const int LongestWait = 40 * Days.Day;

    /// <summary>
    /// Whatever was to come after a while still comes after that while, and what has just happened has happened now. Otherwise a rest of an hour
    /// would last until the wrong date comes round.
    /// </summary>
    public JsonValue Move(JsonValue value, long now)
    {
        if (value.Kind == JsonKind.Integer && value.GetLong() is var moment && moment > now && moment < now + By + LongestWait)
            return Math.Max(now, moment - By);
        foreach (var (key, member) in value.Members.ToList())
        {
            if (Move(member, now) is var moved && !ReferenceEquals(moved, member))
                value[key] = moved;
        }
        for (var index = 0; value.IsArray() && index < value.GetLength(); index++)
        {
            if (Move(value[index], now) is var moved && !ReferenceEquals(moved, value[index]))
                value[index] = moved;
        }
        return value;
    }
}
