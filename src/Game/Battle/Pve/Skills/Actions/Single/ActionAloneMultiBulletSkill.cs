namespace Sixways.Game.Battle;

/// <summary>A volley of homing shots: each starts at its own hit time and strikes when it arrives.</summary>
public sealed class ActionAloneMultiBulletSkill : ActionBase
{
    private List<Shot> bullets = [];
    private Vector3 targetPos;

    protected override void Begin()
    {
        bullets = LoadVolley(EffectRow);
        targetPos = Target.Middle;
    }

    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        if (!TargetDie)
            targetPos = Target.Middle;
        for (var arrived = FlyVolley(bullets, targetPos, deltaTime); arrived > 0; arrived--)
        {
            TakeHit();
            ShakeScreen();
            HitTarget();
        }
        if (bullets.Count == 0)
            SetEnd();
    }
}
