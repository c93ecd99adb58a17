namespace Sixways.Game.Battle;

/// <summary>A milestone that a hero can stand on. Its id is its place in the line-up.</summary>
public sealed class TowerBottom : Component
{
    private const float SmallestHero = .72f;

    private static readonly Vector3 BoxSize = new(3.5f, 1, 3.5f);

    public int towerBottomId { get; private set; }

    public string? curHeroGpId { get; private set; }

    public SceneObject? curHero { get; private set; }

    /// <summary>In the cloister, the anger that a hero placed here begins with.</summary>
    public int pveEndlessAnger { get; private set; }

    /// <summary>
    /// How large heroes are drawn here, beside their size elsewhere: where another milestone is close behind, their heads end at its foot,
    /// so that one sees whoever stands there.
    /// </summary>
    public float HeroSize
    {
        get
        {
            var figure = Figure;
            var nearest = GameMgr.Instance!.towerBottomDic.Values.Where(Hides).Select(static other => other.Figure.Y)
                .DefaultIfEmpty(figure.Top).Min();
            return Math.Clamp((nearest - figure.Y) / figure.Height, SmallestHero, MapManger.PeopleSize);
        }
    }

    private Box Figure => MapManger.FigureOf(Transform.Position);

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
}
