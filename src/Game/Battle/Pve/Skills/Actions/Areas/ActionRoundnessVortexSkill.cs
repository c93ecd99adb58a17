/*
 * Each check of the circle replaces inside and adds to caught, and the pull then moves caught
 * every frame, so a walker that has left the circle is still drawn in. Hits strike only inside.
 */
namespace Sixways.Game.Battle;

/// <summary>A whirl that strikes those in it, and pulls every walker it has ever caught towards its middle.</summary>
public sealed class ActionRoundnessVortexSkill : ActionRoundnessTargetPointSkill
{
    private const float PullSpeed = 2;

    private readonly HashSet<Agents> caught = [];
    private List<Agents> inside = [];
    private Pulse check = new(0.3f, waitsFirst: true);

    protected override void Advance(float deltaTime)
    {
        if (check.IsDue(deltaTime))
        {
            inside = CalculateManager.CalculateRoundessEnemyAgents(skillTargetType, CastPoint, Radius);
            caught.UnionWith(inside);
        }
        foreach (var agent in caught)
        {
            if (!agent.IsDie() && agent.ActiveSelf && agent.moveSpeed > 0)
                agent.Transform.Position = CalculateManager.Towards(agent.Position, CastPoint, PullSpeed * deltaTime);
        }
        // Runs last, so a hit due in this frame already uses this frame's check.
        base.Advance(deltaTime);
    }

    protected override void Fire() => Hit([.. inside.Select(agent => agent.gpid)]);
}
