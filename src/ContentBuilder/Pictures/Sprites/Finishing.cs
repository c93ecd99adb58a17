using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What shapes get in large pictures beside their modelling: strands in hair, rays in an iris, light from behind.</summary>
internal static class Finishing
{
    private const string Hair = "hair", Iris = "iris", EyeWhite = "FFFFFF";

    /// <summary>From this width on, in units, hair is a cap that is combed from the crown; else it hangs.</summary>
    private const float CapWidth = 34;

    private const int IrisRays = 26, Slices = 12;

    /// <param name="stuff">The name by which the part calls its colour.</param>
    /// <param name="behind">The colour of the light from behind.</param>
    public static void Finish(
        this SKCanvas canvas, SKPath path, string stuff, bool isSolid, Shades shades, float size, SKColor behind) =>
        canvas.Within(path, () =>
    {
        if (isSolid && stuff.TrimEnd('-', '+') == Hair)
            Comb(canvas, path, shades, size);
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
        var rx = Math.Min(ry, both.Width / 2);
        foreach (var x in (float[])[both.Left + rx, both.Right - rx])
        {
            canvas.Light(x, both.MidY + ry * .5f, rx, ry * .9f, shades.Light.Fade(.75f), SKBlendMode.SrcOver);
            for (var i = 0; i < IrisRays; i++)
            {
                var (sin, cos) = MathF.SinCos(MathF.Tau * i / IrisRays);
                SKPoint At(float share) => new(x + cos * rx * share, both.MidY + sin * ry * share);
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
        if (eyes.Height < LeastHeight)
            return;
        using var shade = Brush.Box(new(eyes.Left, eyes.Top - 2 * Depth, eyes.Right, eyes.Top + Depth));
        canvas.Soft(shade, 1.6f, Inks.Line.Fade(.4f));
    }

    private static void Comb(SKCanvas canvas, SKPath path, Shades shades, float size)
    {
        var box = path.Bounds;
        // The same hair must come out of every build.
        var random = new Random((int)(box.Left * 7 + box.Top * 13));
        var isCap = box.Width > CapWidth * size;
        var strands = (int)Math.Clamp(box.Width / size * 1.8f, 5, 130);
        for (var i = 0; i < strands; i++)
        {
            var across = (i + .5f + (random.NextSingle() - .5f) * .9f) / strands;
            var points = isCap ? Combed(box, across, .1f + .3f * random.NextSingle()) : Hanging(path, across);
            using var strand = Line(points);
            var isDark = random.NextSingle() < .6f;
            canvas.Stroke(strand, (.25f + .5f * random.NextSingle()) * size, (isDark ? shades.Shade : shades.Light).Fade(.23f));
        }
    }

    /// <summary>A strand that leaves the crown sideways and then falls over the round of the head.</summary>
    private static SKPoint[] Combed(SKRect box, float across, float start)
    {
        var (sin, cos) = MathF.SinCos(MathF.PI * (across * 1.5f - .25f));
        var reach = Math.Max(box.Width, box.Height);
        SKPoint At(float way) => new(
            box.MidX - cos * reach * way * (1 - .25f * way),
            box.Top + box.Height * .06f + reach * way * (.8f * sin + .35f * way * MathF.Abs(cos)));
        return [.. Enumerable.Range(0, 11).Select(step => At(start + (1 - start) * step / 10))];
    }

    /// <summary>A strand that keeps its share of the way between the sides of what hangs.</summary>
    private static SKPoint[] Hanging(SKPath path, float across)
    {
        const int Looks = 60;
        var box = path.Bounds;
        List<SKPoint> points = [];
        for (var slice = .2f; slice <= Slices; slice++)
        {
            var y = box.Top + box.Height * slice / (Slices + .4f);
            var inside = Enumerable.Range(0, Looks)
                .Select(look => box.Left + box.Width * look / Looks).Where(x => path.Contains(x, y)).ToList();
            if (inside.Count > 0)
                points.Add(new(inside[0] + (inside[^1] - inside[0]) * across, y));
        }
        return [.. points];
    }

    private static SKPath Line(SKPoint[] points) => Brush.Build(line => line.AddPoly(points, close: false));
}
