namespace Sixways.Game.App;

/// <summary>Asks who plays: an own account, a new one, or this installation's guest.</summary>
public sealed class KolvarLoginController : AccountForm
{
    private const string GUI_PATH = "KolvarLoginPanel";

    protected override int Code => NetProtocol.ON_KOLVAR_EMAIL_LOGIN;

    public static KolvarLoginController Create()
    {
        var panel = Create<KolvarLoginController>(GUI_PATH);
        panel.Account = VeskAccountManager.GetInstance().GetEmail();
        return panel;
    }

    public override void BackEnd() => Finish();

    /// <summary>Closed without an account, it would only ask again.</summary>
    public override bool GoBack() => false;

    /// <summary>Closes the panel and lets the login go on; without an account it asks again.</summary>
    public void Finish() => EndThen(() => LoginManager.GetInstance()?.UpdateState(LoginState.AccountLoginFinish));

    protected override void OnAccepted(string account, JsonValue reply)
    {
        VeskAccountManager.GetInstance().UseOwnAccount(account, reply);
        Finish();
    }

    private void OnQuickLogin()
    {
        VeskAccountManager.GetInstance().UseGuest();
        Finish();
    }

    private void OnSignUp() => KolvarSignUpController.Create();
}
