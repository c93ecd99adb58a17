using System.IO.Compression;

namespace Sixways.Game.Data;

/// <summary>Packs a folder, and unpacks an archive from memory. Entries that would land outside the target folder are skipped.</summary>
public sealed class FileZipUnZip
{
    private const int FilesPerLogLine = 150;

    public void PackFiles(string filename, string directory) =>
        WholeFile.Replace(filename, stream => ZipFile.CreateFromDirectory(directory, stream));

    public Stream BytesToStream(byte[] bytes) => new MemoryStream(bytes);

    /// <summary>Unpacks beside what the folder holds, telling after each file how many are done and how many entries there are.</summary>
    public bool UnpackFiles(byte[] bytes, string dir, SystemDelegate.DoubleIntDelegate? fileFinishDel = null)
    {
        using var archive = Open(bytes, dir);
        var done = 0;
        foreach (var entry in archive.Entries)
        {
            if (!Extract(entry, dir))
                continue;
            WQDebug.Log("entryFileName name " + entry.FullName);
            if (done++ % FilesPerLogLine == 0)
                WQDebug.Log($"{done - 1}/{archive.Entries.Count}");
            fileFinishDel?.Invoke(done, archive.Entries.Count);
        }
        return true;
    }

    /// <summary>Empties the folder, then unpacks all but the manifests, one file every two frames.</summary>
    public IEnumerator<Wait> UnpackFilesAsync(byte[] bytes, string dir, SystemDelegate.DoubleIntDelegate? fileFinishDel = null)
    {
        using var archive = Open(bytes, dir);
        var entries = archive.Entries.Where(entry => !entry.FullName.Contains(".manifest")).ToList();
        DirFunction.DeleteFolder(dir);
        var done = 0;
        foreach (var entry in entries)
        {
            if (!Extract(entry, dir))
                continue;
            fileFinishDel?.Invoke(++done, entries.Count);
            yield return Wait.Frame;
            yield return Wait.Frame;
        }
        yield return Wait.Frame;
    }

    private static bool Extract(ZipArchiveEntry entry, string dir)
    {
        var folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(dir)) + Path.DirectorySeparatorChar;
        var target = Path.GetFullPath(entry.FullName, folder);
        if (entry.Name.Length == 0 || Path.IsPathRooted(entry.FullName) || !target.StartsWith(folder, StringComparison.Ordinal))
            return false;
        Directory.CreateDirectory(Path.GetDirectoryName(target)!);
        entry.ExtractToFile(target, overwrite: true);
        return true;
    }

    private ZipArchive Open(byte[] bytes, string dir)
    {
        Directory.CreateDirectory(dir);
        WQDebug.Log("reading bytes ");
        return new ZipArchive(BytesToStream(bytes));
    }
}
