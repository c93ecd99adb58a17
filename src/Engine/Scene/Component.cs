namespace Sixways.Engine;

/// <summary>A piece of behaviour on a scene object.</summary>
public abstract partial class Component
{
    public SceneObject Object { get; internal set; } = null!;

    public Transform Transform => Object.Transform;

    public bool Enabled
    {
        get;
        set
        {
            if (field == value || Dead)
                return;
            field = value;
            SceneObject.TreeChanged();
            Settle();
        }
    } = true;

    /// <summary>Alive, enabled and on an object that is active in the tree.</summary>
    public bool ActiveAndEnabled => Enabled && !Dead && Object.ActiveInTree;

    /// <summary>Runs the first stretch at once. On an inactive object nothing runs and the result is null.</summary>
    public Routine? Run(IEnumerator<Wait> steps)
    {
        if (Dead || !Object.ActiveInTree)
            return null;
        var routine = new Routine(this, steps);
        (Routines ??= []).Add(routine);
        World.Current.Routines.Add(routine);
        routine.Step(first: true);
        return routine;
    }

    public void StopRoutines()
    {
        if (Routines is not { Count: > 0 })
            return;
        foreach (var routine in Routines.ToArray())
            routine.Stop();
    }

    /// <summary>Calls once after some seconds of the object's time, also while the object is off.</summary>
    public void After(float seconds, Action call, TimeKind? time = null) =>
        World.Current.Calls.Add(Object, this, call, seconds, null, time);

    /// <summary>Calls after <paramref name="first"/> seconds and then as often as <paramref name="every"/> has passed.</summary>
    public void Repeat(float first, float every, Action call, TimeKind? time = null) =>
        World.Current.Calls.Add(Object, this, call, first, every, time);

    public bool IsPending(Action call) => World.Current.Calls.IsPending(this, call);

    public void Cancel(Action call) => World.Current.Calls.Cancel(this, call);

    public void CancelAll() => World.Current.Calls.Cancel(this, null);

    /// <summary>Ties a lambda to this component's life.</summary>
    public Action Guard(Action call) => new GuardedCall<int>(this, _ => call()).Run;

    public Action<T> Guard<T>(Action<T> call) => new GuardedCall<T>(this, call).Run;

    /// <summary>Ends this component, not its object: dead at once, it leaves at the end of the frame.</summary>
    public void Destroy()
    {
        if (Dead)
            return;
        Object.Detach(this);
        Dead = true;
        StopRoutines();
        World.Current.AwaitDeparture(this);
    }

    public void DestroyNow()
    {
        Destroy();
        Leave();
    }

    public override string ToString() => $"{GetType().Name} of {Object?.Path}";

    /// <summary>Once, when the object is first active; children before parents.</summary>
    protected virtual void OnCreated() { }

    /// <summary>At every return to "active in the tree and enabled"; parents before children.</summary>
    protected virtual void OnActivated() { }

    /// <summary>Once, when the stage that first activated it is over.</summary>
    protected virtual void OnStarted() { }

    protected virtual void OnPhysicsStep() { }

    protected virtual void OnFrame() { }

    /// <summary>Every frame in the motion stage: for tweens, springs, clips and particles.</summary>
    protected virtual void OnMotion() { }

    protected virtual void OnLateFrame() { }

    protected virtual void OnDebugGui() { }

    protected virtual void OnContact(HitBox other, Contact contact) { }

    protected virtual void OnDeactivated() { }

    /// <summary>Once, as it leaves; never when <see cref="OnCreated"/> never ran.</summary>
    protected virtual void OnDestroyed() { }

    protected virtual void OnAppPause(bool paused) { }

    protected virtual void OnAppQuit() { }

    /// <summary>In a copy, after the fields were taken over and before any other callback.</summary>
    protected internal virtual void OnCopied(Component original) { }
}
