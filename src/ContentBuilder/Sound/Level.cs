namespace Sixways.ContentBuilder.Sounds;

/// <summary>Loudness as ears have it: the middle highs count more than the bass.</summary>
public static class Level
{
    private const float Ceiling = .84f;

    /// <summary>A peak also lowers so many samples before and after it.</summary>
    private const int Reach = 110;

    /// <summary>Loudness is measured over overlapping stretches of so many parts.</summary>
    private const int PartsInStretch = 4;

    private const float EarsLift = .58f, Air = .8f;

    /// <summary>Music alone gets daylight, above, and loses some of the warmth that many instruments share.</summary>
    private const float Daylight = .5f, Warmth = .2f;

    private const double SilentPower = 1e-7, LeastPower = 1e-12, EarsOffset = .7;

    /// <summary>Decibels of the loudest fifth of a second or, with mean, of all that is not silence.</summary>
    public static double Of(Sound sound, bool mean)
    {
        var parts = Powers(sound, partLength: Sound.Rate / (mean ? 10 : 20));
        var stretches = Enumerable.Range(0, parts.Length - PartsInStretch + 1).Select(i => parts[i..(i + PartsInStretch)].Sum()).ToArray();
        if (!mean)
            return Decibels(stretches.Max());

        double MeanAbove(double least) => stretches.Where(power => power > least).DefaultIfEmpty().Average();
        return Decibels(MeanAbove(MeanAbove(SilentPower) / 10));
    }

    /// <summary>
    /// Takes out rumble, gives some air, makes both sides equally loud, and brings a sound to its loudness with its peaks below the
    /// ceiling.
    /// </summary>
    public static void Set(Sound sound, double loudness, bool loop)
    {
        for (var side = 0; side < Sound.Sides; side++)
            Clean(sound[side].AsSpan(0, sound.Length), loop);
        Balance(sound);
        sound.Scale(loudness - Of(sound, loop));
        if (sound.Peak() > Ceiling)
            Limit(sound);
    }

    private static void Balance(Sound sound)
    {
        double PowerOf(int side) => sound[side].Take(sound.Length).Sum(static value => (double)value * value) + LeastPower;
        var rightOverLeft = Math.Pow(PowerOf(1) / PowerOf(0), .25);
        for (var i = 0; i < sound.Length; i++)
            (sound[0][i], sound[1][i]) = ((float)(sound[0][i] * rightOverLeft), (float)(sound[1][i] / rightOverLeft));
    }

    private static double Decibels(double power) => 10 * Math.Log10(power + LeastPower) - EarsOffset;

    private static double[] Powers(Sound sound, int partLength)
    {
        var parts = new double[sound.Length / partLength + PartsInStretch];
        for (var side = 0; side < Sound.Sides; side++)
        {
            Filter ear = new(hertz: 1500, q: .7), rumble = new(hertz: 40, q: .6);
            for (var i = 0; i < sound.Length; i++)
            {
                var value = rumble.High(sound[side][i]);
                value += EarsLift * ear.High(value);
                parts[i / partLength] += value * value / (PartsInStretch * partLength);
            }
        }
        return parts;
    }

    /// <summary>For a loop the filters first run over its last second, so that its ends match.</summary>
    private static void Clean(Span<float> samples, bool loop)
    {
        Filter air = new(hertz: 1300, q: .5), rumble = new(hertz: 28, q: .6);
        Filter daylight = new(hertz: 3000, q: .6), warmth = new(hertz: 320, q: .7);
        for (var i = loop ? -Sound.Rate : 0; i < samples.Length; i++)
        {
            var clean = rumble.High(samples[i < 0 ? i + samples.Length : i]);
            clean += Air * air.High(clean);
            if (loop)
                clean += Daylight * daylight.High(clean) - Warmth * warmth.Band(clean);
            if (i >= 0)
                samples[i] = clean;
        }
    }

    /// <summary>Turns down around each peak that is too high, by the mean of the gains within reach.</summary>
    private static void Limit(Sound sound)
    {
        var gains = GainsAroundPeaks(sound);
        var length = sound.Length;
        var sum = 0.0;
        for (var i = -2 * Reach; i < length; i++)
        {
            sum += gains[(i + Reach + length) % length];
            if (i < 0)
                continue;
            for (var side = 0; side < Sound.Sides; side++)
                sound[side][i] *= (float)(sum / (2 * Reach + 1));
            sum -= gains[(i - Reach + length) % length];
        }
    }

    private static float[] GainsAroundPeaks(Sound sound)
    {
        var gains = Enumerable.Repeat(1f, sound.Length).ToArray();
        for (var i = 0; i < sound.Length; i++)
        {
            var peak = Math.Max(Math.Abs(sound[0][i]), Math.Abs(sound[1][i]));
            if (peak <= Ceiling)
                continue;
            for (var near = i - Reach; near <= i + Reach; near++)
            {
                ref var gain = ref gains[(near + sound.Length) % sound.Length];
                gain = Math.Min(gain, Ceiling / peak);
            }
        }
        return gains;
    }
}
