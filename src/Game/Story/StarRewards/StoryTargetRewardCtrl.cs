/*
 * Shows the all-star reward of the level to play next on the difficulty shown, with the following
 * level's reward beside it. UpdateState copies that level from StoryManager and redraws
 * everything, or hides the object when the level has no reward. ShowTime renews just the status
 * line, for the level last copied, so a new level appears only after another UpdateState.
 */
using static Sixways.Rules.StoryLimitStartRewardType;

namespace Sixways.Game.Story;

/// <summary>On the map: what all stars of a level will earn, and how long there is for it. It opens the list of all.</summary>
public sealed class StoryTargetRewardCtrl : Component
{
    private Label curTitle = null!, nameLab = null!, rewardDesc = null!;
    private KnapsackItemCtr curIcon = null!, nextIcon = null!;
    private SceneObject nextObj = null!, recEffect = null!;
    private StoryChapterEntity? curChapter;

    private static StoryManager Story => StoryManager.Instance;

    public void UpdateState()
    {
        curChapter = Story.curMaxStoryChapterConfig;
        // Without a level the count is null, and null > 0 is false, so the object is hidden then
        // too.
        Object.Active = curChapter?.ChapterReward.Count > 0;
        if (curChapter == null || !Object.Active)
            return;
        curTitle.Text = LanguageTool.GetText("chapter_reward", StoryNames.Level(curChapter.GetParentId()));
        curIcon.Init(curChapter.ChapterReward[0]);
        curIcon.HideCollider();
        GameUtil.SetItemNameById(nameLab, curChapter.ChapterReward[0].Type);
        // Only what can be taken now is bright.
        curIcon.SetMaskStatus(Story.RecviveStoryChapterReward(curChapter) != Get);
        // Null both when no level follows and when the following one has no reward.
        var next = Story.Rows.LevelAfter(curChapter.GetParentId())?.ChapterReward.FirstOrDefault();
        nextObj.Active = next != null;
        if (next != null)
            nextIcon.Init(next);
        nextIcon.HideCollider();
        nextIcon.SetMaskStatus(true);
        // This looks at every level of the difficulty, so the effect can be on while the icon
        // above is masked.
        recEffect.Active = Story.CanGetStoryChapterReward(curChapter.Level);
        ShowTime();
    }

    protected override void OnStarted() => Repeat(1, 1, ShowTime);

    private void ShowTime()
    {
        // The repeat may come before the first UpdateState, or while there is no level to play.
        if (curChapter == null)
            return;
        (rewardDesc.Text, rewardDesc.Colour) = Story.RecviveStoryChapterReward(curChapter) switch
        {
            Get => (LanguageTool.GetText("story_full_start_get"), Palette.Good),
            Got => (LanguageTool.GetText("story_full_start_got"), Palette.Mist),
            Supply or Time => (LanguageTool.GetText("story_full_start_time"), Palette.Mist),
            _ => (StoryLimitStartRewardItem.TimeLeft(curChapter), Palette.Honey),
        };
    }

    private void OnClick() => StoryLimitStartRewardCtrl.Create(curChapter!.Level);
}
