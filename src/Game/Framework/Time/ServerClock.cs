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

    public static void Sync(double serverSeconds) => ahead = serverSeconds - Clock.SinceStart;
}
