namespace Sixways.Game.Net;

/// <summary>What an executor holds in its queue.</summary>
public interface IWorkItem
{
    void Execute();

    void Cancel(string reason);
}

/// <summary>The work failed or was cancelled; the inner exception says how.</summary>
public sealed class ExecutionException(Exception delayedException) : Exception(delayedException.Message, delayedException);

/// <summary>A piece of work and, once another thread has done it, its outcome.</summary>
public sealed class Future<T>(Func<T> callable, Action? done) : IWorkItem
{
    private readonly TaskCompletionSource<T> outcome = new();

    public bool IsDone => outcome.Task.IsCompleted;

    /// <summary>Waits for the outcome, so a frame asks <see cref="IsDone"/> first. Throws <see cref="ExecutionException"/>.</summary>
    public T GetResult() => outcome.Task.GetAwaiter().GetResult();

    void IWorkItem.Execute()
    {
        try
        {
            outcome.SetResult(callable());
        }
        catch (Exception failure)
        {
            outcome.SetException(new ExecutionException(failure));
        }
        done?.Invoke();
    }

    void IWorkItem.Cancel(string reason) =>
        outcome.SetException(new ExecutionException(new OperationCanceledException($"Task was cancelled due to: {reason}")));
}
