using System.Numerics;

namespace Sixways.ContentBuilder.Sounds;

/// <summary>One tone of a struck sound; Ring is the time in seconds until it is 60 decibels down.</summary>
internal readonly record struct Partial(double Hertz, double Level, double Ring, double Pan)
{
    private const double DecibelsHeard = 80, DecibelsInRing = 60, LeastRings = .05;

    /// <summary>The samples until it can't be heard any more.</summary>
    public int Life => (int)(Sound.Rate * Ring * Math.Max(LeastRings, (DecibelsHeard + 20 * Math.Log10(Level)) / DecibelsInRing));
}

/// <summary>
/// The partials of a sound, the longest first. Each is a point that turns around the origin and sinks towards it; its height is the sound.
/// As many are computed at once as the processor can.
/// </summary>
internal sealed class Partials
{
    private static readonly int Lanes = Vector<float>.Count;

    private readonly Partial[] partials;
    private readonly float[] x, y, cos, sin, toLeft, toRight;
    private int ringing;

    public Partials(IEnumerable<Partial> all)
    {
        partials = [.. all.OrderByDescending(partial => partial.Life)];
        ringing = (partials.Length + Lanes - 1) / Lanes * Lanes;
        x = Each(partial => partial.Level);
        y = new float[ringing];
        cos = new float[ringing];
        sin = new float[ringing];
        toLeft = Each(partial => Units.Sides(partial.Pan).Left);
        toRight = Each(partial => Units.Sides(partial.Pan).Right);
    }

    public int Life => partials[0].Life;

    /// <summary>Lets all sound at this multiple of their pitch.</summary>
    public void Tune(double multiple)
    {
        for (var i = 0; i < partials.Length; i++)
        {
            var kept = Math.Pow(10, Units.DecadesToSilence / (partials[i].Ring * Sound.Rate));
            var angle = Math.Tau * partials[i].Hertz / Sound.Rate * multiple;
            cos[i] = (float)(kept * Math.Cos(angle));
            sin[i] = (float)(kept * Math.Sin(angle));
        }
    }

    public (float Left, float Right) Next(int sample)
    {
        while (ringing > Lanes && partials[ringing - Lanes].Life < sample)
            ringing -= Lanes;
        Vector<float> left = default, right = default;
        for (var i = 0; i < ringing; i += Lanes)
        {
            Vector<float> oldX = new(x, i), oldY = new(y, i), cosines = new(cos, i), sines = new(sin, i);
            var newX = cosines * oldX - sines * oldY;
            var newY = sines * oldX + cosines * oldY;
            newX.CopyTo(x, i);
            newY.CopyTo(y, i);
            left += newY * new Vector<float>(toLeft, i);
            right += newY * new Vector<float>(toRight, i);
        }
        return (Vector.Sum(left), Vector.Sum(right));
    }

    private float[] Each(Func<Partial, double> value) =>
        [.. partials.Select(partial => (float)value(partial)), .. new float[ringing - partials.Length]];
}
