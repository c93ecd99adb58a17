namespace Sixways.Game.Battle;

/// <summary>Stands over the hero whom somebody has lent: the player's own may bear the same name.</summary>
public sealed class HelperMark : Component
{
    private static readonly Vector3 AboveFace = new(0, 34, 0);

    private Badge sign = null!;

    protected override void OnLateFrame()
    {
        var hero = BattleManager.Instance.assistHeroAgent;
        sign.Object.Active = hero?.ActiveSelf == true;
        if (sign.Object.Active)
            sign.Transform.LocalPosition = MapManger.FaceOf(hero!) + AboveFace;
    }
}
