namespace Sixways.Game.Battle;

/// <summary>Throws a stray in an arc; it walks on when it has come down.</summary>
public sealed class ObjectMove : Component
{
    private const float Gravity = 40, Speed = 10, LandingHeight = 0.5f;

    private AgentMonsterController? monster;
    private Vector3 forward;
    private float verticalSpeed;

    public void Init(Vector3 startPos, Vector3 targetPos)
    {
        verticalSpeed = Gravity * Vector3.Distance(startPos, targetPos) / Speed / 2;
        Transform.LookAt(targetPos);
        forward = Transform.Forward;
        monster = Object.Get<AgentMonsterController>();
        monster?.useSkillStopMove = true;
    }

    protected override void OnFrame()
    {
        if (!monster.Alive())
            return;
        if (Transform.Position.Y <= LandingHeight)
        {
            Transform.Position = Transform.Position.OnGround();
            monster.useSkillStopMove = false;
            monster = null;
            return;
        }
        verticalSpeed -= Gravity * Clock.Step;
        Transform.Move((forward * Speed + Vector3.UnitY * verticalSpeed) * Clock.Step);
    }
}
