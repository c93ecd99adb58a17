/*
 * Draws one row for a level's all-star reward and handles its button. Init stores the level and
 * fills what depends on the level alone; ShowState works out the button, its price and the
 * countdown from StoryManager's reward state, and Repeat keeps calling it, so the row follows the
 * clock and the claims. OnGet asks for the state afresh, then claims at once or after the price
 * has been confirmed. The static members also serve the panel's title and the map's countdown.
 */
using static Sixways.Rules.StoryLimitStartRewardType;

namespace Sixways.Game.Story;

/// <summary>One level's reward for all stars: free when they were won in time, else to be made up for a price.</summary>
public sealed class StoryLimitStartRewardItem : Component
{
    private KnapsackItemCtr icon = null!;
    private Label title = null!, nameLab = null!, starCount = null!, cantGetReward = null!;
    private PriceButton getBtn = null!;
    private StoryChapterEntity? curChapter;

    private static StoryManager Story => StoryManager.Instance;

    /// <summary>Of a reward whose stars were won too late.</summary>
    public static BaseEntity.Types.CostInfo MakeUpPrice => GlobalConfig.Instance.replaceChapterRewardCostInfo.FirstOrDefault() ?? new();

    /// <summary>How long there still is to win a level's stars; empty while its time has not begun.</summary>
    public static string TimeLeft(StoryChapterEntity level) => Story.Standing.RewardDeadline(level) - ServerClock.Now is > 0 and var left
        ? LanguageTool.GetText("story_time_left", TimeUtility.Countdown(left))
        : "";

    public void Init(StoryChapterEntity level)
    {
        curChapter = level;
        var key = level.GetParentId();
        // The level must have at least one reward; StoryLimitStartRewardCtrl lists no others.
        icon.Init(level.ChapterReward[0]);
        icon.HideCollider();
        GameUtil.SetItemNameById(nameLab, level.ChapterReward[0].Type);
        title.Text = LanguageTool.GetText("degree_chapter_format", StoryNames.Difficulty(level.Level), StoryNames.Level(key));
        starCount.Text = $"{Story.GetStartCountByParentId(key)}/{Story.GetChapterTotalStarCount(key)}";
        ShowState();
    }

    protected override void OnStarted() => Repeat(1, 1, ShowState);

    private void ShowState()
    {
        // The repeat may come before Init has given the row a level.
        if (curChapter == null)
            return;
        var state = Story.RecviveStoryChapterReward(curChapter);
        // Ahead is a level whose key is above that of the level to play next. With no such level
        // the comparison is with null and gives false, so nothing counts as ahead.
        var isAhead = curChapter.GetParentId() > Story.curMaxStoryChapterConfig?.GetParentId();
        (getBtn.Object.Active, cantGetReward.Object.Active) = (state != None || isAhead, state == None && !isAhead);
        // Seen only in state None on a level that is not ahead; otherwise the button stands in its
        // place.
        cantGetReward.Text = TimeLeft(curChapter);
        (getBtn.Kind, getBtn.Grey, getBtn.Price) = (state == Get ? ButtonKind.Claim : ButtonKind.Plain, state is not (Get or Supply), "");
        // Get, Time and None share the last case. Time therefore reads like Get, but on a grey
        // button, and None reads as not open while the level is ahead.
        getBtn.Text = LanguageTool.GetText(state switch
        {
            Got => "geted_lab",
            Supply => "supply_get_reward_lab",
            _ => isAhead ? "un_open" : "get_lab",
        });
        // The price was emptied above, so a row that leaves Supply does not keep it.
        if (state == Supply)
            getBtn.Show(MakeUpPrice.Type, MakeUpPrice.Num);
    }

    private void OnGet()
    {
        // Kept in a local, so that a confirmation answered later claims the level that was
        // clicked, even if Init has given the row another one since.
        var level = curChapter!;
        switch (Story.RecviveStoryChapterReward(level))
        {
            case Get:
                Claim();
                break;
            case Supply:
                CostConfirmDlg_1.Create(
                    LanguageTool.GetText("story_limit_reward_title"), MakeUpPrice.Type, MakeUpPrice.Num,
                    LanguageTool.GetText("week_sign_make_up_tips_1"), LanguageTool.GetText("story_limit_reward_tips_1"), "",
                    Guard(Claim), okBtnText: LanguageTool.GetText("story_limit_reward_make_up"));
                break;
            case Time:
                WeakTipCtrl.Refuse(Refused.TooFewStars);
                break;
        }

        void Claim() => getBtn.SendOnce(() => Story.TakeChapterReward(level));
    }
}
