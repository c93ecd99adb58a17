namespace Sixways.ContentBuilder.Sounds;

/// <summary>Converts the units of recipes to those of samples.</summary>
internal static class Units
{
    public const int HalftonesInOctave = 12, CentsInHalftone = 100;
    public const int MiddleCKey = 60;
    public const double MiddleCHertz = 262;

    /// <summary>A sound counts as gone at a thousandth of its level: 60 decibels down.</summary>
    public const int DecadesToSilence = -3;

    private const double DecibelsInDoubling = 6.02;

    /// <summary>Decibels as a factor.</summary>
    public static double Gain(double decibels) => Math.Pow(10, decibels / 20);

    /// <summary>Halftones as a factor of the pitch.</summary>
    public static double Interval(double halftones) => Math.Pow(2, halftones / HalftonesInOctave);

    /// <summary>The level at a multiple of the lowest pitch, if every octave loses so many decibels.</summary>
    public static double Sloped(double multiple, double slope) => Math.Pow(multiple, -slope / DecibelsInDoubling);

    /// <summary>The levels of both sides for a pan from -1, left, to 1, right. The nearer side stays whole.</summary>
    public static (double Left, double Right) Sides(double pan) => (Math.Min(1, 1 - pan), Math.Min(1, 1 + pan));
}
