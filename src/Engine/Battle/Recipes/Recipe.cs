/*
 * Parses line-based recipe files into named entries and gives checked access to what stands on a
 * line. Read makes an object for each line that is not blank, files the unindented ones by kind
 * and name, and hangs the indented ones on the last unindented one. The accessors convert text
 * only when asked, so a bad number or a missing word surfaces where a caller wants it. Wrong
 * builds the fault with file and line number, and the code that found the problem throws it.
 */
namespace Sixways.Engine.Battle;

/// <summary>A line of a recipe file: words, key=value options, and the indented lines that belong to it.</summary>
public sealed class Recipe
{
    private readonly string file;
    private readonly int number;
    private readonly string[] words;
    private readonly Dictionary<string, string> options = [];

    private Recipe(string text, string file, int number)
    {
        (this.file, this.number) = (file, number);
        // A token with '=' is an option, the rest are words: "figure ann size=2" gives the words
        // figure and ann and the option size with the text 2. File and number are set before this,
        // because Wrong needs them if an option is repeated.
        var tokens = text.Split(' ', StringSplitOptions.RemoveEmptyEntries).ToLookup(token => token.Contains('='));
        words = [.. tokens[false]];
        foreach (var pair in tokens[true].Select(token => token.Split('=')))
        {
            if (!options.TryAdd(pair[0], pair[1]))
                throw Wrong($"'{pair[0]}' stands here twice");
        }
    }

    public IReadOnlyDictionary<string, string> Options => options;
    public List<Recipe> Lines { get; } = [];

    public string this[int word] => word < words.Length ? words[word] : throw Wrong("the line ends too early");

    /// <summary>Reads a file of the given kinds of recipe: for each kind, its recipes by name. '#' starts a remark.</summary>
    public static Dictionary<string, Recipe>[] Read(string file, params string[] kinds)
    {
        var recipes = Array.ConvertAll(kinds, _ => new Dictionary<string, Recipe>());
        Recipe? open = null;
        foreach (var (index, raw) in File.ReadLines(file).Index())
        {
            // Only the end is trimmed, since a leading blank is what marks a line as belonging to
            // the recipe above it.
            var text = raw.Split('#')[0].TrimEnd();
            if (text == "")
                continue;

            var line = new Recipe(text, file, index + 1);
            // There is one level of nesting: however deep the indentation, the line goes to the
            // last unindented recipe.
            if (text[0] == ' ')
            {
                (open ?? throw line.Wrong("this line belongs to nothing")).Lines.Add(line);
                continue;
            }
            var kind = Array.IndexOf(kinds, line[0]);
            if (kind < 0)
                throw line.Wrong($"expected {string.Join(" or ", kinds)}");
            // A name must be unique only within its kind, as each kind has its own dictionary.
            if (!recipes[kind].TryAdd(line[1], line))
                throw line.Wrong($"another {line[0]} is called '{line[1]}' already");
            open = line;
        }
        return recipes;
    }

    /// <summary>Adds recipes of one kind from another file.</summary>
    public static void Add(Dictionary<string, Recipe> more, Dictionary<string, Recipe> known)
    {
        foreach (var (name, recipe) in more)
        {
            if (!known.TryAdd(name, recipe))
                throw recipe.Wrong($"another {recipe[0]} is called '{name}' already");
        }
    }

    /// <summary>
    /// After(1) starts at the third word. A line that is too short gives an empty sequence, where
    /// the indexer would throw.
    /// </summary>
    public IEnumerable<string> After(int word) => words.Skip(word + 1);

    public bool Has(string word) => words.Contains(word) || options.ContainsKey(word);

    public string Text(string option, string? otherwise = null) =>
        options.GetValueOrDefault(option) ?? otherwise ?? throw Wrong($"'{option}' is missing");

    public float Number(int word) => ToNumber(this[word]);

    /// <summary>
    /// The fallback covers only an absent option; text that is no number still throws.
    /// </summary>
    public float Number(string option, float otherwise) => options.TryGetValue(option, out var text) ? ToNumber(text) : otherwise;

    public Vector3 Vector(int firstWord) => new(Number(firstWord), Number(firstWord + 1), Number(firstWord + 2));

    public Vector3 Vector(string option, Vector3 otherwise = default) =>
        !options.TryGetValue(option, out var text) ? otherwise
        : text.Split(',') is [var x, var y, var z] ? new(ToNumber(x), ToNumber(y), ToNumber(z))
        : throw Wrong($"'{option}' takes three numbers");

    /// <summary>An option such as .2>.5; a single number is both of its ends.</summary>
    public (float From, float To) Span(string option, float otherwise)
    {
        // ".2>.5" gives (0.2, 0.5). "3" gives an array of one, whose first and last elements are
        // the same, hence (3, 3).
        var ends = options.TryGetValue(option, out var text) ? Array.ConvertAll(text.Split('>'), ToNumber) : [otherwise];
        return (ends[0], ends[^1]);
    }

    /// <summary>The recipe that this line names.</summary>
    public T Named<T>(IReadOnlyDictionary<string, T> known, string name, string kind) =>
        known.TryGetValue(name, out var found) ? found : throw Wrong($"no {kind} '{name}'");

    /// <summary>
    /// Refuses options, and words behind the first <paramref name="fixedWords"/>, that are not in the blank-separated list.
    /// </summary>
    public void Allow(int fixedWords, string known)
    {
        // With Allow(2, "size loop") the line "clip a.b loop size=2 fast" is refused for "fast":
        // two words are skipped, and loop and size are in the list.
        if (words.Skip(fixedWords).Concat(options.Keys).Except(known.Split(' ')).FirstOrDefault() is { } stray)
            throw Wrong($"'{stray}' means nothing here");
    }

    public RecipeFault Wrong(string problem) => new(file, number, problem);

    /// <summary>
    /// The invariant culture keeps '.' the decimal point whatever the regional settings of the
    /// machine.
    /// </summary>
    internal float ToNumber(string text) =>
        float.TryParse(text, System.Globalization.CultureInfo.InvariantCulture, out var value)
            ? value
            : throw Wrong($"'{text}' is no number");
}
