/*
 * Keeps a fixed pool of moving copies of one layer's tile and turns the living ones into quads.
 * PortraitPose calls Advance, which starts sparks at the bone's present place and moves them on,
 * then Write, which puts their corners into its shared array. Between the two, a Size of 0 marks a
 * free slot.
 */
namespace Sixways.Engine.Portraits;

/// <summary>Small things that fly off a person: embers that rise, leaves that fall, rings that widen. All show one painted tile.</summary>
internal sealed class Sparks(PortraitLayer layer)
{
    private const int Most = 24;

    private readonly Spark[] sparks = new Spark[Most];
    private float owed;
    private int next;

    private float Life => layer.Manner switch { Manner.Wave => .9f, Manner.Rise => 1.6f, _ => 3 };

    /// <param name="bone">The bone from which they fly.</param>
    /// <param name="burst">1 during the person's own skill.</param>
    public void Advance(in Matrix3x2 bone, float burst, float seconds)
    {
        // Fractions carry over between calls, so the rate doesn't hang on the frame time: an
        // Amount of 3 gives one spark every third of a second.
        owed += layer.Amount * (layer.Manner == Manner.Drift ? 1 : burst) * seconds;
        for (; owed >= 1; owed--)
            sparks[next++ % Most] = Begin(bone);
        foreach (ref var spark in sparks.AsSpan())
        {
            if (spark.Size == 0)
                continue;
            // Age is a share of the life, not seconds.
            spark.Age += seconds / Life;
            spark.Place += spark.Speed * seconds;
            spark.Angle += spark.Spin * seconds;
            spark.Speed.X += MathF.Sin(spark.Age * 9 + spark.Spin) * 14 * seconds;
            if (spark.Age >= 1)
                spark.Size = 0;
        }
    }

    public int Write(Span<PaintedCorner> into)
    {
        var count = 0;
        var middle = layer.Body.Centre;
        foreach (ref readonly var spark in sparks.AsSpan())
        {
            if (spark.Size == 0)
                continue;
            var size = spark.Size * (layer.Manner == Manner.Wave ? .3f + 2.2f * spark.Age : MathF.Min(1, spark.Age * 8));
            var way = Matrix3x2.CreateScale(size, middle)
                * Matrix3x2.CreateRotation(spark.Angle, middle)
                * Matrix3x2.CreateTranslation(spark.Place - middle);
            // Fades in over the first eighth and out over the second half: an Age of .75 gives 2 -
            // 1.5 = .5, so 127. Repeated in all four bytes, it dims colour and cover together.
            var strength = (byte)(255 * MathF.Min(MathF.Min(1, spark.Age * 8), 2 - 2 * spark.Age));
            foreach (var corner in layer.Fill)
                into[count++] = new(Vector2.Transform(corner.Point, way), corner.Uv, strength * 0x01010101u);
        }
        return count;
    }

    /// <summary>
    /// The most corners Write can fill; PortraitPose sizes its array by it.
    /// </summary>
    public static int RoomFor(PortraitLayer layer) => Most * layer.Fill.Length;

    private Spark Begin(in Matrix3x2 bone)
    {
        var isWave = layer.Manner == Manner.Wave;
        var (sin, cos) = MathF.SinCos(Whim.Float(0, MathF.Tau));
        // The root spreads starts evenly over a disc of radius Depth; without it they would crowd
        // the middle.
        var aside = new Vector2(cos, sin) * (isWave ? 0 : layer.Depth * MathF.Sqrt(Whim.Float(0, 1)));
        var way = layer.Manner switch
        {
            Manner.Rise => new Vector2(Whim.Float(-7, 7), Whim.Float(12, 30)),
            Manner.Fall => new Vector2(Whim.Float(-12, 12), Whim.Float(-26, -12)),
            Manner.Drift => new Vector2(Whim.Float(-4, 4), Whim.Float(3, 9)),
            _ => default,
        };
        return new()
        {
            Place = Vector2.Transform(layer.Body.Centre + aside, bone),
            Speed = way,
            Angle = isWave ? 0 : Whim.Float(0, MathF.Tau),
            Spin = isWave ? 0 : Whim.Float(-2.4f, 2.4f),
            Size = isWave ? 1 : Whim.Float(.5f, 1.1f),
        };
    }

    private struct Spark
    {
        public Vector2 Place, Speed;
        public float Angle, Spin, Size, Age;
    }
}
