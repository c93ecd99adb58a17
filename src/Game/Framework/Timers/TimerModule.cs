/*
 * Searches the existing timers on every add and re-arms the first match in place, so the base
 * class appends a record only when none matches.
 */
namespace Sixways.Game.Framework;

/// <summary>The seconds timers of the whole game. Adding a timer that is there already re-arms it.</summary>
[RunsIn(Stage.Timers)]
public sealed class TimerModule : TimerBaseModule
{
    private protected override bool FiresNewestFirst => true;

    public static TimerModule GetInstance() => Lasting<TimerModule>.Instance;

    public override void AddFixed(
        SceneObject? target, FixedCall? func, FixedCallNull? funcNull, float startTime, float time, bool isOnce, object[]? param)
    {
        foreach (var timer in FixedTimers.Records)
        {
            if (!timer.Matches(target, (Delegate?)funcNull ?? func, param))
                continue;
            timer.Rearm(startTime, time, isOnce);
            return;
        }
        // Reached only when the walk is over, because the list must not grow while a span over it
        // is in use.
        base.AddFixed(target, func, funcNull, startTime, time, isOnce, param);
    }

    protected override void OnCreated() => Lasting<TimerModule>.Adopt(this);
}
