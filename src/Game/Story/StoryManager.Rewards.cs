using static Sixways.Rules.StoryLimitStartRewardType;

namespace Sixways.Game.Story;

// Star boxes, and the rewards for winning all stars of a level in time.
public sealed partial class StoryManager
{
    /// <summary>The level of the first difficulty whose timed reward is featured.</summary>
    public StoryChapterEntity? curChapterRewardInfo { get; private set; }

    public bool IsRec(int chapterKey, int box) => Standing.IsBoxTaken(chapterKey, box);

    public void AddChapterRec(int chapterKey, int box) => StoryChapterInfo(chapterKey)?.Boxes.Add(box);

    /// <summary>Whether a box of this level earns a red dot; only those of the first difficulty do.</summary>
    public bool ChapterWaveReward(StoryChapterEntity row) => row.Level == StoryKey.Normal
        && Enumerable.Range(1, row.BoxStar.Count).Any(box => Standing.CanTakeBox(row, box));

    public bool IsChapterReward(int chapterId) => GetStoryChapterConfigList(chapterId, curChapterLevel).Any(ChapterWaveReward);

    /// <summary>Whether a star box of this difficulty can be taken.</summary>
    public bool CanGetRewardForLv(int level) => Rows.LevelsOn(level).Any(ChapterWaveReward);

    public StoryLimitStartRewardType RecviveStoryChapterReward(StoryChapterEntity row) => Standing.RewardState(row, ServerClock.Now);

    /// <summary>Whether all stars of some level on this difficulty have earned a reward, even one that has to be made up for.</summary>
    public bool CanGetStoryChapterReward(int level) => Rows.LevelsOn(level).Any(HasRewardWaiting);

    /// <summary>The red dot of the whole story.</summary>
    [Lights(WndType.Copy, SceneEvent.REFRESH_STORY_SCHEDULE, SceneEvent.STORY_FULL_START_GET_REWARD)]
    public bool ShowRed() => CanGetRewardForLv(StoryKey.Normal) || Rows.Levels.Values.Any(HasRewardWaiting);

    private bool HasRewardWaiting(StoryChapterEntity row) => RecviveStoryChapterReward(row) is Get or Supply;

    private void PickChapterReward()
    {
        StoryChapterEntity? pick = null;
        foreach (var row in Rows.LevelsOn(StoryKey.Normal).Where(TakesPart))
            pick = pick == null || Displaces(row, pick) ? row : pick;
        curChapterRewardInfo = pick ?? curChapterRewardInfo;

        bool TakesPart(StoryChapterEntity row) =>
            row == curMaxStoryChapterConfig || Standing.IsEmpty || StoryChapterInfo(row.GetParentId()) is { recvChapter: <= 0 };

        bool Displaces(StoryChapterEntity row, StoryChapterEntity former) => RecviveStoryChapterReward(former) == None
            ? RecviveStoryChapterReward(row) == None && Standing.RewardDeadline(row) < Standing.RewardDeadline(former)
            : Standing.RewardDeadline(row) > 0;
    }
}
