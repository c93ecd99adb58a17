using System.Text.Json;

namespace Sixways.Engine;

/// <summary>
/// Small settings of this machine, kept in one file of the data folder. It names the device, by which a guest is known again, so it has a
/// copy.
/// </summary>
public static class Preferences
{
    private static readonly PerApplication<Dictionary<string, string>> Values = new(Read);

    private static string FilePath => Path.Combine(Application.DataPath, "preferences.json");

    private static string CopyPath => FilePath + ".copy";

    public static string Get(string key, string otherwise = "") => Values.Value.GetValueOrDefault(key) ?? otherwise;

    public static void Set(string key, string value)
    {
        if (Values.Value.GetValueOrDefault(key) == value)
            return;
        Values.Value[key] = value;
        var content = JsonSerializer.SerializeToUtf8Bytes(Values.Value);
        foreach (var path in (string[])[FilePath, CopyPath])
            WholeFile.ReplaceSoon(path, content, fault => Log.Warn($"The preferences could not be saved: {fault.Message}"));
    }

    private static Dictionary<string, string> Read() => Read(FilePath) ?? Read(CopyPath) ?? [];

    /// <summary>Null when there is no such file, or a damaged one.</summary>
    private static Dictionary<string, string>? Read(string file)
    {
        try
        {
            return File.Exists(file) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllBytes(file)) : null;
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warn($"The preferences could not be read from {Path.GetFileName(file)}: {fault.Message}");
            return null;
        }
    }
}
