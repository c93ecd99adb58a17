namespace Sixways.Engine.Battle;

/// <summary>The ground: level paths between raised, overgrown banks, with hills around the field.</summary>
internal sealed class Terrain(MapLayout layout, Recipe theme)
{
    public const float Left = -30, Right = 30, Near = -17, Far = 34;
    private const float PathHalfWidth = 1.35f, Step = 0.125f, FieldHalfWidth = 16, FieldHalfDepth = 11.5f;
    private const float BaseRoom = 1.3f, BumpHeight = 0.16f;

    /// <summary>How far from a path's edge its bank is climbed, and from where on it is overgrown.</summary>
    private const float BankWidth = 0.45f, GrassFrom = 0.3f;

    /// <summary>How near to the field's edge a gate leads out of it, and how far its road then goes on behind it.</summary>
    private const float EdgeRoom = 5, WayOut = 16;

    private const float WaterEdge = 0.5f;

    /// <summary>In radians: a bend between these is gone around.</summary>
    private const float LeastTurn = 0.05f, SharpTurn = 1.3f;

    private const int PatchCells = 64, PatchSide = PatchCells + 1;

    private readonly Paint grass = Paint.Of(theme, "grass");
    private readonly Vector3 dry = Tone(theme, "dry"), path = Tone(theme, "path"), bank = Tone(theme, "bank");
    private readonly float rise = theme.Number("rise", 0.34f), hills = theme.Number("hills", 1), veins = theme.Number("veins", 0);
    private readonly float pools = theme.Number("pools", 0);
    private readonly bool isLake = theme.Has("lake");

    /// <summary>Each road goes on behind its gate, so that it does not begin out of nowhere.</summary>
    private readonly Vector3[][] roads = [.. layout.Paths.Select(path => path.Prepend(BehindGate(path[0], path[1])).ToArray())];

    /// <summary>The height of the lowest ground: beside piers and ledges it is lower than the paths.</summary>
    public float Lowest => MathF.Min(0, rise) - BumpHeight / 2;

    public bool HasWater => isLake || pools > 0;

    /// <summary>Whether a place lies beyond the field, where one hardly sees it.</summary>
    public static bool IsOutside(Vector3 place) => MathF.Abs(place.X) > FieldHalfWidth || MathF.Abs(place.Z) > FieldHalfDepth;

    /// <summary>Distance to the edge of the nearest path; negative on the path itself.</summary>
    public float PathDistance(float x, float z)
    {
        var nearest = Far - Near;
        foreach (var road in roads)
        {
            for (var i = 1; i < road.Length; i++)
                nearest = MathF.Min(nearest, MapLayout.Distance(new(x, 0, z), road[i - 1], road[i]));
        }
        var fraying = (Noise.At(x, z, frequency: 0.9f) - 0.5f) / 2;
        return nearest - PathHalfWidth + fraying;
    }

    /// <summary>The direction, in degrees, that leads to the nearest path.</summary>
    public float TowardsPath(float x, float z)
    {
        const float Probe = 0.5f;
        var here = PathDistance(x, z);
        return 180 / MathF.PI * MathF.Atan2(here - PathDistance(x + Probe, z), here - PathDistance(x, z + Probe));
    }

    /// <summary>
    /// Places in equal distances on the middle of every road, and the road's direction there. At a sharp bend or a crossing only the first
    /// path has places; around other bends the direction turns evenly.
    /// </summary>
    public IEnumerable<(Vector3 Place, float Facing)> Across(float gap)
    {
        List<(Vector3 Place, Vector3 Way)> all = [], turning = [];
        foreach (var road in roads)
        {
            List<(Vector3 Place, Vector3 Way)> others = [.. all, .. turning];
            for (var i = 1; i < road.Length; i++)
            {
                var way = Vector3.Normalize(road[i] - road[i - 1]);
                var (begin, end) = (Trimmed(road, i - 1), Trimmed(road, i));
                var from = begin > 0 ? begin + gap / 2 : 0;
                var to = Vector3.Distance(road[i], road[i - 1]) + (end > 0 ? -end - gap / 2 : i < road.Length - 1 ? PathHalfWidth : 0);
                var step = end > 0 && to > from ? (to - from) / MathF.Ceiling((to - from) / gap) : gap;
                var before = all.Count;
                for (var along = from; along < to + step / 100; along += step)
                {
                    var place = road[i - 1] + way * along;
                    if (!all.Take(before).Any(other => IsOn(place - other.Place, other.Way)))
                        all.Add((place, way));
                }
                if (end > 0)
                    turning.AddRange(Around(road[i - 1], road[i], road[i + 1], gap)
                        .Where(turned => !others.Exists(other => IsOn(turned.Place - other.Place, other.Way))));
            }
        }
        return all.Concat(turning).Select(one => (one.Place, float.RadiansToDegrees(MathF.Atan2(one.Way.X, one.Way.Z))));

        bool IsOn(Vector3 offset, Vector3 way) =>
            MathF.Abs(Vector3.Dot(offset, way)) < gap * 0.8f && Vector3.Cross(offset, way).Length() < PathHalfWidth;
    }

