namespace Sixways.Game.Trials;

/// <summary>
/// What waits behind the doors of the trials. A prize always calls. That one could fight there today is true of nearly all of them, so the
/// doors only say how often, and a few call: those that close soon, then those with the best to win.
/// </summary>
public static class TrialOffers
{
    public const int MostChances = 3;

    private static readonly WndType[] bestFirst =
    [
        WndType.WorldBoss, WndType.TeamArena, WndType.ScoreArena, WndType.KingdomWar, WndType.MagicTower, WndType.TimeTemple,
        WndType.WildBossList, WndType.StarBattlefield, WndType.TeamCopy,
    ];

    /// <summary>The doors that call, of all that have something.</summary>
    /// <param name="seen">
    /// The chances that the player has seen calling today. No other takes the place of one that is done, only what closes soon.
    /// </param>
    public static HashSet<int> Calling(IEnumerable<int> lit, IReadOnlyCollection<int> seen)
    {
        var waits = lit.ToLookup(function => HasPrize((WndType)function));
        // One that isn't in the list has the place -1, which is the last as an unsigned number.
        var others = waits[false].Except(seen).OrderBy(function => (uint)Array.IndexOf(bestFirst, (WndType)function));
        return
        [
            .. waits[true],
            .. waits[false].Where(seen.Contains),
            .. others.Where((function, place) => place < MostChances - seen.Count || (WndType)function == WndType.WorldBoss),
        ];
    }

    /// <summary>A fight that can be had on any day doesn't call.</summary>
    public static Urge UrgeOf(WndType function) => HasPrize(function) ? Urge.Prize : Urges.Of(function);

    /// <summary>Something only wants to be taken there.</summary>
    public static bool HasPrize(WndType function) => function switch
    {
        WndType.KingdomWar => ArenaManager.Instance.IsRewardRed() || ArenaManager.Instance.IsStarRed(),
        WndType.LostCloister => RedDots.Instance.IsLit(function),
        WndType.MagicTower => MagicTowerManager.Instance is var tower && (tower.GetRewardBoxStorey() > 0 || tower.CanSweep),
        WndType.WorldBoss => WorldBossManager.Instance.HasPrize,
        WndType.WildBossList => WildBossManager.Instance.HasChest,
        WndType.RandomCheckpoint => RandomCheckpointManager.Instance.CanOpenBox(),
        WndType.TimeTemple => CampTrialMgr.Instance.HasBox(),
        WndType.StarBattlefield => StarBattlefieldMgr.Instance.HasChest,
        _ => false,
    };

    /// <summary>Such as "3 fights left", or that the day's are done; empty where nobody counts them.</summary>
    public static string LeftToday(WndType function) => FightsLeft(function) switch
    {
        null => "",
        <= 0 => LanguageTool.GetText("trial_fights_done"),
        var fights when function == WndType.WorldBoss =>
            LanguageTool.GetText("trial_fights_until", fights, TimeUtility.GetClockText(WorldBossManager.Instance.ChangesAt)),
        var fights => LanguageTool.GetText("trial_fights", fights),
    };

    private static int? FightsLeft(WndType function) => function switch
    {
        WndType.KingdomWar => ArenaManager.Instance.BattleTimes,
        WndType.WorldBoss when WorldBossManager.Instance is var boss && boss.IsOpenTime() => boss.battleCountLimit - boss.battleCount,
        WndType.TeamCopy => TeamChapterManager.Instance.PaidChaptersLeft,
        WndType.TeamArena when TeamChapterManager.Instance.IsTeamArenaRed() =>
            TeamChapterManager.Instance.FightsLeft(PvpPlayId.TeamArena3V3) + TeamChapterManager.Instance.FightsLeft(PvpPlayId.TeamArena5V5),
        WndType.TrialStory => TrialLandManager.Instance.FightsLeft,
        WndType.TimeTemple => GlobalConfig.Instance.timeTempleMaxBattleCount - CampTrialMgr.Instance.timeTemplePassedWave,
        WndType.ScoreArena when PeakGameManager.Instance.gameState == PeakGameState.ScoreGame => ScoreArenaManager.Instance.MyLastCount,
        _ => null,
    };
}
