using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The ground of the scenes: hills, meadows, water, floors and roads.</summary>
internal static class Terrain
{
    private const float Left = -Scenery.Side, Right = Scenery.Wide + Scenery.Side, Foot = Scenery.High;
    private const int Patches = 150, Tufts = 900, Glints = 420;
    private const string TuftOutline = "M-1 0Q-4 -5 -7 -10Q-3 -6 0 -1Q-.6 -7 0 -13Q1 -7 1 -1Q4 -6 7 -10Q4 -5 2 0Z";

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
        const int CrestStep = 4, CrestPoints = (int)(Right - Left) / CrestStep + 1, ShadedDepth = 130;
        float Wave(float x, float length, float shift) => MathF.Sin(x / length + seed * shift);
        float Height(float x)
        {
            var hills = Wave(x, length: 166, shift: 2) * .5f;
            var knolls = Wave(x, length: 59, shift: 5) * .3f;
            var crags = MathF.Abs(Wave(x, length: 23, shift: 1)) * .3f;
            return y - rough * (hills + knolls + crags);
        }
        var crest = Enumerable.Range(0, CrestPoints).Select(i => Left + i * CrestStep).Select(x => new SKPoint(x, Height(x)));
        using var land = Brush.Build(path => path.AddPoly([new(Left, Foot), .. crest, new(Right, Foot)]));
        canvas.Save();
        canvas.ClipPath(land, SKClipOperation.Intersect, true);
        canvas.Fall(y - rough * 1.1f, y + ShadedDepth, colours);
        canvas.Restore();
    }

    /// <summary>A hill with a sharp crest, lit from the left; its foot is lost in the ground.</summary>
    public static void Dune(this SKCanvas canvas, float x, float y, float wide, SKColor light, SKColor shade)
    {
        const string LitSide = "M-100 6Q-44 -8 -16 -34Q-4 -44 8 -42Q-8 -20 22 12Z", ShadedSide = "M8 -42Q24 -36 100 6L22 12Q-8 -20 8 -42Z";
        var place = SKMatrix.CreateScaleTranslation(wide / 200, wide / 200, x, y);
        foreach (var (colour, side) in new[] { (light, LitSide), (shade, ShadedSide) })
        {
            using var face = Brush.Svg(side);
            face.Transform(place);
            canvas.Fill(face, colour, colour.Thin(.7f), colour.Thin(0));
        }
    }

    /// <summary>Flat patches of light and dark, small far away and large near the viewer: meadow, sand, snow, still water.</summary>
    public static void Field(this SKCanvas canvas, Random chance, float top, float bottom, SKColor[] colours)
    {
        for (var i = 0; i < Patches; i++)
        {
            var (x, y, depth) = Spot(chance, top, bottom);
            var size = 12 + 120 * depth;
            canvas.Light(x, y, size, size * .2f, colours[i % colours.Length], SKBlendMode.SrcOver);
        }
    }

    public static void Grass(this SKCanvas canvas, Random chance, float top, float bottom, SKColor[] colours)
    {
        var tufts = colours.Select(_ => new SKPathBuilder()).ToArray();
        for (var i = 0; i < Tufts; i++)
        {
            var (x, y, depth) = Spot(chance, top, bottom);
            var size = .2f + .7f * depth;
            using var tuft = Brush.Svg(TuftOutline);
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
        for (var i = 0; i < Glints; i++)
        {
            var depth = MathF.Pow(chance.NextSingle(), 1.7f);
            var x = chance.Across();
            var y = top + depth * (bottom - top);
            var wide = (6 + 70 * depth) * chance.Vary(least: .4f, range: 1);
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
        const int ShadowWidth = 14, BankWidth = 6;
        var (bank, ground, sheen) = (colours[0], colours[1], colours[2]);
        foreach (var (wider, colour) in new[] { (ShadowWidth, bank.Thin(.25f)), (BankWidth, bank), (0, ground) })
        {
            using var ribbon = Ribbon(line, wide + wider, up: 0);
            canvas.Fill(ribbon, colour);
        }
        using var light = Ribbon(line, wide / 2, up: wide * .1f);
        canvas.Soft(light, blur: wide * .07f, sheen.Thin(.8f));
    }

    /// <summary>Lines across a way, as the planks of a pier or the edges of steps.</summary>
    public static void Rungs(this SKCanvas canvas, SKPath line, float wide, float gap, SKColor colour)
    {
        using var rungs = SKPathEffect.CreateDash([1.6f, gap], 0);
        using var pen = new SKPaint { IsAntialias = true, Color = colour, IsStroke = true, StrokeWidth = wide, PathEffect = rungs };
        canvas.DrawPath(line, pen);
    }

    /// <summary>Lays a rectangle onto four corners, clockwise from its upper left: walls and floors in perspective.</summary>
    public static SKMatrix Onto(SKSize size, SKPoint[] corners)
    {
        var (topLeft, topRight, footRight, footLeft) = (corners[0], corners[1], corners[2], corners[3]);
        var (side, foot) = (topRight - footRight, footLeft - footRight);
        var bulge = topLeft - topRight + footRight - footLeft;
        var narrowingX = Cross(bulge, foot) / Cross(side, foot);
        var narrowingY = Cross(side, bulge) / Cross(side, foot);
        var across = Axis(topRight, narrowingX, size.Width);
        var down = Axis(footLeft, narrowingY, size.Height);
        return new(across.X, down.X, topLeft.X, across.Y, down.Y, topLeft.Y, narrowingX / size.Width, narrowingY / size.Height, 1);

        SKPoint Axis(SKPoint end, float narrowing, float length) =>
            new((end.X - topLeft.X + narrowing * end.X) / length, (end.Y - topLeft.Y + narrowing * end.Y) / length);

        static float Cross(SKPoint one, SKPoint other) => one.X * other.Y - other.X * one.Y;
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
            path.CubicTo(Brush.Handle(from, before, to), Brush.Handle(to, after, from), to);
        }
    });

    public static SKPath Ribbon(SKPath line, float wide, float up)
    {
        const float Step = 6;
        using var way = new SKPathMeasure(line);
        List<SKPoint> left = [], right = [];
        for (var at = 0f; at <= way.Length; at += Step)
        {
            way.GetPositionAndTangent(at, out var here, out var ahead);
            here.Y -= up;
            left.Add(Beside(here, ahead, wide));
            right.Add(Beside(here, ahead, -wide));
        }
        right.Reverse();
        return Brush.Build(path => path.AddPoly([.. left, .. right]));
    }

    /// <summary>A place at the edge of a road that is so wide near the viewer: at its left, or with less than 0 at its right.</summary>
    public static SKPoint Beside(SKPoint here, SKPoint ahead, float wide)
    {
        const float FarShare = .28f, NearGain = .38f, Flattening = .8f;
        var half = wide * (FarShare + NearGain * here.Y / Foot);
        return new(here.X + ahead.Y * half, here.Y - ahead.X * half * Flattening);
    }

    /// <summary>A place on the ground, with its depth from 0, far, to 1. Far ones lie closer together.</summary>
    private static (float X, float Y, float Depth) Spot(Random chance, float top, float bottom)
    {
        var depth = chance.NextSingle();
        return (chance.Across(), top + depth * depth * (bottom - top), depth);
    }
}
