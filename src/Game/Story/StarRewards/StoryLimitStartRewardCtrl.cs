namespace Sixways.Game.Story;

/// <summary>The rewards for all stars of every level of one difficulty; those that are taken come last.</summary>
public sealed class StoryLimitStartRewardCtrl : UIComponent
{
    private const string GUI_PATH = "StoryLimitStartRewardPanel";

    private UIEndlessList list = null!;
    private Label rule = null!;
    private List<StoryChapterEntity> levels = [];

    public static StoryLimitStartRewardCtrl Create(int difficulty)
    {
        var panel = Create<StoryLimitStartRewardCtrl>(GUI_PATH);
        panel.Init(difficulty);
        return panel;
    }

    protected override void DrawState() => list.Show(levels, (StoryLimitStartRewardItem row, StoryChapterEntity level) => row.Init(level));

    // The order is settled once: no row moves away from under the hand that has just claimed it.
    private void Init(int difficulty)
    {
        var story = StoryManager.Instance;
        rule.Text = LanguageTool.GetText("story_limit_start_reward_title", StoryLimitStartRewardItem.MakeUpPrice.Num);
        levels = [.. story.Rows.LevelsOn(difficulty).Where(level => level.ChapterReward.Count > 0)
            .OrderBy(level => (story.RecviveStoryChapterReward(level) == StoryLimitStartRewardType.Got, level.GetParentId()))];
    }
}
