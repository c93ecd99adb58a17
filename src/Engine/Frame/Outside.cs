namespace Sixways.Engine;

/// <summary>Tells a driven application that it waits for other threads, so that its time doesn't run ahead of them.</summary>
public static class Outside
{
    private static readonly PerApplication<List<Func<bool>>> Watched = new(() => []);
    private static readonly AutoResetEvent Arrival = new(false);
    private static int atWork;

    /// <summary>True while an answer from another thread is awaited.</summary>
    public static bool Busy => Volatile.Read(ref atWork) > 0 || Watched.Value.Exists(busy => busy());

    /// <summary>Adds a test for <see cref="Busy"/>, for as long as this application runs.</summary>
    public static void Watch(Func<bool> busy) => Watched.Value.Add(busy);

    /// <summary>Lets another thread do something that is awaited until it ends.</summary>
    internal static Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <inheritdoc cref="Run(Action)"/>
    internal static Task<T> Run<T>(Func<T> work)
    {
        Interlocked.Increment(ref atWork);
        return Task.Run(() =>
        {
            try
            {
                return work();
            }
            finally
            {
                Interlocked.Decrement(ref atWork);
                Arrived();
            }
        });
    }

    internal static void Arrived() => Arrival.Set();

    internal static void AwaitArrival(int milliseconds) => Arrival.WaitOne(milliseconds);
}
