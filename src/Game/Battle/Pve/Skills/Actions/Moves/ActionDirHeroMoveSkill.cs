namespace Sixways.Game.Battle;

/// <summary>The hero dashes the way it looks for the rest of its animation, and strikes whoever comes before it once.</summary>
public sealed class ActionDirHeroMoveSkill : ActionBase
{
    private readonly List<string> struck = [];
    private Pulse check = new(0.1f);
    private Vector3 forward;

    protected override void Begin()
    {
        Hang(object0, Muzzle);
        forward = attackAgent.Transform.Forward;
    }

    protected override void Advance(float deltaTime)
    {
        MoveCaster(attackAgent.Position + forward * MainEffect.MoveSpeed[0] * deltaTime);
        startTime += deltaTime;
        if (check.IsDue(deltaTime) && Sweep(attackAgent.Position + forward, struck))
            ShakeScreen();
        if (startTime >= skillLifeTime)
            SetEnd();
    }
}
