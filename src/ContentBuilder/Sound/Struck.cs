using System.Numerics;

namespace Sixways.ContentBuilder.Sounds;

/// <summary>What is hit or plucked: strings, bars, bells, skins. A sum of partials, each dying away at its own speed.</summary>
internal static class Struck
{
    private readonly record struct Partial(double Hertz, double Level, double Ring, double Pan)
    {
        /// <summary>Samples until it is 80 decibels below full.</summary>
        public int Life => (int)(Sound.Rate * Ring * Math.Max(.05, (80 + 20 * Math.Log10(Level)) / 60));
    }

    /// <summary>
    /// attack, damp: seconds it takes to begin, and to end with the note. glide: halftones the pitch falls, within bend seconds.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var partials = Partials(note).Where(partial => partial.Hertz < 17000 && partial.Level > 1e-5)
            .OrderByDescending(partial => partial.Life).ToArray();
        var glide = note["glide", 0];
        var bend = note["bend", .05];
        var attack = note["attack", .001];
        var damp = note["damp", 0];
        var samples = damp > 0 ? Math.Min(partials[0].Life, (int)((note.Length + damp) * Sound.Rate)) : partials[0].Life;
        into.Reach(samples);

        // All partials turn together, as many at once as the processor takes.
        var width = Vector<float>.Count;
        var count = (partials.Length + width - 1) / width * width;
        var x = new float[count];
        var y = new float[count];
        var cos = new float[count];
        var sin = new float[count];
        var toLeft = new float[count];
        var toRight = new float[count];
        for (var i = 0; i < partials.Length; i++)
            (x[i], toLeft[i], toRight[i]) =
                ((float)partials[i].Level, (float)Math.Min(1, 1 - partials[i].Pan), (float)Math.Min(1, 1 + partials[i].Pan));
        for (var i = 0; i < samples; i++)
        {
            var time = i / (double)Sound.Rate;
            if (i == 0 || glide != 0 && i % 16 == 0 && time < 8 * bend)
                for (var j = 0; j < partials.Length; j++)
                {
                    var loss = Math.Pow(10, -3 / (partials[j].Ring * Sound.Rate));
                    var angle = Math.Tau * partials[j].Hertz / Sound.Rate * Math.Pow(2, glide / 12 * Math.Exp(-time / bend));
                    (cos[j], sin[j]) = ((float)(loss * Math.Cos(angle)), (float)(loss * Math.Sin(angle)));
                }
            while (count > width && partials[count - width].Life < i)
                count -= width;
            Vector<float> left = default, right = default;
            for (var j = 0; j < count; j += width)
            {
                Vector<float> oldX = new(x, j), oldY = new(y, j), c = new(cos, j), s = new(sin, j);
                var newY = s * oldX + c * oldY;
                (c * oldX - s * oldY).CopyTo(x, j);
                newY.CopyTo(y, j);
                left += newY * new Vector<float>(toLeft, j);
                right += newY * new Vector<float>(toRight, j);
            }
            var level = time < attack ? Shape.Ease(time / attack)
                : damp > 0 && time > note.Length ? Shape.Ease(1 - (time - note.Length) / damp) : 1;
            (into[0][i], into[1][i]) = ((float)level * Vector.Sum(left), (float)level * Vector.Sum(right));
        }
    }

    /// <summary>
    /// modes: partials as multiples of the pitch; or strings=how many, with stiff. slope: decibels a partial loses an octave.
    /// levels: decibels of the partials. pluck: where on the string. soft: hertz above which a soft stroke is dull.
    /// body: hertz that the wood helps. ring: seconds of the lowest partial at middle C; dull: how much sooner high ones end.
    /// double: cents between two strings.
    /// </summary>
    private static IEnumerable<Partial> Partials(Note note)
    {
        var pitch = note["pitch", note.Pitch];
        var strings = note["strings", 0];
        var stiff = note["stiff", 0];
        var modes = strings > 0 ? [.. Enumerable.Range(1, (int)strings)
            .Select(n => n * Math.Sqrt((1 + stiff * n * n) / (1 + stiff)))] : note.List("modes");
        if (modes.Length == 0)
            modes = [1];
        var levels = note.List("levels");
        var slope = note["slope", 6];
        var pluck = note["pluck", 0];
        var detune = note["double", 0];
        var soft = note["soft", 20000] * (.35 + 1.3 * note.Force * note.Force);
        var ring = note["ring", 1];
        var dull = note["dull", .5];
        var wide = note["wide", .3];
        var body = new Body(note);
        for (var i = 0; i < modes.Length; i++)
        {
            var (hertz, times) = (pitch * modes[i], modes[i] / modes[0]);
            var level = i < levels.Length ? Math.Pow(10, levels[i] / 20) : Math.Pow(times, -slope / 6.02);
            if (pluck > 0)
                level *= Math.Abs(Math.Sin(Math.PI * (i + 1) * pluck)) + .03;
            level *= body.At(hertz) / (1 + Math.Pow(hertz / soft, 2)) * (.85 + .3 * note.Dice.NextDouble());
            var life = ring * Math.Pow(262 / pitch, .45) * Math.Pow(times, -dull);
            if (detune == 0)
                yield return new(hertz, level, life, wide * (i % 2 == 0 ? 1 : -1) * i / (i + 3));
            else
                foreach (var side in (int[])[-1, 1])
                {
                    var cents = side * detune * (.35 + .3 * note.Dice.NextDouble());
                    yield return new(hertz * Math.Pow(2, cents / 1200), level * (.5 - .12 * side), life * (1 - .15 * side), side * wide);
                }
        }
    }
}
