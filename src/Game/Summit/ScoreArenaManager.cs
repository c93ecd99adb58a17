namespace Sixways.Game.Summit;

/// <summary>The score match of the summit season: the player's score, the fights that are left, and who can be challenged.</summary>
public sealed partial class ScoreArenaManager : FeatureManager<ScoreArenaManager>
{
    /// <summary>The player has opened the score match since he came.</summary>
    private bool isSeen;

    public IReadOnlyList<ScoreMatchDivisionEntity> scoreMatchDivisionList { get; private set; } = [];

    /// <summary>The boxes for activity points, as the bar of points shows them.</summary>
    public IReadOnlyList<TaskScoreBoxEntity> summitActiveRewardList { get; private set; } = [];

    public IReadOnlyList<ScoreArenaEnemyInfo> Enemies { get; private set; } = [];

    /// <summary>The player has fought here since they were offered.</summary>
    public bool HasFoughtSince { get; private set; }

    public int MyCurScore { get; private set; }

    /// <summary>-1 before the season's first fight.</summary>
    public int MyCurRank { get; private set; } = -1;

    public int MyBuyCount { get; private set; }

    public int MyFightCount { get; private set; }

    public int MyActivityScore { get; private set; }

    /// <summary>The ids of the boxes that are open.</summary>
    public IReadOnlyList<int> activityRewardList { get; private set; } = [];

    /// <summary>The best score of any season.</summary>
    public long MyHighestScore { get; private set; }

    /// <summary>The fights that are left today.</summary>
    public int MyLastCount => Settings.summitScoreMatchDailyFightCount + MyBuyCount - MyFightCount;

    private static GlobalConfig Settings => GlobalConfig.Instance;

    public override void Init()
    {
        Clear();
        scoreMatchDivisionList = Tables.Load<GameConfigScoreMatchDivision>().Root;
        summitActiveRewardList = [.. Tables.Load<GameConfigSummitActiveReward>().Root
            .Select(row => new TaskScoreBoxEntity { Id = row.Id, TargetScore = row.Score, RewardInfo = { row.RewardInfo } })];
    }

    public override void Clear()
    {
        (scoreMatchDivisionList, summitActiveRewardList, Enemies, activityRewardList) = ([], [], [], []);
        (MyCurScore, MyCurRank, MyBuyCount, MyFightCount, MyActivityScore, MyHighestScore) = (0, -1, 0, 0, 0, 0);
        (isSeen, HasFoughtSince) = (false, false);
        records.Forget();
    }

    /// <summary>Scores above the last division belong to it, any other that none holds to the first.</summary>
    public ScoreMatchDivisionEntity? GetScoreMatchDivision(long score) =>
        scoreMatchDivisionList.FirstOrDefault(row => row.ScoreMin <= score && score <= row.ScoreMax)
        ?? (scoreMatchDivisionList.LastOrDefault()?.ScoreMax < score
            ? scoreMatchDivisionList[^1]
            : scoreMatchDivisionList.FirstOrDefault());

    /// <summary>The name of a score's division.</summary>
    public string DivisionOf(long score) => GetScoreMatchDivision(score) is { } division ? LanguageTool.GetText(division.Name) : "";

    /// <summary>There are fights to be had.</summary>
    [Lights(WndType.ScoreArena, SceneEvent.PEAK_GAME_STATE, SceneEvent.NEW_DAY_UPDATE)]
    [Lights(WndType.PeakGame, SceneEvent.PEAK_GAME_STATE, SceneEvent.NEW_DAY_UPDATE)]
    public bool HasFights() => PeakGameManager.Instance.gameState == PeakGameState.ScoreGame && MyLastCount > 0;

    /// <summary>The door of the score match has a dot for whoever has passes, until they have been there.</summary>
    public bool IsShowRed() => !isSeen && HasFights()
        && KnapsackManager.Instance.IsItemEnough(KnapsackType.ScoreArenaToken, Settings.scoreArenaShowRed);

    /// <summary>What the score match asks for as it opens.</summary>
    public void LoadScoreMatchEnemyInfo()
    {
        isSeen = true;
        new SocketIOCommand(NetProtocol.LOAD_SCORE_ARENA_ENEMY_INFO, Take).Send();
    }

    public void UpdateScoreMatchEnemyInfo() => new SocketIOCommand(NetProtocol.UPDATE_SCORE_ARENA_ENEMY_INFO, Take).Send();

    /// <summary>Whoever has been fought often earns the player less, so that is asked first.</summary>
    public void Fight(ScoreArenaEnemyInfo enemy)
    {
        if (enemy.fightCount < Settings.summitScoreMatchFightCountTip)
            StartScoreBattle(enemy.GpId);
        else
            ConfirmDlg.CreateTwo(() => StartScoreBattle(enemy.GpId), null, LanguageTool.GetText("notice"),
                LanguageTool.GetText("score_arena_battle_weaken_time_format", Label.Plain(enemy.PlayerName), enemy.fightCount));
    }

    /// <summary>The battle comes as a push, and takes the place of whatever is open.</summary>
    public void StartScoreBattle(string gpId)
    {
        HasFoughtSince = true;
        new SocketIOCommand(NetProtocol.PEAK_GAME_SCORE_START_BATTLE)
        {
            BlockType = BlockType.BlockAndMask, ["targetGpId"] = gpId,
        }.Send();
    }

    public void BuyCount() => new SocketIOCommand(NetProtocol.BUY_SCORE_ARENA_COUNT, Take).Send();

    public void OpenBox(int id) => new SocketIOCommand(
        NetProtocol.GET_PEAK_GAME_SCORE_ACTIVITY_REWARD, _ => activityRewardList = [.. activityRewardList, id]) { ["id"] = id }.Send();

    private void Take(JsonValue reply)
    {
        if (GameUtil.GetServerJsonToData(reply, NetCall.ON_LOAD_PEAK_SCORE_INFO) is not { } data)
            return;
        ReadToday(data);
        (MyCurScore, MyCurRank) = (data.GetInt("myScore", MyCurScore), data.GetInt("myRank", MyCurRank));
        MyActivityScore = data.GetInt("activeScore", MyActivityScore);
        if (data.HasKey("activeRewardRecvInfo"))
            activityRewardList = [.. data["activeRewardRecvInfo"].Select(id => id.GetInt())];
        if (data.HasKey("enemyInfo"))
            TakeEnemies(data["enemyInfo"]);
    }

    [Push(NetCall.SCORE_ARENA_ENEMY_INFO, Member = NetStatus.DATA)]
    private void TakeEnemies(JsonValue enemies) =>
        (Enemies, HasFoughtSince) = ([.. enemies.Select(ScoreArenaEnemyInfo.Read)], false);

    /// <summary>Known from the login on: no dot calls to fights that are used up.</summary>
    [Reads("scoreMatchToday")]
    private void ReadToday(JsonValue today)
    {
        (MyBuyCount, MyFightCount) = (today.GetInt("buyCount", MyBuyCount), today.GetInt("fightCount", MyFightCount));
        RedDots.Instance.Touch(WndType.ScoreArena);
        RedDots.Instance.Touch(WndType.PeakGame);
    }

    [Reads("scoreMatchHistoryTopScore")]
    private void SetTopScore(JsonValue score) => MyHighestScore = score.GetLong();
}
