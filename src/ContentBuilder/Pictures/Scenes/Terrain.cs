using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The ground of the scenes: hills, meadows, water, floors and roads.</summary>
internal static class Terrain
{
    private const float Left = -Scenery.Side, Right = Scenery.Wide + Scenery.Side, Foot = Scenery.High;

    /// <summary>Colours from one height to another; below the second the last colour goes on.</summary>
    public static void Fall(this SKCanvas canvas, float from, float to, SKColor[] colours)
    {
        using var shader = Brush.Gradient(new(0, from), new(0, to), colours);
        using var paint = new SKPaint { Shader = shader, IsDither = true };
        canvas.DrawRect(Left, from, Right - Left, to - from, paint);
        using var rest = new SKPaint { Color = colours[^1] };
        canvas.DrawRect(Left, to, Right - Left, Foot, rest);
    }

    public static void Ridge(this SKCanvas canvas, float seed, float y, float rough, SKColor[] colours)
    {
        float Wave(float x, float length, float shift) => MathF.Sin(x / length + seed * shift);
        float Height(float x) => y - rough * (Wave(x, 166, 2) * .5f + Wave(x, 59, 5) * .3f + MathF.Abs(Wave(x, 23, 1)) * .3f);
        var crest = Enumerable.Range(0, 401).Select(i => new SKPoint(Left + i * 4, Height(Left + i * 4)));
        using var land = Brush.Build(path => path.AddPoly([new(Left, Foot), .. crest, new(Right, Foot)]));
        canvas.Save();
        canvas.ClipPath(land, SKClipOperation.Intersect, true);
        canvas.Fall(y - rough * 1.1f, y + 130, colours);
        canvas.Restore();
    }

    /// <summary>Flat patches of light and dark, small far away and large near the viewer: meadow, sand, snow, still water.</summary>
    public static void Field(this SKCanvas canvas, Random chance, float top, float bottom, SKColor[] colours)
    {
        for (var i = 0; i < 150; i++)
        {
            var depth = chance.NextSingle();
            var (x, y, size) = (chance.Across(), top + depth * depth * (bottom - top), 12 + 120 * depth);
            canvas.Light(x, y, size, size * .2f, colours[i % colours.Length], SKBlendMode.SrcOver);
        }
    }

    public static void Grass(this SKCanvas canvas, Random chance, float top, float bottom, SKColor[] colours)
    {
        var tufts = colours.Select(_ => new SKPathBuilder()).ToArray();
        for (var i = 0; i < 900; i++)
        {
            var depth = chance.NextSingle();
            var (x, y, size) = (chance.Across(), top + depth * depth * (bottom - top), .2f + .7f * depth);
            using var tuft = Brush.Svg("M-1 0Q-4 -5 -7 -10Q-3 -6 0 -1Q-.6 -7 0 -13Q1 -7 1 -1Q4 -6 7 -10Q4 -5 2 0Z");
            tuft.Transform(SKMatrix.CreateScaleTranslation(size, size, x, y));
            tufts[i % tufts.Length].AddPath(tuft);
        }
        for (var i = 0; i < tufts.Length; i++)
            canvas.Fill(tufts[i], colours[i]);
    }

    /// <summary>Glints on water: thin lenses, closer together towards the horizon.</summary>
    public static void Ripples(this SKCanvas canvas, Random chance, float top, float bottom, SKColor colour)
    {
        var lenses = new SKPathBuilder();
        for (var i = 0; i < 420; i++)
        {
            var depth = MathF.Pow(chance.NextSingle(), 1.7f);
            var (x, y, wide) = (chance.Across(), top + depth * (bottom - top), (6 + 70 * depth) * (.4f + chance.NextSingle()));
            var high = .5f + 2.2f * depth;
            lenses.MoveTo(x - wide, y);
            lenses.QuadTo(x, y - high, x + wide, y);
            lenses.QuadTo(x, y + high, x - wide, y);
        }
        canvas.Fill(lenses, colour);
    }

