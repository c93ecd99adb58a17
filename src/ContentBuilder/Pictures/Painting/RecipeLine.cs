using System.Globalization;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>One line of a recipe file: columns parted by blanks, and the place to name when something is wrong with them.</summary>
internal sealed record RecipeLine(string File, int Line, string[] Words, bool IsIndented = false)
{
    public const string Folder = "content/pictures";

    public string Name => Words[0];

    public string this[int column] => column < Words.Length ? Words[column] : throw Fault($"column {column + 1} is missing");

    /// <summary>The lines of a file below the pictures' folder, without remarks; the last of the columns takes the line's rest.</summary>
    public static List<RecipeLine> Read(string root, string file, int columns = int.MaxValue) =>
    [
        .. System.IO.File.ReadLines(Path.Combine(root, Folder, file)).Index()
            .Where(line => !string.IsNullOrWhiteSpace(line.Item) && line.Item[0] != '#')
            .Select(line => new RecipeLine(
                $"{Folder}/{file}", line.Index + 1, line.Item.Split(' ', columns, StringSplitOptions.RemoveEmptyEntries),
                IsIndented: line.Item[0] == ' ')),
    ];

    /// <summary>The lines by their first column, which must not repeat.</summary>
    public static Dictionary<string, RecipeLine> ByName(IEnumerable<RecipeLine> lines)
    {
        var named = new Dictionary<string, RecipeLine>();
        foreach (var line in lines)
        {
            if (!named.TryAdd(line.Name, line))
                throw line.Fault($"'{line.Name}' already stands in {named[line.Name].File}:{named[line.Name].Line}");
        }
        return named;
    }

    public static float Number(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : throw new FormatException($"'{text}' is no number");

    public static SKColor Colour(string text) =>
        SKColor.TryParse(text, out var colour) ? colour : throw new FormatException($"'{text}' is no colour");

    public ContentFault Fault(string problem) => new(File, Line, problem);

    /// <summary>Runs the work; errors in it are reported as faults of this line.</summary>
    public T Follow<T>(Func<T> work)
    {
        try
        {
            return work();
        }
        catch (FormatException problem)
        {
            throw Fault(problem.Message);
        }
        catch (Exception problem) when (problem is IndexOutOfRangeException or ArgumentOutOfRangeException)
        {
            throw Fault("a value is missing");
        }
    }

    public void Follow(Action work) => Follow(() =>
    {
        work();
        return true;
    });
}
