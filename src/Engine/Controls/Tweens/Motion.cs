namespace Sixways.Engine;

/// <summary>A change over time that code starts. It begins in the coming motion stage, from the value that it finds then.</summary>
public sealed partial class Motion
{
    /// <summary>The length that a step without an end has in a sequence.</summary>
    private const float EndlessSeconds = 1e6f;

    private static readonly PerApplication<List<Motion>> All = new(() => []);

    private readonly SceneObject? target;
    private readonly float length;

    /// <summary>Reads the starting value and gives what shows a share of the way.</summary>
    private readonly Func<Action<float>> begin;

    private Action<float>? show;
    private Action? done;
    private Ease ease = Engine.Ease.OutQuad;
    private TimeKind? time;
    private float delay;
    private int times = 1;
    private bool back;
    private int round;
    private bool ended;
    private double? elapsed;

    private Motion(SceneObject? target, float seconds, Func<Action<float>> begin)
    {
        this.target = target;
        this.begin = begin;
        length = seconds > 0 && float.IsFinite(seconds) ? seconds : 0;
        All.Value.Add(this);
    }

    /// <summary>False once it has ended, was stopped, or its object has died.</summary>
    public bool Running { get => field && target is not { Dead: true }; private set; } = true;

    private float Total => delay + (times < 0 && length > 0 ? float.PositiveInfinity : length * Math.Max(times, 1));

    /// <summary>Follows this time instead of its object's.</summary>
    public Motion In(TimeKind kind)
    {
        time = kind;
        return this;
    }

    public Motion Ease(Ease e)
    {
        ease = e;
        return this;
    }

    public Motion After(float seconds)
    {
        delay = seconds > 0 ? seconds : 0;
        return this;
    }

    /// <summary>Plays so many times, or for ever by default; with <paramref name="back"/> every second time runs backwards.</summary>
    public Motion Loop(int times = -1, bool back = false)
    {
        (this.times, this.back) = (times == 0 ? 1 : times, back);
        return this;
    }

    /// <summary>Called at the end, but not after a stop or the object's death.</summary>
    public Motion Then(Action call)
    {
        done += call;
        return this;
    }

    public void Stop() => Running = false;

    internal static void StopAll(SceneObject o)
    {
        foreach (var motion in All.Value)
        {
            if (motion.target == o)
                motion.Stop();
        }
    }

    [StageWork(Stage.Motion)]
    private static void AdvanceAll()
    {
        var all = All.Value;
        for (int i = 0, count = all.Count; i < count && i < all.Count; i++)
            all[i].Advance();
        all.RemoveAll(static motion => !motion.Running);
    }

    private void Advance()
    {
        if (!Running)
            return;
        elapsed = elapsed + Clock.StepOf(time ?? target?.Time ?? TimeKind.Real) ?? 0;
        try
        {
            Seek(elapsed.Value);
            Running &= !ended;
        }
        catch (Exception fault)
        {
            Stop();
            Log.Fault(fault);
        }
    }

    /// <summary>Shows the motion at this time after its start.</summary>
    private void Seek(double seconds)
    {
        if (!Running || (seconds < delay && show == null))
            return;
        show ??= begin();
        var endsNow = seconds >= Total - Clock.Tolerance;
        var rounds = endsNow || length == 0 ? Math.Max(times, 1) : Math.Max(0, seconds - delay) / length;
        var nowRound = endsNow ? (int)rounds - 1 : (int)rounds;
        if (nowRound > round)
            ShowRound(round, 1);
        round = nowRound;
        ShowRound(round, (float)(rounds - round));

        var justEnded = endsNow && !ended;
        ended = endsNow;
        if (justEnded && Running)
            done.Call();
    }

    private void ShowRound(int number, float share)
    {
        if (back && number % 2 == 1)
            share = 1 - share;
        if (Running)
            show!(share >= 1 ? 1 : ease.At(share));
    }
}

public static class Motions
{
    /// <summary>Ends all motions of the object where they are, without their <c>Then</c>.</summary>
    public static void StopMotions(this SceneObject o) => Motion.StopAll(o);

    internal static void MoveTo(this Transform transform, Vector3 place, bool world)
    {
        if (world)
            transform.Position = place;
        else
            transform.LocalPosition = place;
    }

    internal static void TurnTo(this Transform transform, Vector3 degrees, bool world)
    {
        if (world)
            transform.Euler = degrees;
        else
            transform.LocalEuler = degrees;
    }
}
