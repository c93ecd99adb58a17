using static Sixways.Rules.ServerCalendar;

namespace Sixways.Game.Framework;

public static partial class TimeUtility
{
    private const int OldestAgeInDays = 30, UncountedDays = 100;

    // Each family of keys runs from days to seconds, as the units do.
    private static readonly int[] Units = [Day, Hour, Minute, 1];
    private static readonly string[] UnitWords = ["day", "hour_text", "minute_text", "second_text"];
    private static readonly string[] Durations = ["some_day", "some_hour", "some_minute", "some_second"];
    private static readonly string[] Ages = ["arena_time_day", "arena_time_hour", "arena_time_min", "arena_time_second"];
    private static readonly string[] InfoAges =
        ["arena_info_time_day", "arena_info_time_hour", "arena_info_time_min", "arena_info_time_second"];
    private static readonly string[] OfflineAges =
        ["curr_online_off_day", "curr_online_off_hours", "curr_online_off_minutes", "curr_online_off_second"];

    /// <summary>"01:02:05"; the hours go on past 23.</summary>
    public static string ConvertTimeFromTimeSpan(long timeSpan) =>
        $"{timeSpan / Hour:D2}:{timeSpan % Hour / Minute:D2}:{timeSpan % Minute:D2}";

    /// <summary>"62:05"; the minutes go on past 59.</summary>
    public static string ConvertTimeFromTimeSpan2(long timeSpan) => $"{(int)timeSpan / Minute:D2}:{(int)timeSpan % Minute:D2}";

    /// <summary>The time that is left, with its days in front; empty once it is over.</summary>
    public static string Countdown(long seconds) => seconds switch
    {
        <= 0 => "",
        < Day => ConvertTimeFromTimeSpan(seconds),
        _ => LanguageTool.GetText(Durations[0], seconds / Day) + ConvertTimeFromTimeSpan(seconds % Day),
    };

    /// <summary>Hours, minutes and seconds with their unit words, without the parts that are zero.</summary>
    public static string GetTimeHMS(int time) => string.Concat(PartsFromHours(time));

    /// <summary>The largest of hours, minutes and seconds alone.</summary>
    public static string GetTimeSingle(int time) => PartsFromHours(time).FirstOrDefault("");

    /// <summary>A remaining time from days to seconds, without the parts that are zero.</summary>
    public static string GetTimeText(long leftTime) =>
        string.Concat(Split(leftTime, 0).Select(part => LanguageTool.GetText(Durations[part.Unit], part.Count))).TrimEnd();

    /// <summary>How long ago, in one unit and at most 30 days; empty for this moment and later ones.</summary>
    public static string GetTimeShortText(long createTime) => Largest(Math.Min(ServerClock.Now - createTime, OldestAgeInDays * Day), Ages);

    /// <summary>The same, with "just now" below two minutes.</summary>
    public static string GetTimeShortText2(long createTime) =>
        ServerClock.Now - createTime < 2 * Minute ? LanguageTool.GetText(LanguageConstant.JUST_NOW) : GetTimeShortText(createTime);

    public static string GetTimeInfoText(long createTime, long curTime) => (curTime - createTime) switch
    {
        < 1 => LanguageTool.GetText(InfoAges[^1]),
        >= UncountedDays * Day => LanguageTool.GetText(LanguageConstant.ARENA_INFO_TIME_UNCOUNT),
        var age => Largest(age, InfoAges),
    };

    /// <summary>How long someone has been offline; with <paramref name="onlyTime"/> the bare duration.</summary>
    public static string GetTimeInfoTextOffLine(long createTime, long curTime, bool onlyTime = false) =>
        curTime > createTime ? Largest(curTime - createTime, onlyTime ? Durations : OfflineAges) : Largest(1, OfflineAges);

    /// <summary>The countdown to today's start of a window.</summary>
    public static string GetDisTime(IReadOnlyList<int> timeList) => ConvertTimeFromTimeSpan(UntilStart(timeList));

    public static string GetDisTime_1(IReadOnlyList<int> timeList) => ConvertTimeFromTimeSpan2(UntilStart(timeList));

    /// <summary>How the game writes a day: "2026.12.05".</summary>
    public static string GetDateText(long time) => $"{ConvertIntDateTime(time):yyyy.MM.dd}";

    /// <summary>How the game writes a moment of the day: "18:05".</summary>
    public static string GetClockText(long time) => $"{ConvertIntDateTime(time):HH:mm}";

    /// <summary>How the game writes a moment of the year: "12.05 18:05".</summary>
    public static string GetMomentText(long time) => $"{ConvertIntDateTime(time):MM.dd HH:mm}";

    /// <summary>When something begins and ends.</summary>
    public static string GetFromToString(long beginTime, long endTime) => $"{GetMomentText(beginTime)}-{GetMomentText(endTime)}";

    private static long UntilStart(IReadOnlyList<int> window) => Math.Max(0, Calendar.StartToday(window) - ServerClock.Now);

    private static IEnumerable<string> PartsFromHours(long seconds) =>
        Split(seconds, 1).Select(part => part.Count + LanguageTool.GetText(UnitWords[part.Unit]));

    private static string Largest(long seconds, string[] keys) =>
        Split(seconds, 0).Select(part => LanguageTool.GetText(keys[part.Unit], part.Count).TrimEnd()).FirstOrDefault("");

    private static IEnumerable<(int Unit, long Count)> Split(long seconds, int firstUnit)
    {
        for (var unit = firstUnit; unit < Units.Length; unit++)
        {
            if (seconds >= Units[unit])
                yield return (unit, seconds / Units[unit]);
            seconds %= Units[unit];
        }
    }
}
