namespace Sixways.Engine.Battle;

/// <summary>A closed surface around its own centre, two units wide: shared corners and the triangles between them.</summary>
internal sealed record Shape(Vector3[] Corners, int[] Triangles)
{
    /// <summary>Anything from a ball (square 0) to a box with soft edges (square 1).</summary>
    public static Shape Blob(int sides, int rings, float square)
    {
        var power = 1 - 0.85f * square;
        var levels = Enumerable.Range(1, rings - 1).Select(i => MathF.SinCos(MathF.PI * (i / (float)rings - 0.5f)))
            .Select(p => (Power(p.Sin, power), Power(p.Cos, power))).ToArray();
        return Loft(Round(sides, power), levels);
    }

    /// <summary>A column with flat ends.</summary>
    public static Shape Tube(int sides, int steps) =>
        Loft(Round(sides, 1), Enumerable.Range(0, steps + 1).Select(i => (i * 2f / steps - 1, 1f)).ToArray());

    /// <summary>A hoop that stands upright; its thickness is a share of its width.</summary>
    public static Shape Ring(int sides, float thickness) => Tube(4, sides).Map(c =>
    {
        var (sin, cos) = MathF.SinCos(MathF.PI * (c.Y + 1));
        return new(cos * (1 + c.Z * thickness), sin * (1 + c.Z * thickness), -c.X);
    });

    /// <summary>A flat piece cut from an outline, thickest in the middle like a blade.</summary>
    public static Shape Slab(Vector2[] outline, float edge) => Loft(outline, [(-1, edge), (0, 1), (1, edge)]).Map(c => new(c.X, c.Z, -c.Y));

    /// <summary>Gives the shape its size, widens or narrows its ends and bends its length towards +z (radians).</summary>
    public Shape Form(Vector3 halfSize, float bottom, float top, float bend) => Map(c =>
    {
        var width = float.Lerp(bottom, top, (c.Y + 1) / 2);
        var p = new Vector3(c.X * width, c.Y, c.Z * width) * halfSize;
        if (bend == 0)
            return p;
        var radius = 2 * halfSize.Y / bend;
        var (sin, cos) = MathF.SinCos(bend * (c.Y + 1) / 2);
        return new(p.X, sin * (radius - p.Z) - halfSize.Y, radius - cos * (radius - p.Z));
    });

    private Shape Map(Func<Vector3, Vector3> place) => this with { Corners = Corners.Select(place).ToArray() };

    /// <summary>Adds normals: faces that meet at less than the crease angle share a soft edge, others a hard one.</summary>
    public (Vector3[] Positions, Vector3[] Normals, int[] Triangles) Shade(float creaseDegrees)
    {
        var limit = MathF.Cos(creaseDegrees * MathF.PI / 180);
        Vector3 Face(int[] t) => Vector3.Cross(Corners[t[1]] - Corners[t[0]], Corners[t[2]] - Corners[t[0]]);
        var solid = Triangles.Chunk(3).Where(triangle => Face(triangle).LengthSquared() > 1e-12f).ToArray();
        var around = solid.SelectMany(t => t.Select(corner => (Corner: Corners[corner], Face: Face(t))))
            .ToLookup(use => use.Corner, use => use.Face);
        Vector3 Normal(Vector3 corner, Vector3 face) => Vector3.Normalize(around[corner]
            .Where(other => Vector3.Dot(other, face) >= limit * other.Length() * face.Length() - 1e-9f).Aggregate((a, b) => a + b));
        Dictionary<(Vector3 Corner, Vector3 Normal), int> known = [];
        List<int> triangles = [];
        foreach (var triangle in solid)
            foreach (var corner in triangle)
            {
                var vertex = (Corners[corner], Vector3.Round(100 * Normal(Corners[corner], Face(triangle))) / 100);
                known.TryAdd(vertex, known.Count);
                triangles.Add(known[vertex]);
            }
        return (known.Keys.Select(vertex => vertex.Corner).ToArray(), known.Keys.Select(vertex => vertex.Normal)
            .ToArray(), triangles.ToArray());
    }

    private static Vector2[] Round(int sides, float power) =>
        Enumerable.Range(0, sides).Select(i => MathF.SinCos((i + 0.5f) * MathF.Tau / sides))
        .Select(p => new Vector2(Power(p.Cos, power), Power(p.Sin, power))).ToArray();

    private static Shape Loft(Vector2[] outline, (float Height, float Width)[] levels)
    {
        var sides = outline.Length;
        var centre = outline.Aggregate((a, b) => a + b) / sides;
        List<Vector3> corners = [new(centre.X, -1, centre.Y), new(centre.X, 1, centre.Y)];
        foreach (var (height, width) in levels)
            corners.AddRange(outline.Select(p => Vector2.Lerp(centre, p, width)).Select(p => new Vector3(p.X, height, p.Y)));
        List<int> triangles = [];
        for (var side = 0; side < sides; side++)
        {
            int next = (side + 1) % sides, last = corners.Count - sides;
            triangles.AddRange([0, 2 + side, 2 + next, 1, last + next, last + side]);
            for (var row = 2; row < last; row += sides)
                triangles.AddRange([row + side, row + sides + side, row + next, row + next, row + sides + side, row + sides + next]);
        }
        return new(corners.ToArray(), triangles.ToArray());
    }

    private static float Power(float value, float power) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);
}
