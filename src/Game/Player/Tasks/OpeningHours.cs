namespace Sixways.Game.Player;

/// <summary>What the doors say of functions that are open only at certain hours of the day.</summary>
internal static class OpeningHours
{
    /// <summary>Such as "Open 20:00-21:00"; empty for what is open now.</summary>
    public static string Next(int function) => (WndType)function switch
    {
        WndType.WorldBoss when !WorldBossManager.Instance.IsOpenTime() =>
            From(ServerClock.Now + WorldBossManager.Instance.GetOpenTime(), GlobalConfig.Instance.worldBossOpenTime),
        WndType.TeamArena when TeamChapterManager.Instance.NextTeamArena(PvpPlayId.TeamArena5V5) is > 0 and var opens =>
            From(opens, [PvpBattleLogManager.Instance.GetBattleTotalFunctionEntity(PvpPlayId.TeamArena5V5)!.UnlockTime]),
        _ => "",
    };

    /// <param name="windows">Of the day, each from hour and minute to hour and minute.</param>
    private static string From(long opens, IEnumerable<IReadOnlyList<int>> windows) => windows
        .Where(static window => window.Count >= 4)
        .Select(static window => (From: $"{window[0]:00}:{window[1]:00}", To: $"{window[2]:00}:{window[3]:00}"))
        .Where(window => window.From == TimeUtility.GetClockText(opens))
        .Select(static window => LanguageTool.GetText("open_hours", window.From, window.To)).FirstOrDefault("");
}
