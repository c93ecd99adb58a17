/*
 * Passes battle timers on to the shared FrameTimerModule and keeps no state of its own. Adding
 * hands over the target, the callback, a start time and an interval; the overloads without an
 * interval pass 0 and mark the timer as one that runs once. Removal goes by target and callback,
 * or by the target alone.
 */
namespace Sixways.Game.Battle;

/// <summary>Timers in battle seconds that go with their target. Unlike <see cref="ClockTimer"/>, adding one twice gives two.</summary>
public static class BattleClockTimer
{
    private static FrameTimerModule Module => FrameTimerModule.GetInstance();

    public static void AddFixed(SceneObject target, FixedCallNull func, float startTime) => AddFixed(target, func, startTime, 0, true);

    public static void AddFixed(SceneObject target, FixedCallNull func, float startTime, float interval, bool isOnce = false) =>
        Module.AddFixed(target, func, startTime, interval, isOnce);

    public static void AddFixed(SceneObject target, FixedCall func, float startTime) => AddFixed(target, func, startTime, 0, true);

    public static void AddFixed(SceneObject target, FixedCall func, float startTime, float interval, bool isOnce = false) =>
        Module.AddFixed(target, func, startTime, interval, isOnce);

    /// <param name="func">Null for every timer of the target.</param>
    public static void Romove(SceneObject target, FixedCallNull? func)
    {
        // A delegate that is null by mistake therefore clears the target's other callbacks too.
        if (func is null)
            RemoveAll(target);
        else
            Module.RemoveFixed(target, func);
    }

    public static void Remove(SceneObject target, FixedCall func) => Module.RemoveFixed(target, func);

    public static void RemoveAll(SceneObject target) => Module.RemoveFixedFromTarget(target);
}
