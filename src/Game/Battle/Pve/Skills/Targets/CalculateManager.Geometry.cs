namespace Sixways.Game.Battle;

// Figures on the ground plane, x and z.
public static partial class CalculateManager
{
    private const float LaneAtEnds = 0.7f, LaneAtCorners = 0.5f, NoLength = 0.00001f;

    /// <summary>The centre of an area; only the sideways part of the offset follows the rotation.</summary>
    public static Vector3 GetAttackPos(Vector3 position, Vector3 forward, Quaternion rotation, Vector3 offset) =>
        position + forward * offset.Z + Vector3.Transform(Vector3.UnitX, rotation) * offset.X + Vector3.UnitY * offset.Y;

    /// <summary>Points on an edge are inside.</summary>
    public static bool IsInRect(Vector3 point, Vector3 leftEnd, Vector3 rightEnd, Vector3 right, Vector3 left) =>
        Side(point, rightEnd, leftEnd) * Side(point, right, left) <= 0 && Side(point, rightEnd, right) * Side(point, leftEnd, left) <= 0;

    /// <summary>Whether the segment from a to b crosses the one from c to d.</summary>
    public static bool IsIntersection(Vector3 a, Vector3 b, Vector3 c, Vector3 d) =>
        (Side(a, c, d) >= 0) != (Side(b, c, d) >= 0) && (Side(c, a, b) >= 0) != (Side(d, a, b) >= 0);

    /// <summary>The cross product of p1 - p0 and p2 - p0.</summary>
    public static float Multiply(float p1x, float p1y, float p2x, float p2y, float p0x, float p0y) =>
        (p1x - p0x) * (p2y - p0y) - (p2x - p0x) * (p1y - p0y);

    /// <summary>The path itself and a lane to either side. The lanes of a loop close where the path meets itself.</summary>
    public static List<List<Vector3>> GetPathNodeList(List<Vector3> nodes, bool isLoop)
    {
        List<Vector3> one = [], two = [];
        for (var i = 0; i < nodes.Count; i++)
        {
            var isLast = i > 0 && i == nodes.Count - 1;
            var aside = i == 0 || isLast
                ? Vector3.UnitZ * LaneAtEnds
                : Direction(Direction(nodes[i - 1] - nodes[i]) + Direction(nodes[i + 1] - nodes[i])) * LaneAtCorners;
            var (first, second) = (nodes[i] + aside, nodes[i] - aside);
            if (isLast && isLoop)
            {
                var meeting = Math.Max(0, nodes.LastIndexOf(nodes[i], i - 1));
                (first, second) = (one[meeting], two[meeting]);
            }
            else if (i > 0 && !isLast && IsIntersection(one[^1], first, two[^1], second))
            {
                (first, second) = (second, first);
            }
            one.Add(first);
            two.Add(second);
        }
        return [nodes, one, two];
    }

    public static Vector3 OnGround(this Vector3 point) => point with { Y = 0 };

    /// <summary>The vector at length 1, or zero when it has next to no length.</summary>
    public static Vector3 Direction(Vector3 way) => way.Length() is > NoLength and var length ? way / length : default;

    /// <summary>A step towards a goal that never goes past it.</summary>
    public static Vector3 Towards(Vector3 from, Vector3 goal, float step) =>
        Vector3.Distance(from, goal) <= step ? goal : from + Direction(goal - from) * step;

    private static float Side(Vector3 point, Vector3 from, Vector3 to) => Multiply(point.X, point.Z, to.X, to.Z, from.X, from.Z);
}
