/*
 * Holds the sheets in the server's folder to the directives that they carry themselves. Faults
 * loads the sheets and hands each directive to Check, which chooses the test by the directive's
 * word: unique keys, references, the form of cells, or a formula that each row must meet. Rows
 * that fail come back as faults with their place, while a directive that can't be understood
 * raises a SourceProblem.
 */
using System.Text.RegularExpressions;

namespace Sixways.ContentBuilder.Tables;

/// <summary>
/// Checks the server's own tables. The server reads a row only when it needs one, when a mistake would already stop the player.
/// </summary>
internal sealed class ServerSheets(string root, IReadOnlyDictionary<string, Table> tables, SheetLibrary beyond)
{
    public const string Folder = "content/server";

    private const string Items = "items";

    /// <summary>What the cells of a column hold, by the directive that says so.</summary>
    private static readonly Dictionary<string, (Regex Form, string Described)> Kinds = new()
    {
        ["whole"] = (new(@"^-?\d{1,9}$"), "a whole number"),
        ["number"] = (new(@"^-?\d{1,9}(\.\d+)?$"), "a number"),
        ["hours"] = (new(@"^\d{1,2}-\d{1,2}( \d{1,2}-\d{1,2})*$"), "hours such as '6-9 19-21'"),
        ["pace"] = (new(@"^\d+(\.\d+)?([xr]|\+\d+(\.\d+)?x)?$"), "days such as 6+0.7x or 1.6r"),
        ["price"] = (new(@"^(\d{1,9}|\$\d{1,6}(\.\d\d)?)$"), "a price such as 170 or $2"),
        [Items] = (new(@"^\d{1,9}x\d{1,9}( \d{1,9}x\d{1,9})*$"), "items such as '60001x1 14001x5'"),
    };

    public IEnumerable<ContentFault> Faults()
    {
        // Tests compile tables without a server beside them.
        if (!Directory.Exists(Path.Combine(root, Folder)))
            return [];
        var library = new SheetLibrary(root, Folder, beyond);
        var contracts = new Contracts(tables, library);
        // ToList makes the check run inside For. A lazy query would throw its SourceProblem only
        // after For had returned.
        return library.Sheets.SelectMany(sheet => sheet.Directives.SelectMany(promise =>
            promise.For(promise.Place, () => Check(sheet, promise, library, contracts).ToList())));
    }

    /// <summary>
    /// The order of the cases matters. Items are first tested for their form, and only when all
    /// cells pass are their ids looked up, because Mentions cuts each id off at the x. The general
    /// case for Kinds must come later, as it would match items too. The columns of a key count
    /// together, and a directive that needs columns but names none falls through to the error.
    /// </summary>
    private static IEnumerable<ContentFault> Check(Sheet sheet, Directive promise, SheetLibrary library, Contracts contracts) =>
        (promise.Word, promise.Rest.Split(' ', StringSplitOptions.RemoveEmptyEntries)) switch
        {
            ("key", [_, ..] columns) => Contracts.Twice(sheet.Rows.Select(row =>
                (string.Join(", ", columns.Select(column => $"{column} {row[column]}")), row.Place))),
            ("refer", [.. var columns, "to", var target]) => contracts.Missing(target, Mentions(sheet, columns)),
            (Items, [_, ..] columns) when Unlike(sheet, Items, columns).ToList() is { Count: > 0 } faults => faults,
            (Items, [_, ..] columns) => contracts.Missing(Contracts.ItemIds, Mentions(sheet, columns)),
            (var kind, [_, ..] columns) when Kinds.ContainsKey(kind) => Unlike(sheet, kind, columns),
            ("require", _) => Unmet(sheet, promise, library),
            _ => throw new SourceProblem($"@{promise.Word} {promise.Rest} is not understood"),
        };

    /// <summary>
    /// Empty cells pass; whether a cell may be empty is not decided here. A column that the sheet
    /// lacks raises a SourceProblem.
    /// </summary>
    private static IEnumerable<ContentFault> Unlike(Sheet sheet, string kind, string[] columns) =>
        from row in sheet.Rows
        from column in columns
        where row[column] != "" && !Kinds[kind].Form.IsMatch(row[column])
        select row.Place.Fault($"{column} needs {Kinds[kind].Described}, not '{row[column]}'");

    private static IEnumerable<ContentFault> Unmet(Sheet sheet, Directive promise, SheetLibrary library)
    {
        // Parsed once, before any row is looked at, so a mistake in the formula belongs to the
        // directive.
        var condition = FormulaParser.ParseFormula(promise.Rest);
        // Each row is tested in a scope of its own and under its own place, so a formula that
        // fails on a cell is tied to that row and not to the directive.
        return sheet.Rows.Where(row => !promise.For(row.Place, () => condition(new(library, row, row.Place)).IsTrue()))
            .Select(row => row.Place.Fault($"the row must meet: {promise.Rest}"));
    }

    /// <summary>Names may hold blanks; numbers and items are lists.</summary>
    private static IEnumerable<Mention> Mentions(Sheet sheet, string[] columns) =>
        from row in sheet.Rows
        from column in columns
        from named in (char.IsDigit(row[column].FirstOrDefault()) ? row[column].Split(' ') : [row[column]]).Index()
        select new Mention(row.Place, column, named.Item.Split('x')[0], named.Index);
}
