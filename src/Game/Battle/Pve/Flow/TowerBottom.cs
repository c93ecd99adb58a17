namespace Sixways.Game.Battle;

/// <summary>A milestone that a hero can stand on. Its id is its place in the line-up.</summary>
public sealed class TowerBottom : Component
{
    private const float SmallestHero = .74f;

    /// <summary>Before a road he is hardly smaller than his neighbours, or they would seem to be giants.</summary>
    private const float SmallestByRoad = .88f;

    /// <summary>So much of a milestone is seen over the hat of whoever stands before it, in units of the map.</summary>
    private const float StoneSeen = .95f;

    /// <summary>A hat reaches no further beyond the middle of the road behind it, or it would hide who walks there.</summary>
    private const float HatOnRoad = .5f;

    private static readonly Vector3 BoxSize = new(3.5f, 1, 3.5f);

    public int towerBottomId { get; private set; }

    public string? curHeroGpId { get; private set; }

    public SceneObject? curHero { get; private set; }

    /// <summary>In the cloister, the anger that a hero placed here begins with.</summary>
    public int pveEndlessAnger { get; private set; }

    private Box Figure => MapManger.FigureOf(Transform.Position);

    /// <summary>
    /// How large a hero is drawn here, beside his size elsewhere: where another milestone is close behind, his hat ends at its stone, and
    /// where a road is, at the feet of those who walk there, so that one sees all of them.
    /// </summary>
    public float SizeOf(AgentHero hero)
    {
        var game = GameMgr.Instance!;
        var stones = game.towerBottomDic.Values.Where(IsBefore).Select(stone => RoomTo(stone.Transform.Position) - StoneSeen);
        var roads = game.Field.Paths.SelectMany(PlacesBehind).Select(place => RoomTo(place) + HatOnRoad);
        var size = MathF.Min(SizeIn(stones, SmallestHero), SizeIn(roads, SmallestByRoad * MapManger.PeopleSize));
        return MathF.Min(size, MapManger.PeopleSize);

        float SizeIn(IEnumerable<float> rooms, float least) =>
            MathF.Max(rooms.DefaultIfEmpty(float.MaxValue).Min() / hero.PaintedHeight, least);
    }

    public void Init(Vector3 position, int id)
    {
        towerBottomId = id;
        Transform.LocalPosition = position;
        MapManger.SetTagAndLayer(Object, TagType.TAG_TYPE_TOWERBOTTOM);
        Object.GetOrAdd<HitBox>().Size = BoxSize;
    }

    public void SetCurHero(string? gpid, SceneObject? hero) => (curHeroGpId, curHero) = (gpid, hero);

    public void SetPveEndlessAnger(int anger) => pveEndlessAnger = anger;

    /// <summary>How high somebody here can be without hiding another's feet, in units of the map.</summary>
    private float RoomTo(Vector3 behind) => (MapManger.FigureOf(behind).Y - Figure.Y) / MapManger.UnitAt(Transform.Position);

    /// <summary>Where a road passes behind whoever stands here.</summary>
    private IEnumerable<Vector3> PlacesBehind(Vector3[] road)
    {
        var own = Transform.Position;
        for (var i = 1; i < road.Length; i++)
        {
            var (left, right) = road[i].X < road[i - 1].X ? (road[i], road[i - 1]) : (road[i - 1], road[i]);
            if (own.X < left.X || own.X > right.X || left.X == right.X)
                continue;
            var place = Vector3.Lerp(left, right, (own.X - left.X) / (right.X - left.X));
            if (place.Z > own.Z)
                yield return place;
        }
    }

    private bool IsBefore(TowerBottom other) =>
        other.Figure.Y > Figure.Y && MathF.Abs(other.Figure.Centre.X - Figure.Centre.X) < Figure.Width;
}
