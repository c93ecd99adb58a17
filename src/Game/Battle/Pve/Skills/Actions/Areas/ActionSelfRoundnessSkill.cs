namespace Sixways.Game.Battle;

/// <summary>Strikes a circle around the caster at the hit times.</summary>
public sealed class ActionSelfRoundnessSkill : TimedAction
{
    protected override bool YieldsToAim => true;

    protected override void Begin()
    {
        StartAt(attackAgent.obj!);
        SetHurtTime(WindUp);
        skillLifeTime = MainEffect.LifeTime;
    }

    protected override void Fire()
    {
        if (Circle(object0.Transform.Position, OwnReach) is { Count: > 0 } targets)
            Hit(targets);
    }
}
