using System.Text.RegularExpressions;
using SkiaSharp;
using static System.FormattableString;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>
/// Reads outlines: SVG path data and four shorter commands. P x y ... is a smooth loop through points (a point given twice is a corner), W
/// x y ... a smooth open line, O x y rx ry an oval, R x y width height radius a box.
/// </summary>
internal static partial class Outlines
{
    /// <summary>The x at which outlines are mirrored.</summary>
    private const float Axis = 50;

    /// <summary>The outline; mirrored, it becomes one body where it starts and ends on the axis, else a pair.</summary>
    public static SKPath Read(string text, bool mirrored, bool open)
    {
        var path = Brush.Svg(OwnCommand().Replace(text, command => ToSvg(command, mirrored)));
        var isWhole = !mirrored || (text[0] == 'P' && IsHalf(NumbersOf(OwnCommand().Match(text))));
        if (isWhole)
            return path;
        using var one = path;
        using var other = new SKPath(path);
        other.Transform(SKMatrix.CreateScale(-1, 1, Axis, 0));
        if (!open)
            return one.Op(other, SKPathOp.Union);
        return Brush.Build(both =>
        {
            both.AddPath(one);
            both.AddPath(other);
        });
    }

    [GeneratedRegex("(?<letter>[PWOR])(?<numbers>[^A-Za-z]*)")]
    private static partial Regex OwnCommand();

    private static string ToSvg(Match command, bool mirrored) => (command.Groups["letter"].Value, NumbersOf(command)) switch
    {
        ("O", [var x, var y, var rx, var ry, ..]) => Oval(x, y, rx, ry),
        ("R", [var x, var y, var wide, var high, var round, ..]) => Box(x, y, wide - 2 * round, high - 2 * round, round),
        ("P", var numbers) when mirrored && IsHalf(numbers) => Curve(WithOtherHalf(Points(numbers)), closed: true),
        ("P", var numbers) => Curve(Points(numbers), closed: true),
        ("W", var numbers) => Curve(Points(numbers), closed: false),
        _ => throw new FormatException($"a value is missing in '{command}'"),
    };

    private static string Oval(float x, float y, float rx, float ry) =>
        Invariant($"M{x - rx} {y}a{rx} {ry} 0 1 0 {2 * rx} 0a{rx} {ry} 0 1 0 {-2 * rx} 0z");

    private static string Box(float x, float y, float wide, float high, float round) =>
        Invariant($"M{x + round} {y}h{wide}q{round} 0 {round} {round}v{high}q0 {round} {-round} {round}")
        + Invariant($"h{-wide}q{-round} 0 {-round} {-round}v{-high}q0 {-round} {round} {-round}z");

    private static string Curve(SKPoint[] points, bool closed)
    {
        SKPoint At(int i) => closed ? points[(i + points.Length) % points.Length] : points[Math.Clamp(i, 0, points.Length - 1)];
        var curve = Invariant($"M{points[0].X} {points[0].Y}");
        for (var i = 0; i < points.Length - (closed ? 0 : 1); i++)
        {
            var (from, to) = (At(i), At(i + 1));
            if (from == to)
                continue;
            var (leaving, arriving) = (Brush.Handle(from, At(i - 1), to), Brush.Handle(to, At(i + 2), from));
            curve += Invariant($"C{leaving.X} {leaving.Y} {arriving.X} {arriving.Y} {to.X} {to.Y}");
        }
        return closed ? curve + "Z" : curve;
    }

    private static bool IsHalf(float[] numbers) => numbers is [Axis, .., Axis, _];

    private static SKPoint[] WithOtherHalf(SKPoint[] half) =>
        [.. half, .. Enumerable.Reverse(half[1..^1]).Select(point => new SKPoint(2 * Axis - point.X, point.Y))];

    private static SKPoint[] Points(float[] numbers) =>
        [.. numbers.Chunk(2).Where(pair => pair.Length == 2).Select(pair => new SKPoint(pair[0], pair[1]))];

    private static float[] NumbersOf(Match command) =>
        [.. command.Groups["numbers"].Value.Split([' ', ','], StringSplitOptions.RemoveEmptyEntries).Select(RecipeLine.Number)];
}
