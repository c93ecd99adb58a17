namespace Sixways.Engine;

/// <summary>The files of the content folders by their names, without case. Only what is listed here can ever be opened.</summary>
internal sealed class ContentIndex
{
    private readonly Dictionary<string, List<string>> byName = new(StringComparer.OrdinalIgnoreCase);

    public IEnumerable<string> Files => byName.Values.SelectMany(files => files);

    /// <summary>Files of a folder that is added later win over earlier ones of the same name.</summary>
    public void Add(string folder)
    {
        if (!Directory.Exists(folder))
            return;
        foreach (var file in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories).OrderDescending(StringComparer.Ordinal))
        {
            var name = Path.GetFileName(file);
            if (!byName.TryGetValue(name, out var files))
                byName[name] = files = [];
            files.Insert(0, file);
        }
    }

    /// <summary>Among files of one name, the one whose folders agree best with the path asked for.</summary>
    public string? Find(string path, ReadOnlySpan<string> extensions)
    {
        var parts = path.Split('/', '\\');
        foreach (var extension in extensions)
        {
            var name = parts[^1].EndsWith(extension, StringComparison.OrdinalIgnoreCase) ? parts[^1] : parts[^1] + extension;
            if (byName.TryGetValue(name, out var files))
                return files.Count == 1 ? files[0] : files.MaxBy(file => SharedFolders(file, parts));
        }
        return null;
    }

    private static int SharedFolders(string file, string[] asked) =>
        Enumerable.Reverse(file.Split('/', '\\')).Zip(Enumerable.Reverse(asked)).Skip(1)
            .TakeWhile(pair => pair.First.Equals(pair.Second, StringComparison.OrdinalIgnoreCase)).Count();
}