    /// <summary>Whether a place is clear of bases and landmarks.</summary>
    public bool Free(float x, float z, float room)
    {
        float DistanceTo(Vector3 place) => Vector2.Distance(new(place.X, place.Z), new(x, z));
        return layout.Bases.All(place => DistanceTo(place) > BaseRoom + room)
            && layout.Landmarks.All(mark => DistanceTo(mark.Position) > mark.Room + room);
    }

    public float Height(float x, float z) => Height(x, z, PathDistance(x, z));

    /// <summary>Whether there is water at this distance on either side.</summary>
    public bool IsWater(float x, float z, float aside) =>
        ((float[])[x - aside, x, x + aside]).All(place => Water(place, z, PathDistance(place, z)) > WaterEdge);

    /// <summary>Adds the ground in square patches.</summary>
    public void Write(MeshBatch meshes)
    {
        var corners = PatchTriangles();
        var patch = new PackedVertex[PatchSide * PatchSide];
        for (var near = Near; near < Far; near += PatchCells * Step)
        {
            for (var left = Left; left < Right; left += PatchCells * Step)
            {
                Parallel.For(0, patch.Length, i => patch[i] = Vertex(left + i % PatchSide * Step, near + i / PatchSide * Step));
                patch.CopyTo(meshes.Add(patch.Length, corners));
            }
        }
    }

    /// <summary>
    /// Near the field's edge the road leaves the picture; elsewhere it would end in the grass, so there is none behind the gate.
    /// </summary>
    private static Vector3 BehindGate(Vector3 gate, Vector3 next)
    {
        var outwards = Vector3.Normalize(gate - next);
        return IsOutside(gate + outwards * EdgeRoom) ? gate + outwards * WayOut : gate;
    }

    /// <summary>By how much a road is shorter on the inner side of a gentle bend; 0 at any other place.</summary>
    private static float Trimmed(Vector3[] road, int bend)
    {
        if (bend < 1 || bend > road.Length - 2)
            return 0;
        var turn = MathF.Abs(TurnAt(road[bend - 1], road[bend], road[bend + 1]));
        return turn is > LeastTurn and < SharpTurn ? PathHalfWidth * MathF.Tan(turn / 2) : 0;
    }

    /// <summary>The angle of a bend in radians; above 0 to the right.</summary>
    private static float TurnAt(Vector3 before, Vector3 bend, Vector3 after)
    {
        var (comes, goes) = (Vector3.Normalize(bend - before), Vector3.Normalize(after - bend));
        return MathF.Atan2(Vector3.Dot(goes, Vector3.Cross(comes, Vector3.UnitY)), Vector3.Dot(goes, comes));
    }

    /// <summary>Places that fill the outer side of a bend, each a little below the one before it.</summary>
    private static IEnumerable<(Vector3 Place, Vector3 Way)> Around(Vector3 before, Vector3 bend, Vector3 after, float gap)
    {
        const float Sinking = 0.012f;
        var (comes, turn) = (Vector3.Normalize(bend - before), TurnAt(before, bend, after));
        var inwards = Vector3.Cross(comes, Vector3.UnitY) * MathF.Sign(turn);
        var corner = bend - comes * PathHalfWidth * MathF.Tan(MathF.Abs(turn) / 2) + inwards * PathHalfWidth;
        var count = (int)MathF.Ceiling(MathF.Abs(turn) * 2 * PathHalfWidth / gap);
        for (var i = 0; i < count; i++)
        {
            var turned = Quaternion.CreateFromAxisAngle(Vector3.UnitY, -turn * (i + 0.5f) / count);
            yield return (corner - Vector3.Transform(inwards, turned) * PathHalfWidth - Vector3.UnitY * Sinking * (i + 1),
                Vector3.Transform(comes, turned));
        }
    }

    private static ushort[] PatchTriangles()
    {
        int[] ofCell = [0, PatchSide, 1, 1, PatchSide, PatchSide + 1];
        var firstCorners = Enumerable.Range(0, PatchCells * PatchCells).Select(cell => cell / PatchCells * PatchSide + cell % PatchCells);
        return [.. firstCorners.SelectMany(first => ofCell.Select(offset => (ushort)(first + offset)))];
    }

    private static Vector3 Tone(Recipe theme, string name) => Paint.Of(theme, name).Colour;

