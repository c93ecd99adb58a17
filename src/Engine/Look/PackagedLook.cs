namespace Sixways.Engine;

/// <summary>The indexes that the content build wrote into one folder, each read when it is first needed.</summary>
internal sealed class PackagedLook
{
    private static PackagedLook? current;

    private readonly string content;
    private readonly Lazy<ILookup<string, SpriteFrame>> sprites;
    private readonly Lazy<ILookup<string, string>> pictures;
    private readonly Lazy<Aliases> aliases;

    private PackagedLook(string content)
    {
        this.content = content;
        sprites = new(() => Index(SpriteIndex.Folder, SpriteFrame.FromRow));
        pictures = new(() => Index(PictureIndex.Folder, row => row[1]));
        aliases = new(() => new Aliases(Rows(Path.Combine(Aliases.Folder, SpriteIndex.IndexFile), row => (row[0], row[1]))));
    }

    public static PackagedLook Current => current?.content == Resources.Folder ? current : current = new(Resources.Folder);

    public ILookup<string, SpriteFrame> Sprites => sprites.Value;

    public ILookup<string, string> Pictures => pictures.Value;

    public Aliases Aliases => aliases.Value;

    /// <summary>The sizes behind every name that was asked for, the lowest first; none for a name without a picture.</summary>
    public Dictionary<string, SpriteFrame[]> Found { get; } = [];

    /// <summary>The rows of a packaged list; a missing or damaged one is logged and counts as empty.</summary>
    public List<T> Rows<T>(string file, Func<string[], T> read)
    {
        try
        {
            return [.. File.ReadLines(Path.Combine(content, file)).Select(line => read(line.Split('\t')))];
        }
        catch (Exception problem) when (problem is IOException or FormatException or OverflowException or IndexOutOfRangeException)
        {
            Log.Error($"The list of pictures {file} cannot be read: {problem.Message}");
            return [];
        }
    }

    /// <summary>Joins the indexes of all families of the folder; their second column is a file beside the index.</summary>
    private ILookup<string, T> Index<T>(string folder, Func<string[], T> read)
    {
        var path = Path.Combine(content, folder);
        var families = Directory.Exists(path) ? Directory.GetDirectories(path).Order().Select(Path.GetFileName) : [];
        return families.SelectMany(family => Rows(
                $"{folder}/{family}/{SpriteIndex.IndexFile}",
                row => (Name: row[0], Entry: read([row[0], $"{folder}/{family}/{row[1]}", .. row[2..]]))))
            .ToLookup(row => row.Name, row => row.Entry, StringComparer.OrdinalIgnoreCase);
    }
}
