namespace Sixways.Game.Battle;

/// <summary>Strikes an area in front of the caster. The direction is fixed at the release; the area's foot follows the caster.</summary>
public abstract class FrontAction(AreaShape shape) : TimedAction
{
    private Quaternion dirRotation;
    private Vector3 dir;

    protected override bool YieldsToAim => true;

    protected override void Begin()
    {
        StartAt(attackAgent.obj!);
        (dir, dirRotation) = (attackAgent.Transform.Forward, attackAgent.Transform.Rotation);
        if (MainEffect.LifeTime != 0)
            skillLifeTime = MainEffect.LifeTime;
    }

    protected override void Fire() => Hit(Collect());

    protected List<string> Collect() =>
        CalculateManager.DoCollect(dir, attackAgent.Position, dirRotation, shape, new(OwnReach, skillData.DamageRange[1]));
}
