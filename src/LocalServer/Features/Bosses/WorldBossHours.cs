namespace Sixways.LocalServer;

/// <summary>When the world boss is here, seen from now.</summary>
public sealed class WorldBossHours(Turn turn)
{
    private readonly GameSettings settings = turn.Tables.Settings;

    public bool AreOpen => settings.worldBossOpenTime.Any(hour => turn.Calendar.IsOpen(hour, Days));

    /// <summary>Today's first hour has begun; false on a day without the boss.</summary>
    public bool HaveBegun => IsOpenDay && turn.Now >= turn.Calendar.StartToday(settings.worldBossOpenTime[0]);

    /// <summary>The end of the last hour that is over today; 0 before.</summary>
    public long LastEnd => IsOpenDay ? Ends.Where(end => end <= turn.Now).DefaultIfEmpty().Max() : 0;

    /// <summary>The end of the hour that runs, or else of the last one.</summary>
    public long PresentEnd => AreOpen ? Ends.Where(end => end > turn.Now).Min() : LastEnd;

    /// <summary>The chests of the last hour can still be opened.</summary>
    public bool AreChestsHere => !AreOpen && LastEnd > 0 && turn.Now < LastEnd + settings.worldBossBoxKeepTime;

    /// <summary>The moment at which the day is reckoned up: the chests of its last hour go.</summary>
    public long Close => Ends.DefaultIfEmpty().Max() + settings.worldBossBoxKeepTime;

    private DayFlags Days => new(settings.worldBossOpenRelation);

    private bool IsOpenDay => settings.worldBossOpenTime.Count > 0 && (Days.OpensAll || Days.Has(turn.Calendar.Weekday));

    private IEnumerable<long> Ends => settings.worldBossOpenTime.Select(hour => turn.Calendar.EndToday(hour));
}
