/*
 * Sorts components by the callbacks their types hear: Enrol adds a component to one roster for
 * each of them. Starts and departures are queued instead, and take effect only when StartWaiting
 * or Depart empties the queue. A scene change destroys the old tops, calls Depart, and only then
 * builds the new scene.
 */
namespace Sixways.Engine;

/// <summary>The objects of one application: the tops of the tree, and the components that wait for each stage of a frame.</summary>
internal sealed class World
{
    private readonly Queue<Component> departing = [];
    private List<Component> waiting = [];
    private List<Component> starting = [];

    public static World Current { get; set; } = new();

    public Siblings Tops { get; } = new();
    /// <summary>
    /// Enrol uses the stage's number as the index here, so the values of Stage must run from 0
    /// without gaps.
    /// </summary>
    public Roster[] Frames { get; } = [.. Enum.GetValues<Stage>().Select(_ => new Roster(Callback.Frame))];
    public Roster PhysicsSteps { get; } = new(Callback.PhysicsStep);
    public Roster Motions { get; } = new(Callback.Motion);
    public Roster LateFrames { get; } = new(Callback.LateFrame);
    public Roster DebugGuis { get; } = new(Callback.DebugGui);
    public RoutineList Routines { get; } = new();
    public DelayedCalls Calls { get; } = new();
    public double PhysicsOwed { get; set; }

    /// <summary>The time of objects made in the present scene.</summary>
    public TimeKind SceneTime { get; set; }

    public void Enrol(Component component)
    {
        var kind = ComponentKind.Of(component.GetType());
        if (kind.Hears(Callback.Frame))
            Frames[(int)kind.Stage].Add(component);
        if (kind.Hears(Callback.PhysicsStep))
            PhysicsSteps.Add(component);
        if (kind.Hears(Callback.Motion))
            Motions.Add(component);
        if (kind.Hears(Callback.LateFrame))
            LateFrames.Add(component);
        if (kind.Hears(Callback.DebugGui))
            DebugGuis.Add(component);
    }

    public void AwaitStart(Component component) => waiting.Add(component);

    public void AwaitDeparture(Component component) => departing.Enqueue(component);

    public void StartWaiting()
    {
        // A start may call AwaitStart again. The swap sends such newcomers to the other list, so
        // the walk below is not disturbed, and the next round starts them in this same call.
        // Creation order therefore holds within a round, not across rounds.
        while (waiting.Count > 0)
        {
            (starting, waiting) = (waiting, starting);
            starting.Sort(Component.ByCreation);
            foreach (var component in starting)
                component.StartIfActive();
            starting.Clear();
        }
    }

    public void Depart()
    {
        // Components that are queued while another leaves are still taken in this call.
        while (departing.TryDequeue(out var component))
            component.Leave();
    }

    /// <summary>Every living component whose <c>OnCreated</c> has run.</summary>
    public Component[] Created() => [.. Tops.Now.SelectMany(top => top.All<Component>(hidden: true)).Where(c => c.Created)];
}
