namespace Sixways.Game.App;

/// <summary>Gives the login id that is held an own account, so that a guest can play on elsewhere.</summary>
public sealed class KolvarSignUpBindingController : NewAccountForm
{
    private const string GUI_PATH = "KolvarSignUpBindingPanel";

    protected override int Code => NetProtocol.ON_KOLVAR_EMAIL_BINDING;

    public static KolvarSignUpBindingController Create() => Create<KolvarSignUpBindingController>(GUI_PATH);

    protected override void AddFields(SocketPinponCommand command) => command["uid"] = SessionManager.GetInstance().GetLoginId();

    protected override void OnAccepted(string account, JsonValue reply)
    {
        SessionManager.GetInstance().AddLoginAccount(account, SdkType.Kolvar);
        VeskAccountManager.GetInstance().KeepOwnAccount(account);
        WeakTipCtrl.CreateTip("dialog_account_binding_success_notify");
        End();
    }
}
