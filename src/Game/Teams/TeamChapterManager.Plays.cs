namespace Sixways.Game.Teams;

// Team chapters and the team arena: when they are open, for whom, and how often.
public sealed partial class TeamChapterManager
{
    private readonly List<int> teamCopyList = [];
    private readonly Dictionary<int, List<int>> teamCopyDifficultyList = [];
    private readonly Dictionary<int, Dictionary<int, TeamChapterEntity>> teamCopyDict = [];
    private readonly Dictionary<(int Play, int Members), TeamEmbattleEntity> teamEmbattleDict = [];
    private readonly Dictionary<int, int> TeamChapterAwardCountInfo = [];

    public int TeamArena3V3BattleCount { get; private set; }

    public int TeamArena3V3BoughtCount { get; private set; }

    public int TeamArena5V5BattleCount { get; private set; }

    public int TeamArena5V5BoughtCount { get; private set; }

    private static GlobalConfig Settings => GlobalConfig.Instance;

    /// <summary>The difficulty in the colour that goes with it, in brackets.</summary>
    public static string DifficultyText(int difficulty) =>
        $"[{GameUtil.GetQualityColorStr(difficulty + 1)}]({LanguageTool.GetText($"team_copy_difficulty_{difficulty}")})[-]";

    public TeamChapterEntity? GetTeamChapterEntityByDifficulty(int chapter, int difficulty) =>
        teamCopyDict.GetValueOrDefault(chapter)?.GetValueOrDefault(difficulty);

    public IReadOnlyList<int>? GetDifficulty(int chapter) => teamCopyDifficultyList.GetValueOrDefault(chapter);

    public IReadOnlyList<int> GetTeamCopyList() => teamCopyList;

    /// <summary>The easiest row of the chapter at this place of the list, which goes round.</summary>
    public TeamChapterEntity? GetTeamChapterEntityBySort(ref int index)
    {
        if (teamCopyList.Count == 0)
            return null;
        index = index < 0 ? teamCopyList.Count - 1 : index >= teamCopyList.Count ? 0 : index;
        return GetTeamChapterEntityByDifficulty(teamCopyList[index], 1);
    }

    /// <summary>Puts the chapters that are open today first.</summary>
    public void TeamCopyListSort() => teamCopyList.Sort((one, other) => (!IsOpenTime(one), one).CompareTo((!IsOpenTime(other), other)));

    /// <summary>How many heroes the captain and the members of a room of this size bring.</summary>
    public TeamEmbattleEntity? GetTeamEmbattle(int playId, int memberCount) => teamEmbattleDict.GetValueOrDefault((playId, memberCount));

    public bool IsOpenTime(TeamChapterEntity row) => row.OpenTime.Contains(ServerClock.Calendar.Weekday);

    public bool IsOpenTime(int chapter) => GetTeamChapterEntityByDifficulty(chapter, 1) is { } row && IsOpenTime(row);

    /// <summary>Some chapter is open today and still pays.</summary>
    public bool IsOpenTime() => teamCopyList.Exists(chapter => IsOpenTime(chapter)
        && GetTeamChapterEntityByDifficulty(chapter, 1)!.BattleCount > GetTeamChapterAwardCountInfo(chapter));

    public int GetTeamChapterAwardCountInfo(int chapter) => TeamChapterAwardCountInfo.GetValueOrDefault(chapter);

    /// <summary>Whether the team arena has its gates open at this hour.</summary>
    /// <param name="tip">Tells the player when it has.</param>
    public bool IsTeamArenaTime(int playId, bool tip)
    {
        if (PvpBattleLogManager.Instance.GetBattleTotalFunctionEntity(playId) is not { } row
            || ServerClock.Calendar.IsScheduled(row.UnlockDay, row.UnlockTime))
            return true;
        if (tip && row.UnlockTime is [var from, _, var to, _, ..])
            WeakTipCtrl.CreateTip("team_arena_hours", from, to);
        return false;
    }

    /// <param name="tip">Tells the player which level it takes.</param>
    public bool IsTeamArenaOpen(int playId, bool tip)
    {
        var level = playId is PvpPlayId.TeamArena3V3 or PvpPlayId.TeamArena5V5 ? TeamArenaRules.Of(Settings, playId).Level : 0;
        var isOpen = PlayerInfo.Instance.Level >= level;
        if (!isOpen && tip)
            WeakTipCtrl.CreateTip("main_function_level_full", level);
        return isOpen;
    }

