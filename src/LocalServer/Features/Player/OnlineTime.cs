namespace Sixways.LocalServer;

/// <summary>
/// How long a player is here on a day. Every command counts the time since the last one, unless it is a login: then the player was away.
/// </summary>
public static class OnlineTime
{
    /// <summary>A heartbeat is no reason to write to the disk.</summary>
    private const int Step = Days.Minute;

    private static readonly Section SecondsToday = new("totalOnlineTime", "0") { Daily = true, Notify = Notify.AtLoginOnly };
    private static readonly Section CountedUntil = new("onlineCountedUntil", "0") { Notify = Notify.Private };

    public static long Today(Player player) => player[SecondsToday].GetLong() + Uncounted(player);

    /// <summary>The client counts on from here by itself.</summary>
    [Hears(Order = 100)]
    private static void CountForLogin(Player player, LoggingIn _) => Count(player);

    [Hears(Order = -50)]
    private static void PassTime(Player player, TimePassed _)
    {
        if (!player.Turn.WasOnline(player))
            player[CountedUntil] = player.Now;
        else if (Math.Abs(player.Now - player[CountedUntil].GetLong()) >= Step)
            Count(player);
    }

    /// <summary>The last minute before midnight belongs to the old day.</summary>
    [Hears(Order = -100)]
    private static void EndDay(Player player, DayOver _)
    {
        if (!player.Turn.WasOnline(player))
            player[CountedUntil] = player.Now;
        else if (Uncounted(player) > 0)
            Count(player);
    }

    private static void Count(Player player)
    {
        player.Add(SecondsToday, Uncounted(player));
        player[CountedUntil] = player.CountedTime.Now;
    }

    /// <summary>Yesterday's seconds don't count today.</summary>
    private static long Uncounted(Player player) =>
        Math.Max(0, player.CountedTime.Now - Math.Max(player[CountedUntil].GetLong(), player.CountedTime.Today));
}
