namespace Sixways.Game.Player;

/// <summary>What the doors say of functions that are open only at certain hours of the day.</summary>
internal static class OpeningHours
{
    /// <summary>Such as "Opens at 20:00"; empty for what is open now.</summary>
    public static string Next(int function)
    {
        var opens = (WndType)function switch
        {
            WndType.WorldBoss => Next(WorldBossManager.Instance),
            WndType.TeamArena => TeamChapterManager.Instance.NextTeamArena(PvpPlayId.TeamArena5V5),
            _ => 0,
        };
        return opens > 0 ? LanguageTool.GetText("opens_at_hour", TimeUtility.GetClockText(opens)) : "";
    }

    private static long Next(WorldBossManager boss) =>
        !boss.IsOpenTime() && boss.GetOpenTime() is > 0 and var seconds ? ServerClock.Now + seconds : 0;
}
