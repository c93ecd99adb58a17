namespace Sixways.Engine.Battle;

/// <summary>
/// How much finer than the window a battle's figures are drawn. It steps down on a machine that can't keep up; frames that a test
/// drives are always drawn at their finest.
/// </summary>
internal static class RenderScale
{
    private const double SlowFrame = 1 / 45.0;
    private const int Patience = 90;

    private static readonly float[] Steps = [1.5f, 1.25f, 1];
    private static readonly PerApplication<int> Step = new(() => 0), SlowFrames = new(() => 0);
    private static bool isAsked;

    /// <summary>For the frame that is being drawn.</summary>
    public static float Now
    {
        get
        {
            isAsked = true;
            return Steps[Step.Value];
        }
    }

    /// <summary>Is told how long each frame took. Those without a battle don't count.</summary>
    public static void Watch(double seconds)
    {
        if (!isAsked)
            return;
        isAsked = false;
        SlowFrames.Value = Math.Max(0, SlowFrames.Value + (seconds > SlowFrame ? 1 : -1));
        if (SlowFrames.Value < Patience || Step.Value == Steps.Length - 1)
            return;
        SlowFrames.Value = 0;
        Step.Value++;
    }
}
