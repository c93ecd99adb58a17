namespace Sixways.Engine.Portraits;

/// <summary>Blinking, and eyes that wander or follow what moves near them.</summary>
internal sealed class PortraitFace
{
    private const float BlinkSeconds = .2f, GazeSpeed = 14, NearEnough = 330;

    private float untilBlink = 1.5f, blinked = BlinkSeconds, untilGlance = 1;
    private Vector2 target;

    /// <summary>How far the lids are down, from 0 to 1.</summary>
    public float Lids => blinked >= BlinkSeconds ? 0 : MathF.Min(1, 1.25f * MathF.Sin(MathF.PI * MathF.Pow(blinked / BlinkSeconds, .7f)));

    /// <summary>Where the eyes look, from -1 to 1 each way.</summary>
    public Vector2 Gaze { get; private set; }

    /// <param name="moving">From the face to something that moves, in screen units.</param>
    public void Advance(Vector2? moving, float seconds)
    {
        blinked += seconds;
        if ((untilBlink -= seconds) <= 0)
        {
            blinked = 0;
            // Now and then one blinks twice.
            untilBlink = Whim.Float(0, 1) < .18f ? BlinkSeconds * 1.6f : Whim.Float(2.2f, 5.5f);
        }
        if (moving is { } way && way.Length() < NearEnough)
        {
            target = way / NearEnough * 2;
            target /= MathF.Max(1, target.Length());
            untilGlance = 1;
        }
        else if ((untilGlance -= seconds) <= 0)
        {
            var isAhead = Whim.Float(0, 1) < .5f;
            target = isAhead ? default : new(Whim.Float(-1, 1), Whim.Float(-.5f, .5f));
            untilGlance = isAhead ? Whim.Float(1.5f, 4) : Whim.Float(.6f, 1.8f);
        }
        Gaze = Vector2.Lerp(Gaze, target, 1 - MathF.Exp(-GazeSpeed * seconds));
    }
}
