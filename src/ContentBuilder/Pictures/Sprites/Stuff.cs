using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>What a part is made of: its shades, how strongly it gleams, and whether it shines by itself.</summary>
internal readonly record struct Stuff(Shades Shades, float Gleam, bool Glows = false, bool IsSkin = false, bool IsHair = false)
{
    /// <summary>Hair with so much more red than blue has brown shadows, all other hair bluish ones.</summary>
    private const int Warmth = 25;

    private static readonly SKColor Blood = SKColor.Parse("B0483C");

    /// <summary>How far the slopes of its edges reach in. Skin and hair are flat, and get their form from clear shadows.</summary>
    public float Round => IsSkin ? .3f : IsHair ? .5f : 1;

    /// <summary>Reads a material's name or a colour; behind a colour, ~ is skin, ^ hair, % metal or glass, ! a light.</summary>
    public static Stuff Read(string text, Materials materials)
    {
        if (!SKColor.TryParse(text.TrimEnd('~', '^', '%', '!'), out var colour))
            return new(materials[text], .8f);
        return text[^1] switch
        {
            '~' => new(new(colour.Mix(SKColors.White, .35f), colour, colour.Deepen(.8f, .6f, .56f)), .15f, IsSkin: true),
            '^' => new(new(colour.Mix(SKColors.White, .5f), colour, ShadeOfHair(colour)), .2f, IsHair: true),
            '%' => new(Shades.Around(colour), .8f),
            '!' => new(new(colour.Mix(SKColors.White, .7f), colour, colour.Mix(Blood, .25f)), .4f, true),
            _ => new(Shades.Around(colour), .2f),
        };
    }

    private static SKColor ShadeOfHair(SKColor colour) =>
        colour.Red - colour.Blue > Warmth ? colour.Deepen(.68f, .48f, .4f) : colour.Deepen(.5f, .54f, .68f);

    /// <summary>The same stuff a shade darker (-) or lighter (+).</summary>
    public Stuff Turned(char way) =>
        this with { Shades = Shades.Around(way == '-' ? Shades.Body.Mix(Shades.Shade, .45f) : Shades.Body.Mix(Shades.Light, .55f)) };
}
