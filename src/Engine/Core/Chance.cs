namespace Sixways.Engine;

/// <summary>Random numbers for battles and small choices, but not for anything that the server computes as well.</summary>
public static class Chance
{
    private static readonly PerApplication<Random> Source = new(() => new Random());

    /// <summary>Makes what follows repeatable. For tests only.</summary>
    public static int Seed { set => Source.Value = new Random(value); }

    public static int Int(int min, int below) => below > min ? Source.Value.Next(min, below) : min;

    public static float Float(float min, float max) => min + Source.Value.NextSingle() * (max - min);

    /// <summary>A point within the sphere of radius 1.</summary>
    public static Vector3 InSphere()
    {
        while (true)
        {
            var point = new Vector3(Float(-1, 1), Float(-1, 1), Float(-1, 1));
            if (point.LengthSquared() <= 1)
                return point;
        }
    }
}
