/*
 * Immutable colours with float channels, and their way to and from hex text. Reading ends in
 * Bytes, which divides by 255, and writing goes through ToByte, which rounds back, so each byte
 * survives the round trip. Blending and multiplying work on all four channels, alpha included, and
 * don't clamp; channels are held to 0 to 1 only when they are written as text.
 */
using System.Globalization;

namespace Sixways.Engine;

/// <summary>A colour with channels from 0 to 1; its alpha is not multiplied in.</summary>
public readonly record struct Colour(float R, float G, float B, float A = 1)
{
    public static readonly Colour White = new(1, 1, 1);
    public static readonly Colour Black = new(0, 0, 0);
    public static readonly Colour Clear = new(0, 0, 0, 0);
    public static readonly Colour Grey = new(0.5f, 0.5f, 0.5f);
    public static readonly Colour Red = new(1, 0, 0);
    public static readonly Colour Green = new(0, 1, 0);
    public static readonly Colour Blue = new(0, 0, 1);
    public static readonly Colour Yellow = new(1, 0.92f, 0.016f);

    public Vector4 Vector => new(R, G, B, A);

    public static Colour From(Vector4 v) => new(v.X, v.Y, v.Z, v.W);

    public static Colour Bytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    /// <summary>Reads "RRGGBB" or "RRGGBBAA".</summary>
    public static Colour Parse(string hex) => TryParse(hex, out var colour) ? colour : throw new FormatException($"'{hex}' is no colour");

    public static bool TryParse(ReadOnlySpan<char> hex, out Colour colour)
    {
        colour = default;
        // The specifier admits hex digits only, so a sign, a space or a "0x" fails. The colour is
        // then left with all channels at 0, alpha too.
        if (hex.Length is not (6 or 8) || !uint.TryParse(hex, NumberStyles.AllowHexSpecifier, null, out var bits))
            return false;
        // Moves the six digits up to where eight would have them and fills in full alpha: FF8000
        // becomes FF8000FF.
        if (hex.Length == 6)
            bits = bits << 8 | 255;
        colour = Bytes((byte)(bits >> 24), (byte)(bits >> 16), (byte)(bits >> 8), (byte)bits);
        return true;
    }

    public static Colour Lerp(Colour from, Colour to, float share) => From(Vector4.Lerp(from.Vector, to.Vector, share));

    public static Colour operator *(Colour a, Colour b) => From(a.Vector * b.Vector);

    public Colour WithAlpha(float alpha) => this with { A = alpha };

    /// <summary>"RRGGBB", as markup wants it.</summary>
    public string Hex => $"{ToByte(R):X2}{ToByte(G):X2}{ToByte(B):X2}";

    public override string ToString() => A >= 1 ? Hex : $"{Hex}{ToByte(A):X2}";

    /// <summary>
    /// The added half turns truncation into rounding: 0.5 gives 127.5 + 0.5 = 128, written as 80.
    /// </summary>
    private static int ToByte(float channel) => (int)(Math.Clamp(channel, 0, 1) * 255 + 0.5f);
}
