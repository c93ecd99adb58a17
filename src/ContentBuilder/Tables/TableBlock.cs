namespace Sixways.ContentBuilder.Tables;

/// <summary>The directives from one @table to the next. They run from top to bottom for every row of their sheet, and make rows.</summary>
internal sealed class TableBlock(SheetLibrary library, TextBook texts, Table table)
{
    private const string NoField = "-";

    /// <param name="takesColumns">Whether columns named like fields fill them, as they do in a sheet's first block.</param>
    public void Run(Sheet sheet, Place start, IEnumerable<Directive> directives, bool takesColumns)
    {
        table.Contracts.AddRange(directives.Where(Contracts.IsOne));
        var steps = directives.Where(directive => directive.Word != "define" && !Contracts.IsOne(directive)).ToList();
        List<Draft> drafts = sheet.Columns.Length == 0 && steps.Count > 0
            ? [new Draft(new Scope(library, null, start), [])]
            : [.. sheet.Rows.Select(row => new Draft(new Scope(library, row, row.Place), takesColumns ? CellsOf(row) : []))];

        foreach (var directive in steps)
        {
            // Parsed once and before any draft is touched, so a directive that isn't understood is
            // a problem even when no drafts are left.
            var step = directive.For(directive.Place, () => StepOf(directive));
            drafts = [.. drafts.SelectMany(draft => directive.For(draft.Scope.Place, () => step(draft)))];
        }
        drafts.ForEach(Finish);
    }

    private Dictionary<string, Cell> CellsOf(SheetRow row) => row.Sheet.Columns.Where(column => Fields.Exists(table.RowType, column))
        .ToDictionary(column => column, column => new Cell(row.Find(column)!, $"column {column}"));

    /// <summary>
    /// A directive with the wrong number of pieces fails its guard and ends in the last arm, like
    /// an unknown word.
    /// </summary>
    private Func<Draft, Draft[]> StepOf(Directive directive) => directive.Word switch
    {
        "for" when directive.Pieces(3) is [var name, "in", var list] => Repeat(name, FormulaParser.ParseFormula(list)),
        "where" => Filter(FormulaParser.ParseFormula(directive.Rest)),
        "require" => Require(directive.Rest, FormulaParser.ParseFormula(directive.Rest)),
        "let" when directive.Pieces(2) is [var name, var value] => Let(name, library.Template(value)),
        "set" when directive.Pieces(2) is [var field, var value] => Set(field, library.Template(value), $"@set {field} {value}"),
        "text" when directive.Pieces(3) is [var field, var key, var text] => Text(field, library.Template(key), library.Template(text)),
        _ => throw new SourceProblem($"@{directive.Word} {directive.Rest} is not understood"),
    };

    private static Func<Draft, Draft[]> Repeat(string name, Formula list) => draft =>
    [
        .. list(draft.Scope).List().Select(entry =>
        {
            var place = draft.Scope.Row == null && entry is SheetRow row ? row.Place : draft.Scope.Place;
            // Each entry needs its own copy of the cells, because Set and Text write into the
            // dictionary; a shared one would show one entry's values in all.
            return new Draft(draft.Scope.With(name, entry) with { Place = place }, new(draft.Cells));
        }),
    ];

    private static Func<Draft, Draft[]> Filter(Formula condition) => draft => condition(draft.Scope).IsTrue() ? [draft] : [];

    private static Func<Draft, Draft[]> Require(string source, Formula condition) =>
        draft => condition(draft.Scope).IsTrue() ? [draft] : throw new SourceProblem($"the row must meet: {source}");

    private static Func<Draft, Draft[]> Let(string name, Formula value) =>
        draft => [draft with { Scope = draft.Scope.With(name, value(draft.Scope)) }];

    private static Func<Draft, Draft[]> Set(string field, Formula value, string origin) => draft =>
    {
        // Replaces what a column or an earlier directive gave, together with its origin, so a
        // fault names the last writer.
        draft.Cells[field] = new(value(draft.Scope).Text(), origin);
        return [draft];
    };

    private Func<Draft, Draft[]> Text(string field, Formula keyOf, Formula textOf) => draft =>
    {
        var (key, text) = (keyOf(draft.Scope).Text(), textOf(draft.Scope).Text());
        if (text != "")
            texts.Add(key, text, draft.Scope.Place);
        // An empty text adds nothing to the text book, so the cell is emptied too and doesn't name
        // a key without a text.
        if (field != NoField)
            draft.Cells[field] = new(text == "" ? "" : key, $"@text {field}");
        return [draft];
    };

    private void Finish(Draft draft)
    {
        var row = Fields.New(table.RowType);
        foreach (var (field, cell) in draft.Cells)
        {
            try
            {
                Fields.Write(row, field, cell.Text);
            }
            catch (SourceProblem problem)
            {
                // The problem itself knows neither row nor column; the place and the cell's origin
                // are added here.
                throw draft.Scope.Place.Fault($"{problem.Message} ({cell.Origin})");
            }
        }
        table.Rows.Add((row, draft.Scope.Place));
    }

    private sealed record Draft(Scope Scope, Dictionary<string, Cell> Cells);

    /// <param name="Origin">Where the sheet says it: a column, or the directive that names one.</param>
    private readonly record struct Cell(string Text, string Origin);
}
