/*
 * Turns overflowing stamina into stored points and gives them back on request. Save converts by
 * the rate of the station's level and carries the remainder in Tenths to the next overflow.
 * TakeOut moves points from the store to the player, and Raise pays for the next level, whose row
 * sets the rate and the room from then on.
 */
namespace Sixways.LocalServer;

/// <summary>The store that saves a share of the stamina for which the player has no room.</summary>
public static class ChargingStation
{
    public static readonly Section Station = new("chargingStation", """{"level":1,"power":0}""");

    /// <summary>What is saved beyond whole points. Stamina overflows point by point, and a share of one must not be lost.</summary>
    public static readonly Section Tenths = new("chargingTenths", "0") { Notify = Notify.Private };

    private const int TenthsOfAPoint = 10;

    [Hears]
    private static void Save(Player player, StaminaOverflowed overflow)
    {
        var station = player[Station];
        var held = station.GetInt("power");
        // Without a row for the level, or with a full store, nothing is saved and the carried
        // tenths stay as they were.
        if (Row(player, station.GetInt("level")) is not { } row || held >= row.MaxPower)
            return;
        // The rate counts tenths for each point. With 7 tenths carried and 5 points at a rate of
        // 3, 7 + 15 = 22 makes 2 points and leaves 2 tenths.
        var (points, rest) = Math.DivRem(player[Tenths].GetLong() + overflow.Points * row.TransformRate, TenthsOfAPoint);
        station["power"] = Math.Min(row.MaxPower, held + points);
        player[Tenths] = rest;
        // What was really added is noted, after the cap: a store at 99 of 100 that earns 3 points
        // notes 1.
        Regrowth.NoteTaken(player, KnapsackType.Power, station.GetInt("power") - held, player.Settings.autoRecoverSpeedInfo_10010);
    }

    [Command(NetProtocol.ON_PLAYER_POWER_REC)]
    private static void TakeOut(Player player, Arguments args)
    {
        var (count, held) = (args.Count("num"), player[Station].GetInt("power"));
        Refusal.If(count > held, Refused.NotEnoughItems);
        // The store is lowered before the giving, so if that overflows in turn, Save finds the
        // room already made.
        player[Station]["power"] = held - count;
        player.Give(KnapsackType.Power, count, shown: true);
    }

    [Command(NetProtocol.ON_PLAYER_POWER_REP_LEVEL_UP)]
    private static void Raise(Player player, Arguments args)
    {
        var next = Row(player, player[Station].GetInt("level") + 1) ?? throw new Refusal(Refused.AtHighestLevel);
        player.Spend(next.CostInfo);
        player[Station]["level"] = next.Level;
    }

    private static ChargingStationLevelEntity? Row(Player player, int level) =>
        player.Tables.Load<GameConfigChargingStationLevel>().Root.LastOrDefault(row => row.Level == level);
}
