namespace Sixways.Game.Framework;

/// <summary>The callback of a seconds timer, with its arguments and the seconds that it has waited.</summary>
public delegate void FixedCall(object[] param, float time);

public delegate void FixedCallNull();

/// <summary>One seconds timer. It fires at most once a pass; the rest of a long frame counts towards the next firing.</summary>
internal sealed class FixedInfo : TimerRecord<FixedInfo>
{
    private float elapsed, delay, interval;
    private bool hasFired, isOnce;

    public void Start(float startTime, float time, bool once) =>
        (elapsed, delay, interval, hasFired, isOnce) = (0, startTime, time, false, once);

    /// <summary>Starts afresh, except that a running timer that only gets another interval does not wait its delay again.</summary>
    public void Rearm(float startTime, float time, bool once)
    {
        var keepsRunning = hasFired && !IsRemove && delay == startTime && isOnce == once && interval != time;
        Start(startTime, time, once);
        hasFired = keepsRunning;
        IsRemove = false;
    }

    /// <summary>Arguments count by identity: equal numbers in different boxes make different timers.</summary>
    public bool Matches(SceneObject? target, Delegate? callback, object[]? param) =>
        Target == target
        && Equals(Callback, callback)
        && (Callback is FixedCallNull || Param.AsSpan().SequenceEqual(param, ReferenceEqualityComparer.Instance));

    public override void Advance(float deltaTime)
    {
        var waited = elapsed += deltaTime;
        var due = hasFired ? interval : delay;
        if (waited < due)
            return;

        // All is settled before the call, which may add this timer again.
        elapsed -= due;
        hasFired = true;
        IsRemove = isOnce;
        (Callback as FixedCallNull)?.Invoke();
        (Callback as FixedCall)?.Invoke(Param, waited);
    }
}
