/*
 * Times painted persons in a window. Show creates one, steps the application until its portrait is
 * ready and removes it again; the second measurement keeps one person and moves its pose without
 * drawing.
 */
using System.Diagnostics;
using Sixways.Engine.Portraits;

namespace Sixways.Benchmarks;

/// <summary>A painted person: how long the first look at one takes, and what it costs to keep the richest of them alive.</summary>
internal static class PortraitBenchmarks
{
    private const int FirstHero = 7001, Heroes = 36, Richest = 7011;
    private const float FrameSeconds = 1 / 60f;

    [Benchmark]
    private static void LivingPortraits()
    {
        using var app = Application.Windowed();
        // This result is dropped, so that what only the very first portrait costs stays out of the
        // median of the other 35.
        Show(FirstHero, app);
        // The query is lazy; the persons are shown one by one when Median sorts the times.
        var firsts = Enumerable.Range(FirstHero + 1, Heroes - 1).Select(hero => Show(hero, app));
        Report("from asking for a person to its first frame", Median(firsts), "ms", 50);

        var person = Create(Richest);
        var (animator, kind) = (person.Get<Animator>(), Resources.Load<PortraitKind>(person.Below<Portrait>()!.Person)!);
        var pose = new PortraitPose(kind);
        void Move()
        {
            pose.Advance(animator, 0, null, FrameSeconds);
            pose.Corners();
        }
        Report("moving, a frame", Milliseconds(Move, 600), "ms", .3);
    }

    private static double Show(int hero, Application app)
    {
        var watch = Stopwatch.StartNew();
        var person = Create(hero);
        do
            app.Step();
        while (!person.Below<Portrait>()!.IsReady);
        // One more step after IsReady, so that the time includes a frame with the finished
        // portrait. Destroying it comes after the watch has stopped.
        app.Step();
        watch.Stop();
        person.Destroy();
        app.Step();
        return watch.Elapsed.TotalMilliseconds;
    }

    private static SceneObject Create(int hero)
    {
        var person = Resources.Load<Template>($"ModelPrefabs/HeroView/{hero}")!.Create(Interface.EnsureRoot());
        person.Transform.LocalScale = new(174);
        return person;
    }
}
