using System.Globalization;
using System.Text;

namespace Sixways.Rules;

/// <summary>What players type: its width, and what of it is text.</summary>
public static class TypedText
{
    private const char FirstWide = '\uFF01', LastWide = '\uFF5E';

    /// <summary>The width that limits of names and chat lines count in: 1 for a unit up to U+00FF, 2 above.</summary>
    public static int Width(string text) => text.Sum(WidthOf);

    public static int WidthOf(char unit) => unit > byte.MaxValue ? 2 : 1;

    /// <summary>
    /// Whether a name is what one sees of it: brackets would be read as markup, and with marks that nobody sees one player could pass for
    /// another.
    /// </summary>
    public static bool IsName(string text) => !text.Contains("  ", StringComparison.Ordinal) && !text.EnumerateRunes().Any(letter =>
        letter.Value is '[' or ']' || IsUnseen(letter) || IsSecondForm(letter) || (Rune.IsWhiteSpace(letter) && letter.Value != ' '));

    /// <summary>Whether one name could be taken for the other: in another case, width or script, or with an "I" for an "l".</summary>
    public static bool LookAlike(string name, string other)
    {
        var (letters, others) = (name.EnumerateRunes().ToList(), other.EnumerateRunes().ToList());
        return letters.Count == others.Count && letters.Zip(others).All(pair => LookAlike(pair.First, pair.Second));
    }

    /// <summary>
    /// A typed name as it is kept: without the marks that keyboards write behind emoji and between Persian letters, and with letter and
    /// accent in one.
    /// </summary>
    public static string AsName(string typed) =>
        Accents.Join(string.Concat(typed.EnumerateRunes().Where(letter => !IsJoiner(letter)))).Trim();

    /// <summary>
    /// One line without marks that nobody sees: line breaks and runs of blanks become one blank, and what turns the direction of writing
    /// or hides letters goes, and half a letter, but not the joiners inside emoji and some scripts. A line of joiners and accents alone is
    /// empty.
    /// </summary>
    public static string OneLine(string text)
    {
        var line = new StringBuilder(text.Length);
        foreach (var letter in text.EnumerateRunes())
        {
            if (Rune.IsWhiteSpace(letter) || Rune.IsControl(letter))
                _ = line is { Length: > 0 } && line[^1] != ' ' ? line.Append(' ') : line;
            else if (IsJoiner(letter)
                || !(letter == Rune.ReplacementChar || IsBlank(letter) || Rune.GetUnicodeCategory(letter) == UnicodeCategory.Format))
                line.Append(letter);
        }
        return line.ToString().Trim() is var whole && whole.EnumerateRunes().All(NeedsALetter) ? "" : whole;
    }

    private static bool NeedsALetter(Rune letter) => letter.Value == ' ' || IsJoiner(letter)
        || Rune.GetUnicodeCategory(letter) is UnicodeCategory.NonSpacingMark or UnicodeCategory.EnclosingMark
            or UnicodeCategory.SpacingCombiningMark;

    private static bool LookAlike(Rune letter, Rune other)
    {
        var (one, two) = (Plain(letter), Plain(other));
        // "В" is a "B", but its small letter is no "b".
        return AreOneLetter(letter, other) || AreOneLetter(one, two) || (one.Value, two.Value) is ('I', 'l') or ('l', 'I');
    }

    private static bool AreOneLetter(Rune one, Rune two) => Rune.ToLowerInvariant(one) == Rune.ToLowerInvariant(two);

    private static Rune Plain(Rune letter) =>
        Twins.FirstOf(letter.Value is >= FirstWide and <= LastWide ? new Rune(letter.Value - FirstWide + '!') : letter);

    /// <summary>
    /// Controls, format marks, half letters, those letters, marks and symbols that are blank by definition, and accents that no letter has
    /// taken: with one of these, "é" would be a second name that looks like the first.
    /// </summary>
    private static bool IsUnseen(Rune letter) => Rune.IsControl(letter)
        || Rune.GetUnicodeCategory(letter) is UnicodeCategory.Format or UnicodeCategory.PrivateUse or UnicodeCategory.OtherNotAssigned
        || IsBlank(letter) || IsJoiner(letter) || letter.Value is 0xFFFD or (>= 0x0300 and <= 0x036F);

    /// <summary>
    /// Two letters in one, Chinese radicals, Arabic letters that stand joined and narrow Korean ones: old programs needed them. Keyboards
    /// don't write them, and they look like the letters that keyboards do.
    /// </summary>
    private static bool IsSecondForm(Rune letter) =>
        letter.Value is 0x0132 or 0x0133 or (>= 0x01C4 and <= 0x01CC) or (>= 0x01F1 and <= 0x01F3)
            or (>= 0x2E80 and <= 0x2FDF) or (>= 0xFB00 and <= 0xFDFF) or (>= 0xFE70 and <= 0xFEFC) or (>= 0xFFA0 and <= 0xFFDC);

    private static bool IsBlank(Rune letter) =>
        letter.Value is 0x034F or 0x115F or 0x1160 or 0x17B4 or 0x17B5 or 0x2800 or 0x3164 or 0xFFA0 or 0xFFFC or 0x16FE4
            or (>= 0xE0000 and <= 0xE01EF);

    /// <summary>These join letters and choose between the forms of an emoji or a Mongolian letter, but are none themselves.</summary>
    private static bool IsJoiner(Rune letter) =>
        letter.Value is 0x200C or 0x200D or (>= 0x180B and <= 0x180D) or 0x180F or (>= 0xFE00 and <= 0xFE0F);
}
