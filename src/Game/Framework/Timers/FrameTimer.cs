namespace Sixways.Game.Framework;

/// <summary>Calls back every so many frames, a number of times (negative: until removed), also while game time stands still.</summary>
public static class FrameTimer
{
    private static FrameTimerModule Module => FrameTimerModule.GetInstance();

    public static void Add(SceneObject? target, FrameCallNull func, int frames, int allCount) =>
        Module.AddFrame(target, null, func, frames, allCount, null);

    public static void Add(SceneObject? target, FrameCall func, int frames, int allCount, params object[] param) =>
        Module.AddFrame(target, func, null, frames, allCount, param);

    /// <summary>Without a callback, removes all frame timers of the target.</summary>
    public static void Remove(SceneObject? target, FrameCall? func)
    {
        if (func is null)
            Module.RemoveFrameFromTarget(target);
        else
            Module.RemoveFrame(target, func);
    }

    public static void Remove(SceneObject? target, FrameCallNull? funcNull)
    {
        if (funcNull is null)
            Module.RemoveFrameFromTarget(target);
        else
            Module.RemoveFrame(target, funcNull);
    }
}
