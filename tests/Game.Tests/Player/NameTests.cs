using System.Globalization;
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
    public void NoLetterOfANameIsBlankOrPassesForALatinOne(string family)
    {
        using var font = new SKFont(SKTypeface.FromFamilyName(family), 64) { Hinting = SKFontHinting.None };
        var latin = Enumerable.Range('!', '~' - '!' + 1).Select(code => new Rune(code)).DistinctBy(Shape).ToDictionary(Shape);
        var found = Enumerable.Range(0xA1, 0x1FFFF).Where(Rune.IsValid).Select(code => new Rune(code))
            .Where(letter => font.ContainsGlyph(letter.Value) && TypedText.IsName($"{letter}") && TypedText.AsName($"{letter}") == $"{letter}")
            .Where(letter => Shape(letter) == "" || (latin.TryGetValue(Shape(letter), out var twin) && !TypedText.LookAlike($"{letter}", $"{twin}")));
        Assert.Equal("", string.Join(' ', found.Select(letter => $"U+{letter.Value:X4}={latin.GetValueOrDefault(Shape(letter))}")));

        string Shape(Rune letter)
        {
            using var path = font.GetGlyphPath(font.GetGlyph(letter.Value));
            return path?.ToSvgPathData() ?? "";
        }
    }
}
