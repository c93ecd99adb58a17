namespace Sixways.Game.Battle;

/// <summary>A shot that flies straight to its target and then skips in arcs to others near by, drawn by lot.</summary>
public sealed class ActionDaisySkipSkill : ActionBase
{
    private ArcFlight flight = null!;
    private Agents next = null!;
    private int hurtCount;

    private float JumpRange => MainEffect.MoveSpeed[2];

    protected override void Begin()
    {
        StartAt(Muzzle);
        hurtCount = skillData.TargetCount;
        SkipTo(Target, gravity: 0);
    }

    protected override void Advance(float deltaTime)
    {
        if (!flight.Move(deltaTime))
            return;
        var near = CalculateManager.CalculateRoundessEnemy(skillTargetType, object0.Transform.Position, JumpRange);
        Hit([next.gpid]);
        // The lot may fall on the one just struck, but never on one that the blow has felled.
        var living = near.Select(CalculateManager.FindAgent).Where(CalculateManager.HaveThisAgent).ToList();
        if (--hurtCount <= 0 || living.All(agent => agent == next))
        {
            SetEnd();
            return;
        }
        ShakeScreen();
        SkipTo(living[Chance.Int(0, living.Count)]!, MainEffect.MoveSpeed[1]);
    }

    private void SkipTo(Agents agent, float gravity)
    {
        next = agent;
        var (from, to) = (object0.Transform.Position, agent.Middle);
        flight = new ArcFlight(object0, to, MainEffect.MoveSpeed[0], gravity, from, Vector3.Distance(from, to));
    }
}
