using System.Globalization;

namespace Sixways.Engine;

/// <summary>One point of a curve with the slopes at which the curve arrives and leaves.</summary>
public readonly record struct CurveKey(float Time, float Value, float In = 0, float Out = 0);

/// <summary>A cubic curve through keys in rising order of time; level before the first and after the last.</summary>
public sealed class Curve(params CurveKey[] keys) : IShared
{
    public static readonly Curve Linear = new(new(0, 0, 1, 1), new(1, 1, 1, 1));
    public static readonly Curve EaseIn = new(new(0, 0), new(1, 1, 2, 2));
    public static readonly Curve EaseOut = new(new(0, 0, 2, 2), new(1, 1));
    public static readonly Curve Smooth = new(new(0, 0), new(1, 1));
    public static readonly Curve Overshoot = new(new(0, 0, 4.7f, 4.7f), new(1, 1));

    private static readonly Dictionary<string, Curve> Named = new(StringComparer.OrdinalIgnoreCase)
    {
        [nameof(Linear)] = Linear,
        [nameof(EaseIn)] = EaseIn,
        [nameof(EaseOut)] = EaseOut,
        [nameof(Smooth)] = Smooth,
        [nameof(Overshoot)] = Overshoot,
    };

    /// <summary>Reads the name of a ready curve, or keys "time,value[,in,out]" with semicolons between them.</summary>
    public static Curve Parse(string text) => Named.GetValueOrDefault(text) ?? new Curve([.. text.Split(';').Select(ParseKey)]);

    public float At(float time)
    {
        if (keys.Length == 0)
            return time;
        if (time <= keys[0].Time)
            return keys[0].Value;
        for (var i = 1; i < keys.Length; i++)
        {
            if (time < keys[i].Time)
                return Between(keys[i - 1], keys[i], time);
        }
        return keys[^1].Value;
    }

    private static float Between(CurveKey from, CurveKey to, float time)
    {
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var rest = 1 - t;
        var level = from.Value + (to.Value - from.Value) * t * t * (3 - 2 * t);
        return level + length * t * rest * (from.Out * rest - to.In * t);
    }

    private static CurveKey ParseKey(string text) =>
        Array.ConvertAll(text.Split(','), number => float.Parse(number, CultureInfo.InvariantCulture)) switch
        {
            [var time, var value] => new CurveKey(time, value),
            [var time, var value, var arriving, var leaving] => new CurveKey(time, value, arriving, leaving),
            _ => throw new FormatException($"A curve's key has two or four numbers, not \"{text}\"."),
        };
}
