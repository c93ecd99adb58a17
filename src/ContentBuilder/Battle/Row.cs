/*
 * Reads a tab-separated table into rows that remember their file and line, so that a caller who
 * finds a bad cell can throw Wrong and name the place.
 */
namespace Sixways.ContentBuilder.Battle;

/// <summary>A line of one of the small tables of content/models. A dash is an empty cell.</summary>
internal sealed class Row(string file, int line, Dictionary<string, string> cells)
{
    /// <summary>
    /// An unknown column is a fault, whereas a dash gives null, which callers can replace with a
    /// fallback.
    /// </summary>
    public string? this[string column] =>
        !cells.TryGetValue(column, out var cell) ? throw Wrong($"there is no column '{column}'")
        : cell == "-" ? null
        : cell;

    /// <summary>The rows by their first cell.</summary>
    public static Dictionary<string, Row> Read(string file)
    {
        var lines = File.ReadLines(file).Select(line => line.Split('\t')).Index().Where(line => line.Item[0] is [not '#', ..]).ToList();
        Dictionary<string, Row> rows = [];
        foreach (var (index, cells) in lines.Skip(1))
        {
            var header = lines[0].Item;
            var row = new Row(file, index + 1, header.Zip(cells).ToDictionary());
            // Zip stops at the shorter side, so the row exists by now and can report its own wrong
            // length.
            if (cells.Length != header.Length)
                throw row.Wrong($"expected {header.Length} cells");
            if (!rows.TryAdd(cells[0], row))
                throw row.Wrong($"'{cells[0]}' has a row already");
        }
        return rows;
    }

    public ContentFault Wrong(string problem) => new(file, line, problem);
}
