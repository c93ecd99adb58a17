namespace Sixways.Engine.Portraits;

/// <summary>Something that swings from its pivot: it lags behind, and its end lags behind its middle.</summary>
internal struct Sway
{
    private const float Stiffness = 34, Damping = 3.6f, EndStiffness = 60, EndDamping = 5, Drag = .055f, Widest = .5f;
    private const float LongestStep = 1 / 60f;

    /// <summary>How much of the pivot's new speed is believed at once: a frame that comes late would else be felt as a blow.</summary>
    private const float Trust = .35f;

    private Vector2 pivot, speed;
    private float turning, endTurning;
    private bool begun;

    /// <summary>Radians of the whole, and what its end adds.</summary>
    public float Angle { get; private set; }
    public float End { get; private set; }

    /// <param name="now">Where the pivot has come to.</param>
    /// <param name="wind">Radians by which the air holds it aside.</param>
    public void Advance(Vector2 now, float wind, float seconds)
    {
        if (!begun)
            (begun, pivot) = (true, now);
        if (seconds <= 0)
            return;
        var push = ((now - pivot) / seconds - speed) * Trust;
        (pivot, speed) = (now, speed + push);
        turning -= push.X * Drag;
        for (var left = MathF.Min(seconds, LongestStep * 6); left > 0; left -= LongestStep)
        {
            var step = MathF.Min(left, LongestStep);
            turning += ((wind - Angle) * Stiffness - turning * Damping) * step;
            Angle = Math.Clamp(Angle + turning * step, -Widest, Widest);
            endTurning += ((Angle - End) * EndStiffness - endTurning * EndDamping) * step;
            End = Math.Clamp(End + endTurning * step, -Widest, Widest);
        }
    }
}
