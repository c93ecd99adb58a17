namespace Sixways.Benchmarks;

/// <summary>Ten calls at the altar: whether every frame of the show comes in time.</summary>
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
    }
}
