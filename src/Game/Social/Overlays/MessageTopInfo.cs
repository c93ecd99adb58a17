namespace Sixways.Game.Social;

/// <summary>A timed event that the banner announces.</summary>
/// <param name="eventId">Which kind of wild boss it is.</param>
/// <param name="boss">The id of that very one.</param>
/// <param name="end">The server second in which it is over at the latest.</param>
public sealed record MessageTopInfo(int type, int eventId = 0, string boss = "", long end = long.MaxValue)
{
    public const int WorldBoss = 0, WildBoss = 1, WarehouseRoll = 2, GuildWar = 3;

    /// <summary>The page on which it came; null until it has been seen.</summary>
    public UIComponent? ToldOn { get; set; }

    /// <summary>The screen on which the player sees for himself.</summary>
    public WndType Place => type switch
    {
        WorldBoss => WndType.WorldBoss,
        WildBoss => WndType.WildBossList,
        WarehouseRoll => WndType.SocietyHouse,
        GuildWar => WndType.SocietyWar,
        _ => WndType.None,
    };

    /// <summary>Empty when it is over.</summary>
    public string eventMsg => ServerClock.Now >= end ? "" : type switch
    {
        WorldBoss => WorldBossManager.Instance.GetMsgTop(),
        WildBoss => WildBossManager.Instance.GetMsgTop(eventId),
        WarehouseRoll => LanguageTool.GetText("event_message_top_2", TimeUtility.GetClockText(end)),
        GuildWar => LanguageTool.GetText("society_war_had_open", TimeUtility.GetClockText(end)),
        _ => "",
    };
}
