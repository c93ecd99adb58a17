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

    private Sheet(IEnumerable<KeyValuePair<string, string>> cells) => this.cells = new(cells);

    /// <summary>The cell's text; empty where the line is too short for it.</summary>
    public string this[string column] => cells.GetValueOrDefault(column, "");

    /// <summary>The lines of "people" for content/server/people.tsv.</summary>
    public static IReadOnlyList<Sheet> Lines(string name) => read.GetOrAdd(name, static name =>
    {
        using var reader = new StreamReader(typeof(Sheet).Assembly.GetManifestResourceStream(name)!);
        var lines = reader.ReadToEnd().Split('\n', StringSplitOptions.RemoveEmptyEntries).Where(line => line[0] is not ('#' or '@'))
            .Select(line => line.TrimEnd('\r').Split('\t')).ToList();
        return [.. lines.Skip(1).Select(line => new Sheet(lines[0].Zip(line, KeyValuePair.Create)))];
    });

    public int Int(string column) => this[column] is "" ? 0 : int.Parse(this[column]);

    /// <summary>The texts that stand in one cell.</summary>
    public string[] Texts(string column) => this[column].Split(Separator, StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Items such as "60001x1 14001x5".</summary>
    public List<RewardInfo> Items(string column) => ItemsOf(this[column]);

    public static List<RewardInfo> ItemsOf(string text) =>
    [
        .. text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(item => item.Split('x'))
            .Select(item => new RewardInfo { Type = int.Parse(item[0]), Num = int.Parse(item[1]) }),
    ];

    /// <summary>Puts the values in the place of their names in braces.</summary>
    public static string Fill(string text, params IEnumerable<(string Name, string Value)> values) =>
        values.Aggregate(text, (filled, value) => filled.Replace($"{{{value.Name}}}", value.Value));
}
