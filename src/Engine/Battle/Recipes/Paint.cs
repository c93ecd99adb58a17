namespace Sixways.Engine.Battle;

/// <summary>How a surface answers light; the number travels with the colour as its alpha.</summary>
internal enum Finish : byte { Glow = 0, Metal = 128, Matte = 255 }

/// <summary>A colour (0 to 1 per channel) with its finish.</summary>
internal readonly record struct Paint(Vector3 Colour, Finish Finish = Finish.Matte)
{
    public uint Packed => Pack(Colour, (byte)Finish);

    /// <summary>Reads "c08040", with "!" behind it for glowing and "%" for metal.</summary>
    public static Paint Parse(string text, Recipe line)
    {
        var digits = text.TrimEnd('!', '%');
        if (digits.Length != 6 || !uint.TryParse(digits, System.Globalization.NumberStyles.HexNumber, null, out var value))
            throw line.Wrong($"no paint '{text}'");

        var finish = text[^1] switch { '!' => Finish.Glow, '%' => Finish.Metal, _ => Finish.Matte };
        return new(new Vector3(value >> 16, value >> 8 & 255, value & 255) / 255, finish);
    }

    public static Paint Of(Recipe line, string option) => Parse(line.Text(option), line);

    public static uint Pack(Vector3 colour, byte alpha)
    {
        var bytes = Vector3.Clamp(colour, Vector3.Zero, Vector3.One) * 255;
        return (uint)bytes.X | (uint)bytes.Y << 8 | (uint)bytes.Z << 16 | (uint)alpha << 24;
    }

    public static Vector3 Unpack(uint packed) => new Vector3(packed & 255, packed >> 8 & 255, packed >> 16 & 255) / 255;
}
