namespace Sixways.Game.Net;

/// <summary>Carries the blocking short requests, one after the other.</summary>
[RunsIn(Stage.HandOff)]
public sealed class ExecutionManager : RequestExecutor;

/// <summary>Carries the short requests that block nothing, so that a slow one never holds up a blocking one.</summary>
[RunsIn(Stage.HandOff)]
public sealed class AsyncExecutionManager : RequestExecutor;

/// <summary>Runs exchanges on a worker thread, and settles each on the main thread: with its response, or none when it failed.</summary>
public abstract class RequestExecutor : Component
{
    private const int TaskCountWarningThreshold = 100;

    private readonly List<ManagedTask> managedTasks = [];
    private readonly Inbox<NetCallable> finished = new();
    private IExecutor? executor;

    private IExecutor Executor => executor ??= new SingleThreadExecutor(ShutdownMode.CancelQueuedTasks);

    public bool HasTask() => managedTasks.Count > 0;

    /// <summary>Takes its turn among the others, but nobody is called back.</summary>
    public Future<NetResponse> SubmitAndForget(NetCallable task) => Executor.Submit(task.Call);

    /// <summary>The tasks run on, but none is settled.</summary>
    public void ClearAllTasks() => managedTasks.Clear();

    public void SubmitAndManage(NetCallable task, Action<NetResponse?> settle)
    {
        if (managedTasks.Count >= TaskCountWarningThreshold)
            WQDebug.LogWarning($"{GetType().Name} on {Object.Name} currently has {managedTasks.Count} work tasks in queue.");
        managedTasks.Add(new ManagedTask(task, Executor.Submit(task.Call, () => finished.Put(task)), settle));
    }

    /// <summary>Settles all tasks at once, the unfinished ones as failed. What is submitted next gets a fresh worker.</summary>
    public void Clear()
    {
        executor?.Shutdown();
        executor = null;
        var open = managedTasks.ToArray();
        managedTasks.Clear();
        foreach (var task in open)
            Settle(task);
    }

    protected override void OnCreated() => Outside.Watch(HasTask);

    protected override void OnFrame()
    {
        while (finished.Take(out var callable))
        {
            // One worker finishes in order; what else comes in was settled by Clear.
            if (managedTasks is not [var task, ..] || task.Callable != callable)
                continue;
            managedTasks.RemoveAt(0);
            Settle(task);
        }
    }

    protected override void OnDestroyed() => executor?.Shutdown();

    private static void Settle(ManagedTask task)
    {
        try
        {
            task.Settle(ResponseOf(task.Future));
        }
        catch (Exception failure)
        {
            Log.Error($"[ManagedTask] Exception: {failure}");
        }
    }

    private static NetResponse? ResponseOf(Future<NetResponse> future)
    {
        try
        {
            return future.IsDone ? future.GetResult() : null;
        }
        catch (ExecutionException failure)
        {
            WQDebug.LogCR($"[ManagedTask] ExecutionException: {failure.Message}");
            return null;
        }
    }

    private sealed record ManagedTask(NetCallable Callable, Future<NetResponse> Future, Action<NetResponse?> Settle);
}
