namespace Sixways.ContentBuilder.Sounds;

/// <summary>A chord symbol such as F#m7 or C/E.</summary>
public sealed class Chord
{
    /// <summary>The halftones above the root, by what follows the root's name.</summary>
    private static readonly Dictionary<string, int[]> Kinds = new()
    {
        [""] = [0, 4, 7],
        ["m"] = [0, 3, 7],
        ["5"] = [0, 7],
        ["dim"] = [0, 3, 6],
        ["sus"] = [0, 5, 7],
        ["add9"] = [0, 2, 4, 7],
        ["6"] = [0, 4, 7, 9],
        ["m6"] = [0, 3, 7, 9],
        ["7"] = [0, 4, 7, 10],
        ["m7"] = [0, 3, 7, 10],
        ["maj7"] = [0, 4, 7, 11],
        ["7sus"] = [0, 5, 7, 10],
        ["m7b5"] = [0, 3, 6, 10],
    };

    private readonly int root, bass;
    private readonly int[] tones;

    public Chord(string name, Line line)
    {
        var parts = name.Split('/');
        var rootLetters = parts[0] is [_, '#' or 'b', ..] ? 2 : 1;
        tones = Kinds.GetValueOrDefault(parts[0][rootLetters..]) ?? throw line.Wrong($"no chord '{name}'");
        root = Line.Key(parts[0][..rootLetters]);
        bass = parts.Length > 1 ? Line.Key(parts[1]) : root;
    }

    /// <summary>
    /// The key of a tone by its sign: R the bass, V a fifth or sixth above it; 1, 2, 3... the chord's tones from the lowest key up.
    /// </summary>
    public int Tone(char sign, int low) => sign switch
    {
        'R' => BassFrom(low),
        'V' => TonesFrom(BassFrom(low) + Units.HalftonesInOctave / 2).First(),
        _ => TonesFrom(low).ElementAt(sign - '1'),
    };

    private static IEnumerable<int> KeysFrom(int low) => Enumerable.InfiniteSequence(low, 1);

    private int BassFrom(int low) => KeysFrom(low).First(key => (key - bass) % Units.HalftonesInOctave == 0);

    private IEnumerable<int> TonesFrom(int low) => KeysFrom(low).Where(key => tones.Contains((key - root) % Units.HalftonesInOctave));
}
