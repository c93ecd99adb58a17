using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>An evening of play must not leave anything behind.</summary>
internal static class MemoryBenchmarks
{
    private const int Rounds = 20, RoundsToSettle = 6, GenerationsOfSmallObjects = 3;
    private const double Megabyte = 1e6;

    private static readonly int[] Battles = [110101, 110102, 110201];
    private static readonly WndType[] Screens = [WndType.HeroList, WndType.Hero, WndType.Knapsack, WndType.Smithy, WndType.Suzerain];

    /// <summary>Only a frame of each screen and a few of each battle are drawn: enough to hand their things to the graphics card.</summary>
    [Benchmark]
    private static void TwentyBattlesAndScreens()
    {
        using var game = PlayedGame.InTown(advanced: true, "pass 1 3");
        game.App.DrawsOnlyCaptures = true;
        var settled = Memory();
        for (var round = 1; round <= Rounds; round++)
        {
            Play(game, Battles[round % Battles.Length]);
            if (round == RoundsToSettle)
                settled = Memory();
        }
        var (small, all) = Memory();
        Report($"objects gained after round {RoundsToSettle}", small - settled.Small, "MB", 5);
        Report("the same with pictures and the graphics driver", all - settled.All, "MB", 100);
        Report("memory of game and server at the end", all, "MB");
    }

    private static void Play(TestGame game, int wave)
    {
        game.Console($"give {KnapsackType.Power} 10");
        var battle = new BattleDriver(game).Enter(wave).Fill().Start().Automatic();
        game.App.Step(100, 0.05f);
        Draw(game.App);
        battle.Finish();
        Draw(game.App);
        battle.Leave();
        game.AwaitScene();
        foreach (var screen in Screens)
        {
            game.CloseDownTo<MainCtrl>();
            GotoFucManager.Instance.GotoFunctionOfId(screen);
            game.Settle();
            Draw(game.App);
        }
        game.CloseDownTo<MainCtrl>();
    }

    private static void Draw(Application app)
    {
        app.DrawsOnlyCaptures = false;
        app.Step();
        app.DrawsOnlyCaptures = true;
    }

    /// <summary>
    /// Large objects are pictures on their way to the card. One round holds up to 20 MB more of them than the next, so only the second
    /// number counts them.
    /// </summary>
    private static (double Small, double All) Memory()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: true);
        var small = GC.GetGCMemoryInfo(GCKind.FullBlocking).GenerationInfo[..GenerationsOfSmallObjects];
        var bytes = 0L;
        foreach (var generation in small)
            bytes += generation.SizeAfterBytes - generation.FragmentationAfterBytes;
        return (bytes / Megabyte, Environment.WorkingSet / Megabyte);
    }
}
