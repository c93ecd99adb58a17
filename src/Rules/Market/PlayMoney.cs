namespace Sixways.Rules;

/// <summary>The only money that the till takes, in cents.</summary>
public static class PlayMoney
{
    /// <summary>So much for a beginning, and as much more each time that so many seconds have passed.</summary>
    private const int Share = 1500, Every = 30 * ServerCalendar.Day;

    /// <param name="age">The seconds since the player began.</param>
    public static long InPurse(long age, long spent) => Share * (1 + age / Every) - spent;

    public static long SecondsToMore(long age) => Every - age % Every;
}
