/*
 * Measures each C# line below the listed folders against the width in .editorconfig and writes no
 * output. The faults are gathered into one exception, so a single run shows them all.
 */
using System.Globalization;

namespace Sixways.ContentBuilder;

/// <summary>Refuses code that is wider than .editorconfig says, which most editors only show.</summary>
internal sealed class CodeStep : ContentStep
{
    private const string Rules = ".editorconfig", Width = "max_line_length = ";

    private static readonly string[] folders = ["src", "tests", "benchmarks"];

    public override string Name => "code";

    public override string[] Inputs => [Rules, .. folders];

    public override void Build(string root, string output)
    {
        // The prefix must match exactly, spaces included, and the first such line wins, whichever
        // section it stands in. Without one, First throws.
        var rule = File.ReadLines(Path.Combine(root, Rules)).First(line => line.StartsWith(Width, StringComparison.Ordinal));
        var width = int.Parse(rule[Width.Length..], CultureInfo.InvariantCulture);
        // Nothing is read until ToList runs the query. Length counts UTF-16 units and is never
        // below the number of runes, so it cheaply rules out short lines. At a width of 140, 139
        // letters and one emoji have length 141 but 140 runes, and pass.
        var faults =
            from folder in folders.AsParallel()
            from file in Directory.EnumerateFiles(Path.Combine(root, folder), "*.cs", SearchOption.AllDirectories)
            from line in File.ReadLines(file).Index()
            where line.Item.Length > width && line.Item.EnumerateRunes().Count() > width
            select new ContentFault(Path.GetRelativePath(root, file), line.Index + 1, $"this line is longer than {width} columns");
        if (faults.ToList() is { Count: > 0 } found)
            throw new AggregateException(found);
    }
}
