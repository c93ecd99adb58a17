namespace Sixways.Game.Battle;

/// <summary>A milestone that a hero can stand on. Its id is its place in the line-up.</summary>
public sealed class TowerBottom : Component
{
    /// <summary>Who stands so near in front of another, on the picture, hides him.</summary>
    private const float FigureWidth = 60, LeastWay = 20;

    private const float SmallestHero = .8f;

    private static readonly Vector3 BoxSize = new(3.5f, 1, 3.5f), HeadHeight = new(0, 3.9f, 0);

    public int towerBottomId { get; private set; }

    public string? curHeroGpId { get; private set; }

    public SceneObject? curHero { get; private set; }

    /// <summary>In the cloister, the anger that a hero placed here begins with.</summary>
    public int pveEndlessAnger { get; private set; }

    /// <summary>
    /// How large heroes are drawn here, beside their size elsewhere: where another milestone is close behind, their heads end at its foot,
    /// so that one sees all of whoever stands there.
    /// </summary>
    public float HeroSize
    {
        get
        {
            var feet = MapManger.RefreshHpPos(Transform.Position);
            var height = MapManger.RefreshHpPos(Transform.Position + HeadHeight).Y - feet.Y;
            var nearest = GameMgr.Instance!.towerBottomDic.Values
                .Select(other => MapManger.RefreshHpPos(other.Transform.Position) - feet)
                .Where(way => way.Y > LeastWay && MathF.Abs(way.X) < FigureWidth)
                .Select(way => way.Y).DefaultIfEmpty(height).Min();
            return Math.Clamp(nearest / height, SmallestHero, 1);
        }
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
