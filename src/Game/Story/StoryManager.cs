namespace Sixways.Game.Story;

/// <summary>The story's tables, the player's progress in it, and the selections that its screens and the battle share.</summary>
public sealed partial class StoryManager : FeatureManager<StoryManager>
{
    private OrderedDictionary<int, FullStarStrategyEntity> fullStarStrategyDic = [];
    private Dictionary<int, long> pathStorySweepCost = [];

    public StoryManager() => Standing = new(Rows);

    public StoryTables Rows { get; private set; } = StoryTables.None;

    public StoryStanding Standing { get; private set; }

    /// <summary>The difficulty that the map shows.</summary>
    public int curChapterLevel { get; set; } = StoryKey.Normal;

    public StoryChapterEntity? curStoryChapterConfig { get; set; }

    public StoryChapterWaveEntity? curStoryChapterWaveConfig { get; set; }

    /// <summary>The level to play next on the difficulty shown.</summary>
    public StoryChapterEntity? curMaxStoryChapterConfig { get; private set; }

    public StoryChapterWaveEntity? curMaxStoryChapterWaveConfig { get; private set; }

    /// <summary>The wave that is being fought.</summary>
    public StoryChapterWaveEntity? battleStoryChapterWaveEntity { get; set; }

    /// <summary>A level has opened since the map last looked.</summary>
    public bool IsUnlockNewChapter { get; private set; }

    public StoryChapterEntity? lastDefaulStoryChapterConfig { get; private set; }

    public override void Init()
    {
        Clear();
        Rows = new(Tables.Source);
        Standing = new(Rows);
        LoadPurgatoryRows();
        fullStarStrategyDic = Tables.Load<GameConfigFullStarStrategy>().Root.Unique(row => row.Id);
    }

    public override void Clear()
    {
        Rows = StoryTables.None;
        Standing = new(Rows);
        curChapterLevel = StoryKey.Normal;
        curStoryChapterConfig = curMaxStoryChapterConfig = curChapterRewardInfo = null;
        curStoryChapterWaveConfig = curMaxStoryChapterWaveConfig = battleStoryChapterWaveEntity = null;
        SetLastDefaultChapter(null);
        fullStarStrategyDic = [];
        pathStorySweepCost = [];
        elitesStoryCount.Clear();
        ClearPurgatory();
    }

    /// <summary>The login data's progress; levels that the tables lack are passed over.</summary>
    [Reads("chapterInfo")]
    public void NetLoadChapterInfo(JsonValue levels)
    {
        foreach (var progress in levels.Where(progress => Rows.Levels.ContainsKey(progress.GetInt("chapterId"))))
            Standing.Apply(progress);
        InitChapterInfo();
    }

    /// <summary>Takes one progress object, an array of them, or the notify item that holds either.</summary>
    [Push(NetCall.ON_BATTLE_END_UPDATE_CHAPTER_INFO)]
    public void UpdateChapterInfo(JsonValue item)
    {
        var data = NetReceiveManager.DataOf(item);
        if (data.IsNull())
            return;
        foreach (var progress in data.Records)
            Standing.Apply(progress);
        InitChapterInfo();
        IsUnlockNewChapter = curMaxStoryChapterConfig?.GetParentId() is { } next
            && Standing.Stars(next) == 0
            && (lastDefaulStoryChapterConfig?.GetParentId() ?? 0) < next;
    }

    /// <summary>Selects the wave to play next on the difficulty shown. Where the tables lack it, the selections stay.</summary>
    public void InitChapterInfo()
    {
        if (Standing.NextWave(curChapterLevel) is { } wave && GetStoryChapterEntity(wave.ParentId) is { } level)
        {
            curStoryChapterConfig = curMaxStoryChapterConfig = level;
            curStoryChapterWaveConfig = curMaxStoryChapterWaveConfig = wave;
        }
        PickChapterReward();
    }

    public void ChangeCurStoryChapterLevel(int level)
    {
        curChapterLevel = level;
        InitChapterInfo();
    }

    public void SetLastDefaultChapter(StoryChapterEntity? row) => (IsUnlockNewChapter, lastDefaulStoryChapterConfig) = (false, row);

    /// <summary>The key of the wave that is being fought; 0 for none.</summary>
    public int GetCurStoryChapterWaveId() => battleStoryChapterWaveEntity?.Key ?? 0;

    /// <summary>Remembers the items that the player has come to sweep for, and how many of each are needed.</summary>
    public void SetStorySweepBag(IEnumerable<(int Item, long Needed)>? items) =>
        pathStorySweepCost = (items ?? []).LastWins(entry => entry.Item).Values.ToDictionary();

    /// <summary>How many of a remembered item are needed.</summary>
    public long? GetStortSweepBgKanpItem(int itemId) => pathStorySweepCost.TryGetValue(itemId, out var needed) ? needed : null;

    public ChapterInfo? StoryChapterInfo(int chapterKey) => Standing.Record(chapterKey);

    public StoryChapterEntity? GetStoryChapterEntity(int chapterKey) => Rows.Levels.GetValueOrDefault(chapterKey);

    public StoryChapterEntity? GetChapterConfig(int chapterId, int level, int id) =>
        GetStoryChapterEntity(StoryKey.OfLevel(chapterId, level, id));

    public StoryChapterWaveEntity? GetWaveById(int waveKey) => Rows.Waves.GetValueOrDefault(waveKey);

    public StoryChapterWaveEntity? GetStoryChapterConfigByParentId(int chapterKey, int waveId) => Rows.Wave(chapterKey, waveId);

    public IReadOnlyList<StoryChapterWaveEntity> GetWaveConfigByParentId(int chapterKey) => Rows.WavesOf(chapterKey);

    public IReadOnlyList<StoryChapterEntity> GetStoryChapterConfigList(int chapterId, int level) =>
        [.. Rows.LevelsOn(level).Where(row => row.ChapterId == chapterId)];

    public int GetChapterCountByLevel(int level) => Rows.LevelsOn(level).DistinctBy(row => row.ChapterId).Count();

    public DropEntity? GetDropEntityById(int id) => Rows.Drops.GetValueOrDefault(id);

    public IReadOnlyDictionary<int, FullStarStrategyEntity> GetFullStarStrategyDic() => fullStarStrategyDic;

    public int GetStartCountByParentIdAndId(int chapterKey, int waveId) => Standing.Stars(chapterKey, waveId);

    public int GetStartCountByParentId(int chapterKey) => Standing.Stars(chapterKey);

    public int GetChapterTotalStarCount(int chapterKey) => Rows.StarsToWin(chapterKey);

    public bool IsPass(int chapterKey, int waveId) => IsPassId(StoryKey.OfWave(chapterKey, waveId));

    public bool IsPassId(int waveKey) => Standing.IsPassed(waveKey);

    public bool IsOpenLevel(int level) => Standing.IsDifficultyOpen(level, PlayerInfo.Instance.Level, GlobalConfig.Instance);

    public bool IsOpen(int chapterKey, int waveId) => IsOpen(StoryKey.OfWave(chapterKey, waveId));

    public bool IsOpen(int waveKey) => Standing.IsOpen(waveKey, PlayerInfo.Instance.Level, GlobalConfig.Instance);

    public bool IsCost(StoryChapterWaveEntity wave) => Standing.Costs(wave);

    /// <summary>Whether the wave that is being fought costs its entry.</summary>
    public bool IsCost() => battleStoryChapterWaveEntity is { } wave && IsCost(wave);
}
