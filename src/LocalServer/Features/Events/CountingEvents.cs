/*
 * Feeds purchases, spent diamonds and hero draws into the event pages through EventBook, and
 * builds what the client is shown of one such event. Payments and spending each go to a plain kind
 * and a ranking kind, draws to one kind only. Describe then reads the sum from the page's "value".
 */
namespace Sixways.LocalServer;

/// <summary>The events that add up what a player pays, spends or draws.</summary>
public static class CountingEvents
{
    /// <summary>
    /// The player must have a run of this event, or taking its value throws. For ranking kinds
    /// "value" carries the rank and only "score" the sum; otherwise both are the sum.
    /// </summary>
    internal static JsonValue Describe(Player player, CalendarEvent occasion)
    {
        var (run, page) = (EventBook.RunFor(player, occasion)!.Value, EventBook.Page(player, occasion));
        var sum = page.GetLong("value");
        return new()
        {
            ["eventId"] = occasion.Id,
            ["beginTime"] = run.Begin,
            ["endEventTime"] = run.End,
            ["endTime"] = run.End + EventBook.TimeToTake,
            ["eventName"] = JsonValue.Array(new JsonValue { ["land"] = "en", ["value"] = JsonValue.Text(occasion.Name) }),
            ["value"] = occasion.Kind.IsRanking ? EventBoard.RankOf(player, occasion, run) : sum,
            ["score"] = sum,
            ["receivedInfo"] = page["taken"].DeepCopy(),
            ["targets"] = JsonValue.Array(occasion.Steps.Select((step, index) => new JsonValue
            {
                ["gear"] = index + 1, ["targetValue"] = step.Target, ["rewardInfo"] = Json.Items(step.Rewards),
            })),
        };
    }

    [Hears]
    private static void CountPayment(Player player, Purchased purchase) =>
        Count(player, purchase.Product.Score, EventKind.Payments, EventKind.PaymentRanks);

    [Hears]
    private static void CountSpending(Player player, ItemSpent spent)
    {
        // Other items are ignored, and so is what the cast spend.
        if (spent.Item == KnapsackType.Diamond && !player.IsOfTheCast)
            Count(player, spent.Count, EventKind.Spending, EventKind.SpendingRanks);
    }

    [Hears]
    private static void CountDraws(Player player, HeroesCalled called) => Count(player, called.Draws, EventKind.Draws);

    /// <summary>
    /// The full amount goes to each kind, not a share: a purchase scoring 60 adds 60 to both.
    /// </summary>
    private static void Count(Player player, long amount, params EventKind[] kinds)
    {
        foreach (var kind in kinds)
            EventBook.Count(player, kind, amount);
    }
}
