using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>An evening of play must not leave anything behind.</summary>
internal static class MemoryBenchmarks
{
    private const int Rounds = 40, RoundsToSettle = 10, RoundsCompared = 10;
    private const double Megabyte = 1e6;

    private static readonly int[] Battles = [110101, 110102, 110103, 110201, 110202, 110203, 110301, 110302, 110303];
    private static readonly WndType[] Screens = [WndType.HeroList, WndType.Hero, WndType.Knapsack, WndType.Smithy, WndType.Suzerain];

    /// <summary>Only a frame of each screen and a few of each battle are drawn: enough to hand their things to the graphics card.</summary>
    [Benchmark]
    private static void FortyBattlesAndScreens()
    {
        using var game = PlayedGame.InTown(advanced: true, "pass 1 3");
        game.App.DrawsOnlyCaptures = true;
        var memory = new List<(double Managed, double All)>();
        for (var round = 1; round <= Rounds; round++)
        {
            Play(game, Battles[round % Battles.Length]);
            if (round >= RoundsToSettle)
                memory.Add(Memory());
        }
        // Pictures that are just on their way to the card are objects too: one round holds up to 20 MB more of them than the next.
        var (first, last) = (memory.Take(RoundsCompared), memory.TakeLast(RoundsCompared));
        Report($"objects gained after round {RoundsToSettle}", last.Average(round => round.Managed) - first.Average(round => round.Managed), "MB", 5);
        Report("the same with pictures and the graphics driver", last.Average(round => round.All) - first.Average(round => round.All), "MB", 100);
        Report("memory of game and server at the end", memory[^1].All, "MB");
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

    private static (double Managed, double All) Memory() =>
        (GC.GetTotalMemory(forceFullCollection: true) / Megabyte, Environment.WorkingSet / Megabyte);
}
