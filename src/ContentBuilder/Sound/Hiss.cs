namespace Sixways.ContentBuilder.Sounds;

/// <summary>Noise through a filter: breath, wind, cloth, fire, skins and scrapes.</summary>
internal static class Hiss
{
    /// <summary>
    /// cut: the filter's hertz, from>to. q: how narrow. grains: crackles a second instead of a rush. wide: how different the two sides
    /// are.
    /// </summary>
    public static void Play(Note note, Sound into)
    {
        var levels = new Shape(note, .005).Levels();
        var (from, to) = note.Span("cut", 2000);
        var q = note["q", .8];
        var wide = (float)note["wide", .5];
        var grains = note["grains", 0];
        // A narrow stretch of noise is as loud as a wide one, and a few crackles as a rush.
        var loud = (float)Math.Sqrt(16000 / Math.Clamp((from + to) / 2 / q, 30, 16000) / (grains > 0 ? Math.Clamp(grains / 1300,
            .04, 1) : 1));
        var filters = new Filter[4];
        var (sparkOne, sparkTwo) = (0f, 0f);
        into.Reach(levels.Length);
        for (var i = 0; i < levels.Length; i++)
        {
            for (var j = 0; j < 4 && i % 16 == 0; j++)
                filters[j].Tune(from * Math.Pow(to / from, i / (double)levels.Length), q);
            var (a, b) = (Grain(ref sparkOne), Grain(ref sparkTwo));
            into[0][i] = levels[i] * filters[0].Band(filters[1].Band(a));
            into[1][i] = levels[i] * filters[2].Band(filters[3].Band(a + wide * (b - a)));
        }

        float Grain(ref float spark)
        {
            var value = loud * (note.Dice.NextSingle() - .5f);
            if (grains == 0)
                return value;
            spark = note.Dice.NextDouble() < grains / Sound.Rate ? .4f + note.Dice.NextSingle() : spark * .985f;
            return value * spark;
        }
    }
}
