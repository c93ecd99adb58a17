/*
 * Checks WarHours.Of, which tells from a row of weekdays and times, and from a moment, whether a
 * war is on and when it or the next one begins and ends. The theories go through Check, which
 * places its moments with At.
 */
namespace Sixways.Game.Tests.Guild;

public sealed class WarHoursTests
{
    // A Monday, at midnight.
    private const long Monday = 4 * ServerCalendar.Day;

    /// <summary>Wars on Tuesday, Thursday and Saturday from eight to nine; the days count from Monday 0.</summary>
    [Theory]
    [InlineData(1, 20.5, true, 1, 20, 21)]
    [InlineData(1, 21, false, 3, 20, 21)]
    [InlineData(1, 19.99, false, 1, 20, 21)]
    [InlineData(5, 22, false, 8, 20, 21)]
    [InlineData(6, 12, false, 8, 20, 21)]
    public void AWarIsOnOrTheNextOneIsKnown(int day, double hour, bool isOpen, int startDay, int start, int end) =>
        Check([2, 4, 6], [20, 0, 21, 0], day, hour, isOpen, startDay, start, end);

    /// <summary>
    /// Weekday 3 is day 2 when counted from Monday 0. At 24:00 day 3 has begun, so the war is over,
    /// and the next one starts a week later, on day 9.
    /// </summary>
    [Theory]
    [InlineData(2, 23.9, true, 2, 23, 24)]
    [InlineData(3, 0, false, 9, 23, 24)]
    public void AnHourOf24IsMidnight(int day, double hour, bool isOpen, int startDay, int start, int end) =>
        Check([3], [23, 0, 24, 0], day, hour, isOpen, startDay, start, end);

    [Fact]
    public void WithoutARowThereIsNoWar() => Assert.Equal((false, long.MaxValue), (
        WarHours.Of(null, new(Monday, 0)).IsOpen, WarHours.Of(new() { UnlockDay = { 1 } }, new(Monday, 0)).NextChange));

    private static void Check(int[] days, int[] times, int day, double hour, bool isOpen, int startDay, int start, int end)
    {
        var war = WarHours.Of(new() { UnlockDay = { days }, UnlockTime = { times } }, new(At(day, hour), 0));
        Assert.Equal((isOpen, At(startDay, start), At(startDay, end)), (war.IsOpen, war.Start, war.End));
    }

    /// <summary>
    /// The cast comes after the product, so an hour of 20.5 keeps its half.
    /// </summary>
    private static long At(int day, double hour) => Monday + day * ServerCalendar.Day + (long)(hour * ServerCalendar.Hour);
}
