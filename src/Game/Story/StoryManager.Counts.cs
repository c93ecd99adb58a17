namespace Sixways.Game.Story;

// The fights that each wave allows in a day.
public sealed partial class StoryManager
{
    // By wave key.
    private readonly Dictionary<int, ElitesStoryFightInfo> elitesStoryCount = [];

    /// <summary>The whole list; anything else empties it.</summary>
    [Reads("chapterFightInfo")]
    private void ResetElitesStoryCount(JsonValue counts) => LoadElitesStoryCount(counts.IsArray() ? counts : JsonValue.Array());

    private void LoadElitesStoryCount(JsonValue counts)
    {
        elitesStoryCount.Clear();
        foreach (var count in counts)
            UpdateElitesStoryCount(count);
    }

    [Push(NetCall.ON_UPDATE_FIGHT_COUNT)]
    public void UpdateElitesStoryCount(JsonValue item)
    {
        var count = ElitesStoryFightInfo.Load(NetReceiveManager.DataOf(item));
        elitesStoryCount[StoryKey.OfWave(count.parentId, count.waveId)] = count;
    }

    /// <summary>The fights left today; 0 or less when they are used up.</summary>
    public int GetElitesStoryCount(StoryChapterWaveEntity wave) => CountOf(wave).FightsLeft(wave);

    public bool HasAllStars(StoryChapterWaveEntity wave) => Standing.Stars(wave.ParentId, wave.Id) >= StoryTables.MostStars;

    /// <summary>Whether the reward for using up today's fights is taken.</summary>
    public bool IsRevChapterReward(StoryChapterWaveEntity wave) => CountOf(wave).revcReward > 0;

    public int ResetsAllowed => PlayerManager.Instance.GetVipItemValue(ElitesStoryFightInfo.ResetPrivilege);

    public int GetElitesResetCount(StoryChapterWaveEntity wave) => ResetsAllowed - CountOf(wave).chapterResetCount;

    public int GetCostNum(StoryChapterWaveEntity wave) => CountOf(wave).ResetPrice(GlobalConfig.Instance);

    private ElitesStoryFightInfo CountOf(StoryChapterWaveEntity wave) =>
        elitesStoryCount.GetValueOrDefault(wave.Key) ?? new(wave.ParentId, wave.Id);
}
