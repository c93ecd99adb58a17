using System.Text.RegularExpressions;
using Sixways.Rules;

namespace Sixways.ContentBuilder.Tables;

/// <summary>
/// Reads the server's own sheets as it will, which is only when it needs a row. By then a letter that cannot be sent would keep a player
/// from his day. Each row also meets what its sheet asks with @require.
/// </summary>
internal static partial class ServerSheetsCheck
{
    public const string Folder = "content/server";

    private static readonly string[] Items = ["gift", "gives", "daily"], People = ["who", "lord", "vice"];

    private static readonly string[] Numbers =
    [
        "accepts", "days", "diamonds", "double", "face", "gifts", "hero", "join", "keeps", "level", "likes", "limit", "place",
        "quality", "score", "talks",
        "type",
    ];

    /// <summary>The calendar has a check of its own.</summary>
    public static IEnumerable<ContentFault> Faults(string root, Table items, SheetLibrary library)
    {
        // Tests compile tables without a server beside them.
        if (!Directory.Exists(Path.Combine(root, Folder)))
            return [];
        var sheets = SheetLibrary.SheetsIn(root, Folder).Where(sheet => sheet.Header.File != CalendarCheck.Calendar).ToList();
        var known = items.Rows.Select(item => $"{((ItemEntity)item.Row).Id}").ToHashSet();
        var people = sheets.Where(sheet => sheet.Name == "people").SelectMany(sheet => sheet.Rows)
            .Select(row => row.Find("name")).ToHashSet();
        return
        [
            .. from sheet in sheets
               from row in sheet.Rows
               from column in sheet.Columns
               let cell = row.Find(column)
               where cell != ""
               let problem = ProblemOf(sheet.Name, column, cell)
               where problem != null
               select row.Place.Fault(problem),
            .. from sheet in sheets
               from row in sheet.Rows
               from rule in sheet.Directives
               where !rule.For(row.Place, () => FormulaParser.ParseFormula(rule.Rest)(new Scope(library, row, row.Place)).IsTrue())
               select row.Place.Fault($"the row must meet: {rule.Rest}"),
        ];

        string? ProblemOf(string sheet, string column, string cell)
        {
            if (Numbers.Contains(column) && !int.TryParse(cell, out _))
                return $"{column} needs a whole number, not '{cell}'";
            if (Items.Contains(column) && !ItemCounts().IsMatch(cell))
                return $"{column} reads like '60001x1 14001x5', not '{cell}'";
            if (Items.Contains(column) && cell.Split(' ').FirstOrDefault(item => !known.Contains(item.Split('x')[0])) is { } item)
                return $"there is no item {item.Split('x')[0]}";
            return sheet is "comments" or "guilds" && People.Contains(column) && !people.Contains(cell)
                ? $"nobody in {Folder}/people.tsv is called {cell}"
                : null;
        }
    }

    [GeneratedRegex(@"^\d{1,9}x\d{1,9}( \d{1,9}x\d{1,9})*$")]
    private static partial Regex ItemCounts();
}
