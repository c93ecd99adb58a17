/*
 * Opens a popup with two reward lists: Create lets the inherited Init fill the usual list, texts
 * and button, then adds the first-time list and its caption.
 */
using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>The preview of a box that holds more the first time.</summary>
public sealed class ShowRewardCtrl_1 : ShowRewardCtrl
{
    private const string PATH = "ShowRewardPanel_1";

    private Label f_tip_lab = null!;
    private UIEndlessList firstRewards = null!;

    public static ShowRewardCtrl_1 Create(
        IReadOnlyList<RewardInfo>? list, IReadOnlyList<RewardInfo>? firstRewardList, string title, string upTip_1, string? upTip_2,
        string downTip, int showBtn, Action? confirmFun)
    {
        var popup = Create<ShowRewardCtrl_1>(PATH);
        popup.Init(list, title, upTip_1, downTip, showBtn, confirmFun);
        // A null list is shown as an empty one, as Init does with the usual list.
        popup.firstRewards.Show<RewardCell, RewardInfo>(firstRewardList ?? [], RewardCell.Fill);
        popup.SetLab(upTip_2);
        return popup;
    }

    /// <summary>
    /// Null or empty text falls back to the localized default, so the caption can't be cleared this
    /// way.
    /// </summary>
    public void SetLab(string? str) => f_tip_lab.Text = string.IsNullOrEmpty(str) ? LanguageTool.GetText("mirror_first_over_reward") : str;
}
