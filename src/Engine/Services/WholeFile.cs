namespace Sixways.Engine;

/// <summary>
/// Replaces files in one step: if the program stops meanwhile, the old or the new content is there, never half of it. Only the player's own
/// account can read new files, because some open the game's account.
/// </summary>
public static class WholeFile
{
    private const string DraftEnding = ".draft";
    private const UnixFileMode OwnersFile = UnixFileMode.UserRead | UnixFileMode.UserWrite,
        OwnersFolder = OwnersFile | UnixFileMode.UserExecute;

    private static readonly Lock Gate = new();
    private static Task soon = Task.CompletedTask;

    /// <summary>
    /// Makes missing folders. When <paramref name="write"/> or the disk fails, the old file stays and the failure goes on.
    /// </summary>
    public static void Replace(string path, Action<Stream> write)
    {
        Settle();
        ReplaceNow(path, write);
    }

    public static void Replace(string path, byte[] content) => Replace(path, file => file.Write(content));

    /// <summary>
    /// The same on another thread, because a slow disk would hold up the game. Files are written in the order of the calls, and before the
    /// game ends.
    /// </summary>
    /// <param name="failed">Called at a failure, on any thread.</param>
    public static void ReplaceSoon(string path, byte[] content, Action<Exception> failed)
    {
        lock (Gate)
        {
            if (Application.MayDelayFrames)
                soon = soon.ContinueWith(_ => Write(), TaskScheduler.Default);
            else
                Write();
        }

        void Write()
        {
            try
            {
                ReplaceNow(path, file => file.Write(content));
            }
            catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
            {
                failed(fault);
            }
        }
    }

    /// <summary>Waits until everything is written. To be called before reading one of the game's own files.</summary>
    public static void Settle()
    {
        Task last;
        lock (Gate)
            last = soon;
        last.Wait();
    }

    private static void ReplaceNow(string path, Action<Stream> write)
    {
        var draft = Path.GetFullPath(path) + DraftEnding;
        MakeFolder(Path.GetDirectoryName(draft)!);
        try
        {
            using (var file = new FileStream(draft, new FileStreamOptions
            {
                Mode = FileMode.Create,
                Access = FileAccess.Write,
                UnixCreateMode = OperatingSystem.IsWindows() ? null : OwnersFile,
            }))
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

    /// <param name="close">Whether a folder that is there already is closed to others, too.</param>
    internal static DirectoryInfo MakeFolder(string path, bool close = false)
    {
        if (OperatingSystem.IsWindows())
            return Directory.CreateDirectory(path);
        var folder = Directory.CreateDirectory(path, OwnersFolder);
        try
        {
            if (close && folder.UnixFileMode != OwnersFolder)
                folder.UnixFileMode = OwnersFolder;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The folder of the saves stays open to others: {fault.Message}");
        }
        return folder;
    }
}
