using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Sixways.Engine;

/// <summary>The first three are quads, from the cheapest to draw to the dearest.</summary>
internal enum BatchStyle { Solid, Plain, Effects, Meshes, Camera, Blur }

/// <summary>What all quads of one draw call share; the clip is in units of the screen.</summary>
internal readonly record struct BatchKey(Texture? Texture, BatchStyle Style, Box? Clip, Vector2 Soft);

/// <summary>A corner as the shaders read it. The four bytes of its marks are: grey, round, is right, is top.</summary>
[StructLayout(LayoutKind.Sequential)]
internal readonly record struct QuadVertex(Vector2 Position, Vector2 Uv, uint Tint, uint Marks);

/// <summary>One step of drawing: quads of one texture and style, or meshes seen by one camera.</summary>
internal sealed class Batch
{
    private const uint GreyMark = 0xFF, RoundMark = 0xFF00, RightMark = 0xFF0000, TopMark = 0xFF000000;

    private QuadVertex[] vertices = new QuadVertex[64];
    private int count;

    public BatchKey Key;

    public Camera? Camera { get; set; }
    public float Zoom { get; set; } = 1;
    public List<Drawable> Meshes { get; } = [];
    public ReadOnlySpan<QuadVertex> Vertices => vertices.AsSpan(0, count);

    public void Add(in Quad quad, Vector2 offset)
    {
        if (count == vertices.Length)
            Array.Resize(ref vertices, count * 2);
        var size = new Vector2(Key.Texture!.Width, Key.Texture.Height);
        var (upperLeft, lowerRight) = (quad.Source.Min / size, quad.Source.Max / size);
        var (top, bottom) = (Pack(quad.Top, quad.Additive), Pack(quad.Bottom, quad.Additive));
        var marks = (quad.Grey ? GreyMark : 0) | (quad.Round ? RoundMark : 0);
        vertices[count++] = new(quad.BottomLeft + offset, new(upperLeft.X, lowerRight.Y), bottom, marks);
        vertices[count++] = new(quad.TopLeft + offset, upperLeft, top, marks | TopMark);
        vertices[count++] = new(quad.TopRight + offset, new(lowerRight.X, upperLeft.Y), top, marks | TopMark | RightMark);
        vertices[count++] = new(quad.BottomRight + offset, lowerRight, bottom, marks | RightMark);
    }

    public void Clear()
    {
        (count, Key, Camera, Zoom) = (0, default, null, 1);
        Meshes.Clear();
    }

    /// <summary>Multiplies the alpha in. A colour that then has no alpha covers nothing, and so adds its light.</summary>
    private static uint Pack(Colour colour, bool additive)
    {
        var held = Vector4.ClampNative(colour.Vector, Vector4.Zero, Vector4.One);
        var scaled = held * new Vector4(new Vector3(held.W * 255), additive ? 0 : 255) + new Vector4(0.5f);
        var whole = Vector128.ConvertToInt32Native(scaled.AsVector128());
        return (uint)(whole[0] | whole[1] << 8 | whole[2] << 16 | whole[3] << 24);
    }
}
