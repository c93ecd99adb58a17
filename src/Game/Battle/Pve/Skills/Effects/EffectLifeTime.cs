namespace Sixways.Game.Battle;

/// <summary>Gives its effect back to the pool after a time of the battle. It counts for one use: the next user arms it again.</summary>
public sealed class EffectLifeTime : Component
{
    private float lifeTime = 3, startTime;
    private bool armed = true;

    public void Init(float time) => (lifeTime, startTime, armed) = (time, 0, true);

    public void Disarm() => armed = false;

    /// <summary>Ends the count early. An effect that is not being timed belongs to somebody else, and stays.</summary>
    public void ReclaimObject()
    {
        if (!armed)
            return;
        Disarm();
        CalculateManager.ReclaimEffect(Object);
    }

    protected override void OnFrame()
    {
        if (armed && (startTime += Clock.Step) >= lifeTime)
            ReclaimObject();
    }

    protected override void OnDeactivated()
    {
        // An effect that only hides with its bearer goes on counting afterwards.
        if (!Object.Active)
            Disarm();
    }
}
