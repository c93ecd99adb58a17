namespace Sixways.Engine.Battle;

/// <summary>The ground: level paths between raised, overgrown banks, with hills around the field.</summary>
internal sealed class Terrain(MapLayout layout, Recipe theme)
{
    public const float Left = -30, Right = 30, Near = -17, Far = 34;
    private const float PathHalfWidth = 1.35f, Step = 0.125f, FieldHalfWidth = 16, FieldHalfDepth = 11.5f;

    private readonly Paint grass = Paint.Of(theme, "grass");
    private readonly Vector3 dry = Tone(theme, "dry"), path = Tone(theme, "path"), bank = Tone(theme, "bank");
    private readonly float rise = theme.Number("rise", 0.34f), hills = theme.Number("hills", 1);

    // Each road goes on behind its gate, so that it does not begin out of nowhere.
    private readonly Vector3[][] roads = [.. layout.Paths.Select(path => path.Prepend(path[0] * 2 - path[1]).ToArray())];

    /// <summary>Distance to the edge of the nearest path; negative on the path itself.</summary>
    public float PathDistance(float x, float z)
    {
        var nearest = Far - Near;
        foreach (var road in roads)
            for (var i = 1; i < road.Length; i++)
                nearest = MathF.Min(nearest, MapLayout.Distance(new(x, 0, z), road[i - 1], road[i]));
        return nearest - PathHalfWidth + 0.5f * (Noise(x * 0.9f, z * 0.9f) - 0.5f);
    }

    /// <summary>The direction, in degrees, that leads to the nearest path.</summary>
    public float TowardsPath(float x, float z) => 180 / MathF.PI
        * MathF.Atan2(PathDistance(x, z) - PathDistance(x + 0.5f, z), PathDistance(x, z) - PathDistance(x, z + 0.5f));

    /// <summary>Whether a place is clear of bases and landmarks.</summary>
    public bool Free(float x, float z, float room) => layout.Bases.All(place => Vector2.Distance(Flat(place), new(x, z)) > 1.3f + room)
        && layout.Landmarks.All(mark => Vector2.Distance(Flat(mark.Position), new(x, z)) > mark.Room + room);

    public float Height(float x, float z) => Height(x, z, PathDistance(x, z));

    private float Height(float x, float z, float fromPath)
    {
        var outside = new Vector2(MathF.Max(0, MathF.Abs(x) - FieldHalfWidth), MathF.Max(0, MathF.Abs(z) - FieldHalfDepth)).Length();
        var hill = MathF.Min(outside * outside * 0.05f, outside * 0.45f) * (0.5f + Noise(x * 0.2f, z * 0.2f)) * Smooth(0.5f, 5,
            fromPath) * hills;
        return Smooth(0, 0.45f, fromPath) * rise + (Noise(x * 0.6f, z * 0.6f) - 0.5f) * 0.16f * Smooth(0.3f, 2, fromPath) + hill;
    }

    private Vector3 Colour(float x, float z, float fromPath)
    {
        var patch = Noise(x * 0.35f, z * 0.35f) * 0.65f + Noise(x * 1.7f, z * 1.7f) * 0.35f;
        var meadow = Vector3.Lerp(grass.Colour, dry, Smooth(0.4f, 0.75f, patch)) * (0.92f + 0.16f * Noise(x * 5, z * 5));
        var road = path * (0.9f + 0.16f * patch - 0.14f * Smooth(-0.7f, 0.05f, fromPath));
        var edge = Vector3.Lerp(road, bank, Smooth(-0.08f, 0.06f, fromPath));
        return Vector3.Lerp(edge, meadow * (1.16f - 0.16f * Smooth(0.35f, 0.75f, fromPath)), Smooth(0.2f, 0.34f, fromPath));
    }

    /// <summary>Adds the ground in square patches.</summary>
    public void Write(VertexPages pages)
    {
        const int cells = 64, side = cells + 1;
        var corners = Enumerable.Range(0, cells * cells).Select(cell => cell / cells * side + cell % cells)
            .SelectMany(corner => new[] { 0, side, 1, 1, side, side + 1 }.Select(offset => (ushort)(corner + offset))).ToArray();
        var patch = new PackedVertex[side * side];
        for (var near = Near; near < Far; near += cells * Step)
        {
            for (var left = Left; left < Right; left += cells * Step)
            {
                Parallel.For(0, patch.Length, i => patch[i] = Vertex(left + i % side * Step, near + i / side * Step));
                patch.CopyTo(pages.Add(patch.Length, corners));
            }
        }
    }

    private PackedVertex Vertex(float x, float z)
    {
        var fromPath = PathDistance(x, z);
        var height = Height(x, z, fromPath);
        var normal = Vector3.Normalize(new(height - Height(x + Step, z), Step, height - Height(x, z + Step)));
        return new(new(x, height, z), normal, new Paint(Colour(x, z, fromPath), fromPath > 0.3f ? grass.Finish : Finish.Matte).Packed);
    }

    private static float Noise(float x, float z)
    {
        static float At(int x, int z)
        {
            var hash = (uint)(x * 374761393 + z * 668265263);
            return ((hash ^ hash >> 13) * 1274126177 >> 8 & 0xffff) / 65535f;
        }
        int column = (int)MathF.Floor(x), row = (int)MathF.Floor(z);
        float u = Smooth(0, 1, x - column), v = Smooth(0, 1, z - row);
        return float.Lerp(float.Lerp(At(column, row), At(column + 1, row), u), float.Lerp(At(column, row + 1), At(column + 1,
            row + 1), u), v);
    }

    private static float Smooth(float from, float to, float value)
    {
        var share = Math.Clamp((value - from) / (to - from), 0, 1);
        return share * share * (3 - 2 * share);
    }

    private static Vector2 Flat(Vector3 point) => new(point.X, point.Z);
    private static Vector3 Tone(Recipe theme, string name) => Paint.Of(theme, name).Colour;
}
