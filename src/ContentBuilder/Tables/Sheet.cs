namespace Sixways.ContentBuilder.Tables;

/// <summary>One source file: remarks, directives, and tab-separated rows under a header.</summary>
internal sealed class Sheet
{
    private const string RemarkColumn = "note", Optional = "optional";

    private readonly HashSet<string> readColumns = [RemarkColumn];
    private readonly HashSet<string> mayBeEmpty = [RemarkColumn];
    private readonly ILookup<string, object> rowsByFirstCell;

    public Sheet(string root, string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        var file = Path.GetRelativePath(root, path);
        Header = new Place(file, 1);
        foreach (var (index, line) in File.ReadLines(path).Index())
            Read(new Place(file, index + 1), line);
        rowsByFirstCell = Rows.ToLookup(row => row.Cells[0], row => (object)row);
    }

    public string Name { get; }

    public Place Header { get; private set; }

    public string[] Columns { get; private set; } = [];

    public List<Directive> Directives { get; } = [];

    public List<SheetRow> Rows { get; } = [];

    /// <summary>Columns that no field and no formula has read: misspelt, as a rule.</summary>
    public IEnumerable<string> UnreadColumns => Rows.Count == 0 ? [] : Columns.Except(readColumns);

    public IReadOnlyList<object> RowsOf(string firstCell)
    {
        readColumns.UnionWith(Columns.Take(1));
        return [.. rowsByFirstCell[firstCell]];
    }

    /// <summary>The position of a column that is about to be read, or -1.</summary>
    public int Use(string column)
    {
        var position = Array.IndexOf(Columns, column);
        if (position >= 0)
            readColumns.Add(column);
        return position;
    }

    /// <summary>
    /// A row that has been cut short would be taken for one without these things, so a column may stay empty only where @optional says so.
    /// </summary>
    public void RequireCells()
    {
        if (mayBeEmpty.FirstOrDefault(column => column != RemarkColumn && !Columns.Contains(column)) is { } unknown)
            throw Header.Fault($"@{Optional} names the column '{unknown}', which is not there");
        var faults =
            from row in Rows
            from column in Columns.Index()
            where !mayBeEmpty.Contains(column.Item) && row.Cells.ElementAtOrDefault(column.Index) is null or ""
            select row.Place.Fault($"{column.Item} is empty, and no @{Optional} lets it be");
        if (faults.ToList() is { Count: > 0 } found)
            throw new AggregateException(found);
    }

    private void Read(Place place, string line)
    {
        if (string.IsNullOrWhiteSpace(line) || line[0] == '#')
            return;
        if (line[0] == '@')
        {
            var word = line[1..].Split(' ')[0];
            var rest = line[(word.Length + 1)..].Trim();
            if (word == Optional)
                mayBeEmpty.UnionWith(rest.Split(' '));
            else
                Directives.Add(new Directive(place, word, rest));
            return;
        }

        var cells = line.Split('\t');
        if (Columns.Length == 0 && cells.Distinct().Count() < cells.Length)
            throw place.Fault("the header names a column twice");
        if (Columns.Length == 0)
            (Header, Columns) = (place, cells);
        else if (cells.Length <= Columns.Length)
            Rows.Add(new SheetRow(this, place, cells));
        else
            throw place.Fault($"the row has {cells.Length} cells, the header only {Columns.Length}");
    }
}

/// <summary>A row of a sheet. Empty cells at its end may be left out.</summary>
internal sealed record SheetRow(Sheet Sheet, Place Place, string[] Cells)
{
    /// <summary>The cell of a column that must be there.</summary>
    public string this[string column] => Find(column) ?? throw new SourceProblem($"{Sheet.Name} has no column '{column}'");

    /// <summary>The cell of a column, or null when the sheet has no such column.</summary>
    public string? Find(string column) => Sheet.Use(column) is >= 0 and var position ? Cells.ElementAtOrDefault(position) ?? "" : null;
}
