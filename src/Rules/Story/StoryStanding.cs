using Sixways.Protocol;

namespace Sixways.Rules;

/// <summary>Where one player stands in the story: what is passed, what is open, what comes next and which rewards wait.</summary>
public sealed class StoryStanding(StoryTables tables)
{
    private readonly Dictionary<int, ChapterInfo> records = [];
    private readonly Dictionary<int, ChapterInfo> furthest = [];

    public bool IsEmpty => records.Count == 0;

    /// <summary>The wave to pass and the player level to reach before a harder difficulty opens.</summary>
    public static (int WaveKey, int PlayerLevel)? ConditionOf(int difficulty, GameSettings settings)
    {
        var condition = difficulty switch
        {
            2 => settings.passLevelForDifficulty,
            3 => settings.passLevelForHell,
            4 => settings.passLevelForNightmare,
            _ => [],
        };
        return condition is [var waveKey, var level, ..] ? (waveKey, level) : null;
    }

    /// <summary>Takes in the progress object of one level.</summary>
    public void Apply(JsonValue progress)
    {
        var key = progress.GetInt("chapterId");
        if (!records.TryGetValue(key, out var record))
            records[key] = record = new();
        record.Init(progress);
        if (Furthest(StoryKey.Difficulty(key)) is not { } before || before.parentId < key)
            furthest[StoryKey.Difficulty(key)] = record;
    }

    public ChapterInfo? Record(int levelKey) => records.GetValueOrDefault(levelKey);

    public ChapterInfo? Furthest(int difficulty) => furthest.GetValueOrDefault(difficulty);

    public int Stars(int levelKey) => Record(levelKey)?.Stars ?? 0;

    public int Stars(int levelKey, int wave) => Record(levelKey)?.StarsOf(wave) ?? 0;

    public bool HasAllStars(int levelKey) => Stars(levelKey) >= tables.StarsToWin(levelKey);

    /// <summary>Every wave before the furthest one is passed, and that one once it has a star.</summary>
    public bool IsPassed(int waveKey)
    {
        if (Furthest(StoryKey.Difficulty(StoryKey.LevelOf(waveKey))) is not { } record)
            return false;
        var reached = StoryKey.OfWave(record.parentId, record.waveId);
        return waveKey < reached || (waveKey == reached && record.star > 0);
    }

    /// <summary>The first wave that is not passed; at the end of a difficulty its last one.</summary>
    public StoryChapterWaveEntity? NextWave(int difficulty)
    {
        if (Furthest(difficulty) is not { } record)
            return tables.FirstWave(difficulty);
        return (record.star > 0 ? tables.WaveAfter(record.parentId, record.waveId) : null) ?? tables.Wave(record.parentId, record.waveId);
    }

    public bool IsDifficultyOpen(int difficulty, int playerLevel, GameSettings settings) =>
        difficulty == StoryKey.Normal || (ConditionOf(difficulty, settings) is var (wave, level) && IsPassed(wave) && playerLevel >= level);

    /// <summary>A wave is open when its difficulty is, the road has led to it, and its level is done on the difficulty below.</summary>
    public bool IsOpen(int waveKey, int playerLevel, GameSettings settings)
    {
        var levelKey = StoryKey.LevelOf(waveKey);
        var difficulty = StoryKey.Difficulty(levelKey);
        return tables.Waves.ContainsKey(waveKey)
            && IsDifficultyOpen(difficulty, playerLevel, settings)
            && (difficulty == StoryKey.Normal || IsDoneBelow(levelKey))
            && IsReached(waveKey, difficulty);
    }

    /// <summary>A boss is free until it is beaten.</summary>
    public bool Costs(StoryChapterWaveEntity wave) => !wave.ImBoss() || IsPassed(wave.Key);

    public bool IsBoxTaken(int levelKey, int box) => Record(levelKey)?.Boxes.Contains(box) ?? false;

    /// <param name="box">Counted from 1.</param>
    public bool CanTakeBox(StoryChapterEntity level, int box) => box >= 1 && box <= level.BoxStar.Count
        && Stars(level.GetParentId()) >= level.BoxStar[box - 1] && !IsBoxTaken(level.GetParentId(), box);

    /// <summary>The server seconds until which all stars earn the level's reward for nothing; 0 while that time has not begun.</summary>
    public long RewardDeadline(StoryChapterEntity level) =>
        Record(level.GetParentId()) is { openTime: > 0 } record ? record.openTime + (long)level.TimeLimit * ServerCalendar.Hour : 0;

    public StoryLimitStartRewardType RewardState(StoryChapterEntity level, long now)
    {
        if (Record(level.GetParentId()) is not { } record)
            return StoryLimitStartRewardType.None;
        if (record.recvChapter > 0)
            return StoryLimitStartRewardType.Got;
        var deadline = RewardDeadline(level);
        if (HasAllStars(record.parentId))
            return deadline >= record.allStartTime ? StoryLimitStartRewardType.Get : StoryLimitStartRewardType.Supply;
        return deadline > 0 && deadline <= now ? StoryLimitStartRewardType.Time : StoryLimitStartRewardType.None;
    }

    // Standing on the last wave of a level is enough to leave it, here and on the difficulty below.
    private bool IsReached(int waveKey, int difficulty)
    {
        if (Furthest(difficulty) is not { } record)
            return waveKey == tables.FirstWave(difficulty)?.Key;
        var mayGoOn = record.star > 0 || IsAtLastWave(record);
        return waveKey <= StoryKey.OfWave(record.parentId, record.waveId)
            || (mayGoOn && waveKey == tables.WaveAfter(record.parentId, record.waveId)?.Key);
    }

    private bool IsDoneBelow(int levelKey)
    {
        var below = StoryKey.Difficulty(levelKey) - 1;
        var twin = StoryKey.OfLevel(StoryKey.Chapter(levelKey), below, StoryKey.Number(levelKey));
        return Furthest(below) is { } record && (record.parentId > twin || (record.parentId == twin && IsAtLastWave(record)));
    }

    private bool IsAtLastWave(ChapterInfo record) => tables.Wave(record.parentId, record.waveId + 1) == null;
}
