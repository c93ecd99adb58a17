/*
 * Reads the game's source as text, picks out string literals that look like names of content, and
 * checks that such content exists. One test takes the literals with an underscore, the other the
 * arguments of calls that load a template or play a sound. Both go through Spelled, which gives
 * each name with its file and line and leaves out what Foreign or a file's own records account
 * for. IsThere then compares a name, or the fixed parts of an interpolated one, with texts,
 * sprites and files.
 */
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Sixways.Game.Tests.Content;

/// <summary>The build checks the names in sheets and templates; these are the ones that the game's code spells out.</summary>
public sealed partial class NamesInCodeTests : IDisposable
{
    /// <summary>
    /// What others define: platforms' events, a document's words, records, links within a text, the motions of figures, the looks of maps.
    /// </summary>
    private static readonly string[] Foreign =
    [
        "SDKEvent.cs", "IOSADWebRequest.cs", "server_loc_*", "RESPONSE_EVENT", "privacy_policy_content*",
        "Skill_*", "Prepare_*", "zhaohuan_effect_a", "practice_yard", "camp_highmark",
    ];

    private readonly TestGame game = new TestGame().WithoutLogin();

    public void Dispose() => game.Dispose();

    /// <summary>
    /// Words joined by an underscore are names of texts, sprites, pictures, sounds or templates. What is put together must begin or end
    /// like one.
    /// </summary>
    [Fact]
    public void EveryNameThatTheCodeSpellsOutIsThere()
    {
        HashSet<string> known = new([.. Texts(), .. SpriteIndex.Names, .. Files()], StringComparer.OrdinalIgnoreCase);

        var missing = Spelled(JoinedWords()).Where(name => !IsThere(name.Text, known));

        // One line for each missing name and its place, so a single run shows them all.
        var report = string.Join('\n', missing);
        Assert.True(report == "", report);
    }

    /// <summary>
    /// Spelled reads the name from group 1, so each pattern needs that group. Here a name must
    /// equal a file's name as a whole; placeholders aren't filled in.
    /// </summary>
    [Theory]
    [InlineData("""Create<\w+>\("([^"]+)"\)""", "templates")]
    [InlineData("""Play(?:Guide)?Sound\("([^"]+)"\)""", "sounds")]
    public void WhatTheCodeLoadsIsThere(string call, string folder) =>
        Assert.Empty(Spelled(new(call)).ExceptBy(Files(folder), name => name.Text, StringComparer.OrdinalIgnoreCase));

    /// <summary>
    /// Takes literals made of word characters and {...} holes with an underscore after the first of
    /// them: "icon_{id}" fits, "see icon_1" doesn't, for its spaces. Text after // on the line is
    /// passed over. The closing quote is looked at but not consumed, so it can open the next match.
    /// </summary>
    [GeneratedRegex("""(?<!//.*)"((?:\w|\{[^{}"]*\})+_(?:\w|\{[^{}"]*\})*)(?=")""")]
    private static partial Regex JoinedWords();

    /// <summary>
    /// Foreign is asked twice: an entry that equals a file's name leaves out the whole file, and
    /// the others leave out single names.
    /// </summary>
    private static IEnumerable<(string Text, string Place)> Spelled(Regex pattern) =>
        from file in Directory.EnumerateFiles(Source(), "*.cs", SearchOption.AllDirectories)
        where !Foreign.Contains(Path.GetFileName(file))
        let lines = File.ReadAllLines(file)
        // Whoever keeps records of his own begins their names himself.
        let keepsRecords = Array.Exists(
            lines, line => line.Contains("VeskDataManager.") || line.Contains("RoleRecord") || line.Contains(" DailyClicks "))
        from line in lines.Index()
        from Match match in pattern.Matches(line.Item)
        let name = match.Groups[1].Value
        where !keepsRecords || !(name.EndsWith('_') || name.Contains("{0}"))
        where !Foreign.Any(foreign => IsLike(name, foreign))
        select (name, $"{Path.GetFileName(file)}:{line.Index + 1}");

    /// <summary>
    /// "Skill_*" covers any name that begins with "Skill_"; an entry without a star must match
    /// exactly, case included.
    /// </summary>
    private static bool IsLike(string name, string pattern) =>
        pattern.EndsWith('*') ? name.StartsWith(pattern[..^1], StringComparison.Ordinal) : name == pattern;

    private static bool IsThere(string name, HashSet<string> known)
    {
        // "icon_{id}_big" gives the parts "icon_" and "_big"; a name without holes stays one part.
        var parts = Regex.Split(name, @"\{[^{}]*\}");
        // Sprites are tried with 1 in each hole, as in "icon_1_big", without a trailing
        // underscore, and with 1 at the end, for names that the code completes with a number.
        if (known.Contains(name) || SpriteIndex.Has(parts.Length == 1 ? name.TrimEnd('_') : string.Join('1', parts))
            || SpriteIndex.Has(name + '1'))
            return true;
        // A complete name has had its chance; patterns are for names with a hole or an open end.
        if (parts.Length == 1 && !name.EndsWith('_'))
            return false;
        // "icon_{id}_big" becomes ^icon_.+_big$, and "icon_" becomes ^icon_. so that at least one
        // character has to follow.
        var pattern = new Regex($"^{string.Join(".+", parts.Select(Regex.Escape))}{(parts.Length == 1 ? "." : "$")}",
            RegexOptions.IgnoreCase);
        return known.Any(pattern.IsMatch);
    }

    private static IEnumerable<string> Texts() =>
        Sheets("texts").SelectMany(line => line.Split('\t')).Concat(
            from line in Sheets("tables")
            where line.StartsWith("@text ", StringComparison.Ordinal)
            select Regex.Replace(line, @"\{[^{}]*\}", "1").Split(' ', StringSplitOptions.RemoveEmptyEntries)[2]);

    private static IEnumerable<string> Sheets(string folder) =>
        Directory.EnumerateFiles(Path.Combine(Source(), "../../content", folder), "*.tsv", SearchOption.AllDirectories)
            .SelectMany(File.ReadLines);

    private static IEnumerable<string> Files(string folder = "") =>
        Directory.EnumerateFiles(Path.Combine(Resources.Folder, folder), "*", SearchOption.AllDirectories)
            .Select(file => Path.GetFileNameWithoutExtension(file));

    /// <summary>
    /// The compiler fills in the path of this source file, so the test needs the source tree where
    /// it was built. The first ".." removes the file name and the other three climb to the root;
    /// moving the file to another depth breaks the path.
    /// </summary>
    private static string Source([CallerFilePath] string here = "") => Path.GetFullPath(Path.Combine(here, "../../../../src/Game"));
}
