namespace Sixways.Game.Battle;

/// <summary>A ray from the caster to a place, around which it strikes. It follows nobody.</summary>
public sealed class ActionRoundnessLineRenderSkill : TimedAction
{
    private Vector3 endPos;

    protected override void Begin()
    {
        endPos = targetAgent is { ActiveSelf: true } ? targetAgent.Position : CastPoint;
        StartAt(Muzzle);
        DrawLine([object0.Transform.Position, endPos]);
        Take(EffectRow(1), endPos, attackAgent.Transform);
        SetHurtTime();
        skillLifeTime = MainEffect.LifeTime;
    }

    protected override void Fire() => Hit(Circle(endPos));
}
