namespace Sixways.Game.Data;

/// <summary>Emptying and copying of folder trees. Failures of the file system reach the caller.</summary>
public static class DirFunction
{
    /// <summary>"alpha" for the argument "project-alpha"; "test" without one.</summary>
    public static string projectName =>
        Application.Arguments.FirstOrDefault(argument => argument.StartsWith("project"))?.Split('-').ElementAtOrDefault(1) ?? "test";

    /// <summary>Empties the folder; it stays itself. Links are removed, not followed.</summary>
    public static void DeleteFolder(string dir)
    {
        foreach (var entry in EntriesOf(dir))
        {
            if (entry is DirectoryInfo { LinkTarget: null })
                DeleteFolder(entry.FullName);
            else if (entry is FileInfo { LinkTarget: null, IsReadOnly: true })
                entry.Attributes = FileAttributes.Normal;
            entry.Delete();
        }
    }

    /// <summary>Copies a tree, and fails on a file that is there already.</summary>
    public static void CopyDirectory(string sourcePath, string destinationPath)
    {
        if (Directory.Exists(sourcePath))
            Directory.CreateDirectory(destinationPath);
        foreach (var entry in EntriesOf(sourcePath))
        {
            var copy = Path.Combine(destinationPath, entry.Name);
            if (entry is DirectoryInfo)
                CopyDirectory(entry.FullName, copy);
            else if (!entry.Name.Contains(".DS_Store"))
                File.Copy(entry.FullName, copy);
        }
    }

    /// <summary>Refreshes the files that the destination has already, and makes all folders.</summary>
    public static void NewCopyDirectory(string sourceDirPath, string saveDirPath)
    {
        Directory.CreateDirectory(saveDirPath);
        foreach (var entry in new DirectoryInfo(sourceDirPath).GetFileSystemInfos())
        {
            var copy = Path.Combine(saveDirPath, entry.Name);
            if (entry is DirectoryInfo)
                NewCopyDirectory(entry.FullName, copy);
            else if (File.Exists(copy))
                File.Copy(entry.FullName, copy, overwrite: true);
        }
    }

    private static FileSystemInfo[] EntriesOf(string dir)
    {
        if (Directory.Exists(dir))
            return new DirectoryInfo(dir).GetFileSystemInfos();
        WQDebug.Log("no such dir " + dir);
        return [];
    }
}
