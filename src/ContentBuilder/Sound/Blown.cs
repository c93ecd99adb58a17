namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// What sounds as long as it is played: flutes, reeds, horns, bowed and sung chords. Harmonics that grow brighter with force.
/// </summary>
internal sealed class Blown
{
    private const int WaveSize = 2048, SamplesPerPitch = 32, MostHarmonics = 90, HighestHarmonic = 16000;
    private const double UsualAttack = .03, VibratoOnset = .35;

    /// <summary>No player holds a pitch: it wanders by a few cents, and always back.</summary>
    private const double DriftKept = .995, DriftStep = .35;

    /// <summary>How much louder each cent of vibrato makes the tone.</summary>
    private const double VibratoSwell = .004;

    /// <summary>Above 1, so that the brightest wave is reached a little below full force.</summary>
    private const float Brightening = 1.15f;

    private static readonly float[] Sine = [.. Enumerable.Range(0, WaveSize).Select(i => (float)Math.Sin(Math.Tau * i / WaveSize))];

    private readonly Note note;
    private readonly float[] levels, dark, bright;
    private readonly int voices;
    private readonly double pitch, detune, wide, vibrato, late, speed, glide, bend, drop;

    private Blown(Note note)
    {
        this.note = note;
        pitch = note["pitch", note.Pitch];
        levels = new Shape(note, UsualAttack).Levels();
        var (softSlope, loudSlope) = note.Span("slope", 12);
        dark = Wave(softSlope);
        bright = Wave(loudSlope);
        voices = (int)note["voices", 1];
        detune = note["detune", 0];
        wide = note["wide", .6];
        vibrato = note["vibrato", 0];
        late = note["late", .25];
        speed = note["speed", 5.2] * note.Chance(least: .94, range: .12);
        glide = note.Bound ? 0 : note["glide", 0];
        bend = note["bend", .04];
        drop = note["drop", 0];
    }

    /// <summary>
    /// slope: decibels the harmonics lose an octave, soft>loud. even: how loud the even ones are.
    /// body: hertz that are helped. soft: hertz that are the last.
    /// voices play together, detune cents apart, wide in the room. vibrato: cents, at speed a second, after late seconds.
    /// glide: halftones away from the pitch at the start, gone after bend seconds. drop: halftones it moves by until its end.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var blown = new Blown(note);
        into.Reach(blown.levels.Length);
        for (var voice = 0; voice < blown.voices; voice++)
            blown.PlayVoice(voice, into);
    }

    private static float Read(float[] wave, double phase)
    {
        var index = (int)phase;
        return wave[index] + (float)(phase - index) * (wave[index + 1] - wave[index]);
    }

    private void PlayVoice(int voice, Sound into)
    {
        var side = voices == 1 ? 0 : 2.0 * voice / (voices - 1) - 1;
        var (left, right) = Units.Sides(side * wide);
        var (toLeft, toRight) = ((float)(left / Math.Sqrt(voices)), (float)(right / Math.Sqrt(voices)));
        var phase = note.Dice.NextDouble() * WaveSize;
        var vibratoPhase = voices > 1 ? note.Dice.NextDouble() : 0;
        var (drift, pace, breath) = (0.0, 0.0, 1f);
        for (var i = 0; i < levels.Length; i++)
        {
            if (i % SamplesPerPitch == 0)
            {
                drift = drift * DriftKept + (note.Dice.NextDouble() - .5) * DriftStep;
                (pace, breath) = CourseAt(i, side * detune / 2 + drift, vibratoPhase);
            }
            phase += pace;
            if (phase >= WaveSize)
                phase -= WaveSize;
            var value = Tone(phase, levels[i]) * breath;
            into[0][i] += value * toLeft;
            into[1][i] += value * toRight;
        }
    }

    /// <summary>How fast a voice goes through its wave at a sample, and how much the vibrato swells it.</summary>
    private (double Pace, float Breath) CourseAt(int sample, double cents, double vibratoPhase)
    {
        var time = sample / (double)Sound.Rate;
        var sway = vibrato * Math.Sin(Math.Tau * (speed * time + vibratoPhase)) * Shape.Ease((time - late) / VibratoOnset);
        var halftones = (cents + sway) / Units.CentsInHalftone + glide * Math.Exp(-time / bend) + drop * sample / levels.Length;
        return (WaveSize / (double)Sound.Rate * pitch * Units.Interval(halftones), (float)(1 + VibratoSwell * sway));
    }

    private float Tone(double phase, float level)
    {
        var (low, high) = (Read(dark, phase), Read(bright, phase));
        var brightness = Math.Min(1, level * level * (float)note.Force * Brightening);
        return (low + brightness * (high - low)) * level;
    }

    /// <summary>One period of the tone, and its first sample again.</summary>
    private float[] Wave(double slope)
    {
        const double LeastPower = .05;
        var wave = new float[WaveSize + 1];
        var body = new Body(note);
        var even = note["even", 1];
        var top = note["soft", 6000];
        var power = LeastPower;
        for (var harmonic = 1; harmonic <= Math.Min(MostHarmonics, HighestHarmonic / pitch); harmonic++)
        {
            var hertz = harmonic * pitch;
            var own = Units.Sloped(harmonic, slope) * (harmonic % 2 == 0 ? even : 1);
            var level = (float)(own * body.At(hertz) / (1 + Math.Pow(hertz / top, 4)));
            power += level * level;
            for (var i = 0; i <= WaveSize; i++)
                wave[i] += level * Sine[harmonic * i % WaveSize];
        }
        for (var i = 0; i <= WaveSize; i++)
            wave[i] *= (float)(.5 / Math.Sqrt(power));
        return wave;
    }
}
