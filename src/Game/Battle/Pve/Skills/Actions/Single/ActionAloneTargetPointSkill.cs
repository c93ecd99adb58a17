namespace Sixways.Game.Battle;

/// <summary>An effect that plays at the target, which is struck at the hit times. A gift to a friend plays at the giver.</summary>
public class ActionAloneTargetPointSkill : TimedAction
{
    protected override void Begin()
    {
        object0.Transform.Position = (skillData.Side == SkillCampType.OUR ? attackAgent : Target).Position;
        SetHurtTime();
        skillLifeTime = MainEffect.LifeTime;
    }

    protected override void Fire() => HitTarget();
}
