using System.Runtime.InteropServices;

namespace Sixways.Engine.Battle;

/// <summary>What all figures of a picture have in common.</summary>
/// <param name="Line">The width of the dark line around them, in units of the field.</param>
/// <param name="Dim">How much darker an aim makes those that it doesn't light.</param>
internal readonly record struct FigureLook(StageView View, Light Light, float Line, float Dim, int Width, int Height);

/// <summary>A figure's triangles where they lie on the picture: those of its surface, and those of the dark line around it.</summary>
internal sealed class RasterFigure
{
    /// <summary>Corners are rounded to this part of a pixel, as graphics cards do.</summary>
    public const float Grid = 256;

    private const float LineShare = 0.22f, LeastDistance = 0.01f;

    /// <summary>This and the share are the same as in outline.fs.</summary>
    private static readonly Vector3 LineColour = new(0.02f, 0.01f, 0.04f);

    private readonly List<Triangle> triangles = [];

    /// <summary>All of the surface, and then all of the line.</summary>
    private RasterCorner[] corners = [];
    private float cover;

    /// <summary>The pixels that it may touch.</summary>
    public Pixels Bounds { get; private set; }

    public bool Fades => cover < 1 && !IsPainted;

    /// <inheritdoc cref="Figure.IsPainted"/>
    public bool IsPainted { get; private set; }

    public void Place(in Figure figure, in FigureLook look)
    {
        var (mesh, count) = (figure.Mesh, figure.Mesh.Positions.Length);
        if (corners.Length < count * 2)
            corners = new RasterCorner[count * 2];
        (cover, IsPainted) = (figure.Cover / (float)sbyte.MaxValue, figure.IsPainted);
        PlaceCorners(figure, look);
        triangles.Clear();
        for (var i = 0; i < mesh.Triangles.Length; i += 3)
        {
            var (a, b, c) = (mesh.Triangles[i], mesh.Triangles[i + 1], mesh.Triangles[i + 2]);
            Add(a, b, c);
            if (IsPainted)
                continue;
            // The line is the figure again, a little larger and inside out: it shows where it looks out from behind the surface.
            Add(a + count, c + count, b + count);
        }
    }

    public void Fill(Rasterizer rasterizer, Pixels rows, Filling filling)
    {
        if (Bounds.Within(rows).IsEmpty)
            return;
        foreach (ref readonly var triangle in CollectionsMarshal.AsSpan(triangles))
        {
            if (triangle.From < rows.Y + rows.Height && triangle.To > rows.Y)
                rasterizer.Fill(corners[triangle.A], corners[triangle.B], corners[triangle.C], rows, filling, cover);
        }
    }

    private static RasterCorner Corner(Vector3 place, Vector3 colour, in FigureLook look)
    {
        var seen = Vector4.Transform(place, look.View.Matrix);
        if (seen.W < LeastDistance)
            return new(new(float.NaN), default);
        var share = seen.AsVector3() / (seen.W * 2) + new Vector3(0.5f);
        return new(Vector2.Round(new Vector2(share.X * look.Width, share.Y * look.Height) * Grid) / Grid, new(colour * 255, share.Z));
    }

    private void PlaceCorners(in Figure figure, in FigureLook look)
    {
        var (mesh, toEye, shrink) = (figure.Mesh, look.View.ToEye, figure.Shrink);
        var light = look.Light.ForFigures(toEye);
        var strength = figure.Dims ? 1 - look.Dim : 1;
        var (least, most) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        foreach (var (bone, start, end) in mesh.Runs)
        {
            var matrix = figure.Bones[bone] * figure.Placement;
            for (var i = start; i < end; i++)
            {
                var place = Vector3.Transform(mesh.Positions[i], matrix);
                if (IsPainted)
                {
                    corners[i] = Corner(place, default, look);
                    (least, most) = (Vector2.MinNumber(least, corners[i].Place), Vector2.MaxNumber(most, corners[i].Place));
                    continue;
                }
                var normal = PackedVertex.Rounded(Vector3.TransformNormal(mesh.Normals[i], matrix) * shrink);
                var paint = figure.PaintOf(mesh.Colours[i]);
                var seen = light.On(Vector3.Normalize(normal), paint, (Finish)(mesh.Colours[i] >> 24), toEye);
                var surface = Corner(place, seen * strength, look);
                var line = Corner(place + normal * look.Line, (paint * LineShare + light.Rim) * strength + LineColour, look);
                (corners[i], corners[mesh.Positions.Length + i]) = (surface, line);
                least = Vector2.MinNumber(least, Vector2.MinNumber(surface.Place, line.Place));
                most = Vector2.MaxNumber(most, Vector2.MaxNumber(surface.Place, line.Place));
            }
        }
        Bounds = PixelsAround(least, most, new(look.Width, look.Height));
    }

    private static Pixels PixelsAround(Vector2 least, Vector2 most, Vector2 size)
    {
        (least, most) = (Vector2.Clamp(least, Vector2.Zero, size), Vector2.Clamp(most + Vector2.One, Vector2.Zero, size));
        var (x, y) = ((int)least.X, (int)least.Y);
        return new(x, y, (int)most.X - x, (int)most.Y - y);
    }

    private void Add(int a, int b, int c)
    {
        var (from, to) = Rasterizer.RowsOf(corners[a], corners[b], corners[c]);
        if (from < to)
            triangles.Add(new(a, b, c, from, to));
    }

    /// <summary>Three corners by their numbers, and the rows from the first to before the last.</summary>
    private readonly record struct Triangle(int A, int B, int C, int From, int To);
}
