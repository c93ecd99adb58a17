using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>The local server over a real socket, one command after the other, for a grown account.</summary>
internal static class Server
{
    private const int Batch = 2000;

    [Benchmark]
    private static void Commands()
    {
        using var server = new TestServer(options => options with { StartAdvanced = true });
        var bot = server.NewPlayer();
        Report("2,000 commands that change the bag", Milliseconds(() => Repeat(() => bot.Console("give 10001 1")), runs: 5), "ms", 1000);
        Report("2,000 heartbeats", Milliseconds(() => Repeat(() => bot.Do(NetProtocol.HEART)), runs: 5), "ms", 1000);
        Report("the login data", Milliseconds(() => bot.Reload()), "ms");
    }

    /// <summary>
    /// Nobody waits for what happened while he was away: not for sixty people who grow day by day, nor for the fights of those whom nobody
    /// watches.
    /// </summary>
    [Benchmark]
    private static void Absences()
    {
        foreach (var (days, times) in new[] { (1, 20), (60, 3), (365, 3) })
        {
            var calendar = new LoginBenchmarks.Calendar();
            using var server = new TestServer(options => options with { Time = calendar, StartAdvanced = true });
            server.NewPlayer().Dispose();
            var waits = Enumerable.Range(0, times).Select(_ => Measure.Once(() =>
            {
                calendar.Days += days;
                server.Running.Read(player => player.Now);
            }));
            Report($"the world after {days} days away", Median(waits), "ms", days == 1 ? 150 : 1000);
        }
    }

    [Benchmark]
    private static void Tables()
    {
        var folder = Path.GetDirectoryName(PackagedTables.Shipped.PathOf(nameof(GameConfigHero)))!;
        var roots = PackagedTables.Shipped.Names.Select(name => typeof(GameConfigHero).Assembly.GetType(name)).OfType<Type>();
        var loads = roots.Select(root => typeof(TableSource).GetMethod(nameof(TableSource.Load))!.MakeGenericMethod(root)).ToList();
        Report("all tables", Milliseconds(() => loads.ForEach(load => load.Invoke(new PackagedTables(folder), [null]))), "ms", 400);
        Report("the settings", Milliseconds(() => _ = new PackagedTables(folder).Settings), "ms", 30);
    }

    private static void Repeat(Action command)
    {
        for (var count = 0; count < Batch; count++)
            command();
    }
}
