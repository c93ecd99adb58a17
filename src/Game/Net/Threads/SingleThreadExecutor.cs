using System.Collections.Concurrent;

namespace Sixways.Game.Net;

/// <summary>What becomes of the work that still waits when its executor is shut down.</summary>
public enum ShutdownMode
{
    FinishAll,
    CancelQueuedTasks,
}

/// <summary>Runs work on a thread of its own, one piece at a time and in the order of submission.</summary>
public sealed class SingleThreadExecutor : IExecutor
{
    private readonly BlockingCollection<IWorkItem> taskQueue = [];
    private readonly ShutdownMode shutdownMode;
    private readonly Thread workerThread;

    public SingleThreadExecutor(ShutdownMode mode = ShutdownMode.FinishAll)
    {
        shutdownMode = mode;
        workerThread = new Thread(RunWorker) { IsBackground = true, Name = "Executor" };
        workerThread.Start();
    }

    public Future<bool> Submit(Action work) => Submit(() =>
    {
        work();
        return true;
    });

    public Future<T> Submit<T>(Func<T> callable, Action? done = null)
    {
        if (taskQueue.IsAddingCompleted)
            throw IExecutor.Refusal();
        var future = new Future<T>(callable, done);
        taskQueue.Add(future);
        return future;
    }

    /// <summary>Returns at once; the piece that is running is finished in any case.</summary>
    public void Shutdown() => taskQueue.CompleteAdding();

    /// <summary>True only when the worker has ended.</summary>
    public bool IsShutdown() => !workerThread.IsAlive;

    public int GetQueueSize() => taskQueue.Count;

    private void RunWorker()
    {
        foreach (var item in taskQueue.GetConsumingEnumerable())
        {
            if (taskQueue.IsAddingCompleted && shutdownMode == ShutdownMode.CancelQueuedTasks)
                item.Cancel("Shutdown");
            else
                item.Execute();
        }
    }
}
