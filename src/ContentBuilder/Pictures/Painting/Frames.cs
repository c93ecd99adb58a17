using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The metal frames around items, faces and skills. All measures are hundredths of the cell's side.</summary>
internal static class Frames
{
    /// <summary>The share of a cell's side that its shadow and studs reach beyond it.</summary>
    public const float Margin = .11f;

    public static readonly int[] Sides = [56, 88, 128];

    /// <summary>The opening of a frame: a rounded square, for pieces a diamond.</summary>
    public static SKPath Opening(SKRect cell, bool piece)
    {
        var unit = cell.Width / 100;
        return piece ? Brush.Gem(cell.Grow(-8 * unit), 42 * unit) : Brush.Box(cell.Grow(-6 * unit), 9 * unit);
    }

    /// <summary>The lit ground behind a picture.</summary>
    public static void Ground(SKCanvas canvas, SKRect cell, SKPath opening, SKColor colour)
    {
        var reach = cell.Width * .56f;
        canvas.Fill(opening, colour.Mix(Inks.Line, .6f), colour.Mix(Inks.Line, .25f));
        canvas.Within(opening, () => canvas.Light(cell.MidX, cell.MidY, reach, reach, colour.Fade(.7f)));
    }

    /// <summary>The metal of a quality with its studs; the opening is left as it is.</summary>
    public static void Rim(SKCanvas canvas, SKRect cell, QualityLook look, bool piece)
    {
        var unit = cell.Width / 100;
        using var outline = piece ? Brush.Gem(cell, 50 * unit) : Brush.Box(cell, 14 * unit);
        using var opening = Opening(cell, piece);
        Metal(canvas, unit, outline, opening, look.Frame);
        var inner = cell.Grow(-7 * unit);
        SKPoint[] corners = [inner.Location, new(inner.Right, inner.Top), new(inner.Left, inner.Bottom), new(inner.Right, inner.Bottom)];
        foreach (var corner in corners.Take(piece ? 0 : look.Studs))
        {
            using var stud = Brush.Gem(Brush.Square(corner.X, corner.Y, 17 * unit), 8.5f * unit);
            canvas.Stroke(stud, 3 * unit, Inks.Line);
            canvas.Relief(stud, Shades.Around(look.Frame.Light.Ink()), 1.2f * unit);
        }
    }

    /// <summary>A skill's golden octagon around what the painter puts on a ground of the colour.</summary>
    public static void Octagon(SKCanvas canvas, SKRect cell, SKColor colour, Action<SKRect> paint)
    {
        var unit = cell.Width / 100;
        var shades = Shades.Around(colour);
        using var outline = Brush.Gem(cell, 22 * unit);
        using var opening = Brush.Gem(cell.Grow(-7 * unit), 19 * unit);
        canvas.Fill(opening, shades.Shade, shades.Body);
        canvas.Within(opening, () =>
        {
            canvas.Light(cell.MidX, cell.Bottom, 70 * unit, 70 * unit, shades.Light.Fade(.6f));
            paint(cell.Grow(-10 * unit));
        });
        Metal(canvas, unit, outline, opening, Inks.Gold);
    }

    private static void Metal(SKCanvas canvas, float unit, SKPath outline, SKPath opening, Shades metal)
    {
        canvas.Save();
        canvas.ClipPath(opening, SKClipOperation.Difference, antialias: true);
        canvas.Soft(outline, 3 * unit, Inks.Line.Fade(.6f), 3 * unit);
        canvas.Relief(outline, metal, 1.6f * unit);
        canvas.Restore();
        canvas.Stroke(outline, 1.5f * unit, Inks.Line);
        canvas.Stroke(opening, 2 * unit, Inks.Line.Fade(.9f));
    }
}
