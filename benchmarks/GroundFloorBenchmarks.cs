/*
 * Measures the basic services of the game: messages, timers, seeded random numbers, and loading
 * and saving local files. The first two also check that repeated work allocates nothing, through
 * Allocated, with Counter as the cheapest possible receiver so that the service itself makes up
 * the cost.
 */
namespace Sixways.Benchmarks;

/// <summary>What every screen and battle leans on.</summary>
public static class GroundFloorBenchmarks
{
    private const int Listeners = 50, Timers = 500, Rounds = 1000;

    /// <summary>
    /// One array serves every message, so the firing side adds nothing to the allocations counted.
    /// </summary>
    private static readonly object[] Arguments = [1];

    [Benchmark]
    public static void Messages()
    {
        using var app = Application.Headless();
        var holder = SceneObject.Create("listeners");
        for (var listener = 0; listener < Listeners; listener++)
            WQMsgDispatcher.RegisterMsg(SceneEvent.ON_ATTACK_HIT, holder.Add<Counter>().Hear);

        static void Fire() => WQMsgDispatcher.FireMsg(SceneEvent.ON_ATTACK_HIT, Arguments);
        // The time comes in milliseconds, and the factor of 1,000 turns it into microseconds.
        Report($"a message to {Listeners} listeners", Milliseconds(Fire) * 1000, "µs", 20);
        Report($"allocated by {Rounds} messages", Allocated(Fire), "bytes", 0);
    }

    [Benchmark]
    public static void TimerPasses()
    {
        using var app = Application.Headless();
        var holder = SceneObject.Create("timers");
        for (var timer = 0; timer < Timers; timer++)
        {
            var counter = holder.Add<Counter>();
            // The intervals spread the work: fifty timers share each of the ten values from 0 to
            // 0.09, and the frame timers likewise from 0 to 9.
            ClockTimer.AddFixed(holder, counter.Tick, 0, timer % 10 * 0.01f);
            FrameTimer.Add(holder, counter.Tick, timer % 10, -1);
        }
        // The delegate is made once, outside the frame. Passing the method itself in Frame would
        // create a new delegate each time and break the limit of zero bytes.
        FrameCallNull once = holder.Add<Counter>().Tick;

        void Frame()
        {
            // Adds a timer for a single call in each frame, so adding and dropping timers is
            // measured along with running them.
            FrameTimer.Add(holder, once, 1, 1);
            app.Step();
        }
        Report($"a frame with {2 * Timers} timers", Milliseconds(Frame), "ms", 0.2);
        Report($"allocated by {Rounds} frames", Allocated(Frame), "bytes", 0);
    }

    [Benchmark]
    public static void Draws()
    {
        var random = new WQRandom(42);
        // All runs draw from the same generator, which goes on where the last run stopped, so only
        // the first million starts at the seed.
        Report("a million seeded draws", Milliseconds(() => Repeat(1_000_000, () => random.NextInt(100)), runs: 9), "ms", 20);
    }

    [Benchmark]
    public static void LocalFiles()
    {
        using var app = Application.Headless();
        var record = new VeskApplicationEntity { UniqueId = new string('x', 4000) };
        var files = VeskDataManager.GetInstance();
        Report("settings and texts at the start", Milliseconds(GroundFloor.Start, runs: 9), "ms", 50);
        Report("saving a record of 4 KB", Milliseconds(() => files.WriteData("Record", record, VeskDataManager.DATA_LOG_FORMAT)), "ms", 8);
    }

    /// <summary>
    /// The first thousand calls are not counted: they leave room for lists to grow and for whatever
    /// is created once. The result is the total of the second thousand, not a figure for one call.
    /// </summary>
    private static long Allocated(Action work)
    {
        Repeat(Rounds, work);
        var before = GC.GetAllocatedBytesForCurrentThread();
        Repeat(Rounds, work);
        return GC.GetAllocatedBytesForCurrentThread() - before;
    }

    private static void Repeat(int times, Action work)
    {
        for (var time = 0; time < times; time++)
            work();
    }

    /// <summary>
    /// Does as little as a listener or timer can, yet changes a field, so each call has an effect.
    /// </summary>
    private sealed class Counter : Component
    {
        private int calls;

        public void Hear(object[] arguments) => Tick();

        public void Tick() => calls++;
    }
}
