using System.IO.Compression;

namespace Sixways.Game.Data;

/// <summary>Packs the files of a folder tree, each folder's own before those of its subfolders. Empty folders are left out.</summary>
public sealed class FileZipCompress
{
    /// <summary>The file's path without the leading folder, with forward slashes.</summary>
    public static string GetProjectRelativePath(string? AP, string targetFolder) =>
        AP is null ? "" : (AP.StartsWith(targetFolder, StringComparison.Ordinal) ? AP[targetFolder.Length..] : AP).Replace('\\', '/');

    /// <summary>Writes "data.zip" directly behind <paramref name="outPath"/>, which therefore ends with its separator.</summary>
    public void PackFiles(string outPath, string directory)
    {
        var files = FilesOf(directory).ToList();
        WholeFile.Replace(outPath + "data.zip", stream =>
        {
            using var archive = new ZipArchive(stream, ZipArchiveMode.Create, leaveOpen: true);
            foreach (var file in files)
                archive.CreateEntryFromFile(file, GetProjectRelativePath(file, directory).TrimStart('/'));
        });
    }

    private static IEnumerable<string> FilesOf(string folder) =>
        Directory.GetFiles(folder).Concat(Directory.GetDirectories(folder).SelectMany(FilesOf));
}
