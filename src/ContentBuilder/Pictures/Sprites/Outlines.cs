using System.Globalization;
using System.Text.RegularExpressions;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>
/// Reads outlines: SVG path data, and four commands of the game's own that spare most of it: P x y ... a smooth loop through points
/// (a point given twice is a corner), W x y ... a smooth open line, O x y rx ry an oval, R x y width height radius a box.
/// </summary>
internal static partial class Outlines
{
    [GeneratedRegex(@"([PWOR])([^A-Za-z]*)")]
    private static partial Regex Own();

    /// <summary>The outline; mirrored at x = 50 it becomes one body where it starts and ends there, else a pair.</summary>
    public static SKPath Read(string text, bool mirrored, bool open)
    {
        var path = Brush.Svg(Own().Replace(text, found => Svg(found.Groups[1].Value[0], Numbers(found.Groups[2].Value), mirrored)));
        if (!mirrored || text[0] == 'P' && IsHalf(Numbers(Own().Match(text).Groups[2].Value))) return path;
        using var one = path;
        using var other = new SKPath(path);
        other.Transform(SKMatrix.CreateScale(-1, 1, 50, 0));
        if (!open)
            return one.Op(other, SKPathOp.Union);
        return Brush.Build(both =>
        {
            both.AddPath(one);
            both.AddPath(other);
        });
    }

    private static string Svg(char command, float[] n, bool mirrored) => command switch
    {
        'O' => F($"M{n[0] - n[2]} {n[1]}a{n[2]} {n[3]} 0 1 0 {2 * n[2]} 0a{n[2]} {n[3]} 0 1 0 {-2 * n[2]} 0z"),
        'R' => Box(n[0], n[1], n[2] - 2 * n[4], n[3] - 2 * n[4], n[4]),
        'P' when mirrored && IsHalf(n) => Curve([.. Points(n), .. Points(n).Reverse().Skip(1).SkipLast(1).Select(Opposite)], true),
        _ => Curve([.. Points(n)], command == 'P'),
    };

    private static string Box(float x, float y, float wide, float high, float round) =>
        F($"M{x + round} {y}h{wide}q{round} 0 {round} {round}v{high}q0 {round} {-round} {round}") +
        F($"h{-wide}q{-round} 0 {-round} {-round}v{-high}q0 {-round} {round} {-round}z");

    private static bool IsHalf(float[] n) => n[0] == 50 && n[^2] == 50;

    /// <summary>A curve through the points, each leaving in the direction from the point before to the one behind.</summary>
    private static string Curve(SKPoint[] points, bool closed)
    {
        SKPoint At(int i) => closed ? points[(i + points.Length) % points.Length] : points[Math.Clamp(i, 0, points.Length - 1)];
        var curve = F($"M{points[0].X} {points[0].Y}");
        for (var i = 0; i < points.Length - (closed ? 0 : 1); i++)
        {
            var (from, to, before, behind) = (At(i), At(i + 1), At(i - 1), At(i + 2));
            if (from == to)
                continue;
            curve += F($"C{from.X + (to.X - before.X) / 6} {from.Y + (to.Y - before.Y) / 6}") +
                F($" {to.X - (behind.X - from.X) / 6} {to.Y - (behind.Y - from.Y) / 6} {to.X} {to.Y}");
        }
        return curve + (closed ? "Z" : "");
    }

    private static SKPoint Opposite(SKPoint point) => new(100 - point.X, point.Y);
    private static IEnumerable<SKPoint> Points(float[] n) =>
        Enumerable.Range(0, n.Length / 2).Select(i => new SKPoint(n[2 * i], n[2 * i + 1]));
    private static float[] Numbers(string text) =>
        [.. text.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(RecipeLine.Number)];
    private static string F(FormattableString text) => text.ToString(CultureInfo.InvariantCulture);
}