    private float Height(float x, float z, float fromPath)
    {
        var banks = Noise.Ramp(0, BankWidth, fromPath) * rise;
        var bumps = isLake ? 0 : (Noise.At(x, z, frequency: 0.6f) - 0.5f) * BumpHeight * Noise.Ramp(GrassFrom, 2, fromPath);
        return banks + bumps + Hill(x, z, fromPath);
    }

    /// <summary>Beyond the field the land curves up into a steady slope, and paths cut valleys into it.</summary>
    private float Hill(float x, float z, float fromPath)
    {
        const float Curving = 0.05f, Slope = 0.45f, ValleyFloor = 0.5f, ValleyWidth = 5;
        var outside = new Vector2(MathF.Max(0, MathF.Abs(x) - FieldHalfWidth), MathF.Max(0, MathF.Abs(z) - FieldHalfDepth)).Length();
        var height = MathF.Min(outside * outside * Curving, outside * Slope);
        return height * (0.5f + Noise.At(x, z, frequency: 0.2f)) * Noise.Ramp(ValleyFloor, ValleyWidth, fromPath) * hills;
    }

    /// <summary>From a path's middle outwards: road that darkens towards its edge, bare bank, a light rim of grass, meadow.</summary>
    private Vector3 Colour(float x, float z, float fromPath)
    {
        var dryness = Dryness(x, z);
        var speckles = 0.92f + 0.16f * Noise.At(x, z, frequency: 5);
        var meadow = Vector3.Lerp(grass.Colour, dry, ShareOfDry(x, z)) * speckles;
        var rimLight = 1.16f - 0.16f * Noise.Ramp(0.35f, 0.75f, fromPath);
        var edgeShade = 0.14f * Noise.Ramp(-0.7f, 0.05f, fromPath);
        var road = path * (0.9f + 0.16f * dryness - edgeShade);
        var bare = Vector3.Lerp(road, bank, Noise.Ramp(-0.08f, 0.06f, fromPath));
        return Vector3.Lerp(bare, meadow * rimLight, Noise.Ramp(0.2f, 0.34f, fromPath));
    }

    private static float Dryness(float x, float z) =>
        Noise.At(x, z, frequency: 0.35f) * 0.65f + Noise.At(x, z, frequency: 1.7f) * 0.35f;

    /// <summary>From 0, where all is overgrown or glows, to 1.</summary>
    private float ShareOfDry(float x, float z) => veins > 0 ? Crust(x, z) : Noise.Ramp(0.4f, 0.75f, Dryness(x, z));

    /// <summary>Dry plates with veins between them, which run where the noise is neither high nor low.</summary>
    private float Crust(float x, float z)
    {
        var unevenness = Noise.At(x, z, frequency: 0.42f) * 0.6f + Noise.At(x + 7, z, frequency: 0.9f) * 0.28f
            + Noise.At(x, z + 7, frequency: 2.3f) * 0.12f;
        return Noise.Ramp(0, veins, MathF.Abs(unevenness - 0.5f));
    }

    /// <summary>
    /// How deep the water is: 0 on dry ground, 0.5 at its edge, 1 where it is deep. Beside piers everything is water; elsewhere there are
    /// pools, but never on a road, which must stay visible.
    /// </summary>
    private float Water(float x, float z, float fromPath)
    {
        const float Shore = 0.22f, Shelving = 0.26f, PoolShelving = 2.2f, BankHeight = 0.3f, Damp = 0.37f;
        if (isLake)
            return Math.Clamp(WaterEdge + (fromPath - Shore) * Shelving, 0, 1);
        if (pools == 0)
            return 0;
        var hollow = Noise.At(x, z + 3, frequency: 0.62f) * 0.8f + Noise.At(x, z, frequency: 2.1f) * 0.2f;
        var bank = BankHeight * (1 - Noise.Ramp(0.2f, 0.65f, MathF.Abs(fromPath - 0.1f)));
        var drain = 0.1f * Noise.Ramp(0, 1, fromPath);
        var most = float.Lerp(Damp, 1, Noise.Ramp(0.15f, 0.6f, fromPath));
        return Math.Clamp(WaterEdge + (hollow - bank - drain - 1 + pools) * PoolShelving, 0, most);
    }

    private PackedVertex Vertex(float x, float z)
    {
        var fromPath = PathDistance(x, z);
        var height = Height(x, z, fromPath);
        var normal = Vector3.Normalize(new(height - Height(x + Step, z), Step, height - Height(x, z + Step)));
        // What glows cools down to a crust, which is matte.
        var coolness = grass.Finish == Finish.Glow && fromPath > GrassFrom ? ShareOfDry(x, z) : 1;
        var aboveWater = (sbyte)(sbyte.MaxValue * (1 - Water(x, z, fromPath)));
        return new(new(x, height, z), normal, Paint.Pack(Colour(x, z, fromPath), (byte)((byte)Finish.Matte * coolness)), aboveWater);
    }
}
