namespace Sixways.Game.Bosses;

/// <summary>Live, killed and not yet shared out, or gone.</summary>
public enum WildBossStatue { None = -1, Live, Rob, Disappear }

/// <summary>A wild boss as the server tells of it.</summary>
/// <param name="deadline">When its state ends; 0 when only a victory ends it.</param>
public sealed record WildBossListConfig(
    string id, int configId, long hp, long maxHp, int bossLevel, long deadline, string callerName, string killName,
    WildBossStatue bossStatue)
{
    public WildBossEntity? Row => WildBossManager.Instance.GetWildBossEntityById(configId);

    /// <summary>It does not run away, and returns when it has been beaten.</summary>
    public bool IsStable => Row?.IsStable > 0;

    public string Name => LanguageTool.GetText(Row?.Name ?? "");

    /// <summary>The server may leave the whole to be reckoned from the level.</summary>
    public long MaxHp => maxHp > 0 ? maxHp : Row is { } row ? BossHealth.At(GlobalConfig.Instance, row.BossHp, bossLevel) : 0;

    public static WildBossListConfig Of(JsonValue told) => new(
        told.GetString("id"), told.GetInt("configId"), told.GetLong("hp"), told.GetLong("maxHp"),
        told.GetInt("level"), told.GetLong("deadline"),
        told["summoner"].GetText(), told["killer"].GetText(), (WildBossStatue)told.GetInt("isDead"));

    /// <summary>Whether this state goes on: its time may be over before the server has told of the next one.</summary>
    public bool IsStill(WildBossStatue state) => bossStatue == state && (deadline == 0 || deadline > ServerClock.Now);

    /// <summary>What the countdown counts towards; null when nothing ends by itself.</summary>
    public string? CountdownText() => deadline <= ServerClock.Now ? null : bossStatue switch
    {
        WildBossStatue.Live when !IsStable => LanguageTool.GetText("run_countdown"),
        WildBossStatue.Rob => LanguageTool.GetText("rob_countdown"),
        WildBossStatue.Disappear when IsStable => LanguageTool.GetText("revive_countdown"),
        _ => null,
    };
}
