namespace Sixways.Rules;

/// <summary>The levels, waves and drops of the story by their keys, in the order of their tables.</summary>
public sealed class StoryTables
{
    public const int MostStars = 3;

    /// <summary>The key of the battle in which a guest joins the player's heroes.</summary>
    public const int WaveWithGuest = 110205;

    private readonly OrderedDictionary<int, List<StoryChapterWaveEntity>> wavesByLevel;

    public StoryTables(TableSource tables)
        : this(tables.Load<GameConfigChapter>().Root, tables.Load<GameConfigChapterWave>().Root, tables.Load<GameConfigDrop>().Root)
    {
    }

    public StoryTables(IEnumerable<StoryChapterEntity> levels, IEnumerable<StoryChapterWaveEntity> waves, IEnumerable<DropEntity> drops)
    {
        Levels = levels.Unique(level => level.GetParentId());
        Waves = waves.Unique(wave => wave.Key);
        Drops = drops.Unique(drop => drop.Id);
        wavesByLevel = Waves.Values.Grouped(wave => wave.ParentId);
    }

    public static StoryTables None { get; } = new([], [], []);

    public OrderedDictionary<int, StoryChapterEntity> Levels { get; }

    public OrderedDictionary<int, StoryChapterWaveEntity> Waves { get; }

    public OrderedDictionary<int, DropEntity> Drops { get; }

    public IEnumerable<StoryChapterEntity> LevelsOn(int difficulty) => Levels.Values.Where(level => level.Level == difficulty);

    public IReadOnlyList<StoryChapterWaveEntity> WavesOf(int levelKey) => wavesByLevel.GetValueOrDefault(levelKey) ?? [];

    public StoryChapterWaveEntity? Wave(int levelKey, int number) => Waves.GetValueOrDefault(StoryKey.OfWave(levelKey, number));

    public StoryChapterWaveEntity? FirstWave(int difficulty) =>
        Waves.Values.FirstOrDefault(wave => wave.PreId == 0 && wave.GetDifficult() == difficulty);

    public int StarsToWin(int levelKey) => MostStars * WavesOf(levelKey).Count;

    /// <summary>The next level of the chapter, else the first of the next chapter; none at the end of a difficulty.</summary>
    public StoryChapterEntity? LevelAfter(int levelKey) => Levels.GetValueOrDefault(levelKey + 1)
        ?? Levels.GetValueOrDefault(StoryKey.OfLevel(StoryKey.Chapter(levelKey) + 1, StoryKey.Difficulty(levelKey), 1));

    /// <summary>A road is all levels of a chapter on one difficulty.</summary>
    public bool IsEndOfRoad(StoryChapterWaveEntity wave) =>
        Wave(wave.ParentId, wave.Id + 1) == null && !Levels.ContainsKey(wave.ParentId + 1);

    public StoryChapterWaveEntity? WaveAfter(int levelKey, int number) =>
        Wave(levelKey, number + 1) ?? (LevelAfter(levelKey) is { } next ? Wave(next.GetParentId(), 1) : null);
}
