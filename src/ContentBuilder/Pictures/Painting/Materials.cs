namespace Sixways.ContentBuilder.Pictures;

/// <summary>The shades that recipes call by name; a later file replaces what an earlier one says.</summary>
internal sealed class Materials
{
    public const string File = "materials.txt";

    private readonly Dictionary<string, Shades> named = [];

    public Materials(string root, params string[] furtherFiles)
    {
        foreach (var line in furtherFiles.Prepend(File).SelectMany(file => RecipeLine.Read(root, file)))
            named[line.Name] = line.Follow(() => Shades.Hex(line[1], line[2], line[3]));
    }

    public Shades this[string name] =>
        named.TryGetValue(name, out var shades) ? shades : throw new FormatException($"no colour or material is called '{name}'");
}
