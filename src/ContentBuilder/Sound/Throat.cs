namespace Sixways.ContentBuilder.Sounds;

/// <summary>Syllables and grunts, never words.</summary>
internal sealed class Throat(Note note)
{
    /// <summary>The last vowel is drawn out, and every moment is strongest where it begins.</summary>
    private const double LastVowelStretch = 1.35, Weakening = .35;

    private const double PitchPace = .02, DriftKept = .99, DriftStep = .004;
    private const double TrembleDepth = .03, TrembleSpeed = 5.6;
    private const double Dulling = .2, TeethQ = 1.5;
    private const float HissLevel = 5;

    /// <summary>Above the three resonances of the mouth lie two that never move.</summary>
    private const double FourthResonance = 3500, FifthResonance = 4400;

    private readonly double size = note["size", 1];
    private readonly double speed = note["speed", 1];
    private readonly double fall = note["fall", .07];
    private readonly double tremble = note["tremble", 0];
    private readonly double pitch = note["pitch", 130];
    private readonly double bright = note["bright", 3];
    private readonly double breath = note["breath", .06];
    private readonly double rough = note["rough", 0];
    private readonly double[] tune = note.List("tune");
    private readonly Filter[] resonances = new Filter[5];
    private Filter teeth;
    private Mouth mouth;
    private double hertz, drift, phase, dull;
    private bool oddPulse;
    private int sample;

    /// <summary>
    /// say: syllables such as ha-lo. tune: halftones of each. size: 1 for a man, .8 for a child, 1.5 for a gate. speed, breath,
    /// tremble (old throats), rough (growls), fall: share of the pitch lost in a syllable, bright: -1 is under a hat.
    /// </summary>
    public static void Play(Note note, Sound into) => new Throat(note).Say(note.Line.String("say", "ha", note.Turn).Split('-'), into);

    private void Say(string[] syllables, Sound into)
    {
        var moments = syllables.SelectMany((text, number) => text.SelectMany(Mouth.Of).Select(shape => (Shape: shape, number))).ToList();
        var last = syllables.Length - 1;
        moments.Add((moments[^1].Shape.Silent, last));
        mouth = moments[0].Shape.Silent;
        hertz = PitchOf(0);
        foreach (var (shape, syllable) in moments)
        {
            var stretch = syllable == last && shape.IsVowel ? LastVowelStretch : 1;
            Utter(shape, PitchOf(syllable), (int)(shape.Seconds / speed * stretch * Sound.Rate), into);
        }
    }

    private double PitchOf(int syllable) => pitch * Units.Interval(tune.Length > 0 ? tune[Math.Min(syllable, tune.Length - 1)] : 0);

    private void Utter(Mouth shape, double startHertz, int samples, Sound into)
    {
        into.Reach(sample + samples);
        for (var i = 0; i < samples; i++, sample++)
        {
            if (i % Filter.SamplesPerTuning == 0)
                MoveTowards(shape with { Voice = shape.Voice * (1 - Weakening * i / samples) }, startHertz * (1 - fall * i / samples));
            into[0][sample] = into[1][sample] = Next();
        }
    }

    private void MoveTowards(Mouth shape, double wantedHertz)
    {
        mouth = mouth.StepTowards(shape);
        ReadOnlySpan<double> peaks = [mouth.Low, mouth.Middle, mouth.High, FourthResonance, FifthResonance];
        for (var i = 0; i < peaks.Length; i++)
            resonances[i].Tune(peaks[i] / size, peaks[i] / BandOf(peaks[i]));
        teeth.Tune(mouth.HissHertz, TeethQ);
        hertz += (wantedHertz - hertz) * PitchPace;
        drift = drift * DriftKept + (note.Dice.NextDouble() - .5) * DriftStep;

        static double BandOf(double peak) => 60 + .07 * peak;
    }

    private float Next()
    {
        var pulse = Pulse();
        var air = note.Dice.NextDouble() - .5;
        dull += (pulse - dull) * Dulling;
        var voice = pulse + bright * (pulse - dull) + breath * 2 * air * (1 - phase);
        var value = (float)(mouth.Voice * voice + mouth.Breath * air);
        foreach (ref var resonance in resonances.AsSpan())
            value = resonance.Low(value);
        return value + (float)mouth.Hiss * teeth.Band((float)air * HissLevel);
    }

    /// <summary>The vocal cords: a falling saw. In a rough voice every second tooth is weaker.</summary>
    private double Pulse()
    {
        var step = hertz * (1 + drift + tremble * TrembleDepth * Math.Sin(Math.Tau * TrembleSpeed * sample / Sound.Rate)) / Sound.Rate;
        phase += step;
        if (phase >= 1)
        {
            phase -= 1;
            oddPulse = !oddPulse;
        }
        // The jump of the saw is rounded, or it would ring false.
        var edge = phase < step ? -Math.Pow(1 - phase / step, 2)
            : phase > 1 - step ? Math.Pow(1 - (1 - phase) / step, 2)
            : 0;
        return (1 - 2 * phase + edge) * (oddPulse ? 1 - rough : 1);
    }
}
