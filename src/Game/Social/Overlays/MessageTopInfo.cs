namespace Sixways.Game.Social;

/// <summary>A timed event that the banner announces.</summary>
/// <param name="eventId">Which kind of wild boss it is.</param>
/// <param name="end">The server second in which it is over at the latest.</param>
public sealed record MessageTopInfo(int type, int eventId = 0, long end = long.MaxValue)
{
    public const int WorldBoss = 0, WildBoss = 1, WarehouseRoll = 2, GuildWar = 3;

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
