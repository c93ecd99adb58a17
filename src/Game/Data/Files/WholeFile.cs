namespace Sixways.Game.Data;

/// <summary>Replaces files in one step: whenever the program stops, the old content or the new one is there.</summary>
public static class WholeFile
{
    private const string DraftEnding = ".draft";

    /// <summary>
    /// Makes missing folders. When <paramref name="write"/> or the disk fails, the old file stays and the failure goes on.
    /// </summary>
    public static void Replace(string path, Action<Stream> write)
    {
        var draft = Path.GetFullPath(path) + DraftEnding;
        Directory.CreateDirectory(Path.GetDirectoryName(draft)!);
        try
        {
            using (var file = File.Create(draft))
            {
                write(file);
                file.Flush(flushToDisk: true);
            }
            File.Move(draft, path, overwrite: true);
        }
        finally
        {
            if (File.Exists(draft))
                File.Delete(draft);
        }
    }

    public static void Replace(string path, byte[] content) => Replace(path, file => file.Write(content));
}
