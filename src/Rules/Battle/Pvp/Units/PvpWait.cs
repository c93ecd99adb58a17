namespace Sixways.Rules;

/// <summary>The time that an animation takes, once it has begun.</summary>
internal sealed class PvpWait
{
    private float length;
    private float passed;

    public bool IsOpen { get; private set; }

    public bool IsRunning => IsOpen && passed < length;

    public void Open(float seconds) => (length, passed, IsOpen) = (seconds, 0, true);

    public void Pass(float seconds)
    {
        if (IsOpen)
            passed += seconds;
    }
}
