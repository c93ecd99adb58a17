namespace Sixways.Engine;

/// <summary>A method of a component that goes on over several frames.</summary>
public sealed class Routine : IPending
{
    private readonly IEnumerator<Wait> steps;
    private Wait wait;
    private TimeKind time;
    private double due;
    private int firstFrame;
    private bool stepping;

    internal Routine(Component owner, IEnumerator<Wait> steps)
    {
        Owner = owner;
        this.steps = steps;
    }

    public bool Running { get; private set; } = true;

    /// <summary>True when an exception ended it.</summary>
    public bool Failed { get; private set; }

    public bool Done => !Running;

    internal Component Owner { get; }

    /// <summary>Ends it for good; its <c>finally</c> blocks run.</summary>
    public void Stop()
    {
        if (!Running)
            return;
        Running = false;
        Owner.Routines?.Remove(this);
        if (!stepping)
            Close();
    }

    internal void ResumeIfDue(Stage stage)
    {
        if (Running && (wait.Special ?? Stage.Routines) == stage)
            Step(first: false);
    }

    internal void Step(bool first)
    {
        stepping = true;
        try
        {
            if (first || WaitIsOver())
                RunStretch();
        }
        catch (Exception fault)
        {
            Failed = true;
            Log.Fault(fault, Owner);
            Stop();
        }
        stepping = false;
        if (!Running)
            Close();
    }

    private bool WaitIsOver() =>
        wait.Special != null || (wait.Condition?.Invoke() ?? Clock.Frame >= firstFrame && Clock.Now(time) >= due - Clock.Tolerance);

    private void RunStretch()
    {
        while (Running && steps.MoveNext())
        {
            wait = steps.Current;
            if (wait.Condition?.Invoke() == true)
                continue;
            time = wait.Time ?? Owner.Object.Time;
            due = Clock.Now(time) + wait.Length;
            // What a scene change makes is first laid out and drawn in the frame after it.
            firstFrame = Clock.Frame + (FrameLoop.Running == Stage.Departures ? 2 : 1);
            return;
        }
        Stop();
    }

    private void Close() => new Action(steps.Dispose).Call();
}

/// <summary>All running routines, in the order of their start.</summary>
internal sealed class RoutineList
{
    private readonly List<Routine> routines = [];

    public void Add(Routine routine) => routines.Add(routine);

    public void Resume(Stage stage)
    {
        for (int i = 0, count = routines.Count; i < count; i++)
            routines[i].ResumeIfDue(stage);
        routines.RemoveAll(static routine => !routine.Running);
    }
}
