namespace Sixways.Engine.Battle;

/// <summary>
/// Leaves, straw or fur on a surface: small pieces that lie on it. On figures, which are seen from near, they are solid and have dark lines
/// of their own. On scenery, which is seen from above, they are larger and flat.
/// </summary>
internal sealed class Coat
{
    /// <summary>The length of a piece, and how much longer it is for each unit of the body's radius.</summary>
    private const float LeastLength = 0.09f, LengthOfRadius = 0.17f;

    /// <summary>Pieces stand off, and their tips turn to both sides of the way down.</summary>
    private const float StandOff = 0.42f, Spread = 0.9f, Thickness = 0.12f, LineWidth = 0.5f;

    /// <summary>The light on the body below them, on their roots and on their tips, and how much one differs from the next.</summary>
    private const float Below = 0.62f, Root = 0.74f, Tip = 1.16f, Variety = 0.24f;

    /// <summary>How much longer they are on scenery, and how far down a place may face there and still be seen.</summary>
    private const float SceneryLength = 1.5f, SceneryLowest = -0.45f, CrownTop = 0.88f;

    /// <summary>How strong differences in light are on scenery, so that persons stand out, and how much brighter upper sides are.</summary>
    private const float SceneryContrast = 0.65f, SceneryTopLight = 0.25f;

    /// <summary>Steps that never repeat and lie everywhere alike.</summary>
    private const float StepA = 0.7548777f, StepB = 0.5698403f, StepC = 0.6180340f;

    private static readonly (int A, int B, int C)[] Faces =
    [
        (0, 1, 4), (1, 2, 4), (2, 3, 4), (3, 0, 4), (1, 0, 5), (2, 1, 5), (3, 2, 5), (0, 3, 5),
    ];

    private readonly bool isScenery;
    private readonly List<Vector3> positions, normals;
    private readonly List<float> tones;
    private readonly List<int> triangles;

    private Coat(Vector3[] positions, Vector3[] normals, int[] triangles, bool isScenery) =>
        (this.positions, this.normals, this.triangles, tones, this.isScenery) =
            ([.. positions], [.. normals], [.. triangles], [.. Enumerable.Repeat(Calm(Below, isScenery), positions.Length)], isScenery);

    /// <summary>The surface with what grows on it, and how bright each corner is.</summary>
    /// <param name="radius">That of the body.</param>
    public static (Vector3[] Positions, Vector3[] Normals, int[] Triangles, float[] Tones) Over(
        Vector3[] positions, Vector3[] normals, int[] triangles, Finish finish, float radius, bool isScenery)
    {
        var coat = new Coat(positions, normals, triangles, isScenery);
        var length = (LeastLength + LengthOfRadius * radius) * (isScenery ? SceneryLength : 1);
        var (width, cover) = finish switch { Finish.Leaf => (0.56f, 1.5f), Finish.Straw => (0.2f, 1.6f), _ => (0.34f, 2f) };
        var (due, number) = (0f, 0);
        for (var i = 0; i < triangles.Length; i += 3)
        {
            var (a, b, c) = (triangles[i], triangles[i + 1], triangles[i + 2]);
            var area = Vector3.Cross(positions[b] - positions[a], positions[c] - positions[a]).Length() / 2;
            // Bodies are regular: without chance, all their sides would be bare at the same height.
            for (due += area * cover / (length * length * width); due >= 0.5f + i * StepC % 1; due--)
            {
                number++;
                var (u, v) = (number * StepA % 1, number * StepB % 1);
                if (u + v > 1)
                    (u, v) = (1 - u, 1 - v);
                Vector3 Between(Vector3[] values) => values[a] + (values[b] - values[a]) * u + (values[c] - values[a]) * v;
                var up = Vector3.Normalize(Between(normals));
                if (!isScenery || up.Y > SceneryLowest)
                    coat.Grow(Between(positions), up, length, width, number * StepC % 1);
            }
        }
        return ([.. coat.positions], [.. coat.normals], [.. coat.triangles], [.. coat.tones]);
    }

    /// <param name="chance">Anything from 0 to 1, by which this piece differs from others.</param>
    private void Grow(Vector3 root, Vector3 up, float length, float width, float chance)
    {
        var down = -Vector3.UnitY + Vector3.UnitZ * 0.2f;
        down -= up * Vector3.Dot(up, down);
        var level = Vector3.Normalize(down.LengthSquared() > 1e-3f ? down : Vector3.Cross(up, Vector3.UnitX));
        // On a crown's top they lie all ways, or it would be bare there.
        var spread = isScenery && up.Y > CrownTop ? MathF.PI : Spread;
        var (sin, cos) = MathF.SinCos((chance * 7 % 1 - 0.5f) * 2 * spread);
        var way = Vector3.Normalize(level * cos + Vector3.Cross(up, level) * sin + up * StandOff);
        var side = Vector3.Normalize(Vector3.Cross(up, way));
        var top = Vector3.Cross(way, side);
        length *= 0.8f + 0.5f * (chance * 3 % 1);
        var (first, middle) = (positions.Count, root + way * (length * 0.45f));
        var tone = Calm(1 + Variety * (chance * 11 % 1 - 0.5f) * 2, isScenery) + (isScenery ? SceneryTopLight * up.Y : 0);
        Add(root - up * (length * 0.1f), -way, Root);
        Add(middle + side * (length * width / 2), side, 0.94f);
        Add(root + way * length, way, Tip);
        Add(middle - side * (length * width / 2), -side, 0.94f);
        if (isScenery)
        {
            triangles.AddRange([first, first + 2, first + 1, first, first + 3, first + 2]);
            return;
        }
        Add(middle + top * (length * Thickness), top, 1);
        Add(middle - top * (length * Thickness), -top, Root);
        foreach (var (a, b, c) in Faces)
        {
            var face = Vector3.Cross(positions[first + b] - positions[first + a], positions[first + c] - positions[first + a]);
            var outwards = Vector3.Dot(face, positions[first + a] + positions[first + b] + positions[first + c] - middle * 3) > 0;
            triangles.AddRange(outwards ? [first + a, first + b, first + c] : [first + a, first + c, first + b]);
        }

        void Add(Vector3 place, Vector3 outwards, float light)
        {
            positions.Add(place);
            // Light falls on them as on the body, so that it keeps its shape.
            normals.Add(Vector3.Normalize(outwards * 0.7f + up) * LineWidth);
            tones.Add(Calm(light, isScenery) * tone);
        }
    }

    private static float Calm(float light, bool isScenery) => isScenery ? float.Lerp(1, light, SceneryContrast) : light;
}
