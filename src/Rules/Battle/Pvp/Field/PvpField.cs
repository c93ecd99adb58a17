using System.Numerics;

namespace Sixways.Rules;

/// <summary>
/// The ground of a battle between camps. Attackers walk each road from its first point to its last, defenders the other way, a point in
/// every logic frame.
/// </summary>
public sealed record PvpField
{
    /// <summary>How far one walks in a logic frame.</summary>
    public const float Spacing = 0.5f;

    private const int Points = 45;
    private const float EndOfRoad = (Points - 1) * Spacing / 2;

    /// <summary>The fields by the names that plays call them.</summary>
    private static readonly Dictionary<string, PvpField> fields = new() { ["scheduler_1"] = ThreeRoads() };

    /// <summary>The length of a logic frame in seconds.</summary>
    public float FrameTime { get; init; } = 0.2f;

    public required IReadOnlyList<Vector3> Path1 { get; init; }

    public required IReadOnlyList<Vector3> Path2 { get; init; }

    public required IReadOnlyList<Vector3> Path3 { get; init; }

    /// <summary>
    /// For road 1 the point at which each place in the formation begins: first that of special teams and waves, then places 1 to 5.
    /// </summary>
    public required IReadOnlyList<int> Index1 { get; init; }

    public required IReadOnlyList<int> Index2 { get; init; }

    public required IReadOnlyList<int> Index3 { get; init; }

    public required Vector3 AttackLordPos { get; init; }

    public required Vector3 DefendLordPos { get; init; }

    /// <summary>An unknown name is an error.</summary>
    public static PvpField Of(string name) =>
        fields.GetValueOrDefault(name) ?? throw new ArgumentException($"There is no field {name} for battles between camps.");

    /// <summary>A road is long enough when both fronts stand on it, and do not yet strike each other.</summary>
    public bool HasRoomOn(IReadOnlyList<Vector3> path) => path.Count > 2 * Index2.Max() + 1;

    public IReadOnlyList<Vector3> GetPath(int road) => road switch { 1 => Path1, 2 => Path2, 3 => Path3, _ => [] };

    /// <summary>0 for a place that the road does not have.</summary>
    public int GetRoadIndex(int road, int place) =>
        (road switch { 1 => Index1, 2 => Index2, 3 => Index3, _ => [] }).ElementAtOrDefault(place);

    /// <summary>The origin for a point that the road does not have.</summary>
    public Vector3 GetRoadIndexPos(PvpCampType camp, int road, int index)
    {
        var path = GetPath(road);
        return index < 0 ? default : path.ElementAtOrDefault(camp == PvpCampType.Defend ? path.Count - 1 - index : index);
    }

    public Vector3 GetLordPos(PvpCampType camp) => camp == PvpCampType.Attack ? AttackLordPos : DefendLordPos;

    /// <summary>
    /// Both outer roads swing out and end near the lords, so that even whoever fights hand to hand reaches them. The front places are 8
    /// apart.
    /// </summary>
    private static PvpField ThreeRoads()
    {
        int[] places = [12, 14, 12, 10, 8, 6];
        return new()
        {
            Path1 = Road(nearest: 1, widest: 4.2f), Path2 = Road(0, 0), Path3 = Road(nearest: -1, widest: -4.2f),
            Index1 = places, Index2 = places, Index3 = places,
            AttackLordPos = new(-EndOfRoad - 1, 0, 0), DefendLordPos = new(EndOfRoad + 1, 0, 0),
        };
    }

    private static Vector3[] Road(float nearest, float widest) => [.. Enumerable.Range(0, Points)
        .Select(point => new Vector3(point * Spacing - EndOfRoad, 0, nearest + (widest - nearest) * Swing(point)))];

    /// <summary>How far a road has left the middle: soon all the way. Rounded, because sines may differ in their last digits.</summary>
    private static float Swing(int point) => MathF.Round(MathF.Min(1, 1.4f * MathF.Sin(MathF.PI * point / (Points - 1))), 2);
}
