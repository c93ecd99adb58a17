namespace Sixways.Game.Battle;

/// <summary>A milestone that a hero can stand on. Its id is its place in the line-up.</summary>
public sealed class TowerBottom : Component
{
    private static readonly Vector3 BoxSize = new(3.5f, 1, 3.5f);

    public int towerBottomId { get; private set; }

    public string? curHeroGpId { get; private set; }

    public SceneObject? curHero { get; private set; }

    /// <summary>In the cloister, the anger that a hero placed here begins with.</summary>
    public int pveEndlessAnger { get; private set; }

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
