namespace Sixways.Engine;

/// <summary>
/// The light of a picture: the colours of its upper and lower half and of its brightest parts, and on which side those are.
/// </summary>
/// <param name="Side">From -1, on the left, to 1.</param>
internal readonly record struct Ambience(Vector3 Above, Vector3 Below, Vector3 Shine, float Side)
{
    private const int Across = 32, Down = 18;

    /// <summary>Pixels with at least this share of the greatest brightness count as light.</summary>
    private const float ShiningFrom = 0.75f;

    public static Ambience Of(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var looks = new (Vector3 Colour, float Side, bool IsAbove)[Across * Down];
        for (var i = 0; i < looks.Length; i++)
        {
            var (column, row) = (i % Across, i / Across);
            var pixel = pixels[(((row * 2 + 1) * height / (2 * Down) * width + (column * 2 + 1) * width / (2 * Across)) * 4)..];
            looks[i] = (new Vector3(pixel[0], pixel[1], pixel[2]) / 255, (column + 0.5f) / Across * 2 - 1, row < Down / 2);
        }
        var brightest = looks.Max(look => Brightness(look.Colour));
        var shining = looks.Where(look => Brightness(look.Colour) >= brightest * ShiningFrom).ToArray();
        return new(
            Mean(looks.Where(look => look.IsAbove)), Mean(looks.Where(look => !look.IsAbove)), Mean(shining),
            shining.Average(look => look.Side));

        static Vector3 Mean(IEnumerable<(Vector3 Colour, float, bool)> some) =>
            new(some.Average(look => look.Colour.X), some.Average(look => look.Colour.Y), some.Average(look => look.Colour.Z));
    }

    public static float Brightness(Vector3 colour) => Vector3.Dot(colour, new(0.3f, 0.59f, 0.11f));
}
