namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// What sounds as long as it is played: flutes, reeds, horns, bowed and sung chords. Harmonics that grow brighter with force.
/// </summary>
internal static class Blown
{
    private const int Size = 2048, Step = 32;
    private static readonly float[] Sine = [.. Enumerable.Range(0, Size).Select(i => (float)Math.Sin(Math.Tau * i / Size))];

    /// <summary>
    /// slope: decibels the harmonics lose an octave, soft>loud. even: how loud the even ones are. body: hertz that are helped; soft: hertz
    /// that are the last.
    /// voices play together, detune cents apart, wide in the room. vibrato: cents, at speed a second, after late seconds.
    /// glide: halftones away from the pitch at the start, gone after bend seconds; drop: halftones it moves by until its end.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var pitch = note["pitch", note.Pitch];
        var levels = new Shape(note, .03).Levels();
        var (soft, loud) = note.Span("slope", 12);
        var (dark, bright) = (Wave(note, pitch, soft), Wave(note, pitch, loud));
        var voices = (int)note["voices", 1];
        var detune = note["detune", 0];
        var wide = note["wide", .6];
        var vibrato = note["vibrato", 0];
        var late = note["late", .25];
        var speed = note["speed", 5.2] * (.94 + .12 * note.Dice.NextDouble());
        var glide = note.Bound ? 0 : note["glide", 0];
        var bend = note["bend", .04];
        var drop = note["drop", 0];
        into.Reach(levels.Length);
        for (var voice = 0; voice < voices; voice++)
        {
            var side = voices == 1 ? 0 : 2.0 * voice / (voices - 1) - 1;
            var toLeft = (float)(Math.Min(1, 1 - side * wide) / Math.Sqrt(voices));
            var toRight = (float)(Math.Min(1, 1 + side * wide) / Math.Sqrt(voices));
            var phase = note.Dice.NextDouble() * Size;
            var sway = voices > 1 ? note.Dice.NextDouble() : 0;
            var drift = 0.0;
            var pace = 0.0;
            var breath = 1f;
            for (var i = 0; i < levels.Length; i++)
            {
                if (i % Step == 0)
                {
                    var time = i / (double)Sound.Rate;
                    drift = drift * .995 + (note.Dice.NextDouble() - .5) * .35;
                    var wave = vibrato * Math.Sin(Math.Tau * (speed * time + sway)) * Shape.Ease((time - late) / .35);
                    var halftones = (side * detune / 2 + drift + wave) / 100 + glide * Math.Exp(-time / bend) + drop * i / levels.Length;
                    pace = Size / (double)Sound.Rate * pitch * Math.Pow(2, halftones / 12);
                    breath = (float)(1 + .004 * wave);
                }
                phase += pace;
                if (phase >= Size)
                    phase -= Size;
                var (index, part) = ((int)phase, (float)(phase - (int)phase));
                var low = dark[index] + part * (dark[index + 1] - dark[index]);
                var high = bright[index] + part * (bright[index + 1] - bright[index]);
                var value = (low + Math.Min(1, levels[i] * levels[i] * (float)note.Force * 1.15f) * (high - low)) * levels[i] * breath;
                into[0][i] += value * toLeft;
                into[1][i] += value * toRight;
            }
        }
    }

    private static float[] Wave(Note note, double pitch, double slope)
    {
        var wave = new float[Size + 1];
        var body = new Body(note);
        var power = .05;
        var (even, top) = (note["even", 1], note["soft", 6000]);
        for (var n = 1; n <= Math.Min(90, 16000 / pitch); n++)
        {
            var level = (float)(Math.Pow(n, -slope / 6.02) * (n % 2 == 0 ? even
                : 1) * body.At(n * pitch) / (1 + Math.Pow(n * pitch / top, 4)));
            power += level * level;
            for (var i = 0; i <= Size; i++)
                wave[i] += level * Sine[n * i & Size - 1];
        }
        for (var i = 0; i <= Size; i++)
            wave[i] *= (float)(.5 / Math.Sqrt(power));
        return wave;
    }
}
