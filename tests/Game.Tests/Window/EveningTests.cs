using System.Diagnostics;
using System.Reflection;

namespace Sixways.Game.Tests.Window;

/// <summary>
/// The program itself, as <c>./play</c> starts it, and somebody who plays it from outside. EVENING=240 lets him play for so many minutes.
/// </summary>
public sealed class EveningTests
{
    private const double UsualMinutes = .4, Megabyte = 1e6;

    /// <summary>
    /// By then he has seen most places, and the pictures that are kept have filled their room. From then on the memory of the second half
    /// is compared with that of the first.
    /// </summary>
    private const int MinutesToSettle = 30;

    private const double MostGrowth = 100;

    private readonly List<double> memory = [];

    /// <summary>Where he writes down what he does, and what each minute was like.</summary>
    public static string Folder => Directory.CreateDirectory(Path.Combine(ProjectTables.Root!, "out", "evening")).FullName;

    [Fact]
    public void WhoeverSitsBeforeTheWindowFindsItAlive()
    {
        var minutes = double.TryParse(Environment.GetEnvironmentVariable("EVENING"), out var asked) ? asked : UsualMinutes;
        var saves = Directory.CreateTempSubdirectory("sixways-evening-").FullName;
        Exception? complaint = null;
        var player = new Thread(() =>
        {
            try
            {
                Play(TimeSpan.FromMinutes(minutes));
            }
            catch (Exception fault)
            {
                complaint = fault;
                Application.Quit();
            }
        });
        player.Start();
        Assembly.Load("Sixways.Play").EntryPoint!.Invoke(null, [new[] { "--data", saves, "--start", "advanced", "--console", "on" }]);
        player.Join();
        Directory.Delete(saves, recursive: true);
        Assert.Null(complaint);
        var settled = memory.Skip(MinutesToSettle).ToList();
        Assert.True(settled.Count < 2 || Middle(settled[(settled.Count / 2)..]) < Middle(settled[..(settled.Count / 2)]) + MostGrowth,
            $"The game takes ever more memory, in megabytes: {string.Join(' ', memory)}");
    }

    private static double Middle(List<double> values) => values.Order().ElementAt(values.Count / 2);

    private void Play(TimeSpan length)
    {
        var watch = Stopwatch.StartNew();
        using var deeds = new StreamWriter(Path.Combine(Folder, "deeds.txt")) { AutoFlush = true };
        using var figures = new StreamWriter(Path.Combine(Folder, "minutes.tsv")) { AutoFlush = true };
        void Tell(string line) => deeds.WriteLine($"{watch.Elapsed:hh\\:mm\\:ss} {line}");
        figures.WriteLine("minute\tframes\tusual ms\t99 % below\tlongest\tmemory MB\tobjects MB");
        using var evening = new Evening(luck: 1, Tell);
        evening.Play(length, () =>
        {
            if (watch.Elapsed.TotalMinutes >= memory.Count + 1)
                SumUp();
        });
        SumUp();

        void SumUp()
        {
            var (times, hitches) = evening.Frames.Take();
            if (times.Count == 0)
                return;
            memory.Add(Math.Round(Environment.WorkingSet / Megabyte));
            hitches.ForEach(Tell);
            times.Sort();
            var (usual, most, objects) = (times[times.Count / 2], times[times.Count * 99 / 100], GC.GetTotalMemory(false) / Megabyte);
            double[] row = [memory.Count, times.Count, usual, most, times[^1], memory[^1], objects];
            figures.WriteLine(string.Join('\t', row.Select(figure => $"{figure:0}")));
        }
    }
}
