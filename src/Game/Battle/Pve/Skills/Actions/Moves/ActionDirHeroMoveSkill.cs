namespace Sixways.Game.Battle;

/// <summary>The hero dashes the way it looks for the rest of its animation, and strikes whoever comes before it once.</summary>
public sealed class ActionDirHeroMoveSkill : ActionBase
{
    private readonly List<string> struck = [];
    private Vector3 forward;
    private float speed;

    protected override bool CarriesCaster => true;

    protected override void Begin()
    {
        Hang(object0, Muzzle);
        forward = attackAgent.Transform.Forward;
        // However short the animation is, the dash gets as far as its aim has shown.
        speed = MathF.Max(MainEffect.MoveSpeed[0], skillLifeTime > 0 ? OwnReach / skillLifeTime : 0);
    }

    protected override void Advance(float deltaTime)
    {
        MoveCaster(attackAgent.Position + forward * speed * deltaTime);
        startTime += deltaTime;
        if (Sweep((attackAgent.Position + forward).OnGround(), struck))
            ShakeScreen();
        if (startTime >= skillLifeTime)
            SetEnd();
    }
}