    /// <summary>A road or river seen from above: its shadow, its bank, its ground and the light on it. It grows narrow far away.</summary>
    public static void Way(this SKCanvas canvas, SKPath line, float wide, SKColor[] colours)
    {
        foreach (var (more, colour) in new[] { (14, colours[0].Thin(.25f)), (6, colours[0]), (0, colours[1]) })
        {
            using var ribbon = Ribbon(line, wide + more, 0);
            canvas.Fill(ribbon, colour);
        }
        using var light = Ribbon(line, wide * .5f, wide * .1f);
        canvas.Soft(light, wide * .07f, colours[2].Thin(.8f));
    }

    private static SKPath Ribbon(SKPath line, float wide, float up)
    {
        using var way = new SKPathMeasure(line);
        var (left, right) = (new List<SKPoint>(), new List<SKPoint>());
        for (var at = 0f; at <= way.Length; at += 6)
        {
            way.GetPositionAndTangent(at, out var here, out var ahead);
            var half = wide * (.28f + .38f * here.Y / Foot);
            left.Add(new(here.X + ahead.Y * half, here.Y - ahead.X * half * .8f - up));
            right.Add(new(here.X - ahead.Y * half, here.Y + ahead.X * half * .8f - up));
        }
        right.Reverse();
        return Brush.Build(path => path.AddPoly([.. left, .. right]));
    }

    /// <summary>Lines across a way, as the planks of a pier or the edges of steps.</summary>
    public static void Rungs(this SKCanvas canvas, SKPath line, float wide, float gap, SKColor colour)
    {
        using var rungs = SKPathEffect.CreateDash([1.6f, gap], 0);
        using var pen = new SKPaint { IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = wide, PathEffect = rungs };
        canvas.DrawPath(line, pen);
    }

    /// <summary>A dotted line along a road, for the part that has been walked.</summary>
    public static void Trail(this SKCanvas canvas, SKPath path, float wide, SKColor colour)
    {
        using var dots = SKPathEffect.CreateDash([.1f, wide * 2.6f], wide * 1.3f);
        foreach (var (size, ink) in new[] { (wide * 1.7f, Inks.Line.Fade(.45f)), (wide, colour) })
        {
            using var pen = new SKPaint { IsAntialias = true, Color = ink, IsStroke = true, StrokeWidth = size, PathEffect = dots };
            pen.StrokeCap = SKStrokeCap.Round;
            canvas.DrawPath(path, pen);
        }
    }

    /// <summary>Lays a rectangle onto four corners, clockwise from its upper left: walls and floors in perspective.</summary>
    public static SKMatrix Onto(float wide, float high, SKPoint a, SKPoint b, SKPoint c, SKPoint d)
    {
        var (right, left, all) = (b - c, d - c, a - b + c - d);
        var area = right.X * left.Y - left.X * right.Y;
        var (g, h) = ((all.X * left.Y - left.X * all.Y) / area, (right.X * all.Y - all.X * right.Y) / area);
        return new SKMatrix(
            (b.X - a.X + g * b.X) / wide, (d.X - a.X + h * d.X) / high, a.X,
            (b.Y - a.Y + g * b.Y) / wide, (d.Y - a.Y + h * d.Y) / high, a.Y, g / wide, h / high, 1);
    }

    /// <summary>A smooth line through all points, or only from the second to the last but one.</summary>
    public static SKPath Through(IReadOnlyList<SKPoint> points, bool whole = true) => Brush.Build(path =>
    {
        var (first, last) = whole ? (0, points.Count - 1) : (1, points.Count - 2);
        path.MoveTo(points[first]);
        for (var i = first + 1; i <= last; i++)
        {
            var (from, to) = (points[i - 1], points[i]);
            var (before, after) = (points[Math.Max(0, i - 2)], points[Math.Min(points.Count - 1, i + 1)]);
            path.CubicTo(Towards(from, before, to), Towards(to, after, from), to);
        }
    });

    private static SKPoint Towards(SKPoint at, SKPoint from, SKPoint to) =>
        new(at.X + (to.X - from.X) / 6, at.Y + (to.Y - from.Y) / 6);
}
