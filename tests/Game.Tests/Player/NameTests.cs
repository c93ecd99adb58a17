using System.Text;
using SkiaSharp;

namespace Sixways.Game.Tests.Player;

/// <summary>One sees of a name what it is, by the letters as the game's faces draw them.</summary>
public sealed class NameTests
{
    [Theory]
    [InlineData("Lato")]
    [InlineData("Vollkorn")]
    [InlineData("Noto Sans CJK SC")]
    [InlineData("Noto Serif CJK SC")]
    public void NoLetterOfANameIsBlankOrPassesForAnother(string family)
    {
        using var font = new SKFont(SKTypeface.FromFamilyName(family), 64) { Hinting = SKFontHinting.None };
        var letters = Enumerable.Range('!', 0x1FFFF).Where(Rune.IsValid).Select(code => new Rune(code))
            .Where(letter => font.ContainsGlyph(letter.Value) && TypedText.IsName($"{letter}")
                && TypedText.AsName($"{letter}") == $"{letter}");
        var found = letters.GroupBy(Shape).SelectMany(alike =>
            alike.Where(letter => alike.Key == "" || !TypedText.LookAlike($"{letter}", $"{alike.First()}"))
                .Select(letter => $"U+{letter.Value:X4} {letter} = {alike.First()} U+{alike.First().Value:X4}"));
        Assert.Equal("", string.Join('\n', found));

        string Shape(Rune letter)
        {
            using var path = font.GetGlyphPath(font.GetGlyph(letter.Value));
            return path?.ToSvgPathData() ?? "";
        }
    }

    /// <summary>The system draws Arabic, and not always with the same face.</summary>
    [Theory]
    [InlineData("\u0639\u0644\u064A\u0627", "\u0639\u0644\u06CC\u0627", true)]
    [InlineData("\u0643\u0644\u0628", "\u06A9\u0644\u0628", true)]
    [InlineData("Вова", "вова", true)]
    [InlineData("ΝΊΚΗ", "νίκη", true)]
    [InlineData("ＺＯË", "zoё", true)]
    [InlineData("Bill", "BiIl", true)]
    [InlineData("Bill", "Biil", false)]
    [InlineData("Лена", "Лина", false)]
    [InlineData("Zoe", "Zoë", false)]
    public void ANameIsTakenWhenItsTwinIs(string name, string other, bool isTaken) =>
        Assert.Equal(isTaken, TypedText.LookAlike(name, other));

    /// <summary>As keyboards write them. The same letters in forms of their own, joined or two in one, would be second names.</summary>
    [Theory]
    [InlineData("Dijk", "D\u0133k")]
    [InlineData("Finn", "\uFB01nn")]
    [InlineData("\u0645\u062D\u0645\u062F", "\uFEE3\uFEA4\uFEE4\uFEAA")]
    public void ANameIsWrittenWithOrdinaryLetters(string name, string inOtherForms) =>
        Assert.Equal((true, false), (TypedText.IsName(name), TypedText.IsName(inOtherForms)));
}
