/*
 * Runs two sorts of checks over finished tables and returns what it finds as faults tied to a
 * row's place. Faults sends each contract of a table through Check, which picks the method for its
 * word, and then examines each row for unknown items, repeated attributes and undefined codes.
 * Most contract methods reduce rows to text with KeyOf and compare or group by that text.
 * References and item checks both rely on ValuesOf, which gathers the values of a target once and
 * keeps them for later calls.
 */
using System.Reflection;
using Google.Protobuf;
using Google.Protobuf.Reflection;
using Sixways.Rules;

namespace Sixways.ContentBuilder.Tables;

/// <summary>Checks finished tables against what their sheets promise, and against what holds for every table.</summary>
internal sealed class Contracts(IReadOnlyDictionary<string, Table> tables, SheetLibrary library)
{
    /// <summary>
    /// Written as a target of 'refer' is: table, dot, field.
    /// </summary>
    public const string ItemIds = "Item.id";

    /// <summary>
    /// Messages whose type field holds an item's id; SharedProblems looks for them at any depth of
    /// a row.
    /// </summary>
    private static readonly MessageDescriptor[] ItemAmounts =
    [
        BaseEntity.Types.CostInfo.Descriptor, BaseEntity.Types.RewardInfo.Descriptor, BaseEntity.Types.DropInfo.Descriptor,
        BaseEntity.Types.ComputeReward.Descriptor, BaseEntity.Types.EndlessCloisterDrop.Descriptor,
    ];

    /// <summary>What reads a row's codes by their names.</summary>
    private static readonly ILookup<Type, MethodInfo> Codes =
        typeof(BattleRows).GetMethods().Where(code => code.ReturnType.IsEnum).ToLookup(code => code.GetParameters()[0].ParameterType);

    /// <summary>
    /// Values by target, filled on first use. Rows added to a table after that would not be seen.
    /// </summary>
    private readonly Dictionary<string, HashSet<string>> targets = [];

    /// <summary>
    /// These words must agree with the cases in Check: a word accepted here without a case there
    /// ends in a SourceProblem.
    /// </summary>
    public static bool IsOne(Directive directive) => directive.Word is "key" or "steps" or "rising" or "alike" or "refer" or "every";

    /// <summary>
    /// ToList makes the checks run inside For. They are lazy, so without it a SourceProblem would
    /// arise only after For had returned, and its message would lack the directive's place.
    /// </summary>
    public IEnumerable<ContentFault> Faults() => tables.Values.SelectMany(table =>
        table.Contracts.SelectMany(contract => contract.For(contract.Place, () => Check(table, contract).ToList()))
            .Concat(table.Rows.SelectMany(made => SharedProblems(made.Row).Concat(UnknownCodes(made.Row)).Select(made.Place.Fault))));

    /// <summary>Rows with the key of an earlier one.</summary>
    public static IEnumerable<ContentFault> Twice(IEnumerable<(string Key, Place Place)> rows) =>
        rows.GroupBy(row => row.Key, row => row.Place)
            .SelectMany(same => same.Skip(1).Select(place => place.Fault($"{same.Key} is taken by {same.First()}")));

    /// <summary>References to missing rows. Empty cells and 0 refer to nothing.</summary>
    public IEnumerable<ContentFault> Missing(string target, IEnumerable<Mention> mentions)
    {
        // An unknown target throws here, even if there are no mentions to check.
        var known = ValuesOf(target);
        // Entries count from 0 but are shown from 1, and the first goes unmarked: index 1 reads
        // '(entry 2)'.
        return mentions.Where(named => named.Value.IsTrue() && !known.Contains(named.Value)).Select(named => named.Place.Fault(
            $"{named.Field} names {named.Value}, which is no {target}{(named.Entry > 0 ? $" (entry {named.Entry + 1})" : "")}"));
    }

    /// <summary>
    /// Gives text such as 'id 5, level 2', which serves both for comparing rows and for messages.
    /// Without fields it is empty, so all rows share one key.
    /// </summary>
    private static string KeyOf(IMessage row, string[] fields) =>
        string.Join(", ", fields.Select(field => $"{field} {string.Join(' ', Fields.Read(row, field).Select(Fields.Show))}"));

