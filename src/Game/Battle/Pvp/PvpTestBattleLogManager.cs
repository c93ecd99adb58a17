namespace Sixways.Game.Battle;

/// <summary>Shows battles between camps from files. They are neither reported nor rewarded.</summary>
public static class PvpTestBattleLogManager
{
    private const string CONFIG_FILE_FORMAT = "DataLog/{0}.json", LastBattle = "DebugConfig/PvpBattleLog.json";

    /// <summary>Without a name, the last battle that a debug build has kept.</summary>
    [ConsoleCommand("watch [NAME]", NeedsPlayer = true)]
    private static string Watch(string[] words)
    {
        var name = words is [var given, ..] ? string.Format(CONFIG_FILE_FORMAT, given) : LastBattle;
        if (VeskDataManager.GetInstance().GetWritablePath(name) is not { } file || !File.Exists(file))
            return $"There is no {name} in the folder of the saves.";
        PvpBattleLogManager.Instance.Replay(JsonValue.Parse(File.ReadAllText(file)));
        return "Opened.";
    }
}
