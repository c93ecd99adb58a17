namespace Sixways.ContentBuilder.Sounds;

/// <summary>Noise through a filter: breath, wind, cloth, fire, skins and scrapes.</summary>
internal static class Hiss
{
    private const double UsualAttack = .005;
    private const double NarrowestBand = 30, WidestBand = 16000;

    /// <summary>At so many crackles a second, noise sounds even.</summary>
    private const double GrainsOfARush = 1300, LeastDensity = .04;

    private const float WeakestCrackle = .4f, CrackleKept = .985f;

    /// <summary>
    /// cut: the filter's hertz, from>to. q: how narrow. grains: crackles a second instead of a rush. wide: how much the sides differ.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var levels = new Shape(note, UsualAttack).Levels();
        var (from, to) = note.Span("cut", 2000);
        var q = note["q", .8];
        var wide = (float)note["wide", .5];
        // Two noises together are softer than one.
        var mixed = 1 / MathF.Sqrt((1 - wide) * (1 - wide) + wide * wide);
        var grains = note["grains", 0];
        var level = LevelOf(band: (from + to) / 2 / q, grains);
        Noise leftNoise = new(note.Dice, level, grains), rightNoise = new(note.Dice, level, grains);
        SteepBand leftBand = new(), rightBand = new();
        into.Reach(levels.Length);
        for (var i = 0; i < levels.Length; i++)
        {
            if (i % Filter.SamplesPerTuning == 0)
            {
                var hertz = from * Math.Pow(to / from, i / (double)levels.Length);
                leftBand.Tune(hertz, q);
                rightBand.Tune(hertz, q);
            }
            var (left, right) = (leftNoise.Next(), rightNoise.Next());
            into[0][i] = levels[i] * leftBand.Pass(left);
            into[1][i] = levels[i] * rightBand.Pass(mixed * (left + wide * (right - left)));
        }
    }

    /// <summary>A narrow band of noise is as loud as a wide one, and a few crackles as a rush.</summary>
    private static float LevelOf(double band, double grains)
    {
        var density = grains > 0 ? Math.Clamp(grains / GrainsOfARush, LeastDensity, 1) : 1;
        return (float)Math.Sqrt(WidestBand / Math.Clamp(band, NarrowestBand, WidestBand) / density);
    }

    private sealed class Noise(Random dice, float level, double grains)
    {
        private float crackle;

        public float Next()
        {
            var value = level * (dice.NextSingle() - .5f);
            if (grains == 0)
                return value;
            crackle = dice.NextDouble() < grains / Sound.Rate ? WeakestCrackle + dice.NextSingle() : crackle * CrackleKept;
            return value * crackle;
        }
    }

    private sealed class SteepBand
    {
        private Filter first, second;

        public void Tune(double hertz, double q)
        {
            first.Tune(hertz, q);
            second.Tune(hertz, q);
        }

        public float Pass(float value) => second.Band(first.Band(value));
    }
}
