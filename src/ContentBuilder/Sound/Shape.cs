namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// How loud a layer is over time. With fade it dies away to silence within fade seconds after hold; without, it lasts as long as the note
/// and ends within release seconds. swell: the share by which it still grows after its attack. flutter: beats a second, of which deep are
/// heard.
/// </summary>
internal readonly struct Shape(Note note, double usualAttack)
{
    /// <summary>The level is computed for one of so many samples, and interpolated between them.</summary>
    private const int Step = 32;

    /// <summary>The share of its length that a note swells for.</summary>
    private const double SwellShare = .6;

    private readonly double attack = note["attack", usualAttack] * (note.Bound ? .5 : 1);
    private readonly double hold = note["hold", 0];
    private readonly double fade = note["fade", 0];
    private readonly double release = note["release", .08];
    private readonly double swell = note["swell", 0];
    private readonly double flutter = note["flutter", 0];
    private readonly double deep = note["deep", .8];

    private double HeldSeconds => Math.Max(note.Length, attack);

    /// <summary>The level of every sample.</summary>
    public float[] Levels()
    {
        var seconds = fade > 0 ? attack + hold + fade : HeldSeconds + release;
        var levels = new float[(int)(seconds * Sound.Rate)];
        var level = 0f;
        for (var i = 0; i < levels.Length; i += Step)
        {
            var next = i + Step < levels.Length ? (float)At((double)(i + Step) / Sound.Rate) : 0;
            for (var j = 0; j < Step && i + j < levels.Length; j++)
                levels[i + j] = level + (next - level) * j / Step;
            level = next;
        }
        return levels;
    }

    private double At(double time)
    {
        var level = time < attack ? Ease(time / attack) : 1;
        if (flutter > 0)
            level *= 1 - deep * (.5 + .5 * Math.Cos(Math.Tau * flutter * time));
        if (fade > 0)
        {
            var past = Math.Max(0, time - attack - hold) / fade;
            return level * Math.Pow(10, Units.DecadesToSilence * past) * (1 - past * past);
        }
        var swollen = 1 - swell * (1 - Ease(time / (SwellShare * HeldSeconds)));
        return level * swollen * Ease(1 - (time - HeldSeconds) / release);
    }

    /// <summary>From 0 to 1 without a corner.</summary>
    public static double Ease(double share)
    {
        share = Math.Clamp(share, 0, 1);
        return share * share * (3 - 2 * share);
    }
}
