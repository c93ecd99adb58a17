/*
 * Counts payments towards two kinds of event gifts and tells the client how far the player has
 * come. Each purchase goes through Count to the events of both kinds that are running. For paid
 * days, the page holds the number of days finished, the money of the current day, and the days on
 * which money last came in and a day was last finished. For single payments, it holds how often
 * each gift was earned. GiftsOf reads the same fields to say what can be taken.
 */
namespace Sixways.LocalServer;

/// <summary>Gifts for payments: for each day with one, and for each that is large enough.</summary>
public static class RechargeEvents
{
    /// <summary>
    /// For single payments a gift carries the number of times it was earned; for paid days it is
    /// simply reached or not. There a row's gear is the number of days it needs, except that gear 0
    /// goes by its target: after 3 days, gears 1 to 3 are reached, but a gear 0 with a target of 7
    /// is not.
    /// </summary>
    internal static IEnumerable<EventGift> GiftsOf(Player player, CalendarEvent occasion, JsonValue page) =>
        occasion.Kind == EventKind.SinglePayments
            ? Payments(player).Select(row => new EventGift(row.Gear, page["reached"].GetInt($"{row.Gear}"), row.RewardInfo))
            : DaysOf(player, occasion).Select(row =>
                new EventGift(row.Gear, page.GetInt("value") >= (row.Gear == 0 ? row.Target : row.Gear), row.RewardInfo));

    [Hears]
    private static void Count(Player player, Purchased purchase)
    {
        foreach (var occasion in CalendarEvent.Running(player, EventKind.PaidDays))
            CountDay(player, occasion, purchase.Product.Score);
        foreach (var occasion in CalendarEvent.Running(player, EventKind.SinglePayments))
            CountPayment(player, EventBook.Page(player, occasion), purchase.Product.Score);
    }

    /// <summary>Once the day's sum is reached, nothing more counts until midnight.</summary>
    private static void CountDay(Player player, CalendarEvent occasion, int score)
    {
        var (page, today) = (EventBook.Page(player, occasion), player.Turn.Today);
        // The next day to finish is the one after those already finished. After the last there is
        // no row, and payments no longer count.
        var day = DaysOf(player, occasion).FirstOrDefault(row => row.Gear == page.GetInt("value") + 1);
        if (day == null || IsOf(player, page["doneOn"]))
            return;
        // Payments of one day add up, while money from an earlier day counts as 0. With a target
        // of 100, payments of 60 and 50 finish the day, and the 10 left over are not carried on.
        var money = MoneyOf(player, page) + score;
        (page["paidOn"], page["money"]) = (today, money);
        if (money < day.Target)
            return;
        (page["doneOn"], page["money"]) = (today, 0);
        page["value"] = page.GetInt("value") + 1;
    }

    /// <summary>A payment earns the largest gift that it reaches and that is not used up.</summary>
    private static void CountPayment(Player player, JsonValue page, int score)
    {
        var reached = page.EnsureObject("reached");
        // Taking the last match gives the largest gift only as long as the table's rows rise by
        // target. With targets of 10, 50 and 100, a payment of 70 earns the 50, or the 10 once the
        // 50 has reached its FinishCount. If none is left, the payment earns nothing.
        var gift = Payments(player).LastOrDefault(row => score >= row.Target && reached.GetInt($"{row.Gear}") < row.FinishCount);
        if (gift != null)
            reached[$"{gift.Gear}"] = reached.GetInt($"{gift.Gear}") + 1;
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        var (page, data) = (telling.Page, telling.Data);
        if (telling.Event.Kind == EventKind.PaidDays)
        {
            data["money"] = MoneyOf(player, page);
            // The highest gear is the number of days in the whole event, so reaching it means that
            // no day is left to pay for.
            data["finished"] = page.GetInt("value") >= DaysOf(player, telling.Event).Max(row => row.Gear);
        }
        else if (telling.Event.Kind == EventKind.SinglePayments)
        {
            // The client gets the times earned beside the times taken, and the difference is what
            // can still be collected.
            data["targets"] = JsonValue.Array(Payments(player).Select(row => new JsonValue
            {
                ["gear"] = row.Gear,
                ["achieveCount"] = page["reached"].GetInt($"{row.Gear}"),
                ["receivedCount"] = EventGifts.TimesTaken(page, row.Gear),
            }));
        }
    }

    /// <summary>Whether a day of the page is today.</summary>
    private static bool IsOf(Player player, JsonValue day) =>
        !day.IsNull() && player.Turn.Dates.ReadDay(day.GetLong()) == player.Turn.Today;

    /// <summary>
    /// The stored sum is not cleared at midnight. It merely stops counting once paidOn is no longer
    /// today.
    /// </summary>
    private static int MoneyOf(Player player, JsonValue page) => IsOf(player, page["paidOn"]) ? page.GetInt("money") : 0;

    private static IReadOnlyList<SingleRechargeActivityEntity> Payments(Player player) =>
        player.Tables.Load<GameConfigSingleRecharge>().Root;

    /// <summary>
    /// The table's name comes from the event, so events of this kind can each have rows of their
    /// own.
    /// </summary>
    private static IReadOnlyList<RechargeBonusEntity> DaysOf(Player player, CalendarEvent occasion) =>
        player.Tables.Load<GameConfigRechargeBonus>($"GameConfig{occasion.Table}").Root;
}
