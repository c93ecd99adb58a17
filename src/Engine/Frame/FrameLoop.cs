/*
 * Drives one frame: it counts the frame, advances the clock, then takes the stages in enum order.
 * Within a stage the marked static methods come first, then the components' rosters, then the
 * engine's own part, such as physics, routines or drawing. The current stage is kept in Running,
 * which also bars a frame inside a frame.
 */
using System.Reflection;

namespace Sixways.Engine;

/// <summary>Runs the stages of one frame, the same with and without a window.</summary>
internal static class FrameLoop
{
    private const int MostPhysicsSteps = 5;

    /// <summary>
    /// Must stand before Work, whose initializer reads it. The values count up from 0 without gaps,
    /// so a stage's number is its index in Work.
    /// </summary>
    private static readonly Stage[] Stages = Enum.GetValues<Stage>();
    private static readonly Action[][] Work = FindWork();
    private static long framesEver;

    /// <summary>Counts on across applications, and may be read by any thread.</summary>
    public static long FramesEver => Volatile.Read(ref framesEver);

    /// <summary>The running stage; null between frames.</summary>
    public static Stage? Running { get; private set; }

    public static void Run(double seconds, bool limited, Action? draw)
    {
        // Thrown ahead of the try, so that the finally doesn't clear the outer frame's stage.
        if (Running != null)
            throw new InvalidOperationException("A frame cannot be run from inside a frame.");
        var world = World.Current;
        try
        {
            Interlocked.Increment(ref framesEver);
            Clock.Advance(seconds, limited);
            foreach (var stage in Stages)
            {
                Running = stage;
                foreach (var work in Work[(int)stage])
                    work.Call();
                world.Frames[(int)stage].Run();
                RunOwnPart(world, stage, draw);
                world.StartWaiting();
            }
        }
        finally
        {
            Running = null;
        }
    }

    private static void RunOwnPart(World world, Stage stage, Action? draw)
    {
        switch (stage)
        {
            case Stage.Physics:
                RunPhysics(world);
                break;
            case Stage.Routines or Stage.EndOfFrame:
                world.Routines.Resume(stage);
                break;
            case Stage.Timers:
                world.Calls.Run();
                break;
            case Stage.Motion:
                world.Motions.Run();
                break;
            case Stage.Late:
                world.LateFrames.Run();
                break;
            case Stage.Drawing:
                draw.Call();
                break;
            case Stage.Departures:
                world.Depart();
                Scenes.ChangeIfAsked();
                break;
        }
    }

    private static void RunPhysics(World world)
    {
        // Takes unscaled time, so Clock.Scale doesn't slow physics. With nothing owed, a frame of
        // 0.05 s runs two steps and leaves 0.01 for the next; an unlimited one of 1 s is cut to
        // 0.1, runs five steps and loses the rest.
        world.PhysicsOwed = Math.Min(world.PhysicsOwed + Clock.RealStep, MostPhysicsSteps * (double)Clock.PhysicsStep);
        for (; world.PhysicsOwed >= Clock.PhysicsStep - Clock.Tolerance; world.PhysicsOwed -= Clock.PhysicsStep)
        {
            world.PhysicsSteps.Run();
            Contacts.Report();
            world.Routines.Resume(Stage.Physics);
        }
    }

    /// <summary>
    /// A marked method must have no parameters and no result, or CreateDelegate throws. Lower
    /// orders run first, and a stage without marks gets an empty array.
    /// </summary>
    private static Action[][] FindWork()
    {
        const BindingFlags statics = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        var marked = typeof(FrameLoop).Assembly.GetTypes().SelectMany(type => type.GetMethods(statics))
            .Where(method => method.IsDefined(typeof(StageWorkAttribute)))
            .Select(method => (Mark: method.GetCustomAttribute<StageWorkAttribute>()!, Call: method.CreateDelegate<Action>()))
            .OrderBy(work => work.Mark.Order)
            .ToLookup(work => work.Mark.Stage, work => work.Call);
        return [.. Stages.Select(stage => marked[stage].ToArray())];
    }
}
