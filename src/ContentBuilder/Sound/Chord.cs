namespace Sixways.ContentBuilder.Sounds;

/// <summary>A chord symbol such as F#m7 or C/E.</summary>
public sealed class Chord
{
    private static readonly Dictionary<string, int[]> Kinds =
        ("=0 4 7,m=0 3 7,5=0 7,dim=0 3 6,sus=0 5 7,add9=0 2 4 7,6=0 4 7 9,"
        + "m6=0 3 7 9,7=0 4 7 10,m7=0 3 7 10,maj7=0 4 7 11,7sus=0 5 7 10,m7b5=0 3 6 10")
        .Split(',').Select(kind => kind.Split('=')).ToDictionary(kind => kind[0], kind => kind[1].Split(' ').Select(int.Parse).ToArray());

    private readonly int root, bass;
    private readonly int[] tones;

    public Chord(string name, Line line)
    {
        var parts = name.Split('/');
        var letters = parts[0].Length > 1 && parts[0][1] is '#' or 'b' ? 2 : 1;
        tones = Kinds.GetValueOrDefault(parts[0][letters..]) ?? throw line.Wrong($"no chord '{name}'");
        (root, bass) = (Line.Key(parts[0][..letters]), Line.Key(parts[^1][..(parts.Length > 1 ? parts[1].Length : letters)]));
    }

    /// <summary>
    /// The key of a tone by its sign: R the bass, V a fifth or sixth above it; 1, 2, 3... the chord's tones from the lowest key up.
    /// </summary>
    public int Tone(char sign, int low)
    {
        while (sign is 'R' or 'V' && (low - bass) % 12 != 0)
            low++;
        if (sign == 'R')
            return low;
        if (sign == 'V')
            return Enumerable.Range(low + 6, 6).First(Holds);
        for (var count = sign - '0'; ; low++)
            if (Holds(low) && --count == 0)
                return low;
    }

    private bool Holds(int key) => tones.Contains((key - root) % 12);
}
