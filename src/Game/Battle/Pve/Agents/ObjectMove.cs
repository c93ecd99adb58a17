/*
 * Init sets the flight's ends and duration and stops the monster's own walk through
 * useSkillStopMove; OnFrame then moves it along the arc and releases it on landing.
 */
namespace Sixways.Game.Battle;

/// <summary>Throws a stray in an arc; it walks on when it has come down.</summary>
public sealed class ObjectMove : Component
{
    private const float Gravity = 40, Speed = 10;

    private AgentMonsterController? monster;
    private Vector3 from, to;
    private float seconds, age;

    public void Init(Vector3 startPos, Vector3 targetPos)
    {
        (from, to, seconds, age) = (startPos, targetPos, Vector3.Distance(startPos, targetPos) / Speed, 0);
        Transform.Forward = (to - from).OnGround();
        monster = Object.Get<AgentMonsterController>();
        monster?.useSkillStopMove = true;
    }

    protected override void OnFrame()
    {
        // Nothing moves before Init or after the landing, which clears the monster.
        if (!monster.Alive())
            return;
        if ((age += Clock.Step) < seconds)
        {
            // The added height is zero at both ends. Over a distance of 5 the flight takes 0.5 s
            // and peaks at 40 * 0.25 * 0.25 / 2 = 1.25.
            Transform.Position = Vector3.Lerp(from, to, age / seconds) + Vector3.UnitY * (Gravity * age * (seconds - age) / 2);
            return;
        }
        (Transform.Position, monster.useSkillStopMove) = (to, false);
        monster = null;
    }
}
