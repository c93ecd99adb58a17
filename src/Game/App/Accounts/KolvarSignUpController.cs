namespace Sixways.Game.App;

/// <summary>Makes an own account and logs in with it. It takes the login panel's place while it is open.</summary>
public sealed class KolvarSignUpController : NewAccountForm
{
    private const string GUI_PATH = "KolvarSignUpPanel";

    protected override int Code => NetProtocol.ON_KOLVAR_EMAIL_SIGN_UP;

    public static KolvarSignUpController Create() => Create<KolvarSignUpController>(GUI_PATH);

    protected override void AddFields(SocketPinponCommand command) => command["password2"] = JsonValue.Text(Repeated);

    protected override void OnAccepted(string account, JsonValue reply)
    {
        VeskAccountManager.GetInstance().UseOwnAccount(account, reply);
        StatManager.GetInstance().OnStat(StatType.Register);
        End();
        UIManager.Find<KolvarLoginController>()?.Finish();
    }
}
