/*
 * Checks the reckoning of time on both sides: TimeUtility with ServerClock for the game, and
 * ServerCalendar for the server. All moments lie in September 2001 in zone 8 and go through
 * Seconds, which turns a day and time into Unix seconds. ServerClock is shared, so the constructor
 * sets its zone before each test, and a test that depends on the present syncs it first.
 */
namespace Sixways.Game.Tests.Framework;

public sealed class CalendarTests : HeadlessTest
{
    /// <summary>
    /// A window is hour and minute of its start, then of its end. The weekday flags begin with
    /// Monday, so the third is Wednesday.
    /// </summary>
    private static readonly int[] Noon = [12, 0, 13, 0], Evening = [19, 0, 20, 0], Wednesdays = [0, 0, 1, 0, 0, 0, 0];

    public CalendarTests() => ServerClock.Zone = 8;

    [Fact]
    public void DatesFollowTheZoneOfTheServerBothWays()
    {
        Assert.Equal(new DateTime(1970, 1, 1, 8, 0, 0), TimeUtility.ConvertIntDateTime(0));
        // 1,000,000,000 is 09:46:40 on the 9th in zone 8; less those 35,200 seconds it is
        // midnight, 999,964,800.
        Assert.Equal(999_964_800, TimeUtility.GetSomeDayUnix(1_000_000_000));
        Assert.Equal(999_964_800, Seconds("09 00:00"));
        // Weeks begin on Monday: Sunday the 9th is outside the week of the 10th, Sunday the 16th
        // within it.
        Assert.False(TimeUtility.IsSameWeek(Seconds("09 23:59:59"), Seconds("10 00:00")));
        Assert.True(TimeUtility.IsSameWeek(Seconds("16 23:59:59"), Seconds("10 00:00")));
    }

    // The 10th is a Monday.
    [Theory]
    [InlineData("10 11:29:59", false, "10 12:00", false, false)]
    [InlineData("10 11:30", false, "10 12:00", false, true)]
    [InlineData("10 12:00", false, "10 13:00", true, true)]
    [InlineData("10 13:00", false, "10 19:00", false, false)]
    [InlineData("10 20:30", false, "11 12:00", false, false)]
    [InlineData("10 12:30", true, "12 12:00", false, false)]
    [InlineData("12 19:30", true, "12 20:00", true, true)]
    [InlineData("12 20:30", true, "19 12:00", false, false)]
    [InlineData("13 12:30", true, null, false, false)]
    public void WindowsOpenAndCountDown(string now, bool wednesdaysOnly, string? nextChange, bool open, bool near)
    {
        ServerClock.Sync(Seconds(now));
        int[][] windows = [Noon, Evening];
        var days = wednesdaysOnly ? Wednesdays : null;
        // GetEffectiveTime gives the seconds to the next opening or closing: 3600 at 12:00, when
        // the window ends at 13:00. Where no change is named it must give minus the present, so
        // that the sum is 0.
        Assert.Equal(nextChange is null ? 0 : Seconds(nextChange), ServerClock.Now + TimeUtility.GetEffectiveTime(windows, days));
        // Near means open, or at most 1800 seconds before opening: 11:30 counts, 11:29:59 does
        // not.
        Assert.Equal((open, near), (TimeUtility.IsOpenTime(windows, days), TimeUtility.IsDisTime(windows, 1800, days)));
    }

    // Weekday numbers, not the flags of the settings: on Saturdays and Sundays only.
    [Theory]
    [InlineData("15 09:30", true)]
    [InlineData("16 20:00", true)]
    [InlineData("16 23:59:59", true)]
    [InlineData("16 12:00", false)]
    [InlineData("16 01:00", false)]
    [InlineData("10 09:30", false)]
    public void AScheduleOpensOnItsWeekdaysInAnyOfItsWindows(string now, bool open) =>
        Assert.Equal(open, new ServerCalendar(Seconds(now), 8).IsScheduled([6, 7], [9, 30, 12, 0, 20, 0, 24, 0, 1, 0]));

    /// <summary>
    /// Both ends belong to the period, to the second. An end that cannot be read keeps it shut,
    /// while a text without a range, or an empty one, sets no limit.
    /// </summary>
    [Theory]
    [InlineData("20:00-21:30", "10 19:59:59", false)]
    [InlineData("20:00 - 21:30", "10 20:00", true)]
    [InlineData("20:00-21:30", "10 21:30", true)]
    [InlineData("20:00-21:30", "10 21:30:01", false)]
    [InlineData("20:00-21:30:30", "10 21:30:30", true)]
    [InlineData("20:00-soon", "10 21:00", false)]
    [InlineData("20:00", "10 09:00", true)]
    [InlineData("", "10 09:00", true)]
    public void ADailyPeriodOfTheSettingsHoldsUpToItsEnd(string period, string now, bool holds) =>
        Assert.Equal(holds, new ServerCalendar(Seconds(now), 8).IsWithin(period));

    private static long Seconds(string dayAndTime) =>
        (long)TimeUtility.GetTime(TimeUtility.GetDateByString("2001-09-" + dayAndTime)).TotalSeconds;
}
