/*
 * Forwards timer requests to the shared TimerModule, for callbacks with or without arguments. The
 * overloads without an interval pass 0 and ask for a single firing.
 */
namespace Sixways.Game.Framework;

/// <summary>Calls back after a delay in seconds: once, or from then on at an interval.</summary>
public static class ClockTimer
{
    private static TimerModule Module => TimerModule.GetInstance();

    public static void AddFixed(SceneObject? target, FixedCallNull func, float startTime) => AddFixed(target, func, startTime, 0, true);

    /// <summary>
    /// With startTime 2 and time 0.5, the callback is due after 2 seconds, then every 0.5; isOnce
    /// stops it after the first.
    /// </summary>
    public static void AddFixed(SceneObject? target, FixedCallNull func, float startTime, float time, bool isOnce = false) =>
        Module.AddFixed(target, func, startTime, time, isOnce);

    public static void AddFixed(SceneObject? target, FixedCall func, float startTime) => AddFixed(target, func, startTime, 0, true);

    public static void AddFixed(
        SceneObject? target, FixedCall func, float startTime, float time, bool isOnce = false, params object[] param) =>
        Module.AddFixed(target, func, null, startTime, time, isOnce, param);

    /// <summary>Without a callback, removes all seconds timers of the target.</summary>
    public static void Remove(SceneObject? target, FixedCallNull? func)
    {
        // A bare null literal fits both Remove overloads and does not compile, so callers need a
        // typed null or RomoveAll.
        if (func is null)
            RomoveAll(target);
        else
            Module.RemoveFixed(target, func);
    }

    public static void Remove(SceneObject? target, FixedCall? func)
    {
        if (func is null)
            RomoveAll(target);
        else
            Module.RemoveFixed(target, func);
    }

    public static void RomoveAll(SceneObject? target) => Module.RemoveFixedFromTarget(target);
}
