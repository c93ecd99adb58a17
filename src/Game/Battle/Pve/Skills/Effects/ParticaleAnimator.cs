namespace Sixways.Game.Battle;

/// <summary>Lets an effect play while the battle's time stands still, and gives it back after a span of real time.</summary>
public sealed class ParticaleAnimator : Component
{
    /// <summary>The life time of an effect that never ends by itself.</summary>
    public const float Endless = 99;

    private float effectEndTime = 3;
    private double lastTime = Clock.Real;

    public void Init(float endTime) => (effectEndTime, lastTime) = (endTime, Clock.Real);

    public void ReclaimObject()
    {
        Stop();
        CalculateManager.ReclaimEffect(Object);
    }

    /// <summary>Leaves the effect where it is, on the battle's time again.</summary>
    public void Stop()
    {
        Follow(null);
        Destroy();
    }

    protected override void OnCreated() => Follow(TimeKind.Real);

    protected override void OnFrame()
    {
        if (effectEndTime != Endless && Clock.Real - lastTime >= effectEndTime)
            ReclaimObject();
    }

    private void Follow(TimeKind? time)
    {
        foreach (var particles in Object.All<Particles>(hidden: true))
            particles.Time = time;
        foreach (var animator in Object.All<Animator>(hidden: true))
            animator.Time = time;
    }
}
