using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>Three tones of one material, lit from above, as the painters mix them.</summary>
internal readonly record struct Shades(SKColor Light, SKColor Body, SKColor Shade)
{
    public static implicit operator Shades(Tones tones) => new(tones.Light.Ink(), tones.Body.Ink(), tones.Shade.Ink());

    public static Shades Hex(string light, string body, string shade) =>
        new(RecipeLine.Colour(light), RecipeLine.Colour(body), RecipeLine.Colour(shade));

    /// <summary>The same body with light and shade that much nearer to it.</summary>
    public Shades Even(float part) => new(Light.Mix(Body, part), Body, Shade.Mix(Body, part));

    public static Shades Around(SKColor body) => new(body.Mix(SKColors.White, .5f), body, body.Mix(Inks.Line, .55f));
}
