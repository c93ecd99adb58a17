namespace Sixways.Engine.Battle;

/// <summary>What stands where, in the stage's space: paths from their first point to their last, bases, gates and keeps.</summary>
internal sealed record MapLayout(IReadOnlyList<Vector3[]> Paths, IReadOnlyList<Vector3> Bases, IReadOnlyList<Landmark> Landmarks)
{
    /// <summary>A gate looks along its road, and a little to the camera, which else would only see its side.</summary>
    private const float GateTurn = 0.6f, HomeTurn = 2;

    private const float GateRoom = 2.2f, SamePlace = 1, CoveredStretch = 3, PathRoom = 1.2f, BaseRoom = 0.7f;

    /// <summary>The lord's possible homes, the largest first: the distance from him, the room it needs and its height.</summary>
    private static readonly (string Part, float Distance, float Room, float Height)[] Homes =
    [
        ("keep", 3.9f, 3.4f, 5.9f), ("lookout", 2.4f, 1.6f, 5.5f)
    ];

    /// <summary>
    /// What the stage's camera sees of the ground: half a row's width in the middle and what each step back adds, and the last row.
    /// </summary>
    private const float HalfRow = 16.8f, RowGrowth = 0.07f, LastRow = 11.5f, HiddenByHeight = 0.72f;

    /// <summary>Reads a map of the game. If it has no landmarks, a gate is added where paths begin and a home where they end.</summary>
    public static MapLayout Of(
        IEnumerable<Vector3[]> paths, IEnumerable<Vector3> bases, IReadOnlyList<Landmark> landmarks, IReadOnlyList<Landmark> sights)
    {
        List<Landmark> marks =
            [.. sights.Concat(landmarks).Select(mark => mark with { Position = StageSpace.Mirror(mark.Position), Facing = -mark.Facing })];
        var layout = new MapLayout([.. paths.Select(Points).Where(path => path.Length > 1)], [.. bases.Select(OnGround)], marks);
        if (landmarks.Count > 0)
            return layout;

        foreach (var path in layout.Paths.Where(path => marks.TrueForAll(mark => Vector3.Distance(mark.Position, path[0]) > SamePlace)))
            marks.Add(new("gate", path[0], Facing(Vector3.Normalize(path[1] - path[0]) - GateTurn * Vector3.UnitZ), GateRoom));
        // A path that leads back into itself has no end to defend.
        foreach (var path in layout.Paths.Where(path => !path[..^1].Contains(path[^1])).DistinctBy(path => path[^1]))
        {
            var home = HomesAt(path).FirstOrDefault(home => layout.Fits(home) && !marks.Take(sights.Count).Any(home.Touches));
            marks.Add(home ?? new("hearthstone", path[^1], Facing(path[^2] - path[^1]), BaseRoom));
        }
        return layout;
    }

    /// <summary>Whether the same stands in the same places.</summary>
    public bool IsLike(MapLayout other) => Bases.SequenceEqual(other.Bases) && Landmarks.SequenceEqual(other.Landmarks)
        && Paths.Count == other.Paths.Count && Paths.Zip(other.Paths, (one, another) => one.SequenceEqual(another)).All(isLike => isLike);

    /// <summary>Whether figures may fight there: between camps also beside the roads, because they step aside.</summary>
    public bool IsFoughtOn(float x, float z, float room)
    {
        if (!Landmarks.Any(mark => mark.Part.StartsWith("camp")))
            return false;
        var (least, most) = (float.MaxValue, float.MinValue);
        foreach (var path in Paths)
        {
            for (var i = 1; i < path.Length; i++)
            {
                var (from, to) = (path[i - 1], path[i]);
                if (x < MathF.Min(from.X, to.X) - room || x > MathF.Max(from.X, to.X) + room)
                    continue;
                (least, most) = (MathF.Min(least, MathF.Min(from.Z, to.Z)), MathF.Max(most, MathF.Max(from.Z, to.Z)));
            }
        }
        return z > least - room && z < most + room;
    }

    /// <summary>How far a point lies from the nearest path's middle line.</summary>
    public float PathDistance(Vector3 point) =>
        Paths.SelectMany(path => path.Zip(path.Skip(1), (from, to) => Distance(point, from, to))).DefaultIfEmpty(float.MaxValue).Min();

    public static float Distance(Vector3 point, Vector3 from, Vector3 to)
    {
        var way = to - from;
        var share = Vector3.Dot(point - from, way) / MathF.Max(way.LengthSquared(), 1e-6f);
        return Vector3.Distance(point, from + way * Math.Clamp(share, 0, 1));
    }

    /// <summary>Behind the lord or else beside him, but never between him and the camera.</summary>
    private static IEnumerable<Landmark> HomesAt(Vector3[] path)
    {
        var onwards = Vector3.Normalize(path[^1] - path[^2]);
        var aside = Vector3.Cross(onwards, Vector3.UnitY);
        return from way in new[] { onwards, aside, -aside }
               where way.Z > -0.5f
               from home in Homes
               where IsInView(path[^1] + way * home.Distance, home.Room, home.Height)
               select new Landmark(home.Part, path[^1] + way * home.Distance, Facing(-way - HomeTurn * Vector3.UnitZ), home.Room);
    }

    private static bool IsInView(Vector3 place, float room, float height) =>
        MathF.Abs(place.X) + room < HalfRow + RowGrowth * (place.Z - room) && place.Z < LastRow - HiddenByHeight * height;

    /// <summary>A building hides the ground that it stands on and some of the ground behind it.</summary>
    private bool Fits(Landmark mark)
    {
        var behind = mark.Position + Vector3.UnitZ * CoveredStretch;
        return PathDistance(mark.Position) > mark.Room + 0.3f
            && PathDistance(behind) > PathRoom
            && Bases.All(place => Distance(place, mark.Position, behind) > mark.Room + BaseRoom);
    }

    private static Vector3[] Points(Vector3[] path) => [.. path.Where((point, i) => i == 0 || point != path[i - 1]).Select(OnGround)];

    private static Vector3 OnGround(Vector3 point) => StageSpace.Mirror(point) with { Y = 0 };

    private static float Facing(Vector3 way) => float.RadiansToDegrees(MathF.Atan2(way.X, way.Z));
}
