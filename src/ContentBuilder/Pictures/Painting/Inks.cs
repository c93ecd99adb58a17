using Sixways.Engine;
using SkiaSharp;

namespace Sixways.ContentBuilder.Pictures;

/// <summary>The palette's colours as the painters take them, and their mixing.</summary>
internal static class Inks
{
    public static readonly SKColor Line = Palette.Line.Ink();
    public static readonly SKColor Ivory = Palette.Ivory.Ink();
    public static readonly SKColor Honey = Palette.Honey.Ink();
    public static readonly SKColor Sky = Palette.Sky.Ink();
    public static readonly Shades Gold = Palette.Gold;
    public static readonly Shades Night = Palette.Night;

    public static SKColor Ink(this Colour colour) => (SKColor)new SKColorF(colour.R, colour.G, colour.B, colour.A);

    public static SKColor Mix(this SKColor from, SKColor to, float part)
    {
        byte Between(byte start, byte end) => (byte)(start + (end - start) * part);
        return new(Between(from.Red, to.Red), Between(from.Green, to.Green), Between(from.Blue, to.Blue), Between(from.Alpha, to.Alpha));
    }

    /// <summary>The colour with this share of its red, green and blue: a shadow that keeps the hue, or warms it.</summary>
    public static SKColor Deepen(this SKColor colour, float red, float green, float blue) =>
        new((byte)(colour.Red * red), (byte)(colour.Green * green), (byte)(colour.Blue * blue), colour.Alpha);

    /// <summary>The colour with this opacity.</summary>
    public static SKColor Fade(this SKColor colour, float alpha) => colour.WithAlpha((byte)(255 * alpha));

    /// <summary>The colour with this part of the opacity that it has.</summary>
    public static SKColor Thin(this SKColor colour, float part) => colour.WithAlpha((byte)(colour.Alpha * part));
}
