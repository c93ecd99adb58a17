/*
 * Checks that both executors hand out results and wrapped failures, and that a shutdown either
 * lets queued work finish or cancels it.
 */
namespace Sixways.Game.Tests.Net;

public sealed class ExecutorTests
{
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnExecutorHandsOutResultsAndFailuresUntilItIsShutDown(bool isImmediate)
    {
        IExecutor executor = isImmediate ? new ImmediateExecutor() : new SingleThreadExecutor();
        var failing = executor.Submit<int>(() => throw new TimeoutException());
        var thread = executor.Submit(() => Environment.CurrentManagedThreadId);
        // Comes before the results are read, so by default a shutdown must still complete what was
        // submitted.
        executor.Shutdown();

        Assert.IsType<TimeoutException>(Assert.Throws<ExecutionException>(() => failing.GetResult()).InnerException);
        // The immediate executor works on the caller's own thread, the other one on a thread of
        // its own.
        Assert.Equal(isImmediate, thread.GetResult() == Environment.CurrentManagedThreadId);
        Assert.Throws<InvalidOperationException>(() => executor.Submit(() => 1));
    }

    [Fact]
    public void AShutdownThatCancelsLetsOnlyTheRunningPieceFinish()
    {
        // The first meeting proves that the piece is running before the shutdown; the second keeps
        // it running until IsShutdown has been seen to be false.
        using var inside = new Barrier(2);
        var executor = new SingleThreadExecutor(ShutdownMode.CancelQueuedTasks);
        var running = executor.Submit(() =>
        {
            inside.SignalAndWait();
            inside.SignalAndWait();
        });
        var queued = executor.Submit(() => 1);
        inside.SignalAndWait(TestContext.Current.CancellationToken);
        executor.Shutdown();
        Assert.False(executor.IsShutdown());
        inside.SignalAndWait(TestContext.Current.CancellationToken);

        Assert.True(running.GetResult());
        Assert.Contains("Shutdown", Assert.Throws<ExecutionException>(() => queued.GetResult()).Message);
    }
}
