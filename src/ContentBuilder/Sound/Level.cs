namespace Sixways.ContentBuilder.Sounds;

/// <summary>Loudness as ears have it: the middle highs count more than the bass.</summary>
public static class Level
{
    private const float Ceiling = .88f;
    private const int Reach = 110;

    /// <summary>Decibels of the loudest fifth of a second or, with mean, of all that is not silence.</summary>
    public static double Of(Sound sound, bool mean)
    {
        var step = Sound.Rate / (mean ? 10 : 20);
        var parts = new double[sound.Length / step + 4];
        for (var side = 0; side < 2; side++)
        {
            Filter ear = new(1500, .7), rumble = new(40, .6);
            for (var i = 0; i < sound.Length; i++)
            {
                var value = rumble.High(sound[side][i]);
                value += .58f * ear.High(value);
                parts[i / step] += value * value / (4 * step);
            }
        }
        var stretches = Enumerable.Range(0, parts.Length - 3).Select(i => parts[i] + parts[i + 1] + parts[i + 2] + parts[i + 3]).ToArray();
        if (!mean)
            return Decibels(stretches.Max());
        var gate = stretches.Where(power => power > 1e-7).DefaultIfEmpty().Average() / 10;
        return Decibels(stretches.Where(power => power > gate).DefaultIfEmpty().Average());

        static double Decibels(double power) => 10 * Math.Log10(power + 1e-12) - .7;
    }

    /// <summary>Takes out rumble, gives some air, and brings a sound to its loudness with its peaks below the ceiling.</summary>
    public static void Set(Sound sound, double loudness, bool loop)
    {
        for (var side = 0; side < 2; side++)
        {
            Filter air = new(1300, .5), rumble = new(28, .6);
            for (var i = loop ? -Sound.Rate : 0; i < sound.Length; i++)
            {
                ref var value = ref sound[side][i < 0 ? i + sound.Length : i];
                var clean = rumble.High(value);
                clean += .8f * air.High(clean);
                if (i >= 0)
                    value = clean;
            }
        }
        sound.Scale(loudness - Of(sound, loop));
        if (sound.Peak() > Ceiling)
            Limit(sound);
    }

    /// <summary>Turns down around each peak that is too high: at once for all within reach of it, then smoothed.</summary>
    private static void Limit(Sound sound)
    {
        var length = sound.Length;
        var gains = Enumerable.Repeat(1f, sound.Length).ToArray();
        var sum = 0.0;
        for (var i = 0; i < length; i++)
        {
            var peak = Math.Max(Math.Abs(sound[0][i]), Math.Abs(sound[1][i]));
            for (var j = i - Reach; peak > Ceiling && j <= i + Reach; j++)
                gains[(j + length) % length] = Math.Min(gains[(j + length) % length], Ceiling / peak);
        }
        for (var i = -2 * Reach; i < length; i++)
        {
            sum += gains[(i + Reach + length) % length];
            if (i < 0)
                continue;
            for (var side = 0; side < 2; side++)
                sound[side][i] *= (float)(sum / (2 * Reach + 1));
            sum -= gains[(i - Reach + length) % length];
        }
    }
}
