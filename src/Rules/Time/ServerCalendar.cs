namespace Sixways.Rules;

/// <summary>
/// Days, weeks and daily windows as seen at the second <paramref name="Now"/> in a zone of whole hours east of UTC.
/// A window is [start hour, start minute, end hour, end minute].
/// Settings name their open days by <see cref="DayFlags"/>, the tables by numbers, for which there is <see cref="IsScheduled"/>.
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
    public int NextOpenWeekday(DayFlags days, int after)
    {
        for (var day = Math.Max(after + 1, Weekday); day <= DaysOfWeek; day++)
        {
            if (days.Has(day))
                return day;
        }
        for (var day = 1; day <= after; day++)
        {
            if (days.Has(day))
                return day;
        }
        return 0;
    }

    /// <summary>The second of the window's next start or end; 0 when no open day is left this week.</summary>
    public long NextChange(IReadOnlyList<int> window, DayFlags days)
    {
        var everyDay = days.OpensAll;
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
    public long UntilNextChange(IReadOnlyList<IReadOnlyList<int>>? windows, DayFlags days)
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

    public bool IsOpen(IReadOnlyList<int> window, DayFlags days) => IsOpenWithin(window, 0, days);

    /// <summary>True from <paramref name="lead"/> seconds before today's start until the end.</summary>
    public bool IsOpenWithin(IReadOnlyList<int> window, int lead, DayFlags days) =>
        (days.OpensAll || NextOpenWeekday(days, 0) == Weekday) && Now >= StartToday(window) - lead && Now < EndToday(window);

    /// <summary>
    /// Whether a row of a table is open: its weekdays are numbers from Monday 1 to Sunday 7 in any order, and none means never. Its times
    /// are windows one after the other, four numbers each; an end at 24 is midnight.
    /// </summary>
    public bool IsScheduled(IReadOnlyList<int> weekdays, IReadOnlyList<int> times)
    {
        if (!weekdays.Contains(Weekday))
            return false;
        var now = Now;
        var calendar = this;
        return times.Chunk(4).Any(window => window.Length == 4 && now >= calendar.StartToday(window) && now < calendar.EndToday(window));
    }

    /// <summary>
    /// Whether the time of day lies in a setting such as "20:00-21:30", both ends included. A text without such a period holds always;
    /// a setting whose empty text means "never" asks for that itself.
    /// </summary>
    public bool IsWithin(string? period) =>
        period?.Contains('-') != true || (PeriodToday(period) is var (from, to) && from <= Now && Now <= to);

    /// <summary>The seconds at which such a setting's period begins and ends today; null for a text without one.</summary>
    public (long From, long To)? PeriodToday(string? period)
    {
        return period?.Split('-') is [var from, var to, ..] && Read(from) is { } start && Read(to) is { } end
            ? (Today + start, Today + end)
            : null;

        static long? Read(string text) =>
            text.Trim().Split(':') is [var hour, var minute, .. var rest] && int.TryParse(hour, out var hours)
                && int.TryParse(minute, out var minutes) && int.TryParse(rest.FirstOrDefault("0"), out var seconds)
                    ? hours * Hour + minutes * Minute + seconds
                    : null;
    }

    private int WeekdayOf(long seconds) => DateOf(seconds).DayOfWeek is var day && day == DayOfWeek.Sunday ? DaysOfWeek : (int)day;
}
