/*
 * Looks for content that nothing uses by comparing the keys in the text and message sheets with
 * the words found in code, screens, tables and server sheets. Asked gathers those words and turns
 * names with gaps into patterns; Rows reads a sheet's keys; Tell reports both unused rows and
 * spare rows that have come into use. The text sheets are not searched for words, so a text cannot
 * vouch for itself.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Content;

/// <summary>
/// The mirror of <see cref="NamesInCodeTests"/>: whatever text or message the content offers is asked for by code, a template or a sheet.
/// What the game has ready though nothing asks for it yet stands in sheets of its own, and leaves them as soon as something does.
/// </summary>
public sealed partial class SpareNamesTests
{
    private const string SpareTexts = "texts/spare.tsv", SpareMessages = "lists/spare-messages.tsv";

    /// <summary>What is put together from less than this could be anything.</summary>
    private const int LettersOfAPattern = 3;

    /// <summary>
    /// The path starts at the source file itself, so the first step up only reaches its folder and
    /// the fourth the root. It must stand before Code, whose initializer reads from it.
    /// </summary>
    private static readonly string Root = Path.GetFullPath(Path.Combine(Here(), "../../../.."));
    private static readonly string Code = string.Join('\n', Read("src", "*.cs"));

    [Fact]
    public void EveryTextIsAskedForOrSpare()
    {
        var (words, patterns) = Asked();
        var sheets = Directory.EnumerateFiles(Path.Combine(Root, "content/texts"), "*.tsv")
            .Select(sheet => "texts/" + Path.GetFileName(sheet));

        // The spare sheet is left out here because Tell checks it the other way round. Refusals
        // are checked in neither direction.
        Tell(sheets.Except([SpareTexts, "texts/refusals.tsv"]), SpareTexts, row =>
            words.Contains(row.Key) || words.Contains(row.Constant) || patterns.Exists(pattern => pattern.IsMatch(row.Key)));
    }

    [Fact]
    public void EveryMessageIsFiredOrSpare() =>
        Tell(["lists/messages.tsv"], SpareMessages, row => Regex.IsMatch(Code, $@"\bSceneEvent\.{row.Constant}\b"));

    [GeneratedRegex(@"\{[^{}]*\}")]
    private static partial Regex Hole();

    [GeneratedRegex(@"[\w*]+")]
    private static partial Regex Words();

    private static void Tell(IEnumerable<string> sheets, string spare, Func<Row, bool> isAsked)
    {
        // Both lists are joined before the assertion, so one run shows all that has to be moved or
        // removed.
        var report = string.Join('\n',
            sheets.SelectMany(Rows).Where(row => !isAsked(row)).Select(row => $"Nothing asks for {row.Key}: take it out.")
            .Concat(Rows(spare).Where(isAsked).Select(row => $"{row.Key} is in use: move its row from {spare} to its feature's sheet.")));
        Assert.True(report == "", report);
    }

    /// <summary>Single words, and names that are put together.</summary>
    private static (HashSet<string> Words, List<Regex> Patterns) Asked()
    {
        // Each source is read twice, as it stands and with its holes turned into stars.
        // Skill_{skillId}_{level} thus yields the word skillId and also Skill_*_*.
        var spelled = Read("content/screens", "*.xml").Concat(Read("content/tables", "*.tsv"))
            .Concat(Read("content/server", "*.tsv")).Append(Code)
            .SelectMany(text => Words().Matches(text).Concat(Words().Matches(Hole().Replace(text, "*"))).Select(match => match.Value))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        // A word that ends in an underscore is taken for the start of a joined name, so act_
        // becomes act_*. The count of letters drops patterns like *_*, which would match nearly
        // any key and hide unused texts.
        var patterns = spelled.Select(word => word.EndsWith('_') ? word + '*' : word)
            .Where(word => word.Contains('*') && word.Contains('_') && word.Count(char.IsLetter) >= LettersOfAPattern)
            .Select(word => new Regex($"^{Regex.Escape(word).Replace(@"\*", ".*")}$", RegexOptions.IgnoreCase));
        return (spelled, [.. patterns]);
    }

    private static IEnumerable<Row> Rows(string sheet)
    {
        var lines = File.ReadLines(Path.Combine(Root, "content", sheet)).Where(line => line is not ("" or ['#', ..]))
            .Select(line => line.Split('\t')).ToList();
        // Header and cells are matched by position. A sheet without this column, or a row that
        // ends before it, gives an empty constant.
        var constant = Array.IndexOf(lines[0], "constant");
        return lines.Skip(1).Select(cells => new Row(cells[0], constant < 0 ? "" : cells.ElementAtOrDefault(constant) ?? ""));
    }

    private static IEnumerable<string> Read(string folder, string files) =>
        Directory.EnumerateFiles(Path.Combine(Root, folder), files, SearchOption.AllDirectories).Select(File.ReadAllText);

    private static string Here([CallerFilePath] string here = "") => here;

    private sealed record Row(string Key, string Constant);
}
