namespace Sixways.Engine;

/// <summary>Collects the quads of one widget, placed in the world. They are kept until the widget changes or moves.</summary>
internal sealed class Canvas
{
    /// <summary>Keeps values that lie just between two pixels from falling now to one side, now to the other.</summary>
    private const float Bias = 0.51f;

    private readonly List<(Texture Texture, Quad Quad)> quads = [];

    public Matrix4x4 Matrix;

    /// <summary>In the world: what the widget covers without its shadow, when it has one.</summary>
    public Box? Body { get; set; }

    public float Alpha { get; private set; }
    public float PixelScale { get; private set; }

    /// <summary>Pixels of the window for one unit of the widget.</summary>
    public float Zoom => new Vector2(Matrix.M21, Matrix.M22).Length() * PixelScale;

    /// <summary>Not turned, mirrored or squeezed, so that its pixels can match those of the window.</summary>
    public bool IsUpright => Matrix is { M12: 0, M21: 0, M11: > 0 } && MathF.Abs(Matrix.M11 - Matrix.M22) < 1e-4f;

    /// <summary>The nearest corner of a pixel to a point of the world.</summary>
    public static Vector2 Snap(Vector2 point, float pixelScale)
    {
        var pixel = Interface.ToScreen(point) * pixelScale;
        return Interface.ToWorld(new Vector2(MathF.Floor(pixel.X + Bias), MathF.Floor(pixel.Y + Bias)) / pixelScale);
    }

    public void Begin(in Matrix4x4 matrix, Vector2 shift, float alpha, float pixelScale)
    {
        quads.Clear();
        Body = null;
        Matrix = matrix;
        Matrix.Translation += new Vector3(shift, 0);
        Alpha = alpha;
        PixelScale = pixelScale;
    }

    /// <summary>Moves all that follows by less than a pixel, so that this point of the widget is a pixel's corner.</summary>
    public void SnapAt(Vector2 local)
    {
        if (!IsUpright)
            return;
        var world = Vector2.Transform(local, Matrix);
        Matrix.Translation += new Vector3(Snap(world, PixelScale) - world, 0);
    }

    public Quad Place(Box rect, Box source, Colour tint) => new(rect, Matrix, source, tint.WithAlpha(tint.A * Alpha));

    public void Add(Texture texture, in Quad quad) => quads.Add((texture, quad));

    public void Fill(Box rect, Colour tint) => Add(Texture.White, Place(rect, Texture.White.Whole, tint));

    public void HandTo(DrawList list)
    {
        foreach (ref readonly var piece in System.Runtime.InteropServices.CollectionsMarshal.AsSpan(quads))
            list.Add(piece.Texture, piece.Quad, Body);
    }
}
