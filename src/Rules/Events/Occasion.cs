namespace Sixways.Rules;

/// <summary>An event of the calendar, content/server/events.tsv, as far as both ends know it.</summary>
/// <param name="Steps">The steps, or the name of the table that has them.</param>
public sealed record Occasion(int Id, EventKind Kind, string Steps)
{
    private static readonly Dictionary<int, Occasion> All = Read().ToDictionary(occasion => occasion.Id);

    /// <summary>Null for one that this version's calendar does not have.</summary>
    public static Occasion? Find(int id) => All.GetValueOrDefault(id);

    public static EventKind KindOf(int id) => Find(id)?.Kind ?? EventKind.Unknown;

    private static IEnumerable<Occasion> Read()
    {
        using var reader = new StreamReader(typeof(Occasion).Assembly.GetManifestResourceStream("events")!);
        var lines = reader.ReadToEnd().Split('\n').Where(line => line is not ("" or ['#' or '@', ..]))
            .Select(line => line.TrimEnd('\r').Split('\t')).ToList();
        var (id, kind, steps) = (Column("id"), Column("kind"), Column("steps"));
        return [.. lines.Skip(1).Select(cells =>
            new Occasion(int.Parse(cells[id]), Enum.Parse<EventKind>(cells[kind], ignoreCase: true),
                cells.ElementAtOrDefault(steps) ?? ""))];

        int Column(string name) => Array.IndexOf(lines[0], name);
    }
}
