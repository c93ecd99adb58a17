/*
 * Holds the fight limits, reset costs and level requirements of the story, and the places of its
 * chapters on the maps. Everything is read from `values` during construction; GetStoryChapterPos
 * then finds a place by map and chapter.
 */
using System.Numerics;
using Sixways.Protocol;
using static BaseEntity.Types;

namespace Sixways.Rules;

public partial class GameSettings
{
    public int eliteChapterFightCount { get; } = values.Int(3);
    public int purgatoryMonsterCdTime { get; } = values.Int(240);
    public List<int> eliteChapterResetCost { get; } = values.Ints();
    public int storySweepMaxCount { get; } = values.Int();
    public List<int> passLevelForDifficulty { get; } = values.Ints();
    public List<int> passLevelForHell { get; } = values.Ints();
    public List<int> passLevelForNightmare { get; } = values.Ints();
    /// <summary>
    /// The order of each list is the order of chapters, since GetStoryChapterPos reads chapter n at
    /// index n - 1. With three places, chapter 3 takes index 2, while chapters 0 and 4, like a map
    /// without an entry, give the origin.
    /// </summary>
    public Dictionary<int, List<Vector3>> storyMapPosition { get; } = values.MapPositions(before?.storyMapPosition ?? []);
    public List<CostInfo> replaceChapterRewardCostInfo { get; } = values.Costs();
    /// <summary>
    /// Kept as a JSON value and not turned into a typed table, so its users have to read the
    /// entries themselves.
    /// </summary>
    public JsonValue chapterFightMaxCount { get; } = values.Object();

    /// <summary>Where a chapter, counted from 1, is marked on a story map; the origin when the settings do not say.</summary>
    public Vector3 GetStoryChapterPos(int map, int chapter) =>
        storyMapPosition.GetValueOrDefault(map)?.ElementAtOrDefault(chapter - 1) ?? Vector3.Zero;
}
