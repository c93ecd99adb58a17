/*
 * Trades a row's cost for its reward, as often as the row's count allows within one page of the
 * event. EventGifts passes the command on to Swap, which notes the row id in the page's "taken";
 * Describe counts the same entries for the client.
 */
namespace Sixways.LocalServer;

/// <summary>Things that one has too much of, for things that one lacks: so many times each while the event runs.</summary>
public static class Exchanges
{
    /// <summary>
    /// The row id carries its event: 1203 / 100 is 12, so event 12 owns the ids 1200 to 1299.
    /// </summary>
    private const int RowsPerEvent = 100;

    internal static void Swap(Player player, CalendarEvent occasion, int id)
    {
        var (page, row) = (EventBook.Page(player, occasion), RowsOf(player, occasion).FirstOrDefault(row => row.Id == id));
        Refusal.If(row == null, Refused.BadArguments);
        Refusal.If(EventGifts.TimesTaken(page, id) >= row.Count, Refused.EventGiftTaken);
        player.Spend(row.CostInfo);
        player.Give(row.RewardInfo, shown: true);
        page["taken"].Add(id);
    }

    [Hears]
    private static void Describe(Player player, TellingEvent telling)
    {
        var targets = RowsOf(player, telling.Event).Select(row =>
            new JsonValue { ["gear"] = row.Id, ["finishCount"] = EventGifts.TimesTaken(telling.Page, row.Id) }).ToList();
        if (targets.Count > 0)
            telling.Data["targets"] = JsonValue.Array(targets);
    }

    private static IEnumerable<LimitExchangeEntity> RowsOf(Player player, CalendarEvent occasion) =>
        player.Tables.Load<GameConfigLimitTimeExchange>().Root.Where(row => row.Id / RowsPerEvent == occasion.Id);
}
