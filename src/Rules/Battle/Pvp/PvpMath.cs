using System.Numerics;

namespace Sixways.Rules;

/// <summary>Arithmetic on which both ends must agree to the last bit: single precision in the order in which it is written.</summary>
internal static class PvpMath
{
    /// <summary>Rounds to 2 or 3 decimals. Exact halves go towards zero.</summary>
    public static float Round(float value, int decimals)
    {
        double power = decimals == 2 ? 100 : 1000;
        var scaled = value * power;
        return (float)((value >= 0 ? Math.Ceiling(scaled - 0.5) : Math.Floor(scaled + 0.5)) / power);
    }

    // Not Vector3.Distance: processors sum its squares in different orders.
    public static float Distance(Vector3 from, Vector3 to)
    {
        var (x, y, z) = (from.X - to.X, from.Y - to.Y, from.Z - to.Z);
        return MathF.Sqrt(x * x + y * y + z * z);
    }
}
