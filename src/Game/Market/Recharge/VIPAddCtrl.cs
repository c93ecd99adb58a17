/*
 * Announces points that the player's score already contains, so the score must be updated before
 * CreateAddScore is called. A purchase passes the popup on as the follow-up of its reward tip,
 * while a login puts it in the queue of GotoFucManager. Closing it takes the next entry from that
 * queue.
 */
namespace Sixways.Game.Market;

/// <summary>Tells of VIP points, or of the new level that they have brought.</summary>
public sealed class VIPAddCtrl : UIComponent
{
    private Label titleLab = null!, vipLab = null!, gained = null!, loginTip = null!;
    private Progress progress = null!;
    private SceneObject scorePart = null!;

    /// <param name="isHideLevelTip">They don't come of a login.</param>
    public static VIPAddCtrl? CreateAddScore(int score, bool isHideLevelTip)
    {
        if (score < 1)
            return null;
        var popup = Create<VIPAddCtrl>("VIPAddPanel");
        var me = PlayerInfo.Instance;
        // The score before the gain tells the old level: with 120 now and 30 gained, the level for
        // 90 is compared with the present one.
        var isLevelUp = PlayerManager.Instance.GetPlayerVipLvByScore(me.VipScore - score) != me.VipLevel;
        popup.vipLab.Text = $"VIP {me.VipLevel}";
        popup.titleLab.Text = LanguageTool.GetText(isLevelUp ? "vip_Level_up" : "get_vip_score", score);
        popup.gained.Text = isLevelUp ? $"{LanguageTool.GetText("vip_Level_up_tip1")}\n{LanguageTool.GetText("vip_Level_up_tip2")}" : "";
        VipProgress.Show(popup.progress, popup.loginTip);
        popup.scorePart.Active = !isLevelUp;
        popup.loginTip.Object.Active = !isHideLevelTip;
        return popup;
    }

    public override void BackEnd() => EndThen(GotoFucManager.Instance.DequeueFunc);

    /// <summary>The day's first login brings points.</summary>
    [OnLogin(order: 1)]
    private static void WelcomeBack()
    {
        var me = PlayerInfo.Instance;
        if (me.dailyVipScore < 1)
            return;
        // Copied before the field is cleared, because the queued function runs later and would
        // find 0 there. Clearing it keeps the same points from being queued twice.
        var score = me.dailyVipScore;
        me.dailyVipScore = 0;
        GotoFucManager.Instance.EnqueueFunc(() => CreateAddScore(score, isHideLevelTip: false));
    }
}
