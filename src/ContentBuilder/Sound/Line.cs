using System.Globalization;
using System.Text.RegularExpressions;

namespace Sixways.ContentBuilder.Sounds;

/// <summary>A line of a recipe or a score: words, options as name=value, and the indented lines below it.</summary>
public sealed class Line
{
    private const int ConcertKey = 69, ConcertHertz = 440;

    private static readonly HashSet<string> KnownOptions =
    [
        "at", "attack", "beats", "bend", "body", "breath", "bright", "cut", "damp", "deep", "detune", "double", "drop", "dull", "echo",
        "even", "every", "fade", "fall", "floor", "flutter", "force", "gain", "glide", "grains", "hero", "hold", "home", "late", "length",
        "levels", "loop", "loud", "low", "modes", "narrow", "of", "pan", "pitch", "plays", "pluck", "q", "release", "ring", "room",
        "rough", "say", "size", "slope", "soft", "speed", "stiff", "strings", "strum", "swell", "tempo", "times", "tones", "tremble",
        "tune", "vibrato", "voices", "wide",
    ];

    /// <summary>The halftones of A to G above C.</summary>
    private static readonly int[] LetterKeys = [9, 11, 0, 2, 4, 5, 7];

    private readonly string file;
    private readonly int number;
    private readonly Dictionary<string, string> options = [];

    public string Text { get; }
    public string[] Words { get; }
    public List<Line> Lines { get; } = [];

    private Line(string text, string file, int number)
    {
        (Text, this.file, this.number) = (text.Trim(), file, number);
        var tokens = Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToLookup(token => token.Contains('='));
        Words = [.. tokens[false]];
        if (Words.Length == 0)
            throw Wrong("a line begins with a word");
        foreach (var pair in tokens[true].Select(token => token.Split('=')))
        {
            if (!KnownOptions.Contains(pair[0]))
                throw Wrong($"no option '{pair[0]}'");
            if (!options.TryAdd(pair[0], pair[1]))
                throw Wrong($"'{pair[0]}' stands here twice");
        }
    }

    /// <summary>Reads a file. Lines indented by two more blanks belong to the line above; '#' after a blank starts a comment.</summary>
    public static List<Line> Read(string file)
    {
        List<List<Line>> open = [[]];
        foreach (var (number, raw) in File.ReadLines(file).Index())
        {
            var text = Regex.Replace(raw, @"(^|\s)#.*", "").TrimEnd();
            if (text == "")
                continue;
            Line line = new(text, file, number + 1);
            var depth = (text.Length - line.Text.Length) / 2;
            if (depth >= open.Count)
                throw line.Wrong("too far to the right");
            open[depth].Add(line);
            open = [.. open[..(depth + 1)], line.Lines];
        }
        return open[0];
    }

    public bool Has(string option) => options.ContainsKey(option);

    /// <summary>The text of an option; of a|b|c, the one that is this file's turn.</summary>
    public string String(string option, string otherwise = "", int turn = 0)
    {
        var choices = options.GetValueOrDefault(option, otherwise).Split('|');
        return choices[turn % choices.Length];
    }

    public double Number(string option, double otherwise, Note? note = null) => Span(option, otherwise, note).From;

    /// <summary>Both ends of an option such as 800>200; a single number is both.</summary>
    public (double From, double To) Span(string option, double otherwise, Note? note = null)
    {
        if (!Has(option))
            return (otherwise, otherwise);
        var ends = String(option, "", note?.Turn ?? 0).Split('>').Select(text => Value(text, note)).ToArray();
        return (ends[0], ends[^1]);
    }

    public double[] List(string option, Note note) =>
        Has(option) ? [.. String(option, "", note.Turn).Split(',').Select(text => Value(text, note))] : [];

    /// <summary>A number, a pitch such as F#4 in hertz, 3x for three times the note's pitch, or 2~4 for anything between.</summary>
    private double Value(string text, Note? note)
    {
        var ends = text.Split('~');
        if (ends.Length > 1)
            return double.Lerp(Value(ends[0], note), Value(ends[1], note), note?.Dice.NextDouble() ?? .5);
        if (text != "" && char.IsAsciiLetterUpper(text[0]))
            return Hertz(Key(text));
        if (!double.TryParse(text.TrimEnd('x'), CultureInfo.InvariantCulture, out var number))
            throw Wrong($"'{text}' is no number");
        return text[^1] == 'x' ? number * note!.Pitch : number;
    }

    /// <summary>The number of a key on the keyboard: 60 for C4. Without an octave, that of the lowest.</summary>
    public static int Key(string name)
    {
        var key = LetterKeys[name[0] - 'A'] + name.Count('#') - name.Count('b');
        return char.IsAsciiDigit(name[^1]) ? key + Units.HalftonesInOctave * (name[^1] - '0' + 1) : key;
    }

    public static double Hertz(double key) => ConcertHertz * Units.Interval(key - ConcertKey);

    public ContentFault Wrong(string what) => new(file, number, what);
}
