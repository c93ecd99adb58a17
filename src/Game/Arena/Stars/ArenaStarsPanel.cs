/*
 * Draws the star held by ArenaManager and sends the player's share and reward requests. DrawState
 * reads the star afresh each time, and DrawButtons derives the button states that OnShare and
 * OnGet check on a click. Redraws come with STARS_UPDATE and, while a share has to wait, from a
 * repeating tick.
 */
namespace Sixways.Game.Arena;

/// <summary>The star of the day: what it asks, what it gives, and the friend who may share it.</summary>
public sealed class ArenaStarsPanel : UIComponent
{
    private const int Percent = 100;

    private HeroCampIconCtrl campIcon = null!;
    private Label starName = null!, target = null!, effect = null!, shareNote = null!;
    private Stars stars = null!;
    private Fact progress = null!;
    private RewardRow rewards = null!;
    private Button shareBtn = null!, getBtn = null!;
    /// <summary>
    /// What is left until the next share, or 0 when no wait applies. DrawButtons sets it and the
    /// tick reads it.
    /// </summary>
    private long wait;

    private static ArenaManager Arena => ArenaManager.Instance;

    public static ArenaStarsPanel Create() => Create<ArenaStarsPanel>("ArenaStarsPanel");

    protected override void OnCreated()
    {
        base.OnCreated();
        RedrawOn(Stale, SceneEvent.STARS_UPDATE);
        // The tick tests the value of the last drawing, so the redraw that brings wait down to 0
        // still happens, and then the ticks rest.
        Repeat(1, 1, () =>
        {
            if (wait > 0)
                Stale();
        });
    }

    protected override void DrawState()
    {
        // Midnight has taken it; the next one may ask for other heroes.
        if (Arena.starsBuffInfo is not { } star)
        {
            WeakTipCtrl.Refuse(Refused.DayHasTurned);
            End();
            return;
        }
        campIcon.SetCamp(star.camp);
        GameUtil.SetCampNameLab(starName, star.camp);
        stars.Lit = star.quality;
        (target.Text, effect.Text) = (star.GetTaskTarget, LanguageTool.GetText("arena_star_effect", star.Effect));
        (progress.Text, progress.Value) = (star.GetTaskType, star.GetWinCout);
        rewards.Show(star.GetReward);
        // The config holds a fraction: 0.25 is told as 25, and 0.125 as 12.5.
        shareNote.Text = LanguageTool.GetText(
            "stars_today_task_share_desc", $"{GlobalConfig.Instance.shareStarBuffExtraReward * Percent:0.#}");
        DrawButtons(star);
    }

    private void DrawButtons(StarsBuffInfo star)
    {
        // The wait matters only while a share could still be sent. Max keeps a time already past
        // from going below 0.
        wait = star.IsShare || star.isFinish || Arena.HasStarApplicants ? 0 : Math.Max(0, Arena.nextShareTime - ServerClock.Now);
        // The first case that fits wins: shared, friends waiting for an answer, the countdown,
        // then the plain offer. Friends waiting also keep the button lit for a finished star.
        shareBtn.Text = star.IsShare ? LanguageTool.GetText("stars_today_task_share_friend_ed")
            : Arena.HasStarApplicants ? LanguageTool.GetText("stars_today_task_share_list")
            : wait > 0 ? LanguageTool.GetText("stars_today_task_share_friend_cd", wait)
            : LanguageTool.GetText("stars_today_task_share_friend");
        (shareBtn.Grey, shareBtn.Red) = (star.IsShare || wait > 0 || (star.isFinish && !Arena.HasStarApplicants), Arena.hasStarsShareApply);
        getBtn.Text = LanguageTool.GetText(star.isGetReward() ? "stars_today_task_get_reward_ed" : "stars_today_task_get_reward");
        // Grey both before the task is finished and after the reward was taken; only the text
        // tells the two apart.
        getBtn.Grey = !star.CanGetReward;
    }

    private void OnShare()
    {
        // Waiting friends come first, as the same button then opens their list. The last two
        // branches need a lit button, so during the countdown a click does nothing.
        if (Arena.HasStarApplicants)
            ArenaStarsShareCtrl.Create();
        else if (Arena.IsStarsShare())
            WeakTipCtrl.CreateTip(LanguageConstant.STARS_TASK_SHARE_FINISH);
        else if (!shareBtn.Grey && !FriendManager.Instance.HasFriend())
            WeakTipCtrl.CreateTip(LanguageConstant.FRIEND_NO_ONE_SHARE);
        else if (!shareBtn.Grey)
            shareBtn.SendOnce(Arena.ShareStar);
    }

    private void OnGet()
    {
        if (!getBtn.Grey)
            getBtn.SendOnce(Arena.TakeStarReward);
    }
}
