using System.Diagnostics;

namespace Sixways.Benchmarks;

/// <summary>Marks a static method that measures something and reports it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BenchmarkAttribute : Attribute;

/// <summary>Takes times and holds them against their limits.</summary>
public static class Measure
{
    const int WarmUpRuns = 5;

    public static int Missed { get; private set; }

    /// <summary>The median of several runs, which other work on the machine moves least.</summary>
    public static double Milliseconds(Action work, int runs = 60)
    {
        var times = new double[WarmUpRuns + runs];
        for (var run = 0; run < times.Length; run++)
        {
            var start = Stopwatch.GetTimestamp();
            work();
            times[run] = Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }
        return times.Skip(WarmUpRuns).Order().ElementAt(runs / 2);
    }

    public static void Report(string what, double value, string unit, double? limit = null)
    {
        Missed += value > limit ? 1 : 0;
        var verdict = limit == null ? "" : $"{(value > limit ? "MISSES" : "within")} {limit}";
        Console.WriteLine($"  {what,-44}{value,9:0.##} {unit,-6}{verdict}");
    }
}
