namespace Sixways.Game.Battle;

/// <summary>A check that is made every so often instead of in every frame: at once, or only after the first wait.</summary>
internal struct Pulse(float seconds, bool waitsFirst = false)
{
    private float left = waitsFirst ? seconds : 0;

    public bool IsDue(float deltaTime)
    {
        if ((left -= deltaTime) > 0)
            return false;
        left = seconds;
        return true;
    }
}
