using SkiaSharp;

namespace Sixways.Engine;

/// <summary>A painted letter: where it lies on its page, and its rectangle in pixels from the pen on the baseline, y up.</summary>
internal readonly record struct Glyph(Texture Page, Box Source, Box Rect);

/// <summary>Paints letters in white at the size they have in the window, once, onto pages that all labels share.</summary>
internal static class GlyphPages
{
    /// <summary>Small letters are painted in this number of positions between two pixels, which keeps their spacing even.</summary>
    public const int Phases = 3;
    public const float LargestSize = 256;

    private const int Side = 2048;
    private const int MostPages = 3;
    private const int StepsInPixel = 4;
    private const int ShelfStep = 4;

    private static readonly Dictionary<(int Letter, int Size, int Stroke, int Phase), Glyph> Painted = [];
    private static readonly Dictionary<int, (int X, int Y)> Shelves = [];
    private static Texture? page;
    private static int pages;
    private static int nextShelf;

    /// <summary>Changes when the pages were full and are filled again; labels then ask for their letters again.</summary>
    public static int Generation { get; private set; }

    /// <summary>The letter at a size in pixels; with a stroke, its outline of that width and all inside it.</summary>
    public static Glyph Of(Letter letter, float size, float stroke, int phase)
    {
        var key = (letter.Id, Size: (int)MathF.Round(size * StepsInPixel), Stroke: (int)MathF.Round(stroke * StepsInPixel), phase);
        if (Painted.TryGetValue(key, out var glyph))
            return glyph;
        glyph = Paint(letter, (float)key.Size / StepsInPixel, (float)key.Stroke / StepsInPixel, (float)phase / Phases);
        return Painted[key] = glyph;
    }

    /// <summary>To be called when all letters change their size, as while the player resizes the window.</summary>
    public static void Forget()
    {
        Painted.Clear();
        Shelves.Clear();
        (nextShelf, pages) = (0, Math.Min(pages, 1));
        Generation++;
    }

    private static Glyph Paint(Letter letter, float size, float stroke, float offset)
    {
        stroke += letter.Weight * size;
        // More hinting would set the dot of a small "i" upon its stem.
        using var font = new SKFont(letter.Typeface, size)
        {
            Subpixel = true, Edging = SKFontEdging.Antialias, Hinting = SKFontHinting.Slight
        };
        font.MeasureText([letter.Glyph], out var ink);
        ink.Inflate(stroke / 2 + 2, stroke / 2 + 1);
        var bounds = SKRectI.Ceiling(ink, outwards: true);

        using var bitmap = new SKBitmap(bounds.Width, bounds.Height, SKColorType.Rgba8888, SKAlphaType.Premul);
        using var canvas = new SKCanvas(bitmap);
        using var paint = new SKPaint { IsAntialias = true, Color = SKColors.White, StrokeWidth = stroke, StrokeJoin = SKStrokeJoin.Round };
        paint.Style = stroke > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
        canvas.Clear();
        canvas.DrawText(char.ConvertFromUtf32(letter.Shape), offset - bounds.Left, -bounds.Top, SKTextAlign.Left, font, paint);

        var (x, y) = FindRoom(bounds.Width, bounds.Height);
        page!.Write(x, y, bounds.Width, bounds.Height, bitmap.GetPixelSpan());
        return new(page, new(x, y, bounds.Width, bounds.Height), new(bounds.Left, -bounds.Bottom, bounds.Width, bounds.Height));
    }

    /// <summary>Letters of about one height stand side by side on a shelf.</summary>
    private static (int X, int Y) FindRoom(int width, int height)
    {
        var shelfHeight = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
        if (!Shelves.TryGetValue(shelfHeight, out var free) || free.X + width > Side)
        {
            if (page == null || nextShelf + shelfHeight > Side)
                TurnPage();
            free = (0, nextShelf);
            nextShelf += shelfHeight;
        }
        Shelves[shelfHeight] = (free.X + width, free.Y);
        return free;
    }

    private static void TurnPage()
    {
        if (++pages > MostPages)
        {
            Painted.Clear();
            pages = 1;
            Generation++;
        }
        page = new Texture("glyphs", Side, Side);
        Shelves.Clear();
        nextShelf = 0;
    }
}
