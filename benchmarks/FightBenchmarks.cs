/*
 * Runs the real fight with a hundred strays on the road and measures its frames, its allocations
 * and the aiming of a skill. Open starts a practice battle without a login, while OpenWithScreen
 * goes through a test game with its battle screen. Both take their single wave from Crowded and
 * end in AwaitCrowd, which returns only once the whole crowd is there and the first seconds of
 * growth are over, so measuring may begin straight after either.
 */
using Sixways.Game.Tests.Support;

namespace Sixways.Benchmarks;

/// <summary>The real fight with a hundred strays on the road, too tough to fall.</summary>
internal static class FightBenchmarks
{
    private const int Strays = 100, Frames = 300, Wave = 110303, Level = 10, FramesToFillThePools = 1500;

    /// <summary>So that all are still on the road when they are measured.</summary>
    private const float Dawdling = 0.95f;

    private static readonly int[] Team = [70018, 70002, 70009, 70015, 70010];

    [Benchmark]
    private static void HundredStrays()
    {
        using (var app = Application.Headless())
        {
            // Without a team nobody shoots, so this figure shows the walking strays alone.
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
            // Set while the battle is opened, which takes over 1,500 frames, and cleared before
            // the frames that are to be drawn and measured.
            app.DrawsOnlyCaptures = true;
            Open(app, Team);
            app.DrawsOnlyCaptures = false;
            Report("whole frame", Milliseconds(() => app.Step(), 100), "ms");
        }
    }

    /// <summary>As the player has it: logged in, with the battle screen and the sounds, at the highest speed.</summary>
    [Benchmark]
    private static void HundredStraysWithScreen()
    {
        using (var game = new TestGame())
        {
            OpenWithScreen(game);
            Report("frame before drawing, speed 2", Milliseconds(() => game.App.Step(), Frames), "ms", 4);
            Report("allocated a frame", AllocatedAFrame(game.App), "bytes");
            // The figure above is an average, which a few heavy frames can raise. Here each of the
            // 300 frames is measured alone and the middle one taken, so such frames do not count
            // against the limit of zero.
            var frames = Enumerable.Range(0, Frames).Select(_ => AllocatedAFrame(game.App, frames: 1));
            Report("allocated in the median frame", frames.Order().ElementAt(Frames / 2), "bytes", 0);
        }
        using (var game = new TestGame(Path.GetTempPath()))
        {
            OpenWithScreen(game);
            game.App.DrawsOnlyCaptures = false;
            game.App.Step(10);
            Report("whole frame, speed 2", Milliseconds(() => game.App.Step(), 100), "ms", 16.6);
            Report("draw calls", game.App.DrawCalls, "calls");
        }
    }

    private static void OpenWithScreen(TestGame game)
    {
        var battle = new BattleDriver(game.Enter(advanced: true, "pass 1 3")).Enter(Wave).Fill();
        // The plan is replaced by the crowded one, but the team stays the line-up that Fill has
        // put together.
        battle.Open(Crowded(battle.State.plan) with { Team = battle.LineUp }).Start().Automatic();
        FightWnd.Instance!.SetSpeedBtnState(2);
        AwaitCrowd(game.App);
    }

    private static BattlePlan Crowded(BattlePlan plan)
    {
        // The clone keeps the changes out of the wave of the given plan. The new plan holds this
        // one wave only, whatever number it had before.
        var crowd = plan.Waves[0].Clone();
        (crowd.MonsterId, crowd.MonsterNum, crowd.IntervalTime, crowd.PathType, crowd.HpRatio) = (100006, Strays, 0.1f, 3, 1000);
        return plan with { Waves = [crowd] };
    }

    [Benchmark]
    private static void AimAtHundredStrays()
    {
        using var app = Application.Headless();
        Open(app, Team);
        // Open leaves this on; it is switched off here because the benchmark does the aiming by
        // hand.
        BattleManager.Instance.selfmotionBattle = false;
        var hero = Aiming.Lend(180004);
        Report("the first two frames of an aim", Milliseconds(Press, 20), "ms", 8);
        var turn = 0;
        // The pointer jumps between x = 300 and x = 900, so each run is a real drag. The limit of
        // 32 ms allows 4 ms for each of the eight frames.
        Report("eight frames of dragging", Milliseconds(() => app.Player.MoveTo(new(300 + turn++ % 2 * 600, 300)), 50), "ms", 8 * 4);

        void Press()
        {
            // Runs before each press, so that a joystick left from the run before does not stay in
            // use. At the first press there may be none.
            JoystickBase.Current?.ChangeSkill();
            app.Player.Press(Aiming.PointOf(hero));
            hero.Controller.OnTap();
            app.Step();
        }
    }

    /// <summary>
    /// Gives the average for one frame on this thread. The cast to double comes before the
    /// division, so a few bytes over many frames do not round down to zero.
    /// </summary>
    private static double AllocatedAFrame(Application app, int frames = Frames)
    {
        var before = GC.GetAllocatedBytesForCurrentThread();
        app.Step(frames);
        return (double)(GC.GetAllocatedBytesForCurrentThread() - before) / frames;
    }

    private static void Open(Application app, int[] team)
    {
        GroundFloor.Start();
        using var loading = GameModuleManager.Instance.LoadConfigs();
        // Loading is an enumerator that works only as it is stepped, so it is run to its end
        // before the battle asks for any wave.
        while (loading.MoveNext())
        {
        }
        var battle = BattleManager.Instance;
        PracticeBattle.Open(Crowded(BattlePlan.Story(StoryManager.Instance.GetWaveById(Wave)!)), Level, team);
        // The battle may begin only once heroes can be dragged.
        app.Until(() => battle.canDragHero, within: 30);
        battle.selfmotionBattle = true;
        battle.Begin();
        AwaitCrowd(app);
    }

    private static void AwaitCrowd(Application app)
    {
        var battle = BattleManager.Instance;
        // Ends only when a hundred strays are listed at the same time, so none may fall or leave
        // before the last has come. That is why Crowded gives them so much health.
        while (battle.agentManager.agentMonsterList.Count < Strays)
            app.Step(1, 0.1f);
        foreach (var stray in battle.agentManager.agentMonsterList)
        {
            // Each stray takes a harm of 1, next to nothing for it, and is then slowed, so that
            // all are hurt but still walking when measured.
            new BuffResult(Rules.BuffType.Harm, "") { Value = 1 }.Fire(stray.gpid);
            stray.DecMoveSpeedRatio(Dawdling);
        }
        // These frames let pools and lists grow to their full size, so that growth is not taken
        // for the steady allocation of a frame.
        app.Step(FramesToFillThePools);
    }
}