    /// <summary>Free and bought fights of the day in one of the two arenas, without those fought.</summary>
    public int FightsLeft(int arena) => TeamArenaRules.Of(Settings, arena).Free
        + (arena == PvpPlayId.TeamArena5V5
            ? TeamArena5V5BoughtCount - TeamArena5V5BattleCount
            : TeamArena3V3BoughtCount - TeamArena3V3BattleCount);

    /// <param name="tip">Tells the player that there are none.</param>
    public bool HasCount(int playId, bool tip)
    {
        var left = playId is PvpPlayId.TeamArena3V3 or PvpPlayId.TeamArena5V5 ? FightsLeft(playId) : 1;
        if (left <= 0 && tip)
            WeakTipCtrl.Refuse(Refused.NoAttemptsLeft);
        return left > 0;
    }

    /// <summary>Whether the player may fight this play now. If not, it says why.</summary>
    public bool MayFight(int playId) =>
        IsTeamArenaTime(playId, tip: true) && IsTeamArenaOpen(playId, tip: true) && HasCount(playId, tip: true);

    /// <summary>The same about what a room gathers for: it outlasts its battles, and perhaps the day.</summary>
    public bool MayFight(MyTeamInfo room)
    {
        if (room.GetTeamChapterConfig() is not { } chapter || IsOpenTime(chapter))
            return MayFight(room.PlayId);
        WeakTipCtrl.Refuse(Refused.NotOpen);
        return false;
    }

    public void BuyPvpCount(int playId, int count, Action<JsonValue>? success, Action<JsonValue>? failure) =>
        new SocketIOCommand(NetProtocol.BUY_PVP_COUNT, success, failure)
        {
            ["type"] = playId == PvpPlayId.TeamArena5V5 ? 1 : 0,
            ["count"] = count,
        }.Send();

    [Lights(WndType.TeamCopy)]
    private bool IsChapterRed() => IsOpenTime();

    [Lights(WndType.TeamArena)]
    public bool IsTeamArenaRed() => new[] { PvpPlayId.TeamArena3V3, PvpPlayId.TeamArena5V5 }.Any(play =>
        IsTeamArenaTime(play, tip: false) && IsTeamArenaOpen(play, tip: false) && HasCount(play, tip: false));

    private void ReadPlays()
    {
        foreach (var row in Tables.Load<GameConfigTeamChapter>().Root)
        {
            if (teamCopyDict.TryAdd(row.Id, []))
            {
                teamCopyList.Add(row.Id);
                teamCopyDifficultyList[row.Id] = [];
            }
            teamCopyDict[row.Id][row.Difficulty] = row;
            teamCopyDifficultyList[row.Id].Add(row.Difficulty);
        }
        foreach (var row in Tables.Load<GameConfigTeamEmbattle>().Root)
            teamEmbattleDict[(row.PlayId, row.GamerCount)] = row;
    }

    private void ClearPlays()
    {
        teamCopyList.Clear();
        teamCopyDifficultyList.Clear();
        teamCopyDict.Clear();
        teamEmbattleDict.Clear();
        TeamChapterAwardCountInfo.Clear();
        (TeamArena3V3BattleCount, TeamArena3V3BoughtCount, TeamArena5V5BattleCount, TeamArena5V5BoughtCount) = (0, 0, 0, 0);
    }

    [Reads("teamChapterAwardCountInfo")]
    private void SetTeamChapterAwardCountInfo(JsonValue counts)
    {
        if (counts.GetLength() == 0)
            TeamChapterAwardCountInfo.Clear();
        foreach (var entry in counts.Records)
            TeamChapterAwardCountInfo[entry.GetInt("chapterId")] = entry.GetInt("count");
    }

    [Reads("arena3v3BattleCount")]
    private void SetFights3v3(JsonValue count) => TeamArena3V3BattleCount = count.GetInt();

    [Reads("arena5v5BattleCount")]
    private void SetFights5v5(JsonValue count) => TeamArena5V5BattleCount = count.GetInt();

    [Reads("arena3v3BuyCount")]
    private void SetBought3v3(JsonValue count) => TeamArena3V3BoughtCount = count.GetInt();

    [Reads("arena5v5BuyCount")]
    private void SetBought5v5(JsonValue count) => TeamArena5V5BoughtCount = count.GetInt();
}
