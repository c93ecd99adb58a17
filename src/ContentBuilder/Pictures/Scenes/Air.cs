using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The light that falls on things and the haze that lies before them.</summary>
internal readonly record struct Air(SKColor Light, SKColor Haze, float Thick)
{
    public static readonly Air Clear = new(SKColors.White, SKColors.White, 0);

    /// <summary>How much lamps and windows shine: a little at noon, fully at night.</summary>
    public float Dark => 1 - (Light.Red + Light.Green + Light.Blue) / 765f;

    /// <summary>The same for all that is painted through it.</summary>
    public SKColorFilter Filter => SKColorFilter.CreateLighting(
        Lit(Light, SKColors.Black.Mix(SKColors.White, 1 - Thick)), SKColors.Black.Mix(Haze, Thick));

    public SKColor On(SKColor colour) => Lit(colour, Light).Mix(Haze.WithAlpha(colour.Alpha), Thick);

    /// <summary>The colour as it looks in this light.</summary>
    public static SKColor Lit(SKColor colour, SKColor light) => new(
        (byte)(colour.Red * light.Red / 255),
        (byte)(colour.Green * light.Green / 255),
        (byte)(colour.Blue * light.Blue / 255),
        colour.Alpha);

    public Shades On(Shades shades) => new(On(shades.Light), On(shades.Body), On(shades.Shade));
}
