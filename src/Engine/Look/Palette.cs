namespace Sixways.Engine;

/// <summary>Three tones of one material, lit from above.</summary>
public readonly record struct Tones(Colour Light, Colour Body, Colour Shade)
{
    public static Tones Hex(string light, string body, string shade) => new(Colour.Parse(light), Colour.Parse(body), Colour.Parse(shade));
}

/// <summary>Every colour of the interface. Screens name a purpose here and never write a colour of their own.</summary>
public static class Palette
{
    public static readonly Colour Line = Colour.Parse("090E22");
    public static readonly Colour Veil = Colour.Parse("060A1AC0");
    public static readonly Colour Ivory = Colour.Parse("FFF7E4");
    public static readonly Colour Sky = Colour.Parse("88C6FF");
    public static readonly Colour Mist = Colour.Parse("B7C6EC");
    public static readonly Colour Honey = Colour.Parse("FFD36B");
    public static readonly Colour Good = Colour.Parse("8BEF7F");
    public static readonly Colour Bad = Colour.Parse("FF8378");
    public static readonly Colour Ink = Colour.Parse("4B3018");

    /// <summary>The light in which the town's moving things stand at night.</summary>
    public static readonly Colour Dusk = Colour.Parse("7480C8");

    public static readonly Tones Night = Tones.Hex("31467F", "1B2957", "111A3C");
    public static readonly Tones Card = Tones.Hex("3B5394", "263970", "1C2B59");
    public static readonly Tones Chosen = Tones.Hex("7FB4F2", "345EAE", "244284");
    public static readonly Tones Well = Tones.Hex("0B1129", "0C132C", "131C40");
    public static readonly Tones Gold = Tones.Hex("FFF0B8", "EDB54A", "8A4E17");
    public static readonly Tones Silver = Tones.Hex("F4F8FF", "A9B8D6", "4C5C86");
    public static readonly Tones Paper = Tones.Hex("FBF0D6", "EBD6AC", "C39F68");
    public static readonly Tones Amber = Tones.Hex("FFD976", "F09A2B", "B4570F");
    public static readonly Tones Azure = Tones.Hex("7CC0FF", "3B7FDB", "1F4A9C");
    public static readonly Tones Jade = Tones.Hex("A5EE8B", "45B14F", "1C7040");
    public static readonly Tones Ruby = Tones.Hex("FF9C8A", "D6413F", "8C1B2C");
    public static readonly Tones Ash = Tones.Hex("AEB4C4", "737A90", "4A5068");

    /// <summary>The same hue, light enough to be read on the dark windows.</summary>
    public static Colour Readable(this Colour colour)
    {
        const float LeastLight = .6f;
        var light = .3f * colour.R + .59f * colour.G + .11f * colour.B;
        if (light >= LeastLight)
            return colour;
        var white = (LeastLight - light) / (1 - light);
        return new(float.Lerp(colour.R, 1, white), float.Lerp(colour.G, 1, white), float.Lerp(colour.B, 1, white), colour.A);
    }
}
