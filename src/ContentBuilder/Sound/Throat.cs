using System.Globalization;

namespace Sixways.ContentBuilder.Sounds;

/// <summary>Syllables and grunts. Never words: what is said stands on the screen.</summary>
internal static class Throat
{
    private const int Seconds = 3, Voice = 4, Breath = 5, Hertz = 6, Hiss = 7;

    /// <summary>
    /// The moments of each letter: three resonances of the mouth, seconds, voice, breath, and hertz and strength of a hiss at the teeth.
    /// </summary>
    private static readonly ILookup<char, double[]> Letters = """
        a 760 1250 2550 .12 1, e 530 1780 2500 .11 1, i 310 2250 2950 .1 .95, o 480 880 2450 .12 1, u 340 800 2300 .11 .95,
            h 500 1400 2450 .06 .05 .55 3000 0,
        m 270 950 2200 .075 .42, n 280 1500 2450 .065 .42, l 360 1150 2700 .05 .6, w 310 650 2200 .05 .6, j 280 2150 2900 .045 .6,
            r 420 1250 1700 .05 .6,
        b 250 750 2250 .04 .1, b 400 850 2300 .012 .5 0 900 .25, p 300 800 2300 .055 0, p 450 900 2300 .03 .1 .4 1000 .3,
        d 250 1700 2600 .035 .1, d 350 1700 2600 .012 .5 0 3600 .2, t 300 1700 2600 .05 0, t 400 1700 2600 .028 .1 .3 4200 .35,
        g 250 1950 2300 .035 .1, g 350 1900 2300 .014 .5 0 1900 .25, k 300 1950 2300 .05 0, k 400 1850 2300 .03 .1 .35 2100 .35,
        s 320 1700 2600 .08 0 .02 6200 .22, f 320 1000 2300 .06 0 .1 3400 .12
        """.Split(',', StringSplitOptions.TrimEntries).ToLookup(entry => entry[0], entry =>
            entry[2..].Split(' ').Select(text => double.Parse(text, CultureInfo.InvariantCulture)).Concat([0, 3000, 0]).ToArray());

    /// <summary>How quickly each of these moves on to the next; the tongue is slower than the voice.</summary>
    private static readonly double[] Paces = [.03, .03, .03, 1, .04, .05, 1, .12];

    /// <summary>
    /// say: syllables such as ha-lo. tune: halftones of each. size: 1 for a man, .8 for a child, 1.5 for a gate. speed, breath,
    /// tremble (old throats), rough (growls), fall: share of the pitch lost in a syllable, bright: -1 is under a hat.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var size = note["size", 1];
        var speed = note["speed", 1];
        var fall = note["fall", .07];
        var tremble = note["tremble", 0];
        var pitch = note["pitch", 130];
        var bright = note["bright", 3];
        var breath = note["breath", .06];
        var rough = note["rough", 0];
        var (tune, syllables) = (note.List("tune"), note.Line.String("say", "ha", note.Turn).Split('-'));
        var plan = syllables.SelectMany((text, syllable) => text.SelectMany(letter => Letters[letter])
            .Select(mouth => (Mouth: mouth, Syllable: syllable))).ToList();
        plan.Add(([.. plan[^1].Mouth[..3], .14, 0, 0, 3000, 0], syllables.Length - 1));
        var dice = note.Dice;
        var teeth = new Filter(3000, 1);
        var throat = new Filter[5];
        var now = new double[8];
        var hertz = Tuned(0);
        var phase = 0.0;
        var odd = false;
        var drift = 0.0;
        var dull = 0.0;
        var at = 0;
        plan[0].Mouth.AsSpan(0, 3).CopyTo(now);
        foreach (var (mouth, syllable) in plan)
        {
            var last = syllable == syllables.Length - 1 && mouth[Voice] > .9;
            var samples = (int)(mouth[Seconds] / speed * (last ? 1.35 : 1) * Sound.Rate);
            into.Reach(at + samples);
            for (var i = 0; i < samples; i++, at++)
            {
                if (i % 16 == 0)
                {
                    // A syllable is strongest where it begins, and its pitch falls a little.
                    for (var j = 0; j < 8; j++)
                        now[j] += (mouth[j] * (j == Voice ? 1 - .35 * i / samples : 1) - now[j]) * Paces[j];
                    for (var j = 0; j < 5; j++)
                        Resound(ref throat[j], j < 3 ? now[j] : 800 + 900 * j);
                    teeth.Tune(mouth[Hertz], 1.5);
                    hertz += (Tuned(syllable) * (1 - fall * i / samples) - hertz) * .02;
                    drift = drift * .99 + (dice.NextDouble() - .5) * .004;
                }
                var step = hertz * (1 + drift + tremble * .03 * Math.Sin(Math.Tau * 5.6 * at / Sound.Rate)) / Sound.Rate;
                phase += step;
                if (phase >= 1)
                    (phase, odd) = (phase - 1, !odd);
                // The jump of the wave is rounded, or it would ring false.
                var edge = phase < step ? -Math.Pow(1 - phase / step, 2) : phase > 1 - step ? Math.Pow(1 - (1 - phase) / step, 2) : 0;
                var (pulse, air) = ((1 - 2 * phase + edge) * (odd ? 1 - rough : 1), dice.NextDouble() - .5);
                dull += (pulse - dull) * .2;
                var value = (float)(now[Voice] * (pulse + bright * (pulse - dull) + breath * 2 * air * (1 - phase)) + now[Breath] * air);
                for (var j = 0; j < 5; j++)
                    value = throat[j].Low(value);
                into[0][at] = into[1][at] = value + (float)now[Hiss] * teeth.Band((float)air * 5);
            }
        }

        double Tuned(int syllable) => pitch * Math.Pow(2, (tune.Length > 0 ? tune[Math.Min(syllable, tune.Length - 1)] : 0) / 12);

        void Resound(ref Filter filter, double peak) => filter.Tune(peak / size, peak / (60 + .07 * peak));
    }
}
