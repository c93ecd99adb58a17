namespace Sixways.Game.Framework;

public static partial class WQUtility
{
    /// <inheritdoc cref="TypedText.Width"/>
    public static int GetStringByteCounts(string? str) => TypedText.Width(str ?? "");

    public static int CalStandardLength(string str) => str.Sum(unit => char.IsAscii(unit) ? 1 : 2);

    public static int GetNameLength(string str) => str.Sum(unit => unit is >= '\u4E00' and <= '\u9FA5' ? 2 : 1);

    public static bool IsOnlyChar(string str) => System.Text.Ascii.IsValid(str);

    /// <summary>
    /// The longest beginning within the width. With <paramref name="isCutRear"/>, it ends before its last tag when another one is cut off:
    /// the two may belong together.
    /// </summary>
    public static string CutByteString(string? str, int len, bool isCutRear)
    {
        if (string.IsNullOrEmpty(str))
            return "";
        var cut = UnitsWithin(str, len);
        if (isCutRear && str.AsSpan(cut).Contains(']') && str.AsSpan(0, cut).LastIndexOf('[') is >= 0 and var bracket)
            cut = bracket;
        return str[..cut];
    }

    /// <summary>The slice between two widths. A character that straddles the start is taken in, and the end moves up by as much.</summary>
    public static string CutByteString(string? str, int startIndex, int len)
    {
        var total = GetStringByteCounts(str);
        if (str is null || startIndex >= total)
            return "";
        var first = UnitsWithin(str, startIndex);
        var end = startIndex + len > total ? str.Length : UnitsWithin(str, GetStringByteCounts(str[..first]) + len);
        return end > first ? str[first..end] : "";
    }

    /// <summary>How many units fit into the width, without parting the two halves of one character.</summary>
    private static int UnitsWithin(string text, int width)
    {
        var units = 0;
        while (units < text.Length && (width -= TypedText.WidthOf(text[units])) >= 0)
            units++;
        return units > 0 && char.IsSurrogatePair(text, units - 1) ? units - 1 : units;
    }
}
