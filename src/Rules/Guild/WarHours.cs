namespace Sixways.Rules;

/// <summary>
/// The war of the guilds that is on, or else the next one, from <paramref name="Start"/> to before <paramref name="End"/>. Both ends of the
/// wire ask this, so that it begins and ends for everybody in the same second.
/// </summary>
/// <param name="Start">0 when there is never any war.</param>
public readonly record struct WarHours(long Start, long End, long Now)
{
    public bool IsOpen => Start > 0 && Now >= Start;

    /// <summary>The second at which that changes.</summary>
    public long NextChange => Start == 0 ? long.MaxValue : IsOpen ? End : Start;

    /// <summary>By the weekdays of the war's play, and the first of its daily windows.</summary>
    public static WarHours Of(BattleTotalFunctionEntity? play, ServerCalendar calendar)
    {
        if (play?.UnlockTime is [_, _, _, _, ..])
        {
            for (var day = 0; day <= ServerCalendar.DaysOfWeek; day++)
            {
                var weekday = (calendar.Weekday + day - 1) % ServerCalendar.DaysOfWeek + 1;
                var end = calendar.EndToday(play.UnlockTime) + day * ServerCalendar.Day;
                if (play.UnlockDay.Contains(weekday) && calendar.Now < end)
                    return new(calendar.StartToday(play.UnlockTime) + day * ServerCalendar.Day, end, calendar.Now);
            }
        }
        return new(0, 0, calendar.Now);
    }
}
