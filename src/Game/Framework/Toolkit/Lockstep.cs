/*
 * Runs drivers in fixed steps whose pace is set by numbered messages. Arrivals wait in queues
 * until the next physics step moves them into the pending list; then steps run for as long as
 * AllowedSpan leaves room and HeadIsInTurn agrees. Init must come first, since a step length of 0
 * keeps the drivers still. A gap in the numbers halts local time until the missing message stands
 * at the head.
 */
namespace Sixways.Game.Framework.Quil;

/// <summary>Steps its drivers at the physics rate, faster or slower so as to follow the logic frames that arrive from outside.</summary>
public abstract class Lockstep : Component
{
    public float frameSpeedScaleRate = 100, frameSpeedScaleSmoothRate = 5;

    private readonly LinkedList<BaseStepMessage> pending = [];
    private readonly Queue<BaseStepMessage> added = [], resent = [];
    private readonly List<IStepDriver> drivers = [];
    private readonly HashSet<int> reportedMissing = [];
    private readonly System.Diagnostics.Stopwatch sinceLastArrival = new();
    private float localTime, freeTime, stepLength;
    private int frameMilliseconds;

    public event QuilUtility.VoidDelegate<int>? onMissingLogicFrame;

    /// <summary>Steps without waiting for any frame.</summary>
    public bool isFreeUpdate { get; set; }

    public int currentFrame { get; private set; }

    public int currentNetDelayMilliseconds { get; private set; }

    public BaseStepMessage? newestMessage => pending.Last?.Value;

    private float FrameLength => frameMilliseconds / 1000f;

    /// <summary>
    /// Frame -1 makes 0 the first number expected. The drivers are added to those already there.
    /// </summary>
    public void Init(int logicFrameSpaceMilliseconds, params IStepDriver[] objects)
    {
        (frameMilliseconds, stepLength, localTime, currentFrame) = (logicFrameSpaceMilliseconds, Clock.PhysicsStep, 0, -1);
        drivers.AddRange(objects);
    }

    public void AddObject(IStepDriver obj) => drivers.Add(obj);

    public bool RemoveObject(IStepDriver obj) => drivers.Remove(obj);

    public void ClearObject() => drivers.Clear();

    public void AddLogicFrame(BaseStepMessage message)
    {
        // Lateness is the gap between arrivals beyond one frame: 140 ms with frames of 100 ms
        // gives 40. The first arrival finds the watch at zero and counts as punctual.
        currentNetDelayMilliseconds = (int)Math.Max(0, sinceLastArrival.ElapsedMilliseconds - frameMilliseconds);
        sinceLastArrival.Restart();
        added.Enqueue(message);
    }

    /// <summary>Takes a frame that was sent again; it runs before all that waits.</summary>
    public void FixLogicFrame(BaseStepMessage message) => resent.Enqueue(message);

    protected abstract void OnMissingLogicFrame(int missingFrameIndex);

    protected virtual void OnFixedUpdate()
    {
    }

    protected override void OnPhysicsStep()
    {
        OnFixedUpdate();
        if (stepLength == 0)
            return;
        if (isFreeUpdate)
        {
            // What is left over, possibly below zero, carries into the next tick, so the average
            // rate holds even if the physics step no longer equals the step length. Local time and
            // waiting messages stay untouched.
            for (freeTime += Clock.PhysicsStep; freeTime > 0; freeTime -= stepLength)
                StepDrivers(null);
            return;
        }

        while (added.TryDequeue(out var message))
            pending.AddLast(message);
        while (resent.TryDequeue(out var message))
            pending.AddFirst(message);
        var limit = localTime + AllowedSpan();
        while (localTime + stepLength < limit && HeadIsInTurn())
            Step();
    }

    private void Step()
    {
        localTime += stepLength;
        // A message falls due once local time reaches its number times the frame length; with 100
        // ms frames, number 2 waits for 0.2 s. Steps before that run without an operation.
        var due = pending.First?.Value is { } head && localTime >= FrameLength * head.frame ? head : null;
        StepDrivers(due);
        if (due is null)
            return;
        pending.RemoveFirst();
        currentFrame = due.frame;
    }

    private void StepDrivers(BaseStepMessage? due)
    {
        // An index rather than an enumerator lets a driver add another during its step; the new
        // one is still stepped in this pass.
        for (var place = 0; place < drivers.Count; place++)
        {
            var driver = drivers[place];
            if (due is not null)
                driver.DoOperation(due);
            driver.StepUpdate(stepLength);
        }
    }

    /// <summary>
    /// False ends the stepping for this tick. An empty list does not hold it up.
    /// </summary>
    private bool HeadIsInTurn()
    {
        var expected = currentFrame + 1;
        if (pending.First?.Value is not { } head)
            return true;
        if (head.frame == expected)
        {
            reportedMissing.Remove(expected);
            return true;
        }
        if (head.frame < expected)
        {
            Log.Warn("Local frame faster than logic frame.");
            // A number already played is discarded, and the message behind it is looked at in the
            // next tick.
            pending.RemoveFirst();
        }
        else if (reportedMissing.Add(expected))
        {
            // Reported once for each gap, although the check repeats every tick while local time
            // stands still.
            OnMissingLogicFrame(expected);
            onMissingLogicFrame?.Invoke(expected);
        }
        return false;
    }

    /// <summary>How far local time may run in this tick. It keeps behind the newest frame's end by the lateness of arrivals.</summary>
    private float AllowedSpan()
    {
        var next = localTime + stepLength;
        var end = FrameLength * ((newestMessage?.frame ?? currentFrame) + 1);
        if (next >= end)
            return 0;
        // With frames of 100 ms and the newest ending at 0.5 s, a delay of 30 ms aims at 0.47 s,
        // and one of 250 ms at 0.4 s, the earliest allowed.
        var target = Math.Max(end - FrameLength, end - currentNetDelayMilliseconds / 1000f);
        if (pending.Count == 0 || next == target)
            return stepLength;
        if (next > target)
            return currentNetDelayMilliseconds == 0 ? 0 : Math.Max(0, (next - end) / (target - end) * stepLength);
        var lag = target - next;
        // The square governs small lags and the linear term large ones, crossing at 0.05 s with
        // the default rates. A lag of 0.3 s and steps of 0.02 s give a span of 0.05 s, enough for
        // two steps.
        return Math.Min(target - localTime, stepLength * (1 + Math.Min(frameSpeedScaleRate * lag * lag, frameSpeedScaleSmoothRate * lag)));
    }
}
