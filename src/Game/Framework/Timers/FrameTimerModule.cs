namespace Sixways.Game.Framework;

/// <summary>The frame timers, and the battle's seconds timers. Every add makes a new timer; the oldest fires first.</summary>
[RunsIn(Stage.FrameTimers)]
public sealed class FrameTimerModule : TimerBaseModule
{
    private protected override bool FiresNewestFirst => false;

    public static FrameTimerModule GetInstance() => Lasting<FrameTimerModule>.Instance;

    /// <summary>Calls back every <paramref name="frames"/> frames, <paramref name="allCount"/> times; negative means for ever.</summary>
    public void AddFrame(SceneObject? target, FrameCall? func, FrameCallNull? funcNull, int frames, int allCount, object[]? param) =>
        FrameTimers.Add(target, (Delegate?)funcNull ?? func, param).Start(frames, allCount);

    protected override void OnCreated() => Lasting<FrameTimerModule>.Adopt(this);
}
