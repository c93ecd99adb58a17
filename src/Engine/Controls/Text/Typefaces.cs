/*
 * Turns a face and a character into a Letter whose advance is measured once and then kept, so that
 * line breaking can add up widths without asking the font again. Of looks in the cache and on a
 * miss goes to Measure, which takes a typeface from Choose and reads the width with that
 * typeface's ruler. Families load at first use.
 */
using System.Text;
using SkiaSharp;

namespace Sixways.Engine;

/// <summary>Finds and measures letters. What a face lacks, and figures among story letters, comes from its eastern companion.</summary>
internal static class Typefaces
{
    /// <summary>
    /// Widths are read at this size and divided by it: an advance of 128 becomes .5 at size 1.
    /// </summary>
    private const float MeasuringSize = 256;

    /// <summary>There is no bolder face with figures of full height.</summary>
    private const float FigureWeight = .036f;

    /// <summary>
    /// Its count goes into each new letter, so entries must stay: after a removal two letters could
    /// carry the same number.
    /// </summary>
    private static readonly Dictionary<(Face, int), Letter> Letters = [];
    private static readonly Dictionary<SKTypeface, SKFont> Rulers = [];
    private static readonly Dictionary<Face, (Lazy<SKTypeface> Own, Lazy<SKTypeface> Eastern)> Families = new()
    {
        [Face.Story] = (Find("Vollkorn", SKFontStyleWeight.ExtraBold), Find("Noto Serif CJK SC", SKFontStyleWeight.Bold)),
        [Face.Strong] = (Find("Lato", SKFontStyleWeight.ExtraBold), Find("Noto Sans CJK SC", SKFontStyleWeight.Bold)),
        [Face.Plain] = (Find("Lato", SKFontStyleWeight.SemiBold), Find("Noto Sans CJK SC", SKFontStyleWeight.Normal)),
    };

    private static bool isToldOfNone;

    public static Letter Of(Face face, Rune rune)
    {
        if (!Letters.TryGetValue((face, rune.Value), out var letter))
            Letters[(face, rune.Value)] = letter = Measure(face, rune);
        return letter;
    }

    private static Letter Measure(Face face, Rune rune)
    {
        // A tab is a control character too, so this test must come before the next one, which
        // would give it no width.
        if (rune.Value == '\t')
            return Measure(face, new Rune(' '));
        if (Rune.IsControl(rune))
            return new Letter(Letters.Count, rune.Value, 0);

        var typeface = Choose(face, rune);
        var ruler = Ruler(typeface);
        var glyph = ruler.GetGlyph(rune.Value);
        // The extra weight also widens the advance, so that thickened figures don't touch: .036 at
        // size 1 is 1.8 at size 50.
        var weight = face == Face.Story && Rune.IsDigit(rune) ? FigureWeight : 0;
        return new Letter(Letters.Count, rune.Value, ruler.MeasureText([glyph]) / MeasuringSize + weight, typeface, glyph)
        {
            Weight = weight
        };
    }

    private static SKTypeface Choose(Face face, Rune rune)
    {
        var (own, eastern) = Families[face];
        var hasOldStyleFigure = face == Face.Story && Rune.IsDigit(rune);
        if (!hasOldStyleFigure && Ruler(own.Value).ContainsGlyph(rune.Value))
            return own.Value;
        if (Ruler(eastern.Value).ContainsGlyph(rune.Value))
            return eastern.Value;
        // When no font of the machine has the character either, the face's own typeface supplies
        // its glyph for missing characters.
        return SKFontManager.Default.MatchCharacter(rune.Value) ?? own.Value;
    }

    private static SKFont Ruler(SKTypeface typeface)
    {
        // Without hinting and with linear metrics a width grows evenly with the size, which the
        // division in Measure relies on.
        if (!Rulers.TryGetValue(typeface, out var font))
            Rulers[typeface] = font = new SKFont(typeface, MeasuringSize) { LinearMetrics = true, Hinting = SKFontHinting.None };
        return font;
    }

    /// <summary>Where a family is missing, the machine's own one stands in.</summary>
    private static Lazy<SKTypeface> Find(string family, SKFontStyleWeight weight) => new(() =>
    {
        var found = SKTypeface.FromFamilyName(family, weight, SKFontStyleWidth.Normal, SKFontStyleSlant.Upright) ?? SKTypeface.Default;
        if (found.GlyphCount == 0 && !isToldOfNone)
            Log.Error("There is no font on this machine, so texts stay empty. Install Vollkorn, Lato and Noto CJK.");
        // Set after the test above, so only the first empty typeface is reported.
        isToldOfNone |= found.GlyphCount == 0;
        return found;
    });
}
