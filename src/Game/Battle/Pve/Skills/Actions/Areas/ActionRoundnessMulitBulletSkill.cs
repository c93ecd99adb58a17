namespace Sixways.Game.Battle;

/// <summary>Shots that fly straight to just above one place, each striking the circle as it arrives.</summary>
public sealed class ActionRoundnessMulitBulletSkill : ActionBase
{
    private List<Shot> bullets = [];
    private bool hasLanded;

    protected override void Begin() => bullets = LoadVolley(_ => MainEffect);

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        for (var arrived = FlyVolley(bullets, CastPoint + Vector3.UnitY, deltaTime); arrived > 0; arrived--)
        {
            TakeHit();
            Hit(Circle(CastPoint));
            ShakeScreen();
            if (!hasLanded)
                CreatGroupEffect(CastPoint);
            hasLanded = true;
        }
        if (hasLanded ? (skillLifeTime -= deltaTime) <= 0 : bullets.Count == 0)
            SetEnd();
    }
}
