/*
 * Keeps stamina, which is the item Power, and the hours of the day's free meals. A new player
 * starts with a full cap, and passing time regrows it through Regrowth, with the cap taken from
 * the current level. The windows set here are read by DailyQuests.Eat, which pays for a meal only
 * inside one of them.
 */
namespace Sixways.LocalServer;

/// <summary>Stamina over time, and the day's times of free stamina.</summary>
public static class Stamina
{
    public static readonly Section Windows = new("physicPowerTimeInfo", "[]") { Expires = true };

    public static int Cap(Player player) => player.Tables.Lookup<PlayerLevels>().StaminaCap(player.Level);

    [Hears(Order = -50)]
    private static void Begin(Player player, NewPlayer _) => player.Give(KnapsackType.Power, Cap(player));

    [Hears(Order = -50)]
    private static void Recover(Player player, TimePassed _)
    {
        var (gained, overflowed) = Regrowth.Settle(player, KnapsackType.Power, player.Settings.autoRecoverSpeedInfo_10010, Cap(player));
        if (gained > 0)
            player.TellFirst(NetCall.ON_TIME_SYNC, new JsonValue { ["pp"] = player.Count(KnapsackType.Power) });
        if (overflowed > 0)
            player.Raise(new StaminaOverflowed(overflowed));
    }

    [Hears]
    private static void TellCount(Player player, TellingTime time) => time.Data["pp"] = player.Count(KnapsackType.Power);

    [Hears]
    private static void SetWindows(Player player, TellingDate _)
    {
        var midnight = player.Turn.StartOfDay(player.Now);
        // Replaces the whole list, with hours counted from the start of the player's day: a window
        // from 12 to 14 begins at midnight + 12 * Days.Hour. Eat remembers meals by these ids, so
        // they must differ within a day.
        player[Windows] = JsonValue.Array(player.Settings.dailyTaskPhysicPowerTimeConfig.Values.Select(window => new JsonValue
        {
            ["id"] = window.Id,
            ["begin"] = midnight + window.Begin * Days.Hour,
            ["end"] = midnight + window.End * Days.Hour,
        }));
    }
}
