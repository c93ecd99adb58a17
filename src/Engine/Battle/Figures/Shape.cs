namespace Sixways.Engine.Battle;

/// <summary>A closed surface around its own centre, two units wide: shared corners and the triangles between them.</summary>
internal sealed record Shape(Vector3[] Corners, int[] Triangles)
{
    /// <summary>How far a blob gets towards a box; at 1 its edges would be sharp.</summary>
    private const float MostSquare = 0.85f;

    private const float LeastFace = 1e-12f, Tolerance = 1e-9f;

    /// <summary>Normals are rounded to this part of 1, so that nearly equal corners become one.</summary>
    private const float NormalSteps = 100;

    /// <summary>Anything from a ball (square 0) to a box with soft edges (square 1).</summary>
    public static Shape Blob(int sides, int rings, float square)
    {
        var power = 1 - MostSquare * square;
        var latitudes = Enumerable.Range(1, rings - 1).Select(ring => MathF.SinCos(MathF.PI * (ring / (float)rings - 0.5f)));
        return Loft(Round(sides, power), [.. latitudes.Select(angle => (Power(angle.Sin, power), Power(angle.Cos, power)))]);
    }

    /// <summary>A column with flat ends.</summary>
    public static Shape Tube(int sides, int steps) =>
        Loft(Round(sides, power: 1), [.. Enumerable.Range(0, steps + 1).Select(step => (step * 2f / steps - 1, 1f))]);

    /// <summary>A hoop that stands upright; its thickness is a share of its width.</summary>
    public static Shape Ring(int sides, float thickness) => Tube(sides: 4, steps: sides).Map(corner =>
    {
        var (sin, cos) = MathF.SinCos(MathF.PI * (corner.Y + 1));
        var radius = 1 + corner.Z * thickness;
        return new(cos * radius, sin * radius, -corner.X);
    });

    /// <summary>A flat piece cut from an outline, thickest in the middle like a blade.</summary>
    public static Shape Slab(Vector2[] outline, float edge) =>
        Loft(outline, [(-1, edge), (0, 1), (1, edge)]).Map(corner => new(corner.X, corner.Z, -corner.Y));

    /// <summary>Gives the shape its size, widens or narrows its ends and bends its length towards +z (radians).</summary>
    public Shape Form(Vector3 halfSize, float bottom, float top, float bend) => Map(corner =>
    {
        var share = (corner.Y + 1) / 2;
        var width = float.Lerp(bottom, top, share);
        var straight = new Vector3(corner.X * width, corner.Y, corner.Z * width) * halfSize;
        if (bend == 0)
            return straight;
        var radius = 2 * halfSize.Y / bend;
        var (sin, cos) = MathF.SinCos(bend * share);
        return new(straight.X, sin * (radius - straight.Z) - halfSize.Y, radius - cos * (radius - straight.Z));
    });

    /// <summary>Adds normals: faces that meet at less than the crease angle share a soft edge, others a hard one.</summary>
    public (Vector3[] Positions, Vector3[] Normals, int[] Triangles) Shade(float creaseDegrees)
    {
        var leastCosine = MathF.Cos(creaseDegrees * MathF.PI / 180);
        Dictionary<Vector3, Meeting> byPlace = new(Corners.Length);
        var meetings = Array.ConvertAll(Corners, corner => byPlace.GetValueOrDefault(corner) ?? (byPlace[corner] = new(corner)));
        List<(Meeting Meeting, Vector3 Face)> uses = new(Triangles.Length);
        foreach (var triangle in Triangles.Chunk(3))
        {
            var face = FaceOf(triangle);
            foreach (var corner in face.LengthSquared() > LeastFace ? triangle : [])
            {
                meetings[corner].Faces.Add(face);
                uses.Add((meetings[corner], face));
            }
        }

        List<Vector3> positions = new(Corners.Length), normals = new(Corners.Length);
        var triangles = new int[uses.Count];
        for (var use = 0; use < triangles.Length; use++)
        {
            var (meeting, face) = uses[use];
            var normal = SoftNormal(face, meeting.Faces, leastCosine);
            triangles[use] = meeting.VertexWith(normal, normals) ?? normals.Count;
            if (triangles[use] < normals.Count)
                continue;
            meeting.Vertices.Add(normals.Count);
            positions.Add(meeting.Place);
            normals.Add(normal);
        }
        return ([.. positions], [.. normals], triangles);
    }

    private static Vector3 SoftNormal(Vector3 face, List<Vector3> around, float leastCosine)
    {
        var sum = Vector3.Zero;
        foreach (var other in around)
        {
            if (Vector3.Dot(other, face) >= leastCosine * other.Length() * face.Length() - Tolerance)
                sum += other;
        }
        return Vector3.Round(NormalSteps * Vector3.Normalize(sum)) / NormalSteps;
    }

    private static Vector2[] Round(int sides, float power) =>
    [
        .. Enumerable.Range(0, sides)
            .Select(side => MathF.SinCos((side + 0.5f) * MathF.Tau / sides))
            .Select(angle => new Vector2(Power(angle.Cos, power), Power(angle.Sin, power))),
    ];

    /// <summary>Stacks an outline in rings of several widths, and closes both ends with a pole.</summary>
    private static Shape Loft(Vector2[] outline, (float Height, float Width)[] levels)
    {
        const int LowerPole = 0, UpperPole = 1, FirstRing = 2;
        var sides = outline.Length;
        var centre = outline.Aggregate(Vector2.Add) / sides;
        List<Vector3> corners = [Raised(centre, -1), Raised(centre, 1)];
        foreach (var (height, width) in levels)
            corners.AddRange(outline.Select(point => Raised(Vector2.Lerp(centre, point, width), height)));
        var lastRing = corners.Count - sides;
        List<int> triangles = [];
        for (var side = 0; side < sides; side++)
        {
            var next = (side + 1) % sides;
            triangles.AddRange([LowerPole, FirstRing + side, FirstRing + next, UpperPole, lastRing + next, lastRing + side]);
            for (var ring = FirstRing; ring < lastRing; ring += sides)
            {
                var above = ring + sides;
                triangles.AddRange([ring + side, above + side, ring + next, ring + next, above + side, above + next]);
            }
        }
        return new([.. corners], [.. triangles]);
    }

    private static Vector3 Raised(Vector2 point, float height) => new(point.X, height, point.Y);

    private static float Power(float value, float power) => MathF.CopySign(MathF.Pow(MathF.Abs(value), power), value);

    private Shape Map(Func<Vector3, Vector3> place) => this with { Corners = [.. Corners.Select(place)] };

    /// <summary>The way that a triangle faces, twice as long as its area.</summary>
    private Vector3 FaceOf(int[] triangle) =>
        Vector3.Cross(Corners[triangle[1]] - Corners[triangle[0]], Corners[triangle[2]] - Corners[triangle[0]]);

    /// <summary>A place where faces meet, with the vertices that were made there.</summary>
    private sealed class Meeting(Vector3 place)
    {
        public Vector3 Place => place;
        public List<Vector3> Faces { get; } = [];
        public List<int> Vertices { get; } = [];

        public int? VertexWith(Vector3 normal, List<Vector3> normals)
        {
            foreach (var vertex in Vertices)
            {
                if (normals[vertex].Equals(normal))
                    return vertex;
            }
            return null;
        }
    }
}
