/*
 * Fills the progress bar and the login hint for both VIPAddCtrl and VIPController.
 */
namespace Sixways.Game.Market;

/// <summary>How far the player is on the way to the next VIP level.</summary>
internal static class VipProgress
{
    public static void Show(Progress bar, Label loginTip)
    {
        var (me, manager) = (PlayerInfo.Instance, PlayerManager.Instance);
        var (row, next) = (manager.GetVipLevelGift(me.VipLevel), manager.GetVipLevelGift(me.VipLevel + 1));
        // With 10 points at first, 5 more per login in a row and at most 30, 3 logins give 25 and
        // 6 give 30.
        var score = row == null ? 0 : Math.Min(row.FirstScore + row.AddScore * me.continueLoginCount, row.MaxScore);
        loginTip.Text = LanguageTool.GetText("continue_login_tip", me.continueLoginCount, score);
        // The bar counts from the present level's threshold: 150 points between 100 and 300 show
        // as 50 of 200.
        if (next == null)
            (bar.Value, bar.Text) = (1, LanguageTool.GetText("max"));
        else
            bar.Show(me.VipScore - (row?.Score ?? 0), next.Score - (row?.Score ?? 0));
    }
}
