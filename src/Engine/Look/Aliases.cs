namespace Sixways.Engine;

/// <summary>
/// Names that share the picture of another name. A star at a name's end stands for any rest, which is passed on if the second name ends in
/// a star too. "_gray" at a name's end asks for the grey version.
/// </summary>
public sealed class Aliases(IReadOnlyList<(string Name, string StandsFor)> rules)
{
    public const string Folder = "aliases";
    public const char Rest = '*';

    private const string GreyMark = "_gray";
    private const int LongestChain = 4;

    private static readonly string[] Marks = ["", QualityLook.Face("", piece: false), QualityLook.Face("", piece: true)];

    /// <summary>The name that has a picture, if the given one leads to one.</summary>
    public (string Name, bool Grey)? Resolve(string name, Func<string, bool> painted) => Resolve(name, painted, LongestChain);

    private (string Name, bool Grey)? Resolve(string name, Func<string, bool> painted, int stepsLeft)
    {
        if (painted(name))
            return (name, false);
        if (stepsLeft == 0)
            return null;
        if (name.Contains(GreyMark) && Resolve(name.Replace(GreyMark, ""), painted, stepsLeft - 1) is { } coloured)
            return (coloured.Name, true);
        foreach (var rule in rules)
        {
            if (Apply(rule.Name, rule.StandsFor, name) is { } next && Resolve(next, painted, stepsLeft - 1) is { } found)
                return found;
        }
        return null;
    }

    private static string? Apply(string pattern, string standsFor, string name)
    {
        if (pattern[^1] != Rest)
        {
            // A second name also serves for the face under a rim.
            return Array.Find(Marks, mark => name.Equals(pattern + mark, StringComparison.OrdinalIgnoreCase)) is { } mark
                ? standsFor + mark
                : null;
        }
        if (!name.AsSpan().StartsWith(pattern.AsSpan()[..^1], StringComparison.OrdinalIgnoreCase))
            return null;
        return standsFor[^1] == Rest ? standsFor[..^1] + name[(pattern.Length - 1)..] : standsFor;
    }
}
