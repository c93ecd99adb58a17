using Sixways.ContentBuilder.Pictures;

namespace Sixways.ContentBuilder.Battle;

/// <summary>Whoever has a living portrait has its skin, hair, brows and eyes as a small figure too.</summary>
internal static class PersonPaints
{
    public const string Palettes = "parts/palettes.txt";

    /// <summary>What the painters of portraits write behind a colour that they shade like skin.</summary>
    private const char SkinMark = '~';

    private static readonly string[] Shared = ["skin", "hair", "brow", "iris"];

    /// <summary>The lines of the figures' file, each person's with the paints of the portrait behind it.</summary>
    public static IEnumerable<string> Complete(string file, string root)
    {
        var palettes = RecipeLine.ByName(RecipeLine.Read(root, Palettes));
        var persons = People.Headers(root).Select(person => person.Name).ToHashSet();
        foreach (var (index, line) in File.ReadLines(file).Index())
        {
            var words = line.Split(' ');
            if (words is not ["figure", var name, ..] || !persons.Contains(name))
            {
                yield return line;
                continue;
            }
            if (words.FirstOrDefault(word => Shared.Contains(word.Split('=')[0])) is { } own)
                throw new ContentFault(file, index + 1, $"'{own}' belongs in the portrait's palette, {RecipeLine.Folder}/{Palettes}");
            var palette = palettes.GetValueOrDefault(name) ?? throw new ContentFault(file, index + 1, $"no palette is called '{name}'");
            yield return $"{line} {string.Join(' ', Shared.Select(paint => $"{paint}={Find(palettes, palette, paint)}"))}";
        }
    }

    /// <summary>A palette that lacks a paint has it from the one behind it.</summary>
    private static string Find(Dictionary<string, RecipeLine> palettes, RecipeLine palette, string paint) =>
        palette.Words.FirstOrDefault(word => word.StartsWith($"{paint}=")) is { } own
            ? own.Split('=')[1].TrimEnd(SkinMark)
            : Find(palettes, palettes.GetValueOrDefault(palette[1]) ?? throw palette.Fault($"no '{paint}' for the figure"), paint);
}
