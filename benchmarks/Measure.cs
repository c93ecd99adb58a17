using System.Diagnostics;

namespace Sixways.Benchmarks;

/// <summary>Marks a static method that measures something and reports it.</summary>
[AttributeUsage(AttributeTargets.Method)]
public sealed class BenchmarkAttribute : Attribute;

/// <summary>Takes times and holds them against their limits.</summary>
public static class Measure
{
    public const string Indent = "  ", Kept = "ok", Missed = "MISSED";

    private const int WarmUpRuns = 5;

    /// <summary>For what is only slow the first time.</summary>
    public static double Once(Action work)
    {
        var start = Stopwatch.GetTimestamp();
        work();
        return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
    }

    public static double Median(IEnumerable<double> times)
    {
        var sorted = times.Order().ToList();
        return sorted[sorted.Count / 2];
    }

    /// <summary>The median of several runs, which other work on the machine moves least.</summary>
    public static double Milliseconds(Action work, int runs = 60) =>
        Median(Enumerable.Range(0, WarmUpRuns + runs).Select(_ => Once(work)).ToList().Skip(WarmUpRuns));

    public static void Report(string what, double value, string unit, double? limit = null) =>
        Console.WriteLine(Row(what, $"{value:0.##}", unit, $"{limit}", limit == null ? "" : value > limit ? Missed : Kept));

    public static string Row(string what, string value, string unit, string limit, string verdict) =>
        $"{Indent}{what,-60}{value,9} {unit,-6}{limit,6}  {verdict}".TrimEnd();
}
