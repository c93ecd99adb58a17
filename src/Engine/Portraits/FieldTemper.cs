namespace Sixways.Engine.Portraits;

/// <summary>How a person stands on a field: people with the same weapon still differ in lean, gaze and pace.</summary>
/// <param name="Lean">The chest's turn and the head's, in radians.</param>
/// <param name="Breath">How much deeper it breathes than in a window, so that it is seen from far away.</param>
internal readonly record struct FieldTemper(float Pace, Vector2 Lean, float Breath)
{
    private const float SlowestPace = .78f, FastestPace = 1.28f, FarthestLean = .05f, FarthestTilt = .1f, ShallowBreath = 2, DeepBreath = 4;

    /// <summary>For persons in a window.</summary>
    public static readonly FieldTemper None = new(1, Vector2.Zero, 1);

    public static FieldTemper Of(string name)
    {
        var seed = 17u;
        foreach (var letter in name)
            seed = seed * 31 + letter;
        return new(Between(SlowestPace, FastestPace), new(Between(-FarthestLean, FarthestLean), Between(-FarthestTilt, FarthestTilt)),
            Between(ShallowBreath, DeepBreath));

        float Between(float least, float most)
        {
            seed = seed * 1664525 + 1013904223;
            return float.Lerp(least, most, (seed >> 8) / (float)(1 << 24));
        }
    }
}
