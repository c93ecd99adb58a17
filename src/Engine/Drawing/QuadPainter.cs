/*
 * Draws textured quads with two shaders of its own. The constructor makes one vertex array with a
 * vertex buffer and a fixed index buffer; Fill, Lay and the public Draw all end in the private
 * Draw, which picks shader and blending through UseStyle and then sends the corners in pieces.
 * Begin must come before them, as it sets blending for colours already multiplied by their alpha,
 * and End after them. The place in the ring buffer carries over from one draw to the next.
 */
using Raylib_cs;

namespace Sixways.Engine;

/// <summary>Sends batches of quads to the graphics card.</summary>
internal sealed unsafe class QuadPainter
{
    /// <summary>As many as indices of 16 bits reach.</summary>
    private const int MostVertices = 65536;

    /// <summary>Mesa's software rendering takes 1,023 corners of triangles at once, and must not part the two of a quad.</summary>
    private const int MostAtOnce = 1020 / 6 * 4;

    // The tint must be declared first: Mesa 22 mixes them up in its fastest mode.
    private const string VertexShader = """
        #version 330
        layout(location = 0) in vec2 position;
        layout(location = 1) in vec2 corner;
        layout(location = 2) in vec4 cornerTint;
        layout(location = 3) in vec4 cornerMarks;
        out vec4 tint;
        out vec2 uv;
        out vec4 marks;
        out vec2 place;
        void main() {
            uv = corner;
            tint = cornerTint;
            marks = cornerMarks;
            place = position;
            gl_Position = vec4(position / vec2(640.0, 360.0) - 1.0, 0.0, 1.0);
        }
        """;

    private const string PlainShader = """
        #version 330
        in vec4 tint;
        in vec2 uv;
        uniform sampler2D page;
        out vec4 colour;
        void main() { colour = texture(page, uv) * tint; }
        """;

    /// <summary>
    /// Of the marks, x mixes towards grey, y turns on the circle, and z and w run from 0 to 1
    /// across it, with its centre at 0.5. The circle's edge fades over about one pixel, as fwidth
    /// tells how much the radius changes from pixel to pixel. All four channels are scaled at the
    /// end, because the colours are premultiplied.
    /// </summary>
    private const string EffectsShader = """
        #version 330
        in vec2 uv;
        in vec4 tint;
        in vec4 marks;
        in vec2 place;
        uniform sampler2D page;
        uniform vec4 clip;
        uniform vec2 soft;
        out vec4 colour;
        void main() {
            vec4 shown = texture(page, uv) * tint;
            shown.rgb = mix(shown.rgb, vec3(dot(shown.rgb, vec3(0.299, 0.587, 0.114))), marks.x);
            float radius = length(marks.zw * 2.0 - 1.0);
            float inCircle = clamp((1.0 - radius) / max(fwidth(radius), 1e-4), 0.0, 1.0);
            vec2 inClip = clamp(min(place - clip.xy, clip.zw - place) / soft, 0.0, 1.0);
            colour = shown * (inClip.x * inClip.y * mix(1.0, inCircle, marks.y));
        }
        """;

    /// <summary>
    /// The field initialisers already talk to the graphics card, so a painter can only be made
    /// while the window's context is current.
    /// </summary>
    private readonly Shader plain = Raylib.LoadShaderFromMemory(VertexShader, PlainShader);
    private readonly Shader effects = Raylib.LoadShaderFromMemory(VertexShader, EffectsShader);
    private readonly uint layout = Rlgl.LoadVertexArray();
    private readonly uint buffer;
    private readonly int clipPlace;
    private readonly int softPlace;
    /// <summary>
    /// Counted in vertices; stays a multiple of four as long as batches hold whole quads.
    /// </summary>
    private int used;

    public QuadPainter()
    {
        (clipPlace, softPlace) = (Raylib.GetShaderLocation(effects, "clip"), Raylib.GetShaderLocation(effects, "soft"));
        Rlgl.EnableVertexArray(layout);
        // Only reserves room, without data. The buffer stays bound, and the attributes set below
        // refer to it.
        buffer = Rlgl.LoadVertexBuffer(null, MostVertices * sizeof(QuadVertex), true);
        (int Count, int Type, int Offset)[] parts =
            [(2, Rlgl.FLOAT, 0), (2, Rlgl.FLOAT, 8), (4, Rlgl.UNSIGNED_BYTE, 16), (4, Rlgl.UNSIGNED_BYTE, 20)];
        foreach (var (index, part) in parts.Index())
        {
            // The index must match the locations in VertexShader. Bytes are normalised, so that
            // 255 arrives as 1.0.
            Rlgl.SetVertexAttribute((uint)index, part.Count, part.Type, part.Type != Rlgl.FLOAT, sizeof(QuadVertex), part.Offset);
            Rlgl.EnableVertexAttribute((uint)index);
        }
        int[] triangles = [0, 2, 1, 0, 3, 2];
        var indices = new ushort[MostVertices / 4 * 6];
        // Both triangles of a quad share its corners 0 and 2. For i = 7 the quad starts at 4, and
        // the entry is 4 + 2 = 6. The highest index is 65535, which just fits.
        for (var i = 0; i < indices.Length; i++)
            indices[i] = (ushort)(i / 6 * 4 + triangles[i % 6]);
        // The vertex array remembers the index buffer that is bound while it is enabled, so this
        // must come before it is disabled.
        fixed (ushort* start = indices)
            Rlgl.LoadVertexBufferElement(start, indices.Length * sizeof(ushort), false);
        Rlgl.DisableVertexArray();
    }

