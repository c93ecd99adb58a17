namespace Sixways.Engine.Battle;

/// <summary>A sprite in flight. One that follows its effect is kept in the effect's space, any other in the stage's.</summary>
internal struct Particle
{
    public Emitter Emitter;
    public Vector3 Position, Speed;
    public float Age, Life, Size, Angle;
}
