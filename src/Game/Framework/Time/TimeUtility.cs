using System.Globalization;
using static Sixways.Rules.ServerCalendar;

namespace Sixways.Game.Framework;

/// <summary>The unit of <see cref="TimeUtility.GetSpecificTime"/>.</summary>
public enum enuTimeFormat { Second, Minute, Hour, Day }

/// <summary>
/// Dates, daily windows and time texts by the server's clock and zone. The device's own zone plays no part. A <c>dayList</c> holds
/// <see cref="DayFlags"/>; a table's weekday numbers go to <see cref="ServerCalendar.IsScheduled"/>.
/// </summary>
public static partial class TimeUtility
{
    private static readonly string[] DateForms = ["yyyyMMddHHmmss", "yyyy-M-d H:m", "yyyy-M-d H:m:s", "yyyy-M-d"];

    private static ServerCalendar Calendar => ServerClock.Calendar;

    public static DateTime ConvertIntDateTime(long d) => Calendar.DateOf(d);

    /// <summary>The way back: the total seconds of the result are server seconds.</summary>
    public static TimeSpan GetTime(DateTime date) => Calendar.SinceEpoch(date);

    public static long GetSomeDayUnix(long sec) => Calendar.DayStart(sec);

    public static long GetCurrentDayUnix() => Calendar.Today;

    public static bool IsSameDay(long time1, long time2) => Calendar.DayStart(time1) == Calendar.DayStart(time2);

    public static bool IsSameWeek(long time_1, long time_2) => Calendar.WeekStart(time_1) == Calendar.WeekStart(time_2);

    /// <summary>A text that is no date gives the present moment.</summary>
    public static DateTime GetDateByString(string? timeString)
    {
        if (DateTime.TryParseExact(timeString, DateForms, CultureInfo.InvariantCulture, DateTimeStyles.AllowWhiteSpaces, out var date))
            return date;
        WQDebug.LogCG("Time String has erro:" + timeString);
        return ConvertIntDateTime(ServerClock.Now);
    }

    /// <summary>The second that lies so many units after the midnight before <paramref name="time"/>.</summary>
    public static long GetSpecificTime(long time, int timeClock, enuTimeFormat timeFormat) =>
        Calendar.DayStart(time) + (long)timeClock * timeFormat switch
        {
            enuTimeFormat.Minute => Minute,
            enuTimeFormat.Hour => Hour,
            enuTimeFormat.Day => Day,
            _ => 1,
        };

    /// <inheritdoc cref="ServerCalendar.NextOpenWeekday"/>
    public static int GetNextWeek(IReadOnlyList<int>? dayList, int curDay) => Calendar.NextOpenWeekday(new(dayList), curDay);

    /// <inheritdoc cref="ServerCalendar.NextChange"/>
    public static long GetEffectiveTime(IReadOnlyList<int> timeList, IReadOnlyList<int>? dayList = null) =>
        Calendar.NextChange(timeList, new(dayList));

    /// <inheritdoc cref="ServerCalendar.UntilNextChange"/>
    public static long GetEffectiveTime(IReadOnlyList<IReadOnlyList<int>>? timeList, IReadOnlyList<int>? dayList = null) =>
        Calendar.UntilNextChange(timeList, new(dayList));

    public static bool IsOpenTime(IReadOnlyList<int> timeList, IReadOnlyList<int>? dayList = null) =>
        Calendar.IsOpen(timeList, new(dayList));

    public static bool IsOpenTime(IReadOnlyList<IReadOnlyList<int>>? timeList, IReadOnlyList<int>? dayList = null) =>
        timeList?.Any(window => IsOpenTime(window, dayList)) ?? false;

    /// <inheritdoc cref="ServerCalendar.IsOpenWithin"/>
    public static bool IsDisTime(IReadOnlyList<int> timeList, int disTime, IReadOnlyList<int>? dayList = null) =>
        Calendar.IsOpenWithin(timeList, disTime, new(dayList));

    public static bool IsDisTime(IReadOnlyList<IReadOnlyList<int>> timeList, int disTime, IReadOnlyList<int>? dayList = null) =>
        timeList.Any(window => IsDisTime(window, disTime, dayList));
}
