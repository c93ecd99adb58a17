/*
 * Checks how ServerDays numbers days, weeks and months from the opening of a server, and how it
 * reads older saves that kept seconds instead of such numbers.
 */
namespace Sixways.Game.Tests.Framework;

public sealed class ServerDaysTests
{
    // A Wednesday, 15:00 in UTC, 2026-01-07.
    private const long Opened = TestServer.Start;

    /// <summary>
    /// In zone 1 midnight falls at 23:00 UTC, where the rows below change their day.
    /// </summary>
    private static readonly ServerDays days = new(Opened, 1);

    /// <summary>
    /// Day 0 is the whole day of the opening, but weeks turn on Mondays and months on the 1st: the
    /// first Monday is day 5 and already week 1. Before the opening the numbers are negative.
    /// </summary>
    [Theory]
    [InlineData("2026-01-07T15:00", 0, 0, 0)]
    [InlineData("2026-01-07T22:59:59", 0, 0, 0)]
    [InlineData("2026-01-07T23:00", 1, 0, 0)]
    [InlineData("2026-01-11T22:59:59", 4, 0, 0)]
    [InlineData("2026-01-11T23:00", 5, 1, 0)]
    [InlineData("2026-01-31T23:00", 25, 3, 1)]
    [InlineData("2027-01-07T12:00", 365, 52, 12)]
    [InlineData("2026-01-06T22:59:59", -1, 0, 0)]
    [InlineData("2026-01-04T22:59:59", -3, -1, 0)]
    [InlineData("2025-12-31T12:00", -7, -1, -1)]
    public void DaysWeeksAndMonthsAreCountedFromTheOpening(string moment, int day, int week, int month)
    {
        var seconds = new DateTimeOffset(DateTime.Parse(moment), TimeSpan.Zero).ToUnixTimeSeconds();
        Assert.Equal((day, week, month), (days.DayOf(seconds), days.WeekOf(seconds), days.MonthOf(seconds)));
        // The start of a day belongs to it, the start of the next does not.
        Assert.InRange(seconds, days.StartOf(day), days.StartOf(day + 1) - 1);
    }

    /// <summary>Older saves hold the midnight of the zone that the computer then had.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(10)]
    [InlineData(-8)]
    public void AKeptSecondIsReadAsItsDay(int zone)
    {
        var (then, day) = (new ServerCalendar(TestServer.Noon, zone), 40 * ServerCalendar.Day);
        Assert.Equal((40, 6, 1),
            (days.ReadDay(then.Today + day), days.ReadWeek(then.WeekStart(then.Today + day)), days.ReadMonth(then.Today + day)));
        // Small numbers are already counts and come back unchanged.
        Assert.Equal((40, 6, 1), (days.ReadDay(40), days.ReadWeek(6), days.ReadMonth(1)));
    }
}
