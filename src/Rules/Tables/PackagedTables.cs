using System.Collections.Concurrent;
using Google.Protobuf;

namespace Sixways.Rules;

/// <summary>The table files of one folder, each parsed on first use and shared from then on. Safe on any thread.</summary>
public sealed class PackagedTables(string folder) : TableSource
{
    public const string Extension = ".bytes";

    private static readonly Lazy<string> shippedContent = new(FindShippedContent);
    private static readonly Lazy<PackagedTables> shipped = new(() => new PackagedTables(Path.Combine(ShippedContent, "tables", "Config")));

    private readonly ConcurrentDictionary<string, IMessage?> tables = new();
    private readonly ConcurrentDictionary<Type, object> lookups = new();

    /// <summary>The tables that were packaged with the running program.</summary>
    public static PackagedTables Shipped => shipped.Value;

    /// <summary>The folder of all packaged files.</summary>
    public static string ShippedContent => shippedContent.Value;

    public GameSettings Settings => Lookup<GameSettings>();

    public IEnumerable<string> Names =>
        Directory.GetFiles(folder, "*" + Extension).Select(file => Path.GetFileNameWithoutExtension(file)).Order();

    /// <summary>Whether a name that came from a peer may become part of a path or an address: letters, digits and underscores.</summary>
    public static bool IsPlainName(string name) =>
        name.Length is > 0 and <= 128 && name.All(letter => char.IsAsciiLetterOrDigit(letter) || letter == '_');

    public string PathOf(string name) => Path.Combine(folder, name + Extension);

    /// <summary>The one instance of a class that indexes rows. Its constructor takes a <see cref="TableSource"/>.</summary>
    public T Lookup<T>() where T : class =>
        (T)lookups.GetOrAdd(typeof(T), static (type, source) => Activator.CreateInstance(type, source)!, this);

    /// <summary>Each file is read anew when it is next asked for.</summary>
    public void Forget()
    {
        tables.Clear();
        lookups.Clear();
    }

    protected override T? Read<T>(string name, MessageParser<T> parser) where T : class =>
        (T?)tables.GetOrAdd(name, _ => File.Exists(PathOf(name)) ? parser.ParseFrom(File.ReadAllBytes(PathOf(name))) : null);

    private static string FindShippedContent()
    {
        for (var above = new DirectoryInfo(AppContext.BaseDirectory); above != null; above = above.Parent)
        {
            var candidate = Path.Combine(above.FullName, "content");
            if (Directory.Exists(Path.Combine(candidate, "tables", "Config")))
                return candidate;
        }
        throw new DirectoryNotFoundException("The packaged tables are missing. Run ./build first.");
    }
}
