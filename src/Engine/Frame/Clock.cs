namespace Sixways.Engine;

/// <summary>Real time always passes; game time follows <see cref="Clock.Scale"/>.</summary>
public enum TimeKind { Real, Game }

/// <summary>The times of this frame. They are set at its start and hold until its end.</summary>
public static class Clock
{
    public const float PhysicsStep = 0.02f;

    /// <summary>Sums of steps miss a round number of seconds by less than this.</summary>
    internal const double Tolerance = 1e-5;

    private const double LongestStep = 0.1;

    /// <summary>Seconds of this frame, at most 0.1, times <see cref="Scale"/>.</summary>
    public static float Step { get; private set; }

    /// <summary>Seconds of this frame, at most 0.1, unscaled.</summary>
    public static float RealStep { get; private set; }

    /// <summary>Seconds of this frame without limit.</summary>
    public static double WallStep { get; private set; }

    /// <summary>The sum of <see cref="Step"/>.</summary>
    public static double Game { get; private set; }

    /// <summary>The sum of <see cref="RealStep"/>.</summary>
    public static double Real { get; private set; }

    /// <summary>Wall seconds since the start.</summary>
    public static double SinceStart { get; private set; }

    /// <summary>The speed of game time: 1 after every scene change, 0 when stopped.</summary>
    public static float Scale { get; set => field = value > 0 ? value : 0; } = 1;

    public static int Frame { get; private set; }

    public static float StepOf(TimeKind time) => time == TimeKind.Game ? Step : RealStep;

    public static double Now(TimeKind time) => time == TimeKind.Game ? Game : Real;

    internal static void Advance(double seconds, bool limited)
    {
        Frame++;
        WallStep = seconds;
        RealStep = (float)(limited ? Math.Min(seconds, LongestStep) : seconds);
        Step = RealStep * Scale;
        SinceStart += seconds;
        Real += RealStep;
        Game += Step;
    }

    internal static void Reset()
    {
        WallStep = SinceStart = Real = Game = RealStep = Step = Frame = 0;
        Scale = 1;
    }
}
