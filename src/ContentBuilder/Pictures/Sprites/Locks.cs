using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Paints hair as an illustrator does: in two tones that meet in clear locks, with one light that runs across them.</summary>
internal static class Locks
{
    /// <summary>From this width on, in units, hair is a cap that is combed from the crown; else it hangs.</summary>
    private const float CapWidth = 34;

    private const float CapLock = 6.5f, HangingLock = 5, Thin = .1f;
    private const int FewLocks = 4;

    public static void Comb(this SKCanvas canvas, SKPath path, Shades shades, float size)
    {
        var width = path.Bounds.Width / size;
        var isCap = width > CapWidth;
        var locks = (int)Math.Clamp(width / (isCap ? CapLock : HangingLock), 2, 11);
        var at = isCap ? Combed(path) : Hanging(path);
        // The same hair must come out of every build.
        var random = new Random((int)(path.Bounds.Left * 7 + path.Bounds.Top * 13));
        using var shadow = Shadow(at, locks, random);
        using var shine = locks > FewLocks ? Shine(at, locks, random) : Streak(at);
        canvas.Within(path, () =>
        {
            canvas.Fill(shadow, shades.Shade.Fade(.5f));
            canvas.Fill(shine, shades.Light.Fade(.6f));
        });
    }

    /// <summary>The darker tone rises from the tips, in a point between each two locks.</summary>
    private static SKPath Shadow(Func<float, float, SKPoint> at, int locks, Random random)
    {
        const float edge = 1.1f, below = 4;
        List<SKPoint> points = [at(1, below), at(0, below), at(0, edge)];
        for (var i = 0; i < locks; i++)
        {
            var (across, half) = ((i + .35f + .3f * random.NextSingle()) / locks, .5f / locks);
            var tip = .42f + .28f * random.NextSingle();
            var waist = (tip + edge) / 2;
            points.AddRange([at(across - half * .5f, waist), at(across, tip), at(across + half * .35f, waist), at(across + half, edge)]);
        }
        return Brush.Build(shape => shape.AddPoly([.. points]));
    }

    /// <summary>The light lies on the side of the lamp, and each lock breaks it.</summary>
    private static SKPath Shine(Func<float, float, SKPoint> at, int locks, Random random)
    {
        const float left = .12f, right = .68f, middle = .34f;
        var teeth = (int)(locks * (right - left) * 1.5f);
        List<SKPoint> upper = [], lower = [];
        for (var i = 0; i <= 2 * teeth; i++)
        {
            var share = i / (2f * teeth);
            var (across, swell) = (left + (right - left) * share, MathF.Sin(MathF.PI * share));
            upper.Add(at(across, middle - .1f * swell));
            lower.Insert(0, at(across, middle + (i % 2 == 0 ? .02f : .1f + .1f * random.NextSingle()) * swell));
        }
        return Brush.Build(shape => shape.AddPoly([.. upper, .. lower]));
    }

    /// <summary>On a single lock the light runs along it, pointed at both ends.</summary>
    private static SKPath Streak(Func<float, float, SKPoint> at)
    {
        const float top = .14f, foot = .62f, across = .3f, width = .13f;
        const int steps = 12;
        List<SKPoint> left = [], right = [];
        for (var i = 0; i <= steps; i++)
        {
            var share = (float)i / steps;
            var half = width / 2 * MathF.Sin(MathF.PI * MathF.Sqrt(share));
            left.Add(at(across - half, top + (foot - top) * share));
            right.Insert(0, at(across + half, top + (foot - top) * share));
        }
        return Brush.Build(shape => shape.AddPoly([.. left, .. right]));
    }

    /// <summary>Places on locks that part at the crown and fall over the round of the head, to where the hair ends.</summary>
    private static Func<float, float, SKPoint> Combed(SKPath path)
    {
        const int columns = 32, smooth = 3;
        const float crown = .7f;
        var box = path.TightBounds;
        var ends = Enumerable.Range(0, columns + 1).Select(column =>
        {
            var x = box.Left + box.Width * (column + .5f) / (columns + 1);
            return Covered(path, new(x, box.Top, x + Thin, box.Bottom));
        }).ToArray();
        var (tops, bottoms) = (Smooth(end => end.Top), Smooth(end => end.Bottom));
        return (across, share) =>
        {
            var at = Math.Clamp(across, 0, 1) * columns;
            var (top, bottom) = (Between(tops, at), Between(bottoms, at));
            return new(box.MidX + (across - .5f) * box.Width * (crown + (1 - crown) * share), top + (bottom - top) * share);
        };

        float[] Smooth(Func<SKRect, float> side) => [.. ends.Select((_, column) =>
            ends[Math.Max(0, column - smooth)..Math.Min(columns + 1, column + smooth + 1)].Average(side))];
    }

    /// <summary>Places on locks that keep their share of the width of what hangs.</summary>
    private static Func<float, float, SKPoint> Hanging(SKPath path)
    {
        const int rows = 24;
        var box = path.TightBounds;
        var sides = Enumerable.Range(0, rows + 1).Select(row =>
        {
            var y = box.Top + box.Height * (row + .5f) / (rows + 1);
            return Covered(path, new(box.Left, y, box.Right, y + Thin));
        }).ToArray();
        var (lefts, rights) = (sides.Select(side => side.Left).ToArray(), sides.Select(side => side.Right).ToArray());
        return (across, share) =>
        {
            var at = Math.Clamp(share, 0, 1) * rows;
            var (left, right) = (Between(lefts, at), Between(rights, at));
            return new(left + (right - left) * across, box.Top + box.Height * share);
        };
    }

    private static float Between(float[] values, float at)
    {
        var next = Math.Min(values.Length - 1, (int)at + 1);
        return values[(int)at] + (values[next] - values[(int)at]) * (at - (int)at);
    }

    private static SKRect Covered(SKPath path, SKRect slice)
    {
        using var box = Brush.Box(slice);
        using var covered = path.Op(box, SKPathOp.Intersect);
        return covered.IsEmpty ? slice : covered.Bounds;
    }
}
