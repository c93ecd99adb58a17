using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What a part is made of: its shades, how strongly it gleams, and whether it shines by itself.</summary>
internal readonly record struct Stuff(Shades Shades, float Gleam, bool Glows = false)
{
    private static readonly SKColor Blood = SKColor.Parse("B0483C");

    /// <summary>Reads a material's name or a colour; behind a colour, ~ is skin, % metal or glass, ! a light.</summary>
    public static Stuff Read(string text, Materials materials)
    {
        if (!SKColor.TryParse(text.TrimEnd('~', '%', '!'), out var colour))
            return new(materials[text], .8f);
        return text[^1] switch
        {
            '~' => new(new(colour.Mix(SKColors.White, .45f), colour, colour.Mix(Blood, .45f)), .2f),
            '%' => new(Shades.Around(colour), .8f),
            '!' => new(new(colour.Mix(SKColors.White, .7f), colour, colour.Mix(Blood, .25f)), .4f, true),
            _ => new(Shades.Around(colour), .2f),
        };
    }

    /// <summary>The same stuff a shade darker (-) or lighter (+).</summary>
    public Stuff Turned(char way) =>
        this with { Shades = Shades.Around(way == '-' ? Shades.Body.Mix(Shades.Shade, .45f) : Shades.Body.Mix(Shades.Light, .55f)) };
}
