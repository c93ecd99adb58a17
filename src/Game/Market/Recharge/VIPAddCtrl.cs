namespace Sixways.Game.Market;

/// <summary>
/// Tells of VIP points, or of the new level that they have brought. It stays until the player goes on: one that went by itself would let
/// his press fall on the town.
/// </summary>
public sealed class VIPAddCtrl : UIComponent
{
    private Label headline = null!, titleLab = null!, gained = null!, pointsLab = null!, loginTip = null!;
    private Progress progress = null!, way = null!;
    private SceneObject feast = null!, burst = null!;
    private Paper welcome = null!;

    /// <param name="isHideLevelTip">They don't come of a login.</param>
    public static VIPAddCtrl? CreateAddScore(int score, bool isHideLevelTip)
    {
        if (score < 1)
            return null;
        var popup = Create<VIPAddCtrl>("VIPAddPanel");
        var me = PlayerInfo.Instance;
        var isLevelUp = PlayerManager.Instance.GetPlayerVipLvByScore(me.VipScore - score) != me.VipLevel;
        // Only a new level is a feast. Otherwise the points are the news, and the level tells what they count for.
        var (level, news) = ($"VIP {me.VipLevel}", LanguageTool.GetText(isLevelUp ? "vip_Level_up" : "get_vip_score", score));
        (popup.headline.Text, popup.titleLab.Text) = isLevelUp ? (level, news) : (news, level);
        popup.burst.Active = isLevelUp;
        popup.gained.Text = isLevelUp ? $"{LanguageTool.GetText("vip_Level_up_tip1")}\n{LanguageTool.GetText("vip_Level_up_tip2")}" : "";
        popup.progress.Object.Active = !isLevelUp;
        VipProgress.Show(popup.progress, popup.loginTip);
        VipProgress.Show(popup.way, popup.loginTip);
        popup.pointsLab.Text = news;
        popup.welcome.Object.Active = !isLevelUp && !isHideLevelTip;
        popup.feast.Active = !popup.welcome.Object.Active;
        return popup;
    }

    public override void BackEnd() => EndThen(GotoFucManager.Instance.DequeueFunc);

    /// <summary>Whoever has only been greeted already means the town, unless more is to come.</summary>
    protected override void OnMaskClick()
    {
        if (feast.Active || GotoFucManager.Instance.HasWaitingPopups)
            BackEnd();
        else
            EndAndPressBelow();
    }

    /// <summary>The day's first login brings points, also before the player has heard of VIP levels.</summary>
    [OnLogin(order: 3)]
    private static void WelcomeBack()
    {
        var me = PlayerInfo.Instance;
        if (me.dailyVipScore < 1 || !GotoFucManager.Instance.IsLevelFull(WndType.VipPanel))
            return;
        var score = me.dailyVipScore;
        me.dailyVipScore = 0;
        GotoFucManager.Instance.EnqueueFunc(() => CreateAddScore(score, isHideLevelTip: false));
    }
}
