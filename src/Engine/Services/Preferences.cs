using System.Text.Json;

namespace Sixways.Engine;

/// <summary>Small settings of this machine, kept in one file of the data folder.</summary>
public static class Preferences
{
    private static readonly PerApplication<Dictionary<string, string>> Values = new(Read);

    private static string FilePath => Path.Combine(Application.DataPath, "preferences.json");

    public static string Get(string key, string otherwise = "") => Values.Value.GetValueOrDefault(key) ?? otherwise;

    public static void Set(string key, string value)
    {
        if (Values.Value.GetValueOrDefault(key) == value)
            return;
        Values.Value[key] = value;
        try
        {
            var beside = FilePath + ".new";
            File.WriteAllText(beside, JsonSerializer.Serialize(Values.Value));
            File.Move(beside, FilePath, overwrite: true);
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            Log.Warn($"The preferences could not be saved: {fault.Message}");
        }
    }

    private static Dictionary<string, string> Read()
    {
        try
        {
            return File.Exists(FilePath) ? JsonSerializer.Deserialize<Dictionary<string, string>>(File.ReadAllText(FilePath)) ?? [] : [];
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException or JsonException)
        {
            Log.Warn($"The preferences could not be read and start anew: {fault.Message}");
            return [];
        }
    }
}
