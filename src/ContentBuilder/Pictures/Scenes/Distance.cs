using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The haze that grows with the distance, from none at the near height to its full thickness at the far one.</summary>
internal sealed record Distance(float From, float To, SKColor Haze, float Thick)
{
    /// <summary>Things of a crowd share their pictures as long as they share their air.</summary>
    private const int Steps = 7;

    public Air Before(Air air, float y)
    {
        var far = Math.Clamp((To - y) / (To - From), 0, 1);
        return air with { Haze = Haze, Thick = Thick * MathF.Round(far * far * Steps) / Steps };
    }
}
