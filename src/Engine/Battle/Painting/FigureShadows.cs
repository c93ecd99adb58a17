namespace Sixways.Engine.Battle;

/// <summary>Soft shadows of moving figures: every lump of a body casts a blurred ellipse onto a picture of the ground from above.</summary>
internal sealed class FigureShadows(SpriteBatch sprites)
{
    /// <summary>Half of the width and depth of the ground in the picture.</summary>
    public static readonly Vector2 Area = new(24, 16);

    private const float Darkness = 200, Blur = 1.3f;
    private static readonly int Shade = SpriteSheet.Find("shade");

    private readonly RenderTarget target = new(720, 480);

    public uint Picture => target.Colours;

    /// <summary>Leads a point to where the picture has its shadow, from 0 to 1 in x and z. Its height stays.</summary>
    public static Matrix4x4 Fall(Vector3 sun)
    {
        var fall = Matrix4x4.CreateTranslation(0.5f, 0, 0.5f);
        (fall.M11, fall.M33) = (0.5f / Area.X, 0.5f / Area.Y);
        (fall.M21, fall.M23) = (-sun.X / sun.Y * fall.M11, -sun.Z / sun.Y * fall.M33);
        return fall;
    }

    public void Draw(List<Figure> figures, Vector3 sun)
    {
        var slope = new Vector2(sun.X, sun.Z) / sun.Y;
        foreach (var figure in figures)
        {
            if (!figure.CastsShadow)
                continue;
            foreach (var (bone, centre, axes) in figure.Mesh.Lumps)
            {
                var matrix = figure.Bones[bone] * figure.Ground;
                Cast(Vector3.Transform(centre, matrix), axes * matrix, slope, (uint)(Darkness * figure.Alpha) << 24);
            }
        }
        target.Begin();
        RenderState.Over();
        sprites.Draw(Matrix4x4.CreateScale(1 / Area.X, 1 / Area.Y, 1));
    }

    /// <summary>
    /// The shadow of a turned ellipsoid is an ellipse; its axes follow from how far the lump's axes spread on the ground.
    /// </summary>
    public static (Vector2 X, Vector2 Y) Ellipse(Vector2 a, Vector2 b, Vector2 c)
    {
        var width = MathF.Sqrt(a.X * a.X + b.X * b.X + c.X * c.X) + 1e-4f;
        var skew = (a.X * a.Y + b.X * b.Y + c.X * c.Y) / width;
        var depth = MathF.Sqrt(MathF.Max(1e-6f, a.Y * a.Y + b.Y * b.Y + c.Y * c.Y - skew * skew));
        return (new(width, skew), new(0, depth));
    }

    private void Cast(Vector3 centre, Matrix4x4 axes, Vector2 slope, uint colour)
    {
        Vector2 Fall(Vector3 way) => new Vector2(way.X, way.Z) - slope * way.Y;

        var (x, y) = Ellipse(Fall(axes.X.AsVector3()), Fall(axes.Y.AsVector3()), Fall(axes.Z.AsVector3()));
        sprites.Add(Shade, new(Fall(centre), 0), new Vector3(x, 0) * Blur, new Vector3(y, 0) * Blur, colour);
    }
}
