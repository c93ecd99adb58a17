namespace Sixways.Rules;

/// <summary>The chapters and battles of the chaotic realm, and which of them are open.</summary>
public sealed class ChaosRoads(TableSource tables)
{
    private readonly OrderedDictionary<int, ChaoticRealmEntity> chapters =
        tables.Load<GameConfigChaoticRealm>().Root.Unique(row => row.ChapterId);

    private readonly ILookup<int, ChaoticRealmWaveEntity> waves =
        tables.Load<GameConfigChaoticRealmWave>().Root.ToLookup(row => row.ParentId);

    public IEnumerable<ChaoticRealmEntity> ChaptersOn(int difficulty) => chapters.Values.Where(row => row.Level == difficulty);

    public IEnumerable<ChaoticRealmWaveEntity> WavesOf(int chapter) => waves[chapter];

    public ChaoticRealmWaveEntity? Wave(int chapter, int number) => waves[chapter].FirstOrDefault(row => row.Id == number);

    /// <summary>
    /// A chapter is opened by the story, on the harder roads by the same battle of the road before; a battle also by the last one.
    /// </summary>
    /// <param name="stars">Those won in a battle, by its chapter and number.</param>
    public bool IsOpen(ChaoticRealmWaveEntity wave, Func<int, int, int> stars, Func<int, bool> isStoryWavePassed) =>
        chapters.TryGetValue(wave.ParentId, out var chapter)
        && (wave.Id == 1 || stars(wave.ParentId, wave.Id - 1) > 0)
        && (chapter.UnlockDifficultyId > 0
            ? stars(chapter.UnlockDifficultyId, wave.Id) > 0
            : chapter.UnlockChapterId < 1 || isStoryWavePassed(chapter.UnlockChapterId));
}
