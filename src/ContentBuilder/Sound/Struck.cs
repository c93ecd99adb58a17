namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// Sounds of things that are hit or plucked, such as strings and bells: a sum of partials, each dying away at its own speed.
/// </summary>
internal static class Struck
{
    private const double HighestHertz = 17000, LeastLevel = 1e-5;

    /// <summary>After so many times its bend a glide is over.</summary>
    private const int BendsInGlide = 8;

    /// <summary>The level of a partial with a node where the string is plucked.</summary>
    private const double LevelAtNode = .03;

    /// <summary>Low notes ring longer, by this power of their distance from middle C.</summary>
    private const double RingByPitch = .45;

    /// <summary>Of two strings the lower is louder and rings longer, by these shares.</summary>
    private const double PairLevel = .12, PairRing = .15;

    /// <summary>
    /// attack, damp: seconds it takes to begin, and to end with the note. glide: halftones the pitch falls, within bend seconds.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var partials = new Partials(PartialsOf(note).Where(partial => partial is { Hertz: < HighestHertz, Level: > LeastLevel }));
        var glide = note["glide", 0];
        var bend = note["bend", .05];
        var attack = note["attack", .001];
        var damp = note["damp", 0];
        var samples = damp > 0 ? Math.Min(partials.Life, (int)((note.Length + damp) * Sound.Rate)) : partials.Life;
        into.Reach(samples);
        for (var i = 0; i < samples; i++)
        {
            var time = i / (double)Sound.Rate;
            var glides = glide != 0 && time < BendsInGlide * bend;
            if (i == 0 || (glides && i % Filter.SamplesPerTuning == 0))
                partials.Tune(Math.Pow(2, glide / Units.HalftonesInOctave * Math.Exp(-time / bend)));
            var level = (float)LevelAt(time, attack, note.Length, damp);
            var (left, right) = partials.Next(i);
            into[0][i] = level * left;
            into[1][i] = level * right;
        }
    }

    private static double LevelAt(double time, double attack, double length, double damp) =>
        time < attack ? Shape.Ease(time / attack)
        : damp > 0 && time > length ? Shape.Ease(1 - (time - length) / damp)
        : 1;

    /// <summary>
    /// slope: decibels that partials lose in each octave. levels: decibels of the partials. pluck: where on the string. soft: hertz above
    /// which a soft stroke is dull. body: hertz that the wood makes louder. ring: seconds of the lowest partial at middle C. dull: how much
    /// sooner high ones end. double: cents between two strings.
    /// </summary>
    private static IEnumerable<Partial> PartialsOf(Note note)
    {
        var pitch = note["pitch", note.Pitch];
        var modes = ModesOf(note);
        var levels = note.List("levels");
        var slope = note["slope", 6];
        var pluck = note["pluck", 0];
        var detune = note["double", 0];
        var soft = note["soft", 20000] * Hardness(note.Force);
        var ring = note["ring", 1] * Math.Pow(Units.MiddleCHertz / pitch, RingByPitch);
        var dull = note["dull", .5];
        var wide = note["wide", .3];
        var body = new Body(note);
        foreach (var (i, mode) in modes.Index())
        {
            var (hertz, multiple) = (pitch * mode, mode / modes[0]);
            var level = i < levels.Length ? Units.Gain(levels[i]) : Units.Sloped(multiple, slope);
            if (pluck > 0)
                level *= Math.Abs(Math.Sin(Math.PI * (i + 1) * pluck)) + LevelAtNode;
            level *= body.At(hertz) / (1 + Math.Pow(hertz / soft, 2)) * note.Chance(least: .85, range: .3);
            var partial = new Partial(hertz, level, ring * Math.Pow(multiple, -dull), PanOf(i, wide));
            if (detune == 0)
            {
                yield return partial;
                continue;
            }
            // The louder string stands left and right in turn.
            var spread = i % 2 == 0 ? wide : -wide;
            yield return OfPair(partial, side: -1, detune, spread, note);
            yield return OfPair(partial, side: 1, detune, spread, note);
        }
    }

    /// <summary>modes: the partials as multiples of the pitch; or strings: how many harmonics, which stiff stretches.</summary>
    private static double[] ModesOf(Note note)
    {
        var harmonics = note["strings", 0];
        var stiff = note["stiff", 0];
        var modes = harmonics > 0
            ? [.. Enumerable.Range(1, (int)harmonics).Select(n => n * Math.Sqrt((1 + stiff * n * n) / (1 + stiff)))]
            : note.List("modes");
        return modes.Length > 0 ? modes : [1];
    }

    private static double Hardness(double force) => .35 + 1.3 * force * force;

    /// <summary>Partials stand right and left in turn, the higher the farther out.</summary>
    private static double PanOf(int number, double wide) => wide * (number % 2 == 0 ? 1 : -1) * number / (number + 3);

    private static Partial OfPair(Partial single, int side, double detune, double spread, Note note)
    {
        var cents = side * detune * note.Chance(least: .35, range: .3);
        var hertz = single.Hertz * Math.Pow(2, cents / (Units.CentsInHalftone * Units.HalftonesInOctave));
        return new(hertz, single.Level * (.5 - PairLevel * side), single.Ring * (1 - PairRing * side), side * spread);
    }
}
