namespace Sixways.Game.App;

/// <summary>The box that one channel's players must tick before they enter, with its links to the platform's two documents.</summary>
public sealed class UserAgreement : Widget
{
    private CheckBox check = null!;
    private UIUrlClickLabel links = null!;

    private static VeskAccountManager Account => VeskAccountManager.GetInstance();

    /// <summary>True when it is accepted; otherwise the player is asked.</summary>
    public bool Demand()
    {
        if (Account.GetUserAgreement())
            return true;
        var (title, text) = (LanguageTool.GetText("privacy_policy_content3"), LanguageTool.GetText("privacy_policy_content7"));
        ConfirmUrlDlg.CreateTwo(() => Accept(true), null, title, text, confirm: LanguageTool.GetText("society_ok"));
        return false;
    }

    protected override void OnStarted()
    {
        check.On = Account.GetUserAgreement();
        ConfirmUrlDlg.LinkDocuments(links);
    }

    private void Accept(bool isAccepted)
    {
        check.On = isAccepted;
        Account.SetUserAgreement(isAccepted);
        Account.Save();
    }
}
