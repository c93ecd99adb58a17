/*
 * Advance rushes until the hero reaches targetPos, then strikes. The base class runs only in the
 * second phase, so hit times and VanishedSeconds count from the arrival.
 */
namespace Sixways.Game.Battle;

/// <summary>The hero rushes at its target, vanishes there while it strikes, and is soon back on its milestone.</summary>
public sealed class ActionHeroOnrushSkill : TimedAction
{
    private const float VanishedSeconds = 0.6f, PauseAfterReturn = 0.2f;

    private Vector3 targetPos;
    private bool hasArrived;

    protected override bool CarriesCaster => true;

    /// <summary>
    /// Hits still due keep the action going beyond the effect's life time.
    /// </summary>
    protected override bool IsOver => !HasHitsLeft && base.IsOver;

    protected override void Begin()
    {
        if (TargetDie)
        {
            SetEnd();
            return;
        }
        Hang(object0, attackAgent.obj!);
        skillLifeTime = MainEffect.LifeTime;
        targetPos = Target.Middle;
        SetHurtTime(pace: Haste);
    }

    protected override void Advance(float deltaTime)
    {
        if (hasArrived)
            Strike(deltaTime);
        else
            Rush(deltaTime);
    }

    protected override void Fire() => HitTarget();

    private void Rush(float deltaTime)
    {
        // Once the target is dead, its last known middle stays the goal, so the rush still
        // arrives.
        if (!TargetDie)
            targetPos = Target.Middle;
        MoveCaster(CalculateManager.Towards(attackAgent.Position, targetPos, MainEffect.MoveSpeed[0] * deltaTime));
        hasArrived = HasArrived(attackAgent.Position, targetPos);
        if (hasArrived)
            attackAgent.obj!.Active = false;
    }

    private void Strike(float deltaTime)
    {
        base.Advance(deltaTime);
        // The hero was hidden on arrival, so an active one is already back and must not be
        // returned again. Hits may go on after that.
        if (attackAgent.ActiveSelf || startTime < VanishedSeconds)
            return;
        Release(object0);
        ReturnCaster();
        Hero?.SetCurAttackTime(PauseAfterReturn);
    }
}
