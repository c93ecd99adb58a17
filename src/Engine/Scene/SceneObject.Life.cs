/*
 * Keeps ActiveInTree up to date for a branch and passes its changes on to the components. A switch
 * runs in fixed steps: activity is updated downwards, missing components are created from the
 * children up, and then all are settled from the parents down. Destruction goes through Die, which
 * marks the whole branch dead first and leaves the callbacks to each component's Leave.
 */
namespace Sixways.Engine;

public sealed partial class SceneObject
{
    private bool held;

    public bool Active
    {
        get;
        set
        {
            if (field == value || Dead)
                return;
            field = value;
            TreeChanged();
            Refresh();
        }
    } = true;

    /// <summary>Alive and active, like all its parents.</summary>
    public bool ActiveInTree { get; private set; }

    /// <summary>True while a template or a copy is still setting this object's values.</summary>
    public bool IsBeingBuilt => held || Parent is { IsBeingBuilt: true };

    internal bool Dead { get; private set; }

    /// <summary>Makes the branch dead at once; it leaves at the end of the frame.</summary>
    public void Destroy()
    {
        // On a branch that is already dead Die returns an empty list, so a repeated call, or a
        // delayed one that comes too late, does nothing.
        foreach (var component in Die())
            World.Current.AwaitDeparture(component);
    }

    public void Destroy(float seconds, TimeKind? time = null) => World.Current.Calls.Add(this, null, Destroy, seconds, null, time);

    public void DestroyNow()
    {
        foreach (var component in Die())
            component.Leave();
    }

    /// <summary>Creates an object whose branch gets no callbacks until <see cref="Release"/>.</summary>
    internal static SceneObject CreateHeld(string name, SceneObject? parent) => new(name, parent) { held = true };

    internal void Release() => Release([this]);

    /// <summary>Lets held branches come to life together: all are created before the first is activated.</summary>
    internal static void Release(ReadOnlySpan<SceneObject> branches)
    {
        foreach (var branch in branches)
        {
            // Activity is set for all the branches before any OnCreated runs, so those callbacks
            // already see the others as active.
            branch.held = false;
            branch.UpdateActivity();
        }
        foreach (var branch in branches)
            branch.CreateComponents();
        foreach (var branch in branches)
            branch.SettleComponents();
    }

    private void Refresh()
    {
        if (!UpdateActivity())
            return;
        // Routines are stopped before the components hear that they are deactivated.
        if (ActiveInTree)
            CreateComponents();
        else
            StopRoutines();
        SettleComponents();
    }

    private bool UpdateActivity()
    {
        var now = Active && !held && !Dead && (Parent?.ActiveInTree ?? true);
        // A child that is switched off itself stays false when its parent comes on, so the walk
        // ends there and nothing below it changes.
        if (now == ActiveInTree)
            return false;
        // Must be set before the children are visited, because they read it from their parent.
        ActiveInTree = now;
        TreeChanged();
        foreach (var child in ChildArray)
            child.UpdateActivity();
        return true;
    }

    private void CreateComponents()
    {
        if (!ActiveInTree)
            return;
        foreach (var child in ChildArray)
            child.CreateComponents();
        // Asked again because OnCreated of a child may have switched off or destroyed this object.
        // Its own components then stay uncreated until it is next active.
        if (!ActiveInTree)
            return;
        foreach (var component in Components)
        {
            if (component.Created)
                component.ShownAgain();
            else
                component.CreateOnce();
        }
    }

    private void SettleComponents()
    {
        // Settle goes by the current state, not by the direction of the switch, so changes made by
        // earlier callbacks are taken into account.
        foreach (var component in Components)
            component.Settle();
        foreach (var child in ChildArray)
            child.SettleComponents();
    }

    private void StopRoutines()
    {
        foreach (var component in Components)
            component.StopRoutines();
        foreach (var child in ChildArray)
            child.StopRoutines();
    }

    private List<Component> Die()
    {
        List<Component> dying = [];
        if (Dead)
            return dying;
        Family.Remove(this);
        // Comes before the routines are stopped, because Run refuses dead components and so none
        // can start a new routine meanwhile.
        MarkDead(dying);
        StopRoutines();
        return dying;
    }

    private void MarkDead(List<Component> dying)
    {
        Dead = true;
        // Set directly, without Refresh, so nothing is called here; the components hear of it when
        // they leave, parents before children.
        ActiveInTree = false;
        foreach (var component in Components)
        {
            component.Dead = true;
            dying.Add(component);
        }
        foreach (var child in ChildArray)
            child.MarkDead(dying);
    }
}
