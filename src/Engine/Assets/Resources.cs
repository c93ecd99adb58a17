using System.Reflection;

namespace Sixways.Engine;

/// <summary>Loads packaged content. A file is found by its short name, without case, whatever folders the path names.</summary>
public static class Resources
{
    private static readonly Dictionary<Type, Func<string, Asset?>?> Openers = [];
    private static readonly PerApplication<Dictionary<(Type, string), WeakReference<Asset>>> Known = new(() => []);
    private static readonly PerApplication<HashSet<Asset>> Kept = new(() => []);
    private static readonly PerApplication<HashSet<(Type, string)>> Damaged = new(() => []);
    private static readonly PerApplication<ContentIndex> Index = new(ReadIndex);

    /// <summary>The folder of the packaged content; each step of the content build has a folder in it.</summary>
    public static string Folder { get; internal set; } = "";

    /// <summary>Null when the asset is missing, of another kind or damaged; the last is logged.</summary>
    public static T? Load<T>(string path) where T : class => Load(typeof(T), path) as T;

    public static Asset? Load(Type kind, string path)
    {
        if (string.IsNullOrEmpty(path))
            return null;
        var key = (kind, path.ToLowerInvariant());
        if (!Known.Value.TryGetValue(key, out var known) || !known.TryGetTarget(out var asset))
        {
            asset = Open(kind, path);
            if (asset == null)
                return null;
            Known.Value[key] = new(asset);
        }
        Kept.Value.Add(asset);
        return asset;
    }

    /// <summary>Loads without holding up the frame; done in a later frame's hand-off.</summary>
    public static AssetLoad<T> Begin<T>(string path) where T : class => new(Load(typeof(T), path));

    /// <summary>Forgets all assets that nothing refers to any more.</summary>
    public static void DropUnused() => Kept.Value.Clear();

    /// <summary>All assets of a kind that something still refers to.</summary>
    internal static IEnumerable<T> Loaded<T>() where T : Asset
    {
        foreach (var known in Known.Value.Values)
        {
            if (known.TryGetTarget(out var asset) && asset is T wanted)
                yield return wanted;
        }
    }

    /// <summary>The file of that short name with the first of the extensions that exists.</summary>
    public static string? Locate(string path, params ReadOnlySpan<string> extensions) => Index.Value.Find(path, extensions);

    /// <summary>All content files with this extension.</summary>
    public static IEnumerable<string> Files(string extension) =>
        Index.Value.Files.Where(file => file.EndsWith(extension, StringComparison.OrdinalIgnoreCase)).Order(StringComparer.Ordinal);

    /// <summary>Adds a folder whose files win over the packaged ones, for as long as this application runs.</summary>
    public static void AddFolder(string folder) => Index.Value.Add(Path.GetFullPath(folder));

    private static ContentIndex ReadIndex()
    {
        var index = new ContentIndex();
        index.Add(Folder);
        return index;
    }

    private static Asset? Open(Type kind, string path)
    {
        if (!Openers.TryGetValue(kind, out var open))
        {
            var method = kind.GetMethod("Open", BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic, [typeof(string)]);
            Openers[kind] = open = kind.IsAssignableTo(typeof(Asset)) ? method?.CreateDelegate<Func<string, Asset?>>() : null;
        }
        try
        {
            return open?.Invoke(path);
        }
        catch (Exception fault)
        {
            if (Damaged.Value.Add((kind, path)))
                Log.Error($"The {kind.Name} '{path}' is damaged: {fault.Message}");
            return null;
        }
    }
}
