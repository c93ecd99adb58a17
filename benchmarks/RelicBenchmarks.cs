/*
 * Measures how long crowded pages take to refresh, in a game without a window of pictures. Both
 * benchmarks first fill the account by console commands, then open a panel and turn its TabRail,
 * timing each change together with one step of the application.
 */
using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>The workbench when artifacts lie about by the hundred, and pages full of stars; before drawing.</summary>
internal static class RelicBenchmarks
{
    private const int Kinds = 24, OfEachKind = 25;

    [Benchmark]
    private static void TheWorkbench()
    {
        // Gives 25 each of the kinds 40001 to 40024, 600 artifacts in all.
        using var game = new TestGame().Enter(
            advanced: true, [.. Enumerable.Range(40001, Kinds).Select(kind => $"give {kind} {OfEachKind}")]);
        var artifacts = ArtifactManager.Instance.GetArtifactList();
        var bench = ArtifactPanelCtr.Create(artifacts.Find(artifact => artifact.isExclusive)!, isForge: true);
        var tabs = bench.Object.Below<TabRail>()!;
        var all = 0d;
        for (var page = 0; page <= ArtifactPages.Stars; page++)
        {
            tabs.Open(page);
            game.Settle();
            // Adds up the medians of the pages, so the limit holds for all of them together, not
            // for each.
            all += Milliseconds(Refresh);
        }
        Report($"refreshing all nine pages with {artifacts.Count} artifacts", all, "ms", 16.6);

        void Refresh()
        {
            bench.Redraw();
            game.App.Step();
        }
    }

    [Benchmark]
    private static void StarPages()
    {
        using var game = new TestGame().Enter(advanced: true, "level 60", "give 10074 3000", "give 10073 9000");
        var tabs = StarAtlasCtrl.Create().Object.Below<TabRail>()!;
        var page = 0;
        Report("turning to another page of stars", Milliseconds(Turn), "ms", 16.6);

        void Turn()
        {
            // The page is kept between runs and wraps at the end, so with three tabs the order is
            // 1, 2, 0, 1.
            tabs.Open(page = ++page % tabs.Tabs.Count);
            game.App.Step();
        }
    }
}
