/*
 * Adds the last touches to one painted part of a large picture. Finish clips to the part's path
 * and picks a single touch: solid parts get light along an edge, and of the others the iris gets
 * rays and the white of the eye a shade at its top. The helpers rely on that clip, as their
 * blurred shapes reach beyond the path.
 */
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Details of large pictures: rays in an iris, light from behind.</summary>
internal static class Finishing
{
    private const string Iris = "iris", EyeWhite = "FFFFFF";

    private const int IrisRays = 26;

    /// <param name="stuff">The name by which the part calls its colour.</param>
    /// <param name="behind">The colour of the light from behind.</param>
    public static void Finish(
        this SKCanvas canvas, SKPath path, string stuff, bool isSolid, Shades shades, float size, SKColor behind) =>
        canvas.Within(path, () =>
    {
        // Tested first, so a solid part gets the edge light even if its stuff has the name of an
        // iris or an eye white.
        if (isSolid)
            LightFromBehind(canvas, path, size, behind);
        else if (stuff == Iris)
            Radiate(canvas, path.Bounds, shades);
        else if (stuff == EyeWhite)
            ShadeUnderLids(canvas, path.Bounds);
    });

    private static void LightFromBehind(SKCanvas canvas, SKPath path, float size, SKColor colour)
    {
        using var shifted = new SKPath(path);
        // Taking away a copy moved to the upper left leaves a strip along the right and lower
        // edges, about 1.1 sizes wide at the right and .5 at the bottom.
        shifted.Transform(SKMatrix.CreateTranslation(-1.1f * size, -.5f * size));
        using var edge = path.Op(shifted, SKPathOp.Difference);
        using var mask = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, .5f * size);
        using var light = new SKPaint { IsAntialias = true, Color = colour.Fade(.45f), MaskFilter = mask };
        light.BlendMode = SKBlendMode.Screen;
        canvas.DrawPath(edge, light);
    }

    /// <summary>Both irises are one path, which reaches from the left end of one to the right end of the other.</summary>
    private static void Radiate(SKCanvas canvas, SKRect both, Shades shades)
    {
        var ry = both.Height / 2;
        // An iris is taken to be as wide as it is high: bounds of 40 by 10 give a radius of 5 and
        // centres 5 from either end. If the bounds are narrower than high, both centres fall on
        // the middle.
        var rx = Math.Min(ry, both.Width / 2);
        foreach (var x in (float[])[both.Left + rx, both.Right - rx])
        {
            canvas.Light(x, both.MidY + ry * .5f, rx, ry * .9f, shades.Light.Fade(.75f), SKBlendMode.SrcOver);
            for (var i = 0; i < IrisRays; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / IrisRays);
                SKPoint At(float share) => new(x + cos * rx * share, both.MidY + sin * ry * share);
                // Rays run from .45 to .86 of the radius and so leave the middle and the rim free.
                // IrisRays is even, so light and dark also alternate where the circle closes.
                using var ray = Line([At(.45f), At(.86f)]);
                canvas.Stroke(ray, .22f, (i % 2 == 0 ? shades.Light : shades.Shade).Fade(.4f));
            }
            using var rim = Brush.Oval(x, both.MidY, rx, ry);
            canvas.Stroke(rim, 1.1f, shades.Shade.Mix(Inks.Line, .3f).Fade(.75f));
        }
    }

    private static void ShadeUnderLids(SKCanvas canvas, SKRect eyes)
    {
        const float LeastHeight = 6, Depth = 2;
        // Eyes less than 6 high are nearly shut, and the shade would cover too much of them.
        if (eyes.Height < LeastHeight)
            return;
        // The box starts 4 above the eyes and ends 2 below their top, so its blurred upper edge
        // stays outside the clip.
        using var shade = Brush.Box(new(eyes.Left, eyes.Top - 2 * Depth, eyes.Right, eyes.Top + Depth));
        canvas.Soft(shade, 1.6f, Inks.Line.Fade(.4f));
    }

    private static SKPath Line(SKPoint[] points) => Brush.Build(line => line.AddPoly(points, close: false));
}
