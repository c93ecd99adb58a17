namespace Sixways.Game.Net;

/// <summary>Runs work, and hands out a future for its outcome.</summary>
public interface IExecutor
{
    /// <summary>Fails after a shutdown. <paramref name="done"/> runs once the outcome stands, unless the work was cancelled.</summary>
    Future<T> Submit<T>(Func<T> callable, Action? done = null);

    void Shutdown();

    bool IsShutdown();

    int GetQueueSize();

    internal static InvalidOperationException Refusal() => new("May not submit tasks after shutting down executor.");
}
