namespace Sixways.Game.App;

/// <summary>The box that one channel's players must tick before they enter, with its links to the platform's two documents.</summary>
public sealed class UserAgreement : Widget
{
    private static readonly Dictionary<string, int> Documents = new()
    {
        ["privacy_policy_content5end"] = SdkType.UserAgreementState,
        ["privacy_policy_content6end"] = SdkType.PrivacyAgreementState,
    };

    private CheckBox check = null!;
    private Label links = null!;

    private static VeskAccountManager Account => VeskAccountManager.GetInstance();

    /// <summary>True when it is accepted; otherwise the player is asked.</summary>
    public bool Demand()
    {
        if (Account.GetUserAgreement())
            return true;
        var (title, text) = (LanguageTool.GetText("privacy_policy_content3"), LanguageTool.GetText("privacy_policy_content7"));
        ConfirmDlg.CreateTwo(() => Accept(true), null, title, text, confirm: LanguageTool.GetText("society_ok"));
        return false;
    }

    protected override void OnStarted() => check.On = Account.GetUserAgreement();

    private void Accept(bool isAccepted)
    {
        check.On = isAccepted;
        Account.SetUserAgreement(isAccepted);
        Account.Save();
    }

    private void OnUrlClick()
    {
        if (Documents.TryGetValue(links.LinkAt(new(Interface.PointerPoint, 0)), out var method))
            MobileSDK.InvokeSDKMethod(method, "");
    }
}
