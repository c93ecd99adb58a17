namespace Sixways.Game.Battle;

/// <summary>Shots that fly straight to just above one place, each striking the circle as it arrives.</summary>
public sealed class ActionRoundnessMulitBulletSkill : ActionBase
{
    private List<Shot> bullets = [];
    private bool hasLanded;

    private Vector3 EndPos => CastPoint + Vector3.UnitY;

    protected override void Begin() => bullets = LoadVolley(_ => MainEffect);

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        for (var arrived = FlyVolley(bullets, EndPos, deltaTime); arrived > 0; arrived--)
        {
            TakeHit();
            Hit(Circle(CastPoint));
            ShakeScreen();
            if (!hasLanded)
                CreatGroupEffect(EndPos);
            hasLanded = true;
        }
        if (hasLanded ? (skillLifeTime -= deltaTime) <= 0 : bullets.Count == 0)
            SetEnd();
    }
}
