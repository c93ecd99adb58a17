namespace Sixways.Game.Battle;

/// <summary>A check that is made every so often instead of in every frame: at once, or only after the first wait.</summary>
internal struct Pulse(float seconds, bool waitsFirst = false)
{
    private float left = waitsFirst ? seconds : 0;

    /// <summary>When one that waits first is due, until an end.</summary>
    public static IEnumerable<float> Times(float seconds, float end) =>
        Enumerable.Range(1, (int)(end / seconds)).Select(pulse => pulse * seconds);

    public bool IsDue(float deltaTime)
    {
        if ((left -= deltaTime) > 0)
            return false;
        left = seconds;
        return true;
    }
}
