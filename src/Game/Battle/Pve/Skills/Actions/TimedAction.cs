namespace Sixways.Game.Battle;

/// <summary>An action that strikes at its hit times and ends with its life time.</summary>
public abstract class TimedAction : ActionBase
{
    protected override void Advance(float deltaTime)
    {
        startTime += deltaTime;
        if (TakeDueHit())
            Fire();
        ShakeScreen(startTime);
        if (IsOver)
            SetEnd();
    }

    protected virtual bool IsOver => startTime >= skillLifeTime;

    protected abstract void Fire();
}
