/*
 * Shows two reward rows, each with a button whose look and action follow from two facts: whether
 * the binding exists and whether its reward has been taken. Both are read afresh at each draw and
 * each press, so the panel keeps no copy of them. A bind status event asks for a redraw, which
 * DrawState does for both buttons.
 */
namespace Sixways.Game.Player;

/// <summary>The rewards for binding the platform's account and an address: it asks for a binding, and claims its reward.</summary>
public sealed class BindRewardCtrl : UIComponent
{
    private const string PATH = "BindRewardPanel";

    private RewardRow accountGrid = null!, emailGrid = null!;
    private Button accountBindBtn = null!, emailBindBtn = null!;

    public static BindRewardCtrl Create() => Create<BindRewardCtrl>(PATH);

    protected override void OnCreated()
    {
        base.OnCreated();
        accountGrid.Show(GlobalConfig.Instance.accountReward_1);
        emailGrid.Show(GlobalConfig.Instance.accountReward_2);
        RedrawOn(Stale, SceneEvent.UPDATE_ACCOUNT_BIND_STATUE);
    }

    protected override void DrawState()
    {
        Draw(accountBindBtn, OtherSDKMgr.AccountBound);
        Draw(emailBindBtn, OtherSDKMgr.EmailBound);
    }

    /// <summary>
    /// Any type other than AccountBound is answered with the email binding.
    /// </summary>
    private static bool IsBound(int type) => type == OtherSDKMgr.AccountBound
        ? MobileSDKPlatformMsgHandler.GetInstance().isGlimAccountBind
        : MobileSDKPlatformMsgHandler.GetInstance().isGlimEmailBind;

    private static void Draw(Button button, int type)
    {
        // Set before the text, which reads it back: bound but unclaimed gives a Claim button with
        // "bind_not_get_reward", bound and claimed a grey one with "bind_had_got_reward".
        button.Grey = IsBound(type) && OtherSDKMgr.Instance.IsAccountReward(type);
        button.Kind = IsBound(type) ? ButtonKind.Claim : ButtonKind.Plain;
        button.Text = LanguageTool.GetText(button.Grey ? "bind_had_got_reward" : IsBound(type) ? "bind_not_get_reward" : "bind_btn_txt");
    }

    private void OnAccount() => Act(accountBindBtn, OtherSDKMgr.AccountBound, SdkType.BindGlimAccount);

    private void OnEmail() => Act(emailBindBtn, OtherSDKMgr.EmailBound, SdkType.BindEmail);

    /// <summary>
    /// Checks the binding before the reward, as Draw does; only the claim goes through SendOnce, so
    /// that a second press cannot send it again while the first is unanswered.
    /// </summary>
    private void Act(Button button, int type, int bindingMethod)
    {
        if (!IsBound(type))
            MobileSDK.InvokeSDKMethod(bindingMethod, "");
        else if (OtherSDKMgr.Instance.IsAccountReward(type))
            WeakTipCtrl.Refuse(Refused.BindRewardClaimed);
        else
            button.SendOnce(() => new SocketIOCommand(this, NetProtocol.BING_ACCOUNT_GET_REWARD) { ["type"] = type }.Send());
    }
}
