namespace Sixways.Game.Battle;

/// <summary>A shot that swings out to one side, by lot, and comes down on its point after a set time.</summary>
public sealed class SlerpBullet
{
    private const int LeastBend = 30, MostBend = 120;

    private readonly Vector3 start, speed;
    private readonly float time, g;
    private float dTime;

    public SlerpBullet(SceneObject effect, Vector3 start, Vector3 end, float seconds)
    {
        (bulletObj, this.start, time) = (effect, start, seconds);
        g = Chance.Int(0, 2) == 1 ? Chance.Int(LeastBend, MostBend) : Chance.Int(-MostBend, -LeastBend);
        speed = (end - start) / time - Vector3.UnitX * g * time / 2;
        effect.Transform.Position = start;
    }

    public SceneObject bulletObj { get; }

    /// <summary>Flies on for a frame; true when it has landed.</summary>
    public bool OnUpdate(float deltaTime)
    {
        dTime = MathF.Min(time, dTime + deltaTime);
        bulletObj.Transform.Position = start + speed * dTime + Vector3.UnitX * g * dTime * dTime / 2;
        bulletObj.Transform.Forward = speed + Vector3.UnitX * g * dTime;
        return dTime >= time;
    }
}
