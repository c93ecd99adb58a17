namespace Sixways.Game.Battle;

/// <summary>A milestone that a hero can stand on. Its id is its place in the line-up.</summary>
public sealed class TowerBottom : Component
{
    private const float SmallestHero = .74f;

    /// <summary>So much of a milestone is seen over the hat of whoever stands before it, in units of the map.</summary>
    private const float StoneSeen = .2f;

    private static readonly Vector3 BoxSize = new(3.5f, 1, 3.5f);

    public int towerBottomId { get; private set; }

    public string? curHeroGpId { get; private set; }

    public SceneObject? curHero { get; private set; }

    /// <summary>In the cloister, the anger that a hero placed here begins with.</summary>
    public int pveEndlessAnger { get; private set; }

    private Box Figure => MapManger.FigureOf(Transform.Position);

    /// <summary>
    /// How large a hero is drawn here, beside his size elsewhere: where another milestone is close behind, his hat ends at its stone, so
    /// that one sees whoever stands there.
    /// </summary>
    public float SizeOf(AgentHero hero)
    {
        var room = GameMgr.Instance!.towerBottomDic.Values.Where(IsBefore).Select(RoomTo).DefaultIfEmpty(float.MaxValue).Min();
        return Math.Clamp((room - StoneSeen) / hero.PaintedHeight, SmallestHero, MapManger.PeopleSize);
    }

    /// <summary>Whoever stands here leaves only a part to be seen of whoever stands there.</summary>
    public bool Hides(TowerBottom other)
    {
        var (before, behind) = (Figure, other.Figure);
        return behind.Y > before.Y && behind.Overlaps(before);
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
    private float RoomTo(TowerBottom behind) => (behind.Figure.Y - Figure.Y) / MapManger.UnitAt(Transform.Position);

    private bool IsBefore(TowerBottom other) =>
        other.Figure.Y > Figure.Y && MathF.Abs(other.Figure.Centre.X - Figure.Centre.X) < Figure.Width;
}
