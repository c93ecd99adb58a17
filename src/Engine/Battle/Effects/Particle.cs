namespace Sixways.Engine.Battle;

/// <summary>
/// A sprite or a solid piece in flight. One that follows its effect is kept in the effect's space, any other in the stage's.
/// </summary>
internal struct Particle
{
    public Emitter Emitter;
    public Vector3 Position, Speed;
    public float Age, Life, Size, Angle;

    /// <summary>The pose of a solid piece; null for a sprite.</summary>
    public Puppet? Puppet;

    public readonly float Share => Age / Life;

    /// <summary>How far it is from its first size and colour to the last. What lasts breathes between them, once in its life.</summary>
    public readonly float Growth => Emitter.Lasting ? 0.5f - MathF.Cos(Share * MathF.Tau) / 2 : 1 - (1 - Share) * (1 - Share);

    public readonly float SizeNow => float.Lerp(Emitter.Size.From, Emitter.Size.To, Growth) * Size;
}
