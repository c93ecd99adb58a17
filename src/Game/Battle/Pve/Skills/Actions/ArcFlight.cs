namespace Sixways.Game.Battle;

/// <summary>A shot thrown at a point: steady along the line to it, up and down under its own gravity, nose along the arc.</summary>
internal sealed class ArcFlight
{
    private readonly Transform shot;
    private readonly Vector3 origin, velocity;
    private readonly float reach, g, verticalSpeed, angle, angleSpeed, yaw;
    private float time;

    /// <summary>The shot starts where it is, and has landed when it is <paramref name="reach"/> away from the origin.</summary>
    public ArcFlight(SceneObject effect, Vector3 aim, float speed, float gravity, Vector3 origin, float reach)
    {
        (shot, g, this.origin, this.reach) = (effect.Transform, gravity, origin, reach);
        var way = aim - shot.Position;
        velocity = CalculateManager.Direction(way) * speed;
        if (velocity == default)
            return;
        var half = way.Length() / speed / 2;
        verticalSpeed = g * half;
        angle = float.RadiansToDegrees(MathF.Atan(verticalSpeed / speed));
        angleSpeed = angle / half;
        shot.LookAt(aim);
        yaw = shot.Euler.Y;
        Pitch();
    }

    /// <summary>Flies on for a frame; true, without moving, once the shot has landed.</summary>
    public bool Move(float deltaTime)
    {
        if (velocity == default || Vector3.Distance(shot.Position, origin) >= reach)
            return true;
        time += deltaTime;
        shot.Position += (velocity + Vector3.UnitY * (verticalSpeed - g * time)) * deltaTime;
        Pitch();
        return false;
    }

    private void Pitch()
    {
        if (g != 0)
            shot.Euler = new Vector3(angleSpeed * time - angle, yaw, 0);
    }
}
