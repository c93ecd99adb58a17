namespace Sixways.Engine.Battle;

/// <summary>
/// How a surface reflects light; the number is stored as the colour's alpha. From near, surface.glsl paints a pattern on matte ones, and a
/// <see cref="Coat"/> grows on some.
/// </summary>
internal enum Finish : byte { Glow = 0, Metal = 128, Leaf = 200, Straw = 204, Fur = 208, Stone = 216, Wood = 224, Cloth = 232, Matte = 255 }

/// <summary>A colour (0 to 1 per channel) with its finish.</summary>
internal readonly record struct Paint(Vector3 Colour, Finish Finish = Finish.Matte)
{
    public uint Packed => Pack(Colour, (byte)Finish);

    /// <summary>Whether it has a pattern when seen from near.</summary>
    public bool HasGrain => Finish is > Finish.Metal and < Finish.Matte;

    /// <summary>Reads "c08040", with "!" behind it for glowing, "%" for metal and ":wood" for what else it is made of.</summary>
    public static Paint Parse(string text, Recipe line)
    {
        var (colour, stuff) = text.Split(':') is [var before, var after] ? (before, after) : (text, nameof(Finish.Matte));
        var digits = colour.TrimEnd('!', '%');
        if (digits.Length != 6 || !uint.TryParse(digits, System.Globalization.NumberStyles.HexNumber, null, out var value))
            throw line.Wrong($"no paint '{text}'");

        var finish = colour[^1] switch { '!' => Finish.Glow, '%' => Finish.Metal, _ => Stuff(stuff, line) };
        return new(new Vector3(value >> 16, value >> 8 & 255, value & 255) / 255, finish);
    }

    public static Finish Stuff(string name, Recipe line) =>
        Enum.TryParse<Finish>(name, ignoreCase: true, out var finish) ? finish : throw line.Wrong($"nothing is made of '{name}'");

    public static Paint Of(Recipe line, string option) => Parse(line.Text(option), line);

    public static uint Pack(Vector3 colour, byte alpha)
    {
        var bytes = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * 255;
        return (uint)bytes.X | (uint)bytes.Y << 8 | (uint)bytes.Z << 16 | (uint)alpha << 24;
    }

    public static Vector3 Unpack(uint packed) => new Vector3(packed & 255, packed >> 8 & 255, packed >> 16 & 255) / 255;
}
