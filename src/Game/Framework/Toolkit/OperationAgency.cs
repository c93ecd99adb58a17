/*
 * Defers calls through three thread-safe queues, each emptied by its own engine callback. The Add
 * methods wrap a callback and its arguments in an operation cache and enqueue it, which may happen
 * on any thread; the callback itself runs on the thread that drives the component. PoolManager
 * relies on this to bring its timer's work into the frame. Calls in one queue run in the order
 * they were added, but there is no order between queues.
 */
using System.Collections.Concurrent;
using static Sixways.Game.Framework.Quil.QuilUtility;

namespace Sixways.Game.Framework.Quil;

/// <summary>Takes calls from any thread and runs them at the next frame, physics step or late frame.</summary>
public sealed class OperationAgency : Component
{
    public bool dontDestroyOnLoad;

    private readonly ConcurrentQueue<BaseOperationCache> atFrame = [], atPhysicsStep = [], atLateFrame = [];

    /// <summary>
    /// The static reference would otherwise outlive the run and point to a component of the
    /// previous one.
    /// </summary>
    static OperationAgency() => RunState.OnReset(() => instance = null);

    public static OperationAgency? instance { get; set; }

    public void AddUpdateAgency(BaseOperationCache operation) => atFrame.Enqueue(operation);

    /// <summary>
    /// The arguments are stored now and not read again at run time, so a later change to the
    /// caller's variable has no effect.
    /// </summary>
    public void AddUpdateAgency(VoidDelegate callBack, VoidDelegate? onComplete = null) =>
        AddUpdateAgency(new OperationCache(callBack, onComplete));

    public void AddUpdateAgency<T1>(VoidDelegate<T1> callBack, T1 p1, VoidDelegate? onComplete = null) =>
        AddUpdateAgency(new OperationCache<T1>(callBack, p1, onComplete));

    public void AddUpdateAgency<T1, T2>(VoidDelegate<T1, T2> callBack, T1 p1, T2 p2, VoidDelegate? onComplete = null) =>
        AddUpdateAgency(new OperationCache<T1, T2>(callBack, p1, p2, onComplete));

    public void AddUpdateAgency<T1, T2, T3>(
        VoidDelegate<T1, T2, T3> callBack, T1 p1, T2 p2, T3 p3, VoidDelegate? onComplete = null) =>
        AddUpdateAgency(new OperationCache<T1, T2, T3>(callBack, p1, p2, p3, onComplete));

    public void AddFixedUpdateAgency(BaseOperationCache operation) => atPhysicsStep.Enqueue(operation);

    public void AddFixedUpdateAgency(VoidDelegate callBack, VoidDelegate? onComplete = null) =>
        AddFixedUpdateAgency(new OperationCache(callBack, onComplete));

    public void AddFixedUpdateAgency<T1>(VoidDelegate<T1> callBack, T1 p1, VoidDelegate? onComplete = null) =>
        AddFixedUpdateAgency(new OperationCache<T1>(callBack, p1, onComplete));

    public void AddFixedUpdateAgency<T1, T2>(VoidDelegate<T1, T2> callBack, T1 p1, T2 p2, VoidDelegate? onComplete = null) =>
        AddFixedUpdateAgency(new OperationCache<T1, T2>(callBack, p1, p2, onComplete));

    public void AddFixedUpdateAgency<T1, T2, T3>(
        VoidDelegate<T1, T2, T3> callBack, T1 p1, T2 p2, T3 p3, VoidDelegate? onComplete = null) =>
        AddFixedUpdateAgency(new OperationCache<T1, T2, T3>(callBack, p1, p2, p3, onComplete));

    public void AddLateUpdateAgency(BaseOperationCache operation) => atLateFrame.Enqueue(operation);

    public void AddLateUpdateAgency<T1>(VoidDelegate<T1> callBack, T1 p1, VoidDelegate? onComplete = null) =>
        AddLateUpdateAgency(new OperationCache<T1>(callBack, p1, onComplete));

    public void AddLateUpdateAgency<T1, T2>(VoidDelegate<T1, T2> callBack, T1 p1, T2 p2, VoidDelegate? onComplete = null) =>
        AddLateUpdateAgency(new OperationCache<T1, T2>(callBack, p1, p2, onComplete));

    public void AddLateUpdateAgency<T1, T2, T3>(
        VoidDelegate<T1, T2, T3> callBack, T1 p1, T2 p2, T3 p3, VoidDelegate? onComplete = null) =>
        AddLateUpdateAgency(new OperationCache<T1, T2, T3>(callBack, p1, p2, p3, onComplete));

    /// <summary>
    /// Waiting operations are dropped without being run, and their completion callbacks are not
    /// called either.
    /// </summary>
    public void Clear()
    {
        atFrame.Clear();
        atPhysicsStep.Clear();
        atLateFrame.Clear();
    }

    protected override void OnCreated()
    {
        // The latest component created takes over as the instance. The queues belong to each
        // component, so work waiting in an earlier one stays there.
        instance = this;
        if (dontDestroyOnLoad)
            Object.SurvivesScenes = true;
    }

    protected override void OnFrame() => Drain(atFrame);

    protected override void OnPhysicsStep() => Drain(atPhysicsStep);

    protected override void OnLateFrame() => Drain(atLateFrame);

    private static void Drain(ConcurrentQueue<BaseOperationCache> queue)
    {
        // Work added during a drain still runs in that drain: if A adds C while B waits, the order
        // is A, B, C. An operation leaves the queue before it runs, so one that throws is not
        // retried, and those behind it wait for the next drain.
        while (queue.TryDequeue(out var operation))
            operation.Run();
    }
}
