/*
 * Binds a callback to its arguments behind a Run without parameters, so that calls of different
 * shapes fit in one queue. Run makes the call and then invokes the completion callback, if there
 * is one. The derived classes differ only in how many arguments they hold.
 */
using static Sixways.Game.Framework.Quil.QuilUtility;

namespace Sixways.Game.Framework.Quil;

/// <summary>A call with its arguments, kept for later.</summary>
public abstract class BaseOperationCache(VoidDelegate? onComplete)
{
    public VoidDelegate? onOperationComplete = onComplete;

    public abstract void DoOperation();

    public void Run()
    {
        // An exception here leaves Run at once, so completion is reported only for a call that
        // returned.
        DoOperation();
        onOperationComplete?.Invoke();
    }
}

public sealed class OperationCache(VoidDelegate function, VoidDelegate? onComplete)
    : BaseOperationCache(onComplete)
{
    public override void DoOperation() => function();
}

public sealed class OperationCache<T1>(VoidDelegate<T1> function, T1 p1, VoidDelegate? onComplete)
    : BaseOperationCache(onComplete)
{
    public override void DoOperation() => function(p1);
}

public sealed class OperationCache<T1, T2>(VoidDelegate<T1, T2> function, T1 p1, T2 p2, VoidDelegate? onComplete)
    : BaseOperationCache(onComplete)
{
    public override void DoOperation() => function(p1, p2);
}

public sealed class OperationCache<T1, T2, T3>(VoidDelegate<T1, T2, T3> function, T1 p1, T2 p2, T3 p3, VoidDelegate? onComplete)
    : BaseOperationCache(onComplete)
{
    public override void DoOperation() => function(p1, p2, p3);
}
