namespace Sixways.Engine.Battle;

/// <summary>How a part of the scenery moves.</summary>
internal enum Motion : byte
{
    /// <summary>To and fro on the water, upright and with its side to the eye.</summary>
    Swims,

    /// <summary>Around its pole, in the wind.</summary>
    Waves,

    /// <summary>Round and round, as a mill's sails.</summary>
    Turns,

    /// <summary>Up and down where it lies.</summary>
    Bobs,

    /// <summary>Higher and lower, and aside, as a flame.</summary>
    Flickers,
}

/// <summary>A moving part of a thing, and its place on the thing.</summary>
internal readonly record struct MovingPart(FigureMesh Mesh, Vector3 Place, Motion Motion);

/// <summary>A moving part on a map. Everything else there is painted only once.</summary>
/// <param name="Stand">Where its thing stands.</param>
internal readonly record struct MovingThing(MovingPart Part, Matrix4x4 Stand)
{
    /// <summary>How far to either side something swims, and the radians of its way in a second.</summary>
    public const float Reach = 0.7f;
    private const float Pace = 0.42f;

    /// <summary>From the eye, in degrees, while it swims to a side. It turns as it passes the eye.</summary>
    private const float Aside = 80;

    /// <summary>How far it leans back, in radians, or one would look down on its back alone.</summary>
    private const float Lean = 0.5f;

    /// <summary>The direction of the wind in degrees, such that flags are seen from the side.</summary>
    private const float Wind = -14;

    public Figure At(float seconds)
    {
        // Things at other places are at another moment of their motion.
        var (x, z) = (Stand.Translation.X, Stand.Translation.Z);
        var time = seconds + 7.3f * x + 3.1f * z;
        var moved = Part.Motion switch
        {
            Motion.Swims => Swimming(time),
            Motion.Turns => Skeleton.Turn(new(0, 0, 26 * time % 360)) * Place,
            Motion.Waves => Upright(new(0, Wind + 15 * MathF.Sin(2.1f * time) + 7 * MathF.Sin(4.7f * time), 0))
                * Matrix4x4.CreateTranslation(Place.Translation),
            Motion.Flickers => Flickering(time) * Place,
            _ => Skeleton.Turn(new(2 * MathF.Sin(0.9f * time), 0, 4 * MathF.Sin(1.3f * time)))
                * Matrix4x4.CreateTranslation(0, 0.04f * MathF.Sin(1.7f * time), 0) * Place,
        };
        return new(Part.Mesh, FigureMesh.Rigid, moved) { CastsShadow = Part.Motion is Motion.Swims or Motion.Bobs };
    }

    private static Matrix4x4 Flickering(float time)
    {
        var gust = MathF.Sin(9.1f * time) + MathF.Sin(14.3f * time);
        return Matrix4x4.CreateScale(1 - 0.05f * gust, 1 + 0.14f * gust, 1 - 0.05f * gust)
            * Skeleton.Turn(new(6 * MathF.Sin(5.3f * time), 0, 9 * MathF.Sin(3.7f * time)));
    }

    private Matrix4x4 Place => Matrix4x4.CreateTranslation(Part.Place) * Stand;

    /// <summary>As large as its thing, and turned without it.</summary>
    private Matrix4x4 Upright(Vector3 turn) => Matrix4x4.CreateScale(StageSpace.ScaleOf(Stand)) * Skeleton.Turn(turn);

    private Matrix4x4 Swimming(float time)
    {
        var (along, way) = MathF.SinCos(Pace * time);
        var turned = 180 - Aside * Math.Clamp(way * 3, -1, 1);
        return Matrix4x4.CreateTranslation(Part.Place) * Upright(new(0, turned, 3 * MathF.Sin(1.9f * time)))
            * Matrix4x4.CreateRotationX(Lean)
            * Matrix4x4.CreateTranslation(Stand.Translation + new Vector3(Reach * along, 0.03f * MathF.Sin(2.3f * time), 0));
    }
}
