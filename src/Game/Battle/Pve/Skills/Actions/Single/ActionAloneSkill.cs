namespace Sixways.Game.Battle;

/// <summary>A shot that homes in on its target, or on where it last was. Its hit times count from the arrival.</summary>
public sealed class ActionAloneSkill : TimedAction
{
    private Vector3 targetPos;
    private bool isFlying = true;

    protected override bool IsOver => !HasHitsLeft && base.IsOver;

    protected override void Begin()
    {
        StartAt(Muzzle);
        SetHurtTime();
        targetPos = Target.Middle;
        skillLifeTime = EffectRow(1)?.LifeTime ?? 0;
    }

    protected override void Advance(float deltaTime)
    {
        if (isFlying)
        {
            if (!TargetDie)
                targetPos = Target.Middle;
            if (!FlyTo(object0, targetPos, MainEffect.MoveSpeed[0] * deltaTime))
                return;
            isFlying = false;
            Release(object0);
            Take(EffectRow(1), targetPos);
        }
        base.Advance(deltaTime);
    }

    protected override void Fire() => HitTarget();
}
