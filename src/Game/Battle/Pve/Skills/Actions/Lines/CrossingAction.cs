namespace Sixways.Game.Battle;

/// <summary>Something crosses the whole field from its left edge, at the aimed depth, and strikes each agent in its way once.</summary>
public abstract class CrossingAction : ActionBase
{
    private const float LeftEdge = -15;

    private readonly List<string> struck = [];
    private Pulse check = new(0.2f);

    protected static Quaternion ToTheRight => Angles.Facing(Vector3.UnitX);

    protected static Vector3 AtLeftEdge(Vector3 point) => point with { X = LeftEdge };

    protected Vector3 StepFrom(Vector3 point, float deltaTime) => point + Vector3.UnitX * MainEffect.MoveSpeed[0] * deltaTime;

    /// <summary>Between two checks it may pass somebody at the band's edge.</summary>
    protected void StrikeAround(Vector3 point, float deltaTime)
    {
        if (check.IsDue(deltaTime) && Sweep(point, struck))
            ShakeScreen();
    }
}
