namespace Sixways.LocalServer;

/// <summary>Items that come back with time, as stamina does.</summary>
public static class Regrowth
{
    /// <summary>When each item gains its next point.</summary>
    public static readonly Section NextPoint = new("autoRecoverProp", "{}") { Notify = Notify.AtLoginOnly };

    /// <summary>
    /// Adds the points that have come due, up to the cap; whoever asks tells the player of them. The beat goes on while the item is full,
    /// because the client hears of it at login only and counts along by itself.
    /// </summary>
    public static (long Gained, long Overflowed) Settle(Player player, int item, int secondsPerPoint, long cap)
    {
        if (secondsPerPoint <= 0)
            return default;
        var key = item.ToString();
        // What a clock that was set back has given too early doesn't come again.
        var next = Math.Max(player[NextPoint].GetLong(key, player.Now + secondsPerPoint),
            EarlyGrowth.RestsUntil(player, key) + secondsPerPoint);
        var due = player.Now < next ? 0 : (player.Now - next) / secondsPerPoint + 1;
        player[NextPoint][key] = next + due * secondsPerPoint;
        if (due == 0)
            return default;
        var gained = Inventory.Change(player, item, Math.Clamp(cap - player.Count(item), 0, due));
        EarlyGrowth.Take(player, key, next - secondsPerPoint, gained * secondsPerPoint);
        return (gained, due - gained);
    }

    /// <summary>Points that had no room in the bag, and have been saved elsewhere.</summary>
    public static void NoteTaken(Player player, int item, long points, int secondsPerPoint) =>
        EarlyGrowth.Take(player, $"{item}", player.Now, points * secondsPerPoint);
}
