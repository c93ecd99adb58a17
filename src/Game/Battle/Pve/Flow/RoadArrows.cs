namespace Sixways.Game.Battle;

/// <summary>
/// Where a road meets itself, one can't tell which way round the strays will walk. There an arrow shows where they go first.
/// </summary>
public static class RoadArrows
{
    /// <summary>From the crossing to the arrow: at the other road's edge, before heads can hide it.</summary>
    private const float Behind = 1.2f;

    /// <summary>One on each stretch that the road crosses later.</summary>
    public static IEnumerable<Placement> Of(IReadOnlyList<Vector3> road)
    {
        for (var first = 1; first < road.Count - 2; first++)
        {
            var (from, way) = (road[first - 1], road[first] - road[first - 1]);
            var crossings = Enumerable.Range(first + 2, road.Count - first - 2)
                .Select(later => ShareAt(from, way, road[later - 1], road[later] - road[later - 1])).OfType<float>().ToList();
            if (crossings.Count == 0)
                continue;
            var share = MathF.Min(crossings.Min() + Behind / way.Length(), (1 + crossings.Min()) / 2);
            yield return new(from + share * way, new(0, float.RadiansToDegrees(MathF.Atan2(way.X, way.Z)), 0));
        }
    }

    /// <summary>How far along the first stretch the second crosses it, from 0 to 1; null where it doesn't.</summary>
    private static float? ShareAt(Vector3 from, Vector3 way, Vector3 otherFrom, Vector3 otherWay)
    {
        var (turn, between) = (Cross(way, otherWay), otherFrom - from);
        var (share, otherShare) = (Cross(between, otherWay) / turn, Cross(between, way) / turn);
        return turn != 0 && share is >= 0 and < 1 && otherShare is >= 0 and <= 1 ? share : null;
    }

    private static float Cross(Vector3 one, Vector3 other) => one.X * other.Z - one.Z * other.X;
}
