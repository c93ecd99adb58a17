using System.Globalization;
using System.Text;

namespace Sixways.Rules;

/// <summary>What players type: its width, and what of it is text.</summary>
public static class TypedText
{
    /// <summary>The width that limits of names and chat lines count in: 1 for a unit up to U+00FF, 2 above.</summary>
    public static int Width(string text) => text.Sum(WidthOf);

    public static int WidthOf(char unit) => unit > byte.MaxValue ? 2 : 1;

    /// <summary>
    /// Whether a name is what one sees of it: brackets would be read as markup, and with marks that nobody sees one player could pass for
    /// another.
    /// </summary>
    public static bool IsName(string text) => !text.Contains("  ", StringComparison.Ordinal) && !text.EnumerateRunes().Any(letter =>
        letter.Value is '[' or ']' || IsUnseen(letter) || (Rune.IsWhiteSpace(letter) && letter.Value != ' '));

    /// <summary>
    /// One line without marks that nobody sees: line breaks and runs of blanks become one blank, and what turns the direction of writing
    /// or hides letters goes, except for the joiners inside emoji and some scripts.
    /// </summary>
    public static string OneLine(string text)
    {
        var line = new StringBuilder(text.Length);
        foreach (var letter in text.EnumerateRunes())
        {
            if (Rune.IsWhiteSpace(letter) || Rune.IsControl(letter))
                _ = line is { Length: > 0 } && line[^1] != ' ' ? line.Append(' ') : line;
            else if (Rune.GetUnicodeCategory(letter) != UnicodeCategory.Format || letter.Value is 0x200C or 0x200D)
                line.Append(letter);
        }
        return line.ToString().Trim();
    }

    /// <summary>Controls, format marks, half letters, and those letters, marks and symbols that are blank by definition.</summary>
    private static bool IsUnseen(Rune letter) => Rune.IsControl(letter)
        || Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
        || letter.Value is 0xFFFD or 0x034F or 0x115F or 0x1160 or 0x2800 or 0x3164 or 0xFFA0 or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0100 and <= 0xE01EF);
}
