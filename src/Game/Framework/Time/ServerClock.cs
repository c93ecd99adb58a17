namespace Sixways.Game.Framework;

/// <summary>The server's time: set by every time sync, running on with the wall clock in between.</summary>
public static class ServerClock
{
    /// <summary>The zone until the first sync has told it.</summary>
    public const int UnknownZone = -100;

    private static double ahead;

    static ServerClock() => RunState.OnReset(() => (ahead, Zone) = (0, UnknownZone));

    /// <summary>Whole hours east of UTC.</summary>
    public static int Zone { get; set; } = UnknownZone;

    /// <summary>Whole seconds since 1970 in UTC.</summary>
    public static long Now => (long)(ahead + Clock.SinceStart);

    public static ServerCalendar Calendar => new(Now, Zone);

    /// <summary>The server tells whole seconds: what this clock knows of the part between them stays.</summary>
    public static void Sync(double serverSeconds)
    {
        if (serverSeconds != Now)
            ahead = serverSeconds - Clock.SinceStart;
    }

    /// <summary>
    /// Until then this clock may be up to a second late. An answer in which the next one has begun takes it along: what lasts a quarter of
    /// an hour from then on begins with 15:00.
    /// </summary>
    public static void CatchUp(long answeredAt)
    {
        if (answeredAt == Now + 1)
            Sync(answeredAt);
    }
}
