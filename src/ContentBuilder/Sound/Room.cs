namespace Sixways.ContentBuilder.Sounds;

/// <summary>The echo of a room: sixteen delays that feed each other, behind eight that blur what comes in.</summary>
public sealed class Room
{
    /// <summary>Delays and blurs are rings of 8192 samples.</summary>
    private const int RingMask = 8191;

    private const int SamplesPerBreath = 16, BreathSamples = 10, LeastBreaths = 25, LeastBreathRound = 60 * Sound.Rate;
    private const float HighsKept = .55f, Blurring = .68f;

    private static readonly int[] DelayLengths =
        [1283, 1433, 1559, 1601, 1747, 1867, 2003, 2053, 2251, 2399, 2521, 2617, 2797, 2939, 3121, 3307];

    private static readonly int[] BlurLengths = [113, 131, 229, 251, 409, 383, 661, 709];

    private readonly float[][] delays = Rings(DelayLengths), blurs = Rings(BlurLengths);
    private readonly double[] lengthsNow = new double[DelayLengths.Length];
    private readonly float[] dulled = new float[DelayLengths.Length], heard = new float[DelayLengths.Length];
    private readonly float[] feedback;
    private readonly double size;

    private Room(double seconds)
    {
        size = seconds < 1 ? .5 : 1;
        feedback = [.. DelayLengths.Select(length => (float)Math.Pow(10, Units.DecadesToSilence * length * size / Sound.Rate / seconds))];
    }

    /// <summary>
    /// Adds the echo of one sound to another; it ends after so many seconds. For a loop, a first round only fills the room.
    /// </summary>
    public static Sound Fill(Sound dry, Sound wet, double seconds, bool loop)
    {
        if (!loop)
            dry.Reach(dry.Length + (int)(seconds * Sound.Rate));
        wet.Reach(dry.Length);
        var room = new Room(seconds);
        for (var now = loop ? -dry.Length : 0; now < dry.Length; now++)
        {
            var sample = now < 0 ? now + dry.Length : now;
            if (sample % SamplesPerBreath == 0)
                room.Breathe(sample, dry.Length);
            var shared = room.Listen(now);
            for (var side = 0; side < Sound.Sides; side++)
            {
                room.Feed(now, side, dry[side][sample], shared);
                if (now >= 0)
                    room.AddEcho(side, ref wet[side][sample]);
            }
        }
        return wet;
    }

    private static float[][] Rings(int[] lengths) => [.. lengths.Select(_ => new float[RingMask + 1])];

    /// <summary>Each delay grows and shrinks a little, or the echo would ring like a pipe. The breaths fit the loop.</summary>
    private void Breathe(int sample, int loopLength)
    {
        for (var delay = 0; delay < delays.Length; delay++)
        {
            var angle = Math.Tau * (2 * delay + LeastBreaths) * sample / Math.Max(loopLength, LeastBreathRound) + delay;
            lengthsNow[delay] = DelayLengths[delay] * size + BreathSamples * Math.Sin(angle);
        }
    }

    /// <summary>Reads the ends of all delays, and gives the part of them that goes back into each.</summary>
    private float Listen(int now)
    {
        var shared = 0f;
        for (var delay = 0; delay < delays.Length; delay++)
        {
            var whole = (int)lengthsNow[delay];
            var newer = delays[delay][(now - whole) & RingMask];
            var older = delays[delay][(now - whole - 1) & RingMask];
            var end = newer + (float)(lengthsNow[delay] - whole) * (older - newer);
            dulled[delay] += HighsKept * (end - dulled[delay]);
            heard[delay] = dulled[delay] * feedback[delay];
            shared += heard[delay] * 2 / delays.Length;
        }
        return shared;
    }

    /// <summary>Every second blur and delay is for one side. A blur keeps all tones and only spreads them in time.</summary>
    private void Feed(int now, int side, float value, float shared)
    {
        for (var blur = side; blur < blurs.Length; blur += Sound.Sides)
        {
            var through = blurs[blur][(now - BlurLengths[blur]) & RingMask] - Blurring * value;
            blurs[blur][now & RingMask] = value + Blurring * through;
            value = through;
        }
        for (var delay = side; delay < delays.Length; delay += Sound.Sides)
            delays[delay][now & RingMask] = heard[delay] - shared + value;
    }

    /// <summary>The delays of a side count upright and upside down in turn.</summary>
    private void AddEcho(int side, ref float sample)
    {
        for (var delay = side; delay < delays.Length; delay += Sound.Sides)
            sample += (delay / Sound.Sides % 2 == 0 ? heard[delay] : -heard[delay]) / 2;
    }
}
