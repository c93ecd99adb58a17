/*
 * Finds writable folders by trying them out, and looks up and saves files in them. On Android the
 * first usable folder of each of two candidate groups is taken, then the engine's data folder;
 * IsUsable makes a missing candidate and probes it with a temporary file. The resulting list is
 * kept until RunState resets, and its order decides which copy of a file is found first. Input,
 * output and access failures while probing or saving count as a refusal, and the next place is
 * tried.
 */
namespace Sixways.Game.Data;

/// <summary>Finds folders that the game can write to. A phone has several; a desktop has only the engine's data folder.</summary>
public static class WQAndroidFileUtility
{
    private static List<string>? folders;

    static WQAndroidFileUtility() => RunState.OnReset(() => folders = null);

    public static string? persistentDataPath => persistentDataPaths.FirstOrDefault();

    /// <summary>The usable folders, the best first, as they were at first use.</summary>
    public static IReadOnlyList<string> persistentDataPaths => folders ??=
        new[] { persistentDataPathInternal, persistentDataPathExternal, Application.DataPath }
            .OfType<string>().Where(folder => !string.IsNullOrWhiteSpace(folder)).Distinct().ToList();

    /// <summary>
    /// Each reading probes the disk again and may make a folder; only persistentDataPaths remembers
    /// the outcome.
    /// </summary>
    public static string? persistentDataPathInternal => OperatingSystem.IsAndroid()
        ? FirstUsable($"/storage/emulated/0/Android/data/{Application.Identifier}/files", $"/data/data/{Application.Identifier}/files")
        : Application.DataPath;

    public static string? persistentDataPathExternal =>
        OperatingSystem.IsAndroid() ? FirstUsable("/storage/sdcard0", "/storage/sdcard1", "/mnt/sdcard") : null;

    public static string? GetPersistentFile(string relativePath) =>
        persistentDataPaths.Select(folder => Path.Combine(folder, relativePath)).FirstOrDefault(File.Exists);

    public static bool FileExists(string path, string relativePath) => File.Exists(Path.Combine(path, relativePath));

    /// <summary>Rewrites the file where it lies, else writes it into the first folder that takes it.</summary>
    public static bool SaveData(string relativePath, byte[] data)
    {
        // The copy that GetPersistentFile finds goes first, so that a later lookup meets the new
        // content and not a stale file. With folders A and B and the file only in B, the order is
        // B, A, and Distinct drops the second B.
        var places = persistentDataPaths.Select(folder => Path.Combine(folder, relativePath)).Prepend(GetPersistentFile(relativePath));
        if (RelativePath.StaysInside(relativePath) && places.OfType<string>().Distinct().Any(file => TrySave(file, data)))
            return true;
        WQDebug.LogWarning("couldn't save data to any persistent data path");
        return false;
    }

    public static bool IsDirectoryWritable(string path)
    {
        try
        {
            // Only a real write proves the access. The random name keeps the probe off existing
            // files, and closing it deletes it; a missing folder fails here and counts as not
            // writable.
            File.Create(Path.Combine(path, Path.GetRandomFileName()), 1, FileOptions.DeleteOnClose).Dispose();
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string? FirstUsable(params string[] candidates) => candidates.FirstOrDefault(IsUsable);

    private static bool IsUsable(string folder)
    {
        // CreateDirectory would make the whole chain of parents, so a candidate whose parent is
        // missing is passed over: "/storage/sdcard0" needs "/storage".
        if (!Directory.Exists(Path.GetDirectoryName(folder)))
            return false;
        try
        {
            if (!Directory.Exists(folder))
                WQDebug.Log("creating directory: " + folder);
            if (IsDirectoryWritable(Directory.CreateDirectory(folder).FullName))
                return true;
            WQDebug.LogWarning("persistent data path not writable: " + folder);
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            WQDebug.LogWarning($"{failure}");
        }
        return false;
    }

    /// <summary>
    /// False sends SaveData on to the next place; a failure of another kind ends the search and
    /// reaches the caller.
    /// </summary>
    private static bool TrySave(string file, byte[] data)
    {
        try
        {
            WholeFile.Replace(file, data);
            return true;
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            WQDebug.LogWarning($"couldn't save data to: {file}: {failure}");
            return false;
        }
    }
}
