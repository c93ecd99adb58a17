/*
 * Shows 21 bosses one after another and measures each alone on an otherwise empty page. For each
 * boss it records the first frame after creation and then the cost of later frames, less the cost
 * of the empty page measured at the start. The medians stand for the usual boss, the maximum for
 * the heaviest.
 */
using System.Diagnostics;

namespace Sixways.Benchmarks;

/// <summary>A boss on his page: how long the first look at one takes, and what it costs to keep him there.</summary>
internal static class BossBenchmarks
{
    private const string Folder = "ModelPrefabs/HeroView";
    private const float PageScale = 134;

    private static readonly int[] Bosses = [.. Enumerable.Range(8031, 6), .. Enumerable.Range(8041, 15)];

    [Benchmark]
    private static void BossesOnShow()
    {
        using var app = Application.Windowed();
        var empty = Milliseconds(() => app.Step(), 100);
        var (firsts, frames) = (new List<double>(), new List<double>());
        foreach (var id in Bosses)
        {
            var boss = Resources.Load<Template>($"{Folder}/{id}")!.Create(Interface.EnsureRoot());
            boss.Transform.LocalScale = new(PageScale);
            // The watch starts after loading and creating, so the figure holds only what the first
            // frame itself has to do.
            var watch = Stopwatch.StartNew();
            app.Step();
            firsts.Add(watch.Elapsed.TotalMilliseconds);
            frames.Add(Milliseconds(() => app.Step(), 20) - empty);
            // The boss is destroyed and a frame passes unmeasured, so that the next one does not
            // share the page with him.
            boss.Destroy();
            app.Step();
        }
        Report("the first frame of a boss", Median(firsts), "ms", 50);
        Report("a frame of the usual boss", Median(frames), "ms", 8);
        Report("a frame of the largest", frames.Max(), "ms");
    }
}
