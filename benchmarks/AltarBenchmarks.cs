using System.Diagnostics;

namespace Sixways.Benchmarks;

/// <summary>Ten calls at the altar: whether every frame of the show comes in time, and how soon a skip has laid out all of it.</summary>
internal static class AltarBenchmarks
{
    private const float Frame = 1 / 60f;
    private const int MostFrames = 60 * 60;

    private static bool IsOver => Interface.Find("sureBtn") is { ActiveInTree: true };

    [Benchmark]
    private static void TenCalls()
    {
        using var game = PlayedGame.InTown(advanced: true, "seed 9");
        var opening = Once(() => GotoFucManager.Instance.GotoFunctionOfId(WndType.SummonAltar)) + Once(() => game.App.Step());
        Report("the altar, its first frame", opening, "ms", 50);
        game.Settle();

        var frames = new List<double>();
        game.Player.Click("heroAltar/reelTenCallBtn");
        while (!IsOver && frames.Count < MostFrames)
        {
            frames.Add(Once(() => game.App.Step(1, Frame)));
            // Pictures are read beside the game, which must not run ahead of them.
            Thread.Sleep(TimeSpan.FromSeconds(Math.Max(0, Frame - frames[^1] / 1000)));
            if (Interface.Find("closeTipLab") is { ActiveInTree: true })
                game.Player.Click("CallAltarRewardPanel/stage");
        }
        Report("the usual frame, from the press to the last card", Median(frames), "ms", 16.6);
        Report("the longest", frames.Max(), "ms", 50);

        // At first the button takes no press, because it comes up under one that only meant to go on.
        game.App.Step(30, Frame);
        var watch = Stopwatch.StartNew();
        game.Player.Click("callBtn");
        game.App.Until(() => Interface.Find("skipBtn") is { ActiveInTree: true }, 10);
        game.Player.Click("skipBtn");
        while (!IsOver)
            game.App.Step(1, Frame);
        Report("ten calls, skipped, from the press to the last card", watch.Elapsed.TotalSeconds, "s", 2);
    }
}
