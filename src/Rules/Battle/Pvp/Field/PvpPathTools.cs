using System.Numerics;

namespace Sixways.Rules;

/// <summary>Makes the roads between camps from the points that somebody has placed in the workshop.</summary>
public static class PvpPathTools
{
    /// <summary>Roads 1 to 3 lie in the table of all roads under their own numbers, once they have been drawn anew.</summary>
    public const int Roads = 3;

    /// <summary>Points in even steps along the ground from the first placed point to the last, which always is one of them.</summary>
    public static List<Vector3> GetPath(IReadOnlyList<Vector3> placed, float intervalDis)
    {
        List<Vector3> path = [];
        if (placed.Count < 2)
            return path;
        var at = placed[0];
        foreach (var next in placed.Skip(1))
        {
            // What is left of a stretch belongs to the next one, so the steps stay even at every bend.
            var way = next - at;
            var steps = (int)MathF.Round(way.Length() / intervalDis, 3);
            for (var step = 0; step < steps; step++)
                path.Add(Rounded(at + way / way.Length() * intervalDis * step));
            if (steps > 0)
                at += way / way.Length() * intervalDis * steps;
        }
        var end = placed[^1];
        if (Vector3.Distance(at, end) >= intervalDis / 2)
            path.Add(Rounded(at));
        path.Add(end);
        return path;
    }

    private static Vector3 Rounded(Vector3 place) => new(MathF.Round(place.X, 2), place.Y, MathF.Round(place.Z, 2));
}
