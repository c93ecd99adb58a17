namespace Sixways.Game.Battle;

/// <summary>Buffs its target at once and strikes it when the effect is over, which sends a monster back to the start of its road.</summary>
public sealed class ActionTransferAloneSkill : ActionBase
{
    protected override void Begin()
    {
        skillLifeTime = MainEffect.LifeTime;
        SetBuff([Target.gpid]);
    }

    protected override void Advance(float deltaTime)
    {
        if (TargetDie)
        {
            SetEnd();
            return;
        }
        startTime += deltaTime;
        ShakeScreen(startTime);
        if (startTime < skillLifeTime)
            return;
        FireEvent([Target.gpid]);
        SetEnd();
    }
}
