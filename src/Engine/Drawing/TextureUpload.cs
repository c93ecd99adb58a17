using System.Buffers;
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>
/// Makes textures and writes their pixels. For software rendering they are kept as blue, green, red and alpha, the order of the window.
/// </summary>
internal static unsafe class TextureUpload
{
    private const int Texture2D = 0x0DE1, Rgba = 0x1908, Bgra = 0x80E1, Bytes = 0x1401, Red = 0x1903, Floats = 0x1406, RowLength = 0x0CF2;
    private const int PixelsOfStrip = 128 * 1024;

    /// <param name="pixels">Red, green, blue and alpha; or null, and the texture is filled later.</param>
    public static uint NewTexture(void* pixels, int width, int height)
    {
        if (!FrameSurface.IsSoftware)
            return Rlgl.LoadTexture(pixels, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        var id = Rlgl.LoadTexture(null, 1, 1, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.EnableTexture(id);
        LibGl.TexImage2D(Texture2D, 0, Rgba, width, height, 0, Bgra, Bytes, null);
        Rlgl.DisableTexture();
        if (pixels != null)
            Fill(id, pixels, width, height);
        return id;
    }

    /// <summary>Writes the pixels of a texture that was made without them.</summary>
    public static void Fill(uint texture, void* pixels, int width, int height) => Fill(texture, new((uint*)pixels, width * height), width);

    /// <summary>In strips that fit into the processor's cache. Mesa itself takes several times as long to swap the colours.</summary>
    private static void Fill(uint texture, ReadOnlySpan<uint> pixels, int width)
    {
        var rows = Math.Max(1, PixelsOfStrip / width);
        var strip = ArrayPool<uint>.Shared.Rent(rows * width);
        for (var y = 0; !pixels.IsEmpty; y += rows)
        {
            var part = pixels[..Math.Min(pixels.Length, rows * width)];
            SwapRedAndBlue(part, strip);
            Rlgl.EnableTexture(texture);
            fixed (uint* first = strip)
                LibGl.TexSubImage2D(Texture2D, 0, 0, y, width, part.Length / width, Bgra, Bytes, first);
            pixels = pixels[part.Length..];
        }
        Rlgl.DisableTexture();
        ArrayPool<uint>.Shared.Return(strip);
    }

    private static void SwapRedAndBlue(ReadOnlySpan<uint> from, Span<uint> to)
    {
        var (green, low) = (new Vector<uint>(0xFF00FF00), new Vector<uint>(0xFF));
        var i = 0;
        for (; i <= from.Length - Vector<uint>.Count; i += Vector<uint>.Count)
        {
            var pixels = new Vector<uint>(from[i..]);
            ((pixels & green) | ((pixels >>> 16) & low) | ((pixels & low) << 16)).CopyTo(to[i..]);
        }
        for (; i < from.Length; i++)
            to[i] = (from[i] & 0xFF00FF00) | ((from[i] >> 16) & 0xFF) | ((from[i] & 0xFF) << 16);
    }

    /// <summary>Only for software rendering: replaces a part of a texture by the same part of a picture in memory.</summary>
    /// <param name="width">The picture's.</param>
    public static void Write<T>(uint texture, Pixels part, T[] picture, int width) where T : unmanaged
    {
        var (order, kind) = typeof(T) == typeof(float) ? (Red, Floats) : (Bgra, Bytes);
        Rlgl.EnableTexture(texture);
        LibGl.PixelStore(RowLength, width);
        fixed (T* first = &picture[part.Y * width + part.X])
            LibGl.TexSubImage2D(Texture2D, 0, part.X, part.Y, part.Width, part.Height, order, kind, first);
        LibGl.PixelStore(RowLength, 0);
        Rlgl.DisableTexture();
    }
}
