namespace Sixways.LocalServer;

/// <summary>
/// Whatever grows with time grows once for each hour. What a clock that was ahead has let somebody take too early is told here; when the
/// clock is right again, that growth rests until it would have come.
/// </summary>
internal static class EarlyGrowth
{
    private const int Kept = 30;

    /// <summary>When the player was away, from and until: a clock that is put ahead looks like that.</summary>
    private static readonly Section Absences = new("absences", "[]") { Notify = Notify.Private, Expires = true };

    /// <summary>By the name of what grows: since when it had grown, when that was taken, and for how many seconds it was.</summary>
    private static readonly Section Taken = new("grownAndTaken", "{}") { Notify = Notify.Private, Expires = true };

    /// <summary>When it began to rest, and until when it does.</summary>
    private static readonly Section Rests = new("growthRests", "{}") { Notify = Notify.Private, Expires = true };

    /// <summary>The player takes now what has grown in so many seconds since a moment.</summary>
    public static void Take(Player player, string growth, long since, long seconds)
    {
        var taken = player[Taken].EnsureArray(growth);
        if (taken.GetLength() > 0 && taken[taken.GetLength() - 1] is var last && player.Now - last[1].GetLong() < ClockPutBack.Least)
            (last[1], last[2]) = (player.Now, last[2].GetLong() + seconds);
        else
            Keep(taken, since, player.Now, seconds);
    }

    /// <summary>The moment from which it grows again; long ago for whatever has not been taken too early.</summary>
    public static long RestsUntil(Player player, string growth) =>
        player[Rests].Get(growth) is { } rest && rest.IsArray() ? rest[1].GetLong() : 0;

    /// <summary>Where the clock had leapt over the present moment: the first one that it showed; else 0.</summary>
    public static long LeaptTo(Player player) =>
        player[Absences].FirstOrDefault(absence => absence[0].GetLong() <= player.Now && player.Now < absence[1].GetLong())?[1].GetLong()
            ?? 0;

    [Hears(Order = -200)]
    private static void NoteAbsence(Player player, TimePassed _)
    {
        if (player[PlayerCards.SeenAt].GetLong() is > 0 and var seen && player.Now - seen >= ClockPutBack.Least)
            Keep(player[Absences], seen, player.Now);
    }

    /// <summary>
    /// The clock may have been fast for as long as it is known, and all the time since then was lived. Only what it had leapt over comes a
    /// second time.
    /// </summary>
    [Hears(Order = -200)]
    private static void Rest(Player player, ClockPutBack clock)
    {
        var leapt = player[Absences].Where(IsToCome).Sum(absence => absence[1].GetLong() - absence[0].GetLong());
        player[Absences].RemoveAll(IsToCome);
        // A rest that began by the wrong clock lasts as long by the right one.
        foreach (var (_, rest) in player[Rests].Members.Where(rest => rest.Value[0].GetLong() > player.Now).ToList())
            (rest[0], rest[1]) = (player.Now, rest[1].GetLong() - rest[0].GetLong() + player.Now);
        foreach (var (growth, taken) in player[Taken].Members)
        {
            var early = taken.Where(IsToCome).ToList();
            taken.RemoveAll(IsToCome);
            if (early.Count == 0 || leapt + ClockPutBack.Least < clock.By)
                continue;
            // What had begun by the wrong clock begins now, or when an earlier rest is over.
            var since = Math.Min(early[0][0].GetLong(), Math.Max(player.Now, RestsUntil(player, growth)));
            player[Rests][growth] = JsonValue.Array((long[])[player.Now, since + early.Sum(gain => gain[2].GetLong())]);
        }

        bool IsToCome(JsonValue entry) => entry[1].GetLong() > player.Now;
    }

    private static void Keep(JsonValue list, params IEnumerable<long> entry)
    {
        list.Add(JsonValue.Array(entry));
        if (list.GetLength() > Kept)
            list.RemoveAt(0);
    }
}
