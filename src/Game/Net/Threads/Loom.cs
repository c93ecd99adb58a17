namespace Sixways.Game.Net;

/// <summary>The hand-off to the main thread: any thread may leave an action, which runs in the next frame, in its order.</summary>
[RunsIn(Stage.HandOff)]
public sealed class Loom : Component
{
    private static volatile Loom? current;

    private readonly Inbox<Action> actions = new();
    private readonly List<(double Time, Action Action)> delayed = [];
    private SingleThreadExecutor? worker;

    /// <summary>Also a host for routines that must outlive their scene.</summary>
    public static Loom? Current => current;

    /// <summary>Makes the queue unless it exists; until then actions are dropped.</summary>
    public static void noop()
    {
        if (!current.Alive())
            SceneObject.Create("Loom").Add<Loom>().Object.SurvivesScenes = true;
    }

    public static void QueueOnMainThread(Action action) => current?.actions.Put(action);

    /// <summary>After that many seconds of game time. With a delay this is for the main thread only.</summary>
    public static void QueueOnMainThread(Action action, float time)
    {
        if (time == 0)
            QueueOnMainThread(action);
        else
            current?.delayed.Add((Clock.Game + time, action));
    }

    /// <summary>Runs the action on the queue's worker thread.</summary>
    public static void RunAsync(Action action)
    {
        if (current is { } loom)
            (loom.worker ??= new SingleThreadExecutor()).Submit(action.Call);
    }

    /// <summary>Drops all that waits for the main thread, on which it is to be called.</summary>
    public static void Clear()
    {
        current?.actions.Clear();
        current?.delayed.Clear();
    }

    protected override void OnCreated() => current = this;

    protected override void OnFrame()
    {
        while (actions.Take(out var action))
            action.Call();
        if (!delayed.Exists(IsDue))
            return;
        var due = delayed.FindAll(IsDue);
        delayed.RemoveAll(IsDue);
        foreach (var item in due)
            item.Action.Call();
    }

    protected override void OnDestroyed()
    {
        worker?.Shutdown();
        if (current == this)
            current = null;
    }

    private static bool IsDue((double Time, Action Action) item) => item.Time <= Clock.Game;
}
