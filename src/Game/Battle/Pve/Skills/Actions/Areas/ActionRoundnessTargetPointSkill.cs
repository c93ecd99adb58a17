namespace Sixways.Game.Battle;

/// <summary>Strikes a circle around one place at the hit times.</summary>
public class ActionRoundnessTargetPointSkill : TimedAction
{
    protected override bool YieldsToAim => true;

    protected override void Begin()
    {
        object0.Transform.Position = CastPoint;
        SetHurtTime();
        skillLifeTime = MainEffect.LifeTime;
    }

    protected override void Fire() => Hit(Circle(CastPoint));
}
