using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>
/// An arm or a leg in its pose. Its parts are drawn straight, from the shoulder at (50, 0) to the wrist at (50, 100), and then bent; below
/// 100 is the hand or the foot.
/// </summary>
internal sealed class Limb
{
    /// <summary>The words of a recipe that bend all parts behind them along one limb, or also along its mirror image.</summary>
    public const string Word = "bend", PairWord = "bends";

    private const float Length = 100, Axis = 50;

    /// <summary>How much of the shorter bone takes part in the bend.</summary>
    private const float Roundness = .42f;

    private const int Steps = 24, StepsACurve = 10;

    private readonly SKPoint[] line = new SKPoint[Steps + 1];
    private readonly float width;

    private Limb(SKPoint[] joints, float width)
    {
        (Joints, this.width) = (joints, width);
        var (from, bend, to) = (joints[0], joints[1], joints[2]);
        var (first, second) = (SKPoint.Distance(from, bend), SKPoint.Distance(bend, to));
        var round = Math.Min(first, second) * Roundness;
        var (leave, arrive) = (Mix(bend, from, round / first), Mix(bend, to, round / second));
        var (straight, curve, rest) = (first - round, 1.8f * round, second - round);
        for (var i = 0; i <= Steps; i++)
        {
            var at = (straight + curve + rest) * i / Steps;
            line[i] = at < straight ? Mix(from, leave, at / straight)
                : at > straight + curve ? Mix(arrive, to, (at - straight - curve) / rest)
                : Curve(leave, bend, arrive, (at - straight) / curve);
        }
    }

    /// <summary>Shoulder, elbow and wrist.</summary>
    public SKPoint[] Joints { get; }

    /// <summary>Where it grows out of the body: the side of its upper end that lies on the body.</summary>
    public SKPoint Root => new(Joints[0].X + Math.Sign(Axis - Joints[0].X) * 12 * Size, Joints[0].Y - 4 * Size);

    public float Size => Math.Abs(width);

    /// <summary>Reads "x,y,x,y,x,y,width": shoulder, elbow, wrist, and how wide its parts are drawn, below 0 mirrored.</summary>
    public static Limb[] Read(string word, string text)
    {
        var numbers = text.Split(',').Select(RecipeLine.Number).ToArray();
        var limb = new Limb([new(numbers[0], numbers[1]), new(numbers[2], numbers[3]), new(numbers[4], numbers[5])], numbers[6]);
        return word == PairWord ? [limb, limb.Mirrored()] : [limb];
    }

    public SKPath Bend(SKPath path) => Brush.Build(bent =>
    {
        using var pieces = path.CreateRawIterator();
        var points = new SKPoint[4];
        for (var verb = pieces.Next(points); verb != SKPathVerb.Done; verb = pieces.Next(points))
        {
            if (verb == SKPathVerb.Move)
                bent.MoveTo(Place(points[0]));
            else if (verb == SKPathVerb.Close)
                bent.Close();
            else
                for (var step = 1; step <= StepsACurve; step++)
                    bent.LineTo(Place(At(verb, points, (float)step / StepsACurve)));
        }
    });

    private static SKPoint At(SKPathVerb verb, SKPoint[] p, float t) => verb switch
    {
        SKPathVerb.Line => Mix(p[0], p[1], t),
        SKPathVerb.Cubic => Mix(Curve(p[0], p[1], p[2], t), Curve(p[1], p[2], p[3], t), t),
        _ => Curve(p[0], p[1], p[2], t),
    };

    private static SKPoint Curve(SKPoint from, SKPoint over, SKPoint to, float t) => Mix(Mix(from, over, t), Mix(over, to, t), t);

    private static SKPoint Mix(SKPoint from, SKPoint to, float part) =>
        new(from.X + (to.X - from.X) * part, from.Y + (to.Y - from.Y) * part);

    private Limb Mirrored() => new(Array.ConvertAll(Joints, joint => new SKPoint(2 * Axis - joint.X, joint.Y)), -width);

    private SKPoint Place(SKPoint point)
    {
        var along = Math.Clamp(point.Y / Length, 0, 1) * Steps;
        var step = Math.Min((int)along, Steps - 1);
        var on = Mix(line[step], line[step + 1], along - step);
        var way = Direction(along);
        var (aside, beyond) = ((point.X - Axis) * width, (point.Y - Math.Clamp(point.Y, 0, Length)) * Size);
        return new(on.X + way.Y * aside + way.X * beyond, on.Y - way.X * aside + way.Y * beyond);
    }

    /// <summary>The direction turns evenly from step to step, so that a bent outline has no corners.</summary>
    private SKPoint Direction(float along)
    {
        var middle = Math.Clamp(along - .5f, 0, Steps - 1);
        var step = Math.Min((int)middle, Steps - 2);
        var way = Mix(line[step + 1] - line[step], line[step + 2] - line[step + 1], middle - step);
        return new(way.X / way.Length, way.Y / way.Length);
    }
}