    /// <summary>
    /// The list patterns check the shape as well as the word: 'key' without a field, or 'steps'
    /// without 'from', falls through to the exception at the end. 'alike' takes exactly one field
    /// after 'per', while 'steps' and 'rising' take several.
    /// </summary>
    private IEnumerable<ContentFault> Check(Table table, Directive contract) =>
        (contract.Word, contract.Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries)) switch
        {
            ("key", [_, ..] fields) => Unique(table, fields),
            ("steps", [var field, "from", var first]) => Steps(table, field, first.Number(), []),
            ("steps", [var field, "from", var first, "per", .. var group]) => Steps(table, field, first.Number(), group),
            ("rising", [var field]) => Rising(table, field, []),
            ("rising", [var field, "per", .. var group]) => Rising(table, field, group),
            ("alike", [.. var fields, "per", var group]) => Alike(table, fields, group),
            ("refer", [.. var fields, "to", var target]) => fields.SelectMany(field => References(table, field, target)),
            ("every", _) => Unmet(table, contract),
            _ => throw new SourceProblem($"@{contract.Word} {contract.Rest} is not understood"),
        };

    /// <summary>Asks a formula of every finished row. Its names are the row's fields, which read as they would stand in cells.</summary>
    private IEnumerable<ContentFault> Unmet(Table table, Directive contract)
    {
        var condition = FormulaParser.ParseFormula(contract.Rest);
        // A plain text search picks the fields to bind, so it may also bind one whose name is just
        // part of another: 'id' is found in 'parent_id'.
        var named = table.RowType.Fields.InFieldNumberOrder().Where(field => contract.Rest.Contains(field.Name)).ToList();
        foreach (var (row, place) in table.Rows)
        {
            // Starts from a new scope for each row and adds the fields one by one, so that no
            // value of one row reaches the next.
            var scope = named.Aggregate(new Scope(library, null, place), (inner, field) => inner.With(field.Name, Fields.Cell(row, field)));
            // A formula that fails to compute is reported at the row, together with the directive;
            // one that computes to false gives the fault below.
            if (!contract.For(place, () => condition(scope).IsTrue()))
                yield return place.Fault($"the row must meet: {contract.Rest}");
        }
    }

    private static IEnumerable<ContentFault> Unique(Table table, string[] fields) =>
        Twice(table.RowsWith(fields).Select(made => (KeyOf(made.Row, fields), made.Place)));

    /// <summary>
    /// Compares each row with the first of its group and reports only the earliest that differs. If
    /// a group holds icon 3, 3, 4, 4, the third row is reported and the fourth is not.
    /// </summary>
    private static IEnumerable<ContentFault> Alike(Table table, string[] fields, string group) =>
        table.RowsWith([group, .. fields]).GroupBy(made => KeyOf(made.Row, [group]), made => (Key: KeyOf(made.Row, fields), made.Place))
            .SelectMany(rows => rows.Where(row => row.Key != rows.First().Key).Take(1)
                .Select(row => row.Place.Fault($"{row.Key} differs from the {rows.First().Key} at {rows.First().Place}")));

    /// <summary>
    /// Each value must be the first plus its position in the series. From 1, the values 1, 2, 4, 5
    /// give one fault, '4 stands where 3 is due'; the rest of the series is skipped, as a single
    /// gap would put every later row out of step.
    /// </summary>
    private static IEnumerable<ContentFault> Steps(Table table, string field, double first, string[] group) =>
        Series(table, field, group).SelectMany(series => series
            .Select((entry, index) => (entry.Value, entry.Place, Due: first + index))
            .Where(entry => entry.Value != entry.Due).Take(1)
            .Select(entry => entry.Place.Fault($"{field} {entry.Value} stands where {entry.Due} is due")));

    /// <summary>
    /// Equal neighbours are faults too, and each bad pair is reported: 3, 5, 5, 4 gives two.
    /// </summary>
    private static IEnumerable<ContentFault> Rising(Table table, string field, string[] group) =>
        Series(table, field, group).SelectMany(series => series.Zip(series.Skip(1))
            .Where(pair => pair.Second.Value <= pair.First.Value)
            .Select(pair => pair.Second.Place.Fault($"{field} {pair.Second.Value} must be above the {pair.First.Value} before it")));

    /// <summary>
    /// Splits the rows by their group fields and keeps the table's order within each series, which
    /// Steps and Rising depend on. Without group fields the whole table is one series.
    /// </summary>
    private static IEnumerable<IEnumerable<(double Value, Place Place)>> Series(Table table, string field, string[] group) =>
        table.RowsWith([field, .. group]).GroupBy(made => KeyOf(made.Row, group), made => (NumberIn(made.Row, field), made.Place));

    /// <summary>
    /// Reads only the first value if the field is a list.
    /// </summary>
    private static double NumberIn(IMessage row, string field) =>
        Fields.Read(row, field).Select(Fields.Show).FirstOrDefault("").Number();

    /// <summary>
    /// A list is checked entry by entry, each with its index, so that the fault can say which entry
    /// is wrong.
    /// </summary>
    private IEnumerable<ContentFault> References(Table table, string field, string target) =>
        Missing(target, table.RowsWith(field).SelectMany(made => Fields.Read(made.Row, field).Select(Fields.Show).Index()
            .Select(named => new Mention(made.Place, field, named.Item, named.Index))));

    private HashSet<string> ValuesOf(string target)
    {
        if (targets.TryGetValue(target, out var known))
            return known;
        // Splits at the first dot only: 'Item.id' becomes table 'Item' and field 'id'.
        if (target.Split('.', 2) is not [var name, var field])
            throw new SourceProblem($"{target} is no field of a table");
        // A finished table goes before a sheet of the same name; the library is asked only if
        // there is no such table.
        var values = tables.TryGetValue(name, out var table)
            ? table.RowsWith(field).SelectMany(made => Fields.Read(made.Row, field)).Select(Fields.Show)
            : library.Find(name)?.Rows.Select(row => row[field]) ?? throw new SourceProblem($"there is no table or sheet '{name}'");
        // Upper and lower case count as the same in every reference.
        return targets[target] = values.ToHashSet(StringComparer.OrdinalIgnoreCase);
    }

    /// <summary>In every table, costs, rewards and drops must name existing items, and lists name an attribute once.</summary>
    private IEnumerable<string> SharedProblems(IMessage message)
    {
        // Unlike Missing, this lets no value through as referring to nothing; each type must be an
        // item.
        if (ItemAmounts.Contains(message.Descriptor) && NumberIn(message, "type").Text() is var item && !IsItem(item))
            yield return $"there is no item {item}";

        foreach (var field in message.Descriptor.Fields.InFieldNumberOrder().Where(field => field.FieldType == FieldType.Message))
        {
            var entries = Fields.Read(message, field).OfType<IMessage>().ToList();
            foreach (var twice in entries.OfType<BaseEntity.Types.AddBattleProp>().CountBy(bonus => bonus.Attr).Where(n => n.Value > 1))
                yield return $"{field.Name} names the attribute {twice.Key} twice";
            // Goes down into nested messages and puts the field's name in front at each level, so
            // a message reads as a path from the row to the bad entry.
            foreach (var problem in entries.SelectMany(SharedProblems))
                yield return $"{field.Name}: {problem}";
        }
    }

    /// <summary>No battle would do anything with them.</summary>
    private static IEnumerable<string> UnknownCodes(IMessage row) =>
        from code in Codes[row.GetType()]
        let value = (Enum)code.Invoke(null, [row])!
        where !Enum.IsDefined(code.ReturnType, value)
        select $"{code.ReturnType.Name} has no {value:d}";

    private bool IsItem(string id) => ValuesOf(ItemIds).Contains(id);
}

/// <param name="Entry">Its place in a list, from 0.</param>
internal readonly record struct Mention(Place Place, string Field, string Value, int Entry);
