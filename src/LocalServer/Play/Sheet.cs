using System.Collections.Concurrent;

namespace Sixways.LocalServer;

/// <summary>
/// A sheet of content/server, which the build puts into the program: remarks behind "#", rules for the build behind "@", a header, then
/// lines of cells between tabs.
/// </summary>
public sealed class Sheet
{
    private const string Separator = " / ";

    private static readonly ConcurrentDictionary<string, List<Sheet>> read = new();

    private readonly Dictionary<string, string> cells;
    private readonly HashSet<string> promised;

    private Sheet(IEnumerable<KeyValuePair<string, string>> cells, HashSet<string> promised) =>
        (this.cells, this.promised) = (new(cells), promised);

    /// <summary>The cell's text; empty where the line is too short for it.</summary>
    public string this[string column] => cells.GetValueOrDefault(column, "");

    /// <summary>The lines of "people" for content/server/people.tsv.</summary>
    public static IReadOnlyList<Sheet> Lines(string name) => read.GetOrAdd(name, static name =>
    {
        using var reader = new StreamReader(typeof(Sheet).Assembly.GetManifestResourceStream(name)!);
        var all = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] != '#')
            .ToLookup(line => line[0] == '@');
        var promised = all[true].SelectMany(rule => rule.Split(' ', '(', ')', ',')).ToHashSet();
        var lines = all[false].Select(line => line.TrimEnd('\r').Split('\t')).ToList();
        return [.. lines.Skip(1).Select(line => new Sheet(lines[0].Zip(line, KeyValuePair.Create), promised))];
    });

    /// <summary>A whole number. The build lets no other text into a column of which the sheet promises something.</summary>
    public int Int(string column) => Checked(column) is "" ? 0 : int.Parse(this[column]);

    /// <summary>The texts that stand in one cell.</summary>
    public string[] Texts(string column) => this[column].Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Items such as "60001x1 14001x5".</summary>
    public List<RewardInfo> Items(string column) => ItemsOf(Checked(column));

    public static List<RewardInfo> ItemsOf(string text) =>
    [
        .. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(item => item.Split('x'))
            .Select(item => new RewardInfo { Type = int.Parse(item[0]), Num = int.Parse(item[1]) }),
    ];

    /// <summary>Puts the values in the place of their names in braces.</summary>
    public static string Fill(string text, params IEnumerable<(string Name, string Value)> values) =>
        values.Aggregate(text, (filled, value) => filled.Replace($"{{{value.Name}}}", value.Value));

    private string Checked(string column) => promised.Contains(column)
        ? this[column]
        : throw new InvalidOperationException($"'{column}' is read as more than a text, but no line with @ says what it holds.");
}
