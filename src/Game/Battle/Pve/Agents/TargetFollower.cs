/*
 * Each frame it eases its object towards a point set in the target's own space, then turns it to
 * face the target. It rests while stopFollow is set or the target is not alive.
 */
namespace Sixways.Game.Battle;

/// <summary>Keeps its object at a point behind or before a target, turned towards it.</summary>
public sealed class TargetFollower : Component
{
    public Transform? target { get; set; }

    public float distance { get; set; } = 2;

    public float height { get; set; } = -1.5f;

    public float damping { get; set; } = 5;

    public float rotationDamping { get; set; } = 10;

    public bool smoothRotation { get; set; } = true;

    public bool followBehind { get; set; } = true;

    public bool stopFollow { get; set; }

    public static TargetFollower Get(SceneObject follower) => follower.GetOrAdd<TargetFollower>();

    public void SetFollowTarget(Transform? followed) => target = followed;

    protected override void OnFrame()
    {
        if (stopFollow || !target.Alive())
            return;
        var wanted = target.ToWorld(new(0, height, followBehind ? -distance : distance));
        // The share is capped at 1 so that a long frame cannot overshoot. With damping 5, a step
        // of 0.02 s covers a tenth of the remaining way.
        Transform.Position = Vector3.Lerp(Transform.Position, wanted, MathF.Min(1, Clock.Step * damping));
        // Measured after the move, so the facing fits the new position.
        var facing = Angles.Facing(target.Position - Transform.Position);
        Transform.Rotation = Quaternion.Slerp(Transform.Rotation, facing, smoothRotation ? MathF.Min(1, Clock.Step * rotationDamping) : 1);
    }
}
