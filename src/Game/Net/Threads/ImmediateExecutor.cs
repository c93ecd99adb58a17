/*
 * Work and its done callback both run inside Submit, so the returned future is already complete,
 * and a failure of the work surfaces only from its GetResult.
 */
namespace Sixways.Game.Net;

/// <summary>Runs work at once, on the caller's thread.</summary>
public sealed class ImmediateExecutor : IExecutor
{
    private bool shutdown;

    public Future<T> Submit<T>(Func<T> callable, Action? done = null)
    {
        if (shutdown)
            throw IExecutor.Refusal();
        var future = new Future<T>(callable, done);
        ((IWorkItem)future).Execute();
        return future;
    }

    public void Shutdown() => shutdown = true;

    public bool IsShutdown() => shutdown;

    public int GetQueueSize() => 0;
}
