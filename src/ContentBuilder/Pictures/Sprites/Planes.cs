using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Gives a face its form: one clear shadow from the temple over the cheekbone to the chin, and that of the hair above.</summary>
internal static class Planes
{
    /// <summary>How far the shadow reaches in from the side away from the lamp, and where, in shares of the width and height.</summary>
    private static readonly SKPath Shadow = Outlines.Read(
        "P 0 .26 0 .26 .04 .36 .095 .47 .045 .58 .07 .69 .135 .79 .24 .87 .4 .935 .64 .985 .64 .985 -.6 1.2 -.6 1.2 -.6 .26 -.6 .26",
        mirrored: false, open: false);

    /// <param name="above">Hair and hats, which shade the face below them.</param>
    public static void ShadeFace(this SKCanvas canvas, SKPath path, SKPath above, Shades shades, float size) => canvas.Within(path, () =>
    {
        var box = path.TightBounds;
        using var side = Brush.Moved(Shadow, point => new(
            Right(path, box.Top + box.Height * point.Y) - box.Width * point.X, box.Top + box.Height * point.Y));
        using var cast = new SKPath(above);
        cast.Transform(SKMatrix.CreateTranslation(1.2f * size, 3.4f * size));
        using var whole = side.Op(cast, SKPathOp.Union);
        Shade(canvas, whole, shades, size);
    });

    /// <summary>Beside its shadow a nose has a light on its tip.</summary>
    public static void ShadeNose(this SKCanvas canvas, SKPath path, Shades shades, float size)
    {
        var box = path.TightBounds;
        ShadeAside(canvas, path, new(box.Width * .22f, box.Height * .13f), shades, size);
        using var tip = Brush.Oval(
            box.MidX - box.Width * .16f, box.Bottom - Math.Min(box.Width, box.Height) * .55f, box.Width * .13f, box.Width * .09f);
        canvas.Soft(tip, blur: .2f * size, shades.Light.Fade(.8f));
    }

    public static void ShadeLimb(this SKCanvas canvas, SKPath path, Shades shades, float size)
    {
        var depth = .17f * Math.Min(path.TightBounds.Width, path.TightBounds.Height);
        ShadeAside(canvas, path, new(depth, .7f * depth), shades, size);
    }

    /// <summary>Shades what lies that near to the edges away from the lamp.</summary>
    private static void ShadeAside(SKCanvas canvas, SKPath path, SKPoint depth, Shades shades, float size) => canvas.Within(path, () =>
    {
        using var lit = new SKPath(path);
        lit.Transform(SKMatrix.CreateTranslation(-depth.X, -depth.Y));
        using var shadow = path.Op(lit, SKPathOp.Difference);
        Shade(canvas, shadow, shades, size);
    });

    private static void Shade(SKCanvas canvas, SKPath shadow, Shades shades, float size) =>
        canvas.Soft(shadow, blur: .25f * size, shades.Shade.Fade(.85f));

    /// <summary>Where the face ends on the right at this height.</summary>
    private static float Right(SKPath path, float y)
    {
        const int halvings = 12;
        var box = path.TightBounds;
        var (inside, outside) = (box.MidX, box.Right + 1);
        y = Math.Clamp(y, box.Top, box.Bottom - box.Height * .01f);
        for (var i = 0; i < halvings; i++)
        {
            var x = (inside + outside) / 2;
            (inside, outside) = path.Contains(x, y) ? (x, outside) : (inside, x);
        }
        return inside;
    }
}
