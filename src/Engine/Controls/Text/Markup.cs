using System.Text;

namespace Sixways.Engine;

/// <summary>A letter of a text with the colour and link that the markup gives it, and its place once laid out at font size 1.</summary>
internal record struct Mark(Letter Letter, Colour? Colour, string? Link, int Index)
{
    public float X;
    public int Line;
}

/// <summary>Reads colour codes, links and inline pictures. Brackets that are none of these are text.</summary>
internal static class Markup
{
    /// <summary>Has no width and is never shown; inside a code or a sequence it makes that ordinary text.</summary>
    private const char Spoiler = '\u200B';
    private const string LinkOpening = "url=";

    private static readonly Stack<Colour> Colours = new();

    public static string Escape(string typed) =>
        typed.Replace("[", $"[{Spoiler}").Replace($"{InlinePictures.Ending}", $"{Spoiler}{InlinePictures.Ending}");

    public static bool IsShown(Rune letter) => letter.Value is not (Spoiler or '\r');

    public static void Read(string text, Face face, bool withCodes, List<Mark> marks)
    {
        marks.Clear();
        Colours.Clear();
        var withPictures = withCodes && text.Contains(InlinePictures.Ending);
        string? link = null;
        for (int index = 0, length; index < text.Length; index += length)
        {
            var rest = text.AsSpan(index);
            if (withCodes && rest[0] == '[' && ReadCode(rest, ref link, out length))
                continue;
            if (!withPictures || InlinePictures.Match(rest, out length) is not { } letter)
            {
                Rune.DecodeFromUtf16(rest, out var rune, out length);
                if (!IsShown(rune))
                    continue;
                letter = Typefaces.Of(face, rune);
            }
            marks.Add(new Mark(letter, Colours.Count > 0 ? Colours.Peek() : link != null ? Palette.Sky : null, link, index));
        }
    }

    private static bool ReadCode(ReadOnlySpan<char> text, ref string? link, out int length)
    {
        length = text.IndexOf(']') + 1;
        if (length == 0)
            return false;

        var code = text[1..(length - 1)];
        if (code is "-")
            Colours.TryPop(out _);
        else if (code is "/url")
            link = null;
        else if (code.StartsWith(LinkOpening))
            link = code[LinkOpening.Length..].ToString();
        else if (Colour.TryParse(code, out var colour))
            Colours.Push(colour);
        else
            return false;
        return true;
    }
}
