/*
 * Runs the diamond wheel, whose state per player is two numbers on the event's page: "money", the
 * score of purchases made while the event counts for them, and "value", the spins already taken.
 * Purchases raise the first, a spin checks it against the next row's target and raises the second,
 * and the event's description sends both to the client. Sectors and their chances come from the
 * calendar line, stakes and targets from the game table.
 */
using System.Globalization;

namespace Sixways.LocalServer;

/// <summary>A wheel of factors. Diamonds bought while it is there unlock spins, and each spin brings back more than its stake.</summary>
public static class BigWheel
{
    private const string Game = "bigwheel";

    internal static JsonValue LatestWinners(Player player) => Winners.Latest(player, Game, luck =>
    {
        // Sector and stake are drawn evenly here; the chances weigh only in a real spin.
        var (spins, factors) = (Spins(player), Factors());
        return Json.Item(KnapsackType.Diamond,
            Wheels.Winnings(factors[luck.Next(factors.Count)].Odds, spins[luck.Next(spins.Count)].CostInfo[0].Num));
    }, CalendarEvent.Find(OperateEvenType.DiamondTurntable).BegunAt(player.Turn));

    [Command(NetProtocol.ON_DIAMOND_TURNTABLE_START)]
    private static void Spin(Player player, Arguments args)
    {
        var page = EventBook.Page(player, EventBook.Require(player, OperateEvenType.DiamondTurntable));
        var spun = page.GetInt("value");
        // With 2 spins taken, the first row whose gear exceeds 2 is next; null means that all are
        // used up.
        var spin = Spins(player).FirstOrDefault(row => row.Gear > spun);
        // "money" is compared but never reduced, so targets are running totals. Refusing comes
        // before the stake is spent.
        Refusal.If(spin == null || page.GetInt("money") < spin.Target, Refused.NoneLeftToday);
        player.Spend(spin.CostInfo);
        var factors = Factors();
        var lot = player.Random.Next(factors.Sum(factor => factor.Chance));
        // Each chance is taken off the lot until it drops below zero: with 10:350 13:70, lot 349
        // lands on the first sector and lot 350 on the second.
        var place = factors.FindIndex(factor => (lot -= factor.Chance) < 0);
        var won = Wheels.Winnings(factors[place].Odds, spin.CostInfo[0].Num);
        player.Give(spin.CostInfo[0].Type, won);
        Winners.Note(player, Game, Json.Item(spin.CostInfo[0].Type, won));
        page["value"] = spun + 1;
        player.Tell(NetCall.TURNTABLE_DIAMOND_REWARD, new JsonValue { ["gear"] = place + 1, ["drawCount"] = spun + 1 });
    }

    [Hears]
    private static void Count(Player player, Purchased purchase)
    {
        if (CalendarEvent.Find(OperateEvenType.DiamondTurntable) is var wheel && EventBook.Counts(player, wheel))
            EventBook.Page(player, wheel)["money"] = EventBook.Page(player, wheel).GetInt("money") + purchase.Product.Score;
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        if (telling.Event.Id != OperateEvenType.DiamondTurntable)
            return;
        telling.Data["money"] = telling.Page.GetInt("money");
        telling.Data["finishCount"] = telling.Page["value"];
        // Gears count from 1 in sheet order, matching the place + 1 that a spin reports.
        telling.Data["turntableInfo"] = JsonValue.Array(
            Factors().Select((factor, place) => new JsonValue { ["gear"] = place + 1, ["odds"] = factor.Odds }));
    }

    private static IReadOnlyList<DiamondTurntableEntity> Spins(Player player) => player.Tables.Load<GameConfigDiamondTurntable>().Root;

    /// <summary>The sectors in their order, each with its chance in 1,000.</summary>
    private static List<(float Odds, int Chance)> Factors() =>
    [
        .. CalendarEvent.Find(OperateEvenType.DiamondTurntable).Rule("odds").Split(' ').Select(sector => sector.Split(':'))
            .Select(sector => (float.Parse(sector[0], CultureInfo.InvariantCulture), int.Parse(sector[1]))),
    ];
}
