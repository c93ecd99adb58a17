using Sixways.Game.App;
using Sixways.Game.Battle;
using Sixways.Game.Framework;
using Sixways.Game.Modes;

namespace Sixways.Benchmarks;

/// <summary>The real fight with a hundred strays on the road, too tough to fall.</summary>
internal static class FightBenchmarks
{
    private const int Strays = 100, Frames = 300, Wave = 110303, Level = 10;

    private static readonly int[] Team = [70018, 70002, 70009, 70015, 70010];

    [Benchmark]
    private static void HundredStrays()
    {
        using (var app = Application.Headless())
        {
            Open(app, []);
            Report("allocated a frame, all walking with their bars", AllocatedAFrame(app), "bytes", 0);
        }
        using (var app = Application.Headless())
        {
            Open(app, Team);
            Report("allocated a frame, five heroes shooting and casting", AllocatedAFrame(app), "bytes");
            Report("frame before drawing", Milliseconds(() => app.Step(), Frames), "ms", 4);
        }
        using (var app = Application.Windowed())
        {
            Open(app, Team);
            Report("whole frame", Milliseconds(() => app.Step(), 100), "ms");
        }
    }

    private static double AllocatedAFrame(Application app)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        app.Step(Frames);
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
    }

    private static void Open(Application app, int[] team)
    {
        GroundFloor.Start();
        using var loading = GameModuleManager.Instance.LoadConfigs();
        while (loading.MoveNext())
        {
        }
        var battle = BattleManager.Instance;
        var plan = BattlePlan.Story(StoryManager.Instance.GetWaveById(Wave)!);
        var crowd = plan.Waves[0].Clone();
        (crowd.MonsterId, crowd.MonsterNum, crowd.IntervalTime, crowd.PathType, crowd.HpRatio) = (100006, Strays, 0.1f, 3, 1000);
        PracticeBattle.Open(plan with { Waves = [crowd] }, Level, team);
        app.Until(() => battle.canDragHero);
        battle.selfmotionBattle = true;
        battle.Begin();
        while (battle.agentManager.agentMonsterList.Count < Strays)
            app.Step(1, 0.1f);
        foreach (var stray in battle.agentManager.agentMonsterList)
            new BuffResult(Rules.BuffType.Harm, "") { Value = 1 }.Fire(stray.gpid);
        app.Step(120);
    }
}
