namespace Sixways.Engine.Battle;

/// <summary>Smooth unevenness that is the same at the same place.</summary>
internal static class Noise
{
    private const int ColumnPrime = 374761393, RowPrime = 668265263, MixingPrime = 1274126177;

    /// <summary>A value from 0 to 1.</summary>
    public static float At(float x, float z, float frequency)
    {
        (x, z) = (x * frequency, z * frequency);
        var (column, row) = ((int)MathF.Floor(x), (int)MathF.Floor(z));
        var across = Ramp(0, 1, x - column);
        var near = float.Lerp(AtCorner(column, row), AtCorner(column + 1, row), across);
        var far = float.Lerp(AtCorner(column, row + 1), AtCorner(column + 1, row + 1), across);
        return float.Lerp(near, far, Ramp(0, 1, z - row));
    }

    /// <summary>Rises from 0 to 1 without a corner while the value goes from one bound to the other.</summary>
    public static float Ramp(float from, float to, float value)
    {
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    private static float AtCorner(int column, int row)
    {
        var hash = (uint)(column * ColumnPrime + row * RowPrime);
        var mixed = (hash ^ (hash >> 13)) * MixingPrime;
        return (ushort)(mixed >> 8) / (float)ushort.MaxValue;
    }
}
