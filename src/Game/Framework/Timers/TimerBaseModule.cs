namespace Sixways.Game.Framework;

/// <summary>Runs timers in scaled time. A timer whose target has been destroyed dies quietly; one that fails stops no other.</summary>
public abstract class TimerBaseModule : Component
{
    private protected TimerList<FixedInfo> FixedTimers { get; } = new();

    private protected TimerList<FrameInfo> FrameTimers { get; } = new();

    /// <summary>The order in which timers that are due together fire. Removing looks from the other end.</summary>
    private protected abstract bool FiresNewestFirst { get; }

    public void AddFixed(SceneObject? target, FixedCall func, float startTime, float time, bool isOnce) =>
        AddFixed(target, func, null, startTime, time, isOnce, []);

    public void AddFixed(SceneObject? target, FixedCallNull funcNull, float startTime, float time, bool isOnce) =>
        AddFixed(target, null, funcNull, startTime, time, isOnce, []);

    /// <summary>Calls back after <paramref name="startTime"/> seconds, and then every <paramref name="time"/> seconds.</summary>
    public virtual void AddFixed(
        SceneObject? target, FixedCall? func, FixedCallNull? funcNull, float startTime, float time, bool isOnce, object[]? param) =>
        FixedTimers.Add(target, (Delegate?)funcNull ?? func, param).Start(startTime, time, isOnce);

    public void RemoveFixed(SceneObject? target, FixedCall func) => FixedTimers.RemoveOne(target, func, !FiresNewestFirst);

    public void RemoveFixed(SceneObject? target, FixedCallNull func) => FixedTimers.RemoveOne(target, func, !FiresNewestFirst);

    public void RemoveFrame(SceneObject? target, FrameCall func) => FrameTimers.RemoveOne(target, func, newest: true);

    public void RemoveFrame(SceneObject? target, FrameCallNull funcNull) => FrameTimers.RemoveOne(target, funcNull, newest: true);

    public void RemoveFixedFromTarget(SceneObject? target) => FixedTimers.RemoveOf(target);

    public void RemoveFrameFromTarget(SceneObject? target) => FrameTimers.RemoveOf(target);

    public void RemoveAllFromTarget(SceneObject? target)
    {
        RemoveFixedFromTarget(target);
        RemoveFrameFromTarget(target);
    }

    /// <summary>Drops every timer of this module, whoever owns it. Inside a callback it ends the pass.</summary>
    public void RemoveAll()
    {
        FixedTimers.RemoveAll();
        FrameTimers.RemoveAll();
    }

    protected override void OnFrame()
    {
        FrameTimers.Pass(Clock.Step, newestFirst: false);
        FixedTimers.Pass(Clock.Step, FiresNewestFirst);
    }
}
