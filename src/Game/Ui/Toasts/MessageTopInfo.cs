namespace Sixways.Game.Ui;

/// <summary>A timed event that the banner announces.</summary>
/// <param name="eventId">Which wild boss it is.</param>
public sealed record MessageTopInfo(int type, int eventId = 0)
{
    public const int WorldBoss = 0, WildBoss = 1, WarehouseRoll = 2, GuildWar = 3;

    /// <summary>The screen on which the player sees for himself.</summary>
    public WndType Place => type switch
    {
        WorldBoss => WndType.WorldBoss,
        WildBoss => WndType.WildBossList,
        WarehouseRoll => WndType.SocietyHouse,
        GuildWar => WndType.SocietyWar,
        _ => WndType.None,
    };

    public string eventMsg => type switch
    {
        WorldBoss => WorldBossManager.Instance.GetMsgTop(),
        WildBoss => WildBossManager.Instance.GetMsgTop(eventId),
        WarehouseRoll => LanguageTool.GetText("event_message_top_2"),
        GuildWar => LanguageTool.GetText("society_war_had_open"),
        _ => "",
    };
}
