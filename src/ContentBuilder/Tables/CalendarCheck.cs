/*
 * Compares the rows of the event calendar with the event kinds in the rules and with the finished
 * tables of texts, items and swaps. Faults reads the sheet, has ProblemsOf list what is wrong with
 * each row, and ties each message to the row's place. It then looks the other way, for swaps whose
 * event is not in the calendar. The lookups are filled on construction, so the tables must be
 * complete by then.
 */
using System.Text.RegularExpressions;
using Google.Protobuf;
using Sixways.Rules;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Holds the calendar of events to what both ends make of it, so that no row is accepted and then passed over.</summary>
internal sealed partial class CalendarCheck(string root, IReadOnlyDictionary<string, Table> tables)
{
    public const string Calendar = "content/server/events.tsv";

    /// <summary>
    /// A swap's id holds its event's number ahead of the last two digits: 1203 / 100 gives event
    /// 12.
    /// </summary>
    private const int SwapsPerEvent = 100;

    private readonly HashSet<string> texts = [.. RowsOf<LanguageEntity>(tables, "Language").Select(text => text.Row.Key)];
    private readonly HashSet<int> items = [.. RowsOf<ItemEntity>(tables, "Item").Select(item => item.Row.Id)];
    private readonly List<(LimitExchangeEntity Row, Place Place)> swaps = [.. RowsOf<LimitExchangeEntity>(tables, "LimitTimeExchange")];

    public IEnumerable<ContentFault> Faults()
    {
        // Tests compile tables without a server beside them.
        if (!File.Exists(Path.Combine(root, Calendar)))
            return [];
        var events = new Sheet(root, Path.Combine(root, Calendar)).Rows;
        // Ids are compared as text, here and in ProblemsOf, so a calendar id of 012 would not
        // match swap 1203.
        var swapped = events.Where(row => KindOf(row) == EventKind.Swap).Select(row => row.Cells[0]).ToHashSet();
        return events.SelectMany(row => ProblemsOf(row).Select(row.Place.Fault))
            .Concat(swaps.Where(swap => !swapped.Contains($"{swap.Row.Id / SwapsPerEvent}"))
                .Select(swap => swap.Place.Fault($"{Calendar} has no swap event {swap.Row.Id / SwapsPerEvent}")));
    }

    /// <summary>
    /// Each entry is a number or a range, a colon, and one or more items with amounts, such as
    /// '1-3: 7035x5 10013x1; 4: 7035x10'. An empty text does not match.
    /// </summary>
    [GeneratedRegex(@"^\d+(-\d+)?: \d+x\d+( \d+x\d+)*(; \d+(-\d+)?: \d+x\d+( \d+x\d+)*)*$")]
    private static partial Regex Steps();

    /// <summary>
    /// Finds the item numbers only, since an amount has no x after it: '7035x5 10013x1' gives 7035
    /// and 10013.
    /// </summary>
    [GeneratedRegex(@"(\d+)x")]
    private static partial Regex Item();

    private static IEnumerable<(T Row, Place Place)> RowsOf<T>(IReadOnlyDictionary<string, Table> tables, string name) where T : IMessage =>
        tables[name].Rows.Select(made => ((T)made.Row, made.Place));

    /// <summary>
    /// Enum.TryParse also accepts plain numbers, which would let a cell of '3' pass as a kind; the
    /// second test turns those into Unknown, as a missing cell is.
    /// </summary>
    private static EventKind KindOf(SheetRow row) =>
        Enum.TryParse<EventKind>(row.Find("kind"), ignoreCase: true, out var kind) && !int.TryParse(row.Find("kind"), out _)
            ? kind
            : EventKind.Unknown;

    /// <summary>The texts that the pages of a kind show.</summary>
    private static IEnumerable<string> TextsOf(string id, EventKind kind, string shown)
    {
        if (shown == "centre" || kind.IsFestival)
            yield return $"act_tab_{id}";
        // Neither condition on shown or kind changes within the loop, so an event needs all four
        // lines or none.
        for (var line = 1; line <= 4 && shown == "centre" && kind != EventKind.WeekendPacks; line++)
            yield return $"act_{id}_des_{line}";
        if (kind is EventKind.SinglePayments or EventKind.PaidDays || (kind.IsCounting && !kind.IsRanking))
            yield return $"act_{id}_target";
        if (kind.IsCounting)
            yield return $"activity_cur_{id}";
    }

    private IEnumerable<string> ProblemsOf(SheetRow row)
    {
        var (id, kind, steps) = (row.Cells[0], KindOf(row), row.Find("steps") ?? "");
        if (kind == EventKind.Unknown)
        {
            yield return $"no event is of the kind '{row.Find("kind")}': take one of src/Rules/Events/EventKind.cs, "
                + "or make a new one as docs/events.md says";
            // The checks below depend on the kind, so they would only add misleading messages to
            // an unknown one.
            yield break;
        }
        // A kind without a list of numbers may use any id.
        if (kind.Numbers is { } known && !known.Any(number => $"{number}" == id))
            yield return $"events of the kind '{row.Find("kind")}' are known by their number, {string.Join(" or ", known)}, not {id}";
        // Weekdays must match the enum's spelling and case: 'Monday' passes, 'monday' does not.
        if (!int.TryParse(row.Find("from"), out _) && !Enum.TryParse<DayOfWeek>(row.Find("from"), out _))
            yield return $"from needs a day's number or a weekday, not '{row.Find("from")}'";
        // A colon marks the cell as a list of steps whatever the kind. Counting kinds are checked
        // even without one, so an empty cell is a fault for them but not for the others.
        if (steps.Contains(':') || kind.IsCounting)
        {
            if (!Steps().IsMatch(steps))
                yield return $"steps read like '5: 7035x5; 10: 7035x10 10013x1', not '{steps}'";
            foreach (var item in Item().Matches(steps).Select(match => match.Groups[1].Value)
                .Where(item => !items.Contains(int.Parse(item))))
                yield return $"there is no item {item}";
        }
        if (kind == EventKind.PaidDays && steps is not ("RechargeBonus" or "RechargeBonus2"))
            yield return $"steps names the table with the days, RechargeBonus or RechargeBonus2, not '{steps}'";
        if (kind.IsRanking && row.Find("rivals") is not { Length: > 0 })
            yield return "rivals says what the first and the hundredth of the others have";
        // One matching swap is enough; Faults covers the opposite case of swaps without an event.
        if (kind == EventKind.Swap && !swaps.Exists(swap => $"{swap.Row.Id / SwapsPerEvent}" == id))
            yield return $"event {id} has no swaps: content/tables/Events/exchanges.tsv has them from {id}01 on";
        foreach (var text in TextsOf(id, kind, row.Find("shown") ?? "").Where(text => !texts.Contains(text)))
            yield return $"the event needs a text '{text}' in content/texts/events.tsv";
    }
}