    /// <summary>Sets the state that quads need.</summary>
    public void Begin()
    {
        Rlgl.DisableDepthTest();
        Rlgl.DisableBackfaceCulling();
        // Rlgl skips a mode that it believes is set already, so going through another one makes
        // the second call take effect.
        Rlgl.SetBlendMode(BlendMode.Alpha);
        Rlgl.SetBlendMode(BlendMode.AlphaPremultiply);
        Rlgl.ActiveTextureSlot(0);
    }

    /// <summary>Leaves the library's usual state behind.</summary>
    public void End()
    {
        Rlgl.DisableVertexArray();
        Rlgl.DisableShader();
        Rlgl.EnableColorBlend();
        Rlgl.EnableBackfaceCulling();
        Rlgl.SetBlendMode(BlendMode.Alpha);
    }

    public void Draw(Batch batch) => Draw(batch.Key.Texture!.Id, batch.Key, batch.Vertices);

    /// <summary>Covers the viewport with a texture of the card whose bottom row comes first.</summary>
    public void Fill(uint texture, float light = 1)
    {
        // Light must lie between 0 and 1, or the product spills into neighbouring channels; 0.7
        // gives 178, hence 0xFFB2B2B2.
        var tint = 0xFF000000 | ((uint)(light * byte.MaxValue) * 0x010101u);
        QuadVertex Corner(float x, float y) => new(new Vector2(x, y) * Screen.Size, new(x, y), tint, 0);
        Draw(texture, new(null, BatchStyle.Solid, null, default), [Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)]);
    }

    /// <summary>Draws a copy of the frame surface over the frame.</summary>
    public void Lay(uint copy, float alpha)
    {
        // Premultiplied blending needs the colours scaled along with alpha: 0.5 gives 0x80808080.
        // A head of 1 makes the texture's rows run from 1 down to 0, which turns the picture over.
        var (tint, head) = ((uint)MathF.Round(alpha * byte.MaxValue) * 0x01010101u, FrameSurface.IsUpsideDown ? 1 : 0);
        QuadVertex Corner(float x, float y) => new(new Vector2(x, y) * Screen.Size, new(x, Math.Abs(head - y)), tint, 0);
        Draw(copy, new(null, BatchStyle.Plain, null, default), [Corner(0, 0), Corner(0, 1), Corner(1, 1), Corner(1, 0)]);
    }

    private void Draw(uint texture, in BatchKey key, ReadOnlySpan<QuadVertex> vertices)
    {
        UseStyle(key);
        Rlgl.EnableTexture(texture);
        Rlgl.EnableVertexArray(layout);
        while (!vertices.IsEmpty)
        {
            // The buffer is a ring, so that the card need not finish one call before the next one's corners arrive.
            used %= MostVertices;
            // Also stops at the ring's end: after 96 full pieces of 680, used is 65280 and only
            // 256 vertices fit before it starts again at 0. These limits are multiples of four, so
            // they cut no quad.
            var count = Math.Min(Math.Min(vertices.Length, MostAtOnce), MostVertices - used);
            fixed (QuadVertex* start = vertices)
                Rlgl.UpdateVertexBuffer(buffer, start, count * sizeof(QuadVertex), used * sizeof(QuadVertex));
            // Four vertices have six indices, so at used = 680 drawing starts from index 1020.
            Rlgl.DrawVertexArrayElements(used / 4 * 6, count / 4 * 6, null);
            used += count;
            vertices = vertices[count..];
        }
    }

    private void UseStyle(in BatchKey key)
    {
        if (key.Style == BatchStyle.Solid)
            Rlgl.DisableColorBlend();
        else
            Rlgl.EnableColorBlend();
        Rlgl.EnableShader(key.Style == BatchStyle.Effects ? effects.Id : plain.Id);
        if (key.Style != BatchStyle.Effects)
            return;
        // Without a clip the edges lie beyond the screen and the softness is one unit, which keeps
        // the clip's factor at 1 and avoids a division by zero.
        var box = key.Clip ?? Screen.Whole.Grown(Screen.Size);
        var (edges, soft) = (new Vector4(box.Min, box.Right, box.Top), key.Clip == null ? Vector2.One : key.Soft);
        Rlgl.SetUniform(clipPlace, &edges, (int)ShaderUniformDataType.Vec4, 1);
        Rlgl.SetUniform(softPlace, &soft, (int)ShaderUniformDataType.Vec2, 1);
    }
}
