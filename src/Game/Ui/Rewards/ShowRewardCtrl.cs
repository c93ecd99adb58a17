using static BaseEntity.Types;

namespace Sixways.Game.Ui;

/// <summary>Shows what a box holds, with or without a button to take it.</summary>
public class ShowRewardCtrl : UIComponent
{
    private const string PATH = "ShowRewardPanel";
    private const int ButtonRoom = 70;

    private DialogFrame frame = null!;
    private SceneObject body = null!;
    private Label upTipLab = null!, downTipLab = null!;
    private UIEndlessList rewards = null!;
    private Button button = null!;
    private Action? confirmFun;

    /// <param name="showBtn">1 for a button that goes on, 2 for one that claims; any other number for none.</param>
    public static ShowRewardCtrl Create(
        IReadOnlyList<RewardInfo>? list, string title, string upTip = "", string downTip = "", int showBtn = 0, Action? confirmFun = null)
    {
        var popup = Create<ShowRewardCtrl>(PATH);
        popup.Init(list, title, upTip, downTip, showBtn, confirmFun);
        return popup;
    }

    public void SetButtonLab(string text) => button.Text = text;

    protected void Init(IReadOnlyList<RewardInfo>? list, string title, string upTip, string downTip, int showBtn, Action? confirm)
    {
        (frame.Text, upTipLab.Text, downTipLab.Text, confirmFun) = (title, upTip, downTip, confirm);
        rewards.Show<RewardCell, RewardInfo>(list ?? [], RewardCell.Fill);
        button.Kind = showBtn == 2 ? ButtonKind.Claim : ButtonKind.Main;
        button.Object.Active = showBtn is 1 or 2;
        // What was there to be claimed yesterday is earned anew.
        if (showBtn == 2)
            EndWithTheDay();
        frame.EndAt(downTipLab, downTip == "" ? 0 : downTipLab.Height);
        if (button.Object.Active)
            return;
        frame.Height -= ButtonRoom;
        body.Transform.LocalPosition -= new Vector3(0, ButtonRoom / 2, 0);
    }

    private void OnConfirm() => EndAfter(confirmFun);
}
