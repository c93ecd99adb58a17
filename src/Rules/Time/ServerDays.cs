namespace Sixways.Rules;

/// <summary>
/// Days, weeks and months of the calendar as numbers: 0 is the one in which the server opened, by the zone of its first start, and weeks
/// begin on Monday. Whatever means "today", "this week" or "this event" is kept as such a number, never as a second: a journey, summer time
/// or a wrong clock then changes nothing in it.
/// </summary>
public readonly record struct ServerDays(long OpenedAt, int Zone)
{
    private const int MonthsAYear = 12;

    /// <summary>Server seconds were never as few as this, and no server lives for as many days.</summary>
    private const long LeastSecond = 100_000_000;

    private ServerCalendar Calendar => new(OpenedAt, Zone);

    public int DayOf(long seconds) => (int)((Calendar.DayStart(seconds) - Calendar.Today) / ServerCalendar.Day);

    public int WeekOf(long seconds) =>
        (int)((Calendar.WeekStart(seconds) - Calendar.WeekStart(OpenedAt)) / ServerCalendar.Day / ServerCalendar.DaysOfWeek);

    public int MonthOf(long seconds) => MonthsUntil(seconds) - MonthsUntil(OpenedAt);

    /// <summary>The second at which a day begins.</summary>
    public long StartOf(int day) => Calendar.Today + (long)day * ServerCalendar.Day;

    /// <summary>A day as it was kept. Older saves hold the second at which it began, by whatever zone the computer then had.</summary>
    public int ReadDay(long kept) => kept < LeastSecond ? (int)kept : DayOf(MiddleOf(kept));

    /// <summary>A week as it was kept; see <see cref="ReadDay"/>.</summary>
    public int ReadWeek(long kept) => kept < LeastSecond ? (int)kept : WeekOf(MiddleOf(kept));

    /// <summary>A month as it was kept; see <see cref="ReadDay"/>.</summary>
    public int ReadMonth(long kept) => kept < LeastSecond ? (int)kept : MonthOf(MiddleOf(kept));

    private static long MiddleOf(long midnight) => midnight + ServerCalendar.Day / 2;

    private int MonthsUntil(long seconds) => Calendar.DateOf(seconds) is var date ? date.Year * MonthsAYear + date.Month : 0;
}
