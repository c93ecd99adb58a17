namespace Sixways.ContentBuilder.Sounds;

/// <summary>
/// How loud a layer is over time. With fade it dies away by itself, after hold, fade seconds to silence; without, it lasts as long as
/// the note and ends within release seconds. swell: the share it still grows by after its attack. flutter: beats a second, deep of them
/// heard.
/// </summary>
internal readonly struct Shape(Note note, double otherwiseAttack)
{
    private const int Step = 32;
    private readonly double attack = note["attack", otherwiseAttack] * (note.Bound ? .5 : 1), hold = note["hold", 0];
    private readonly double fade = note["fade", 0], release = note["release", .08], swell = note["swell", 0];
    private readonly double flutter = note["flutter", 0], deep = note["deep", .8];

    /// <summary>The level of every sample.</summary>
    public float[] Levels()
    {
        var levels = new float[(int)((fade > 0 ? attack + hold + fade : Math.Max(note.Length, attack) + release) * Sound.Rate)];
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
            return level * Math.Pow(10, -3 * past) * (1 - past * past);
        }
        var length = Math.Max(note.Length, attack);
        return level * (1 - swell * (1 - Ease(time / (.6 * length)))) * Ease(1 - (time - length) / release);
    }

    /// <summary>From 0 to 1 without a corner.</summary>
    public static double Ease(double share) => Math.Clamp(share, 0, 1) is var x ? x * x * (3 - 2 * x) : 0;
}
