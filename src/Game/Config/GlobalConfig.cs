namespace Sixways.Game.Config;

/// <summary>
/// The client's global settings. A load puts a new <see cref="Instance"/> in place, whole or not at all: ask for it each
/// time.
/// </summary>
public sealed class GlobalConfig : GameSettings, IBaseManager
{
    public const string CONFIG_PATH = nameof(GameConfigValues);

    private static GlobalConfig? instance;

    static GlobalConfig() => RunState.OnReset(() => instance = null);

    private GlobalConfig(GameConfigValues? table, GlobalConfig? before) : base(new SettingValues(table), before)
    {
    }

    public static GlobalConfig Instance => instance ??= new GlobalConfig(null, null);

    public void Init()
    {
        Clear();
        if (Tables.Source.Find<GameConfigValues>(CONFIG_PATH) is { } table)
            instance = new GlobalConfig(table, Instance);
    }

    /// <summary>Only the switches go back; all else stays until the next load.</summary>
    public void Clear() => Instance.ResetSwitches();
}
