namespace Sixways.Rules;

/// <summary>
/// Days, weeks and daily windows as seen at the second <paramref name="Now"/> in a zone of whole hours east of UTC.
/// A window is [start hour, start minute, end hour, end minute]; a list of weekdays begins on Monday, and an empty one opens all.
/// </summary>
public readonly record struct ServerCalendar(long Now, int Zone)
{
    public const int Minute = 60, Hour = 3600, Day = 86400, DaysOfWeek = 7;

    private static readonly DateTime Epoch = new(1970, 1, 1);

    /// <summary>The last midnight.</summary>
    public long Today => DayStart(Now);

    /// <summary>Monday is 1, Sunday 7.</summary>
    public int Weekday => WeekdayOf(Now);

    public DateTime DateOf(long seconds) => Epoch.AddSeconds(seconds + Zone * Hour);

    public TimeSpan SinceEpoch(DateTime date) => date - DateOf(0);

    public long DayStart(long seconds) => seconds - (long)DateOf(seconds).TimeOfDay.TotalSeconds;

    public long WeekStart(long seconds) => DayStart(seconds) - (WeekdayOf(seconds) - 1) * Day;

    public long StartToday(IReadOnlyList<int> window) => Today + window[0] * Hour + window[1] * Minute;

    public long EndToday(IReadOnlyList<int> window) => Today + window[2] * Hour + window[3] * Minute;

    /// <summary>The first open weekday after <paramref name="after"/> and not before today, else the first up to it; else 0.</summary>
    public int NextOpenWeekday(IReadOnlyList<int>? days, int after)
    {
        if (days is null)
            return 0;
        for (var day = Math.Max(after + 1, Weekday); day <= days.Count; day++)
        {
            if (days[day - 1] >= 1)
                return day;
        }
        for (var day = 1; day <= Math.Min(after, days.Count); day++)
        {
            if (days[day - 1] >= 1)
                return day;
        }
        return 0;
    }

    /// <summary>The second of the window's next start or end; 0 when no open day is left this week.</summary>
    public long NextChange(IReadOnlyList<int> window, IReadOnlyList<int>? days)
    {
        var everyDay = days is null or [];
        var openDay = everyDay ? Weekday : NextOpenWeekday(days, 0);
        var start = StartToday(window);
        if (openDay == 0)
            return 0;
        if (openDay > Weekday || Now < start)
            return start + (openDay - Weekday) * Day;
        if (Now < EndToday(window))
            return EndToday(window);
        var ahead = everyDay ? 1 : NextOpenWeekday(days, Weekday) - Weekday;
        return start + (ahead > 0 ? ahead : ahead + DaysOfWeek) * Day;
    }

    /// <summary>Seconds until the next start or end among a day's windows; 0 or less when no open day is left this week.</summary>
    public long UntilNextChange(IReadOnlyList<IReadOnlyList<int>>? windows, IReadOnlyList<int>? days)
    {
        if (windows is null or [])
            return 0;
        foreach (var window in windows)
        {
            if (NextChange(window, days) is var change && change <= EndToday(window))
                return change - Now;
        }
        return NextChange(windows[^1], days) - StartToday(windows[^1]) + StartToday(windows[0]) - Now;
    }

    public bool IsOpen(IReadOnlyList<int> window, IReadOnlyList<int>? days) => IsOpenWithin(window, 0, days);

    /// <summary>True from <paramref name="lead"/> seconds before today's start until the end.</summary>
    public bool IsOpenWithin(IReadOnlyList<int> window, int lead, IReadOnlyList<int>? days) =>
        (days is null or [] || NextOpenWeekday(days, 0) == Weekday) && Now >= StartToday(window) - lead && Now < EndToday(window);

    private int WeekdayOf(long seconds) => DateOf(seconds).DayOfWeek is var day && day == DayOfWeek.Sunday ? DaysOfWeek : (int)day;
}
