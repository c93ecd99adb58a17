/*
 * Carries the platform's news into the game: logins, leaving, receipts, store prices and answers
 * to commands. Texts that matter go through Read, which turns an empty one into a JSON null. A
 * login with a user id ends in TakeAccount, which finishes the login at the gate or sends a
 * running game back there. Receipts are kept on disk first, then sent by ConfirmPayment and
 * ConfirmLater in turn until the server settles them or the tries run out.
 */
namespace Sixways.Game.App;

/// <summary>Receives the platform's messages, JSON texts, on the main thread. They hold tokens and receipts: none is logged.</summary>
public sealed class MobileSDKPlatformMsgHandler : Component
{
    /// <summary>
    /// The count includes the first send: 10 sends with 9 waits of 10 seconds between them, so at
    /// least 90 seconds before giving up. The receipt then stays on disk for the next login.
    /// </summary>
    private const int MAX_KOLVAR_PAY_RETRY_COUNT = 10, KOLVAR_PAY_RETRY_TIME_STEP = 10, CMD_CONFIRM_EXIT = 10001;

    private ConfirmDlg? exitConfirmDlg;

    public bool isGlimAccountBind { get; private set; }

    public bool isGlimEmailBind { get; private set; }

    private static GamePlatform Platform => GamePlatform.GetInstance();

    private static SVSceneManager SceneManager => SVSceneManager.GetInstance();

    public static MobileSDKPlatformMsgHandler GetInstance() => Lasting<MobileSDKPlatformMsgHandler>.Instance;

    public void kSDKInitFinishNotification(string? text)
    {
        Platform.IsInitSDK = true;
        if (Read(text).GetString("channel") is { Length: > 0 } channel)
            Platform.SetChannel(channel);
    }

    /// <summary>
    /// A null account still moves the login on to AccountLoginFinish, with nothing posted. An
    /// object without "userId" changes nothing.
    /// </summary>
    public void kLoginNotification(string? text)
    {
        var account = Read(text);
        if (account.IsNull())
            LoginManager.GetInstance()?.UpdateState(LoginState.AccountLoginFinish);
        else if (!account["userId"].IsNull())
            TakeAccount(account);
    }

    public void kLeavePlatformNotification(string? text)
    {
        SessionManager.GetInstance().ClearSession();
        // Only a login that exists and has not gone past Idle can be wound back to AccountLogin in
        // place. Without one, or later on, the whole session has to end through Logout.
        if (LoginManager.GetInstance() is not { State: <= LoginState.Idle } login)
        {
            SceneManager.Logout();
            return;
        }
        UIManager.GetInstance().CloseAllUI(isExceptBasePanel: true, isIncludeActive: true);
        login.UpdateState(LoginState.AccountLogin);
    }

    public void kSessionInvalidNotification(string? text) => WQDebug.Log("[MobileSDKMsgHandler] The platform's session is over.");

    /// <summary>The platform may ask for statistics; it has been given each as it came.</summary>
    public void kSendStatNotification(string? text) { }

    public void kSwitchWaitLayerNotification(string? text)
    {
        if (Read(text).GetInt("open") >= 1)
            PayLoadingController.LoadingMaskAdd();
        else
            PayLoadingController.LoadingMaskReduce();
    }

    /// <summary>
    /// Receipts also calls this at login for what is still kept. Keep replaces the entry with the
    /// same "orderNo", so telling again adds no second entry and grants a full set of tries.
    /// </summary>
    public void kKolvarPaySuccessNotification(string? text)
    {
        var receipt = Read(text);
        Receipts.Keep(receipt);
        ConfirmPayment(receipt, MAX_KOLVAR_PAY_RETRY_COUNT);
    }

    public void kThirdPaySuccessNotification(string? text) => WeakTipCtrl.CreateTip("dialog_pay_success");

    public void kLoadAppShopNotification(string? text)
    {
        foreach (var (productId, price) in Read(text).Members)
            Platform.AddShopLocalizedPrice(productId, price.GetText());
    }

    public void kResultNotification(string? text)
    {
        var result = Read(text);
        switch (result.GetInt("cmd"))
        {
            case CMD_CONFIRM_EXIT:
                kNdGameCenterExit();
                break;
            case SdkType.BindAccount:
                // The present flag is the fallback, so an answer that carries only one of the two
                // leaves the other as it was.
                isGlimAccountBind = result.GetInt("glimAccountBind", isGlimAccountBind ? 1 : 0) == 1;
                isGlimEmailBind = result.GetInt("glimEmailBind", isGlimEmailBind ? 1 : 0) == 1;
                WQMsgDispatcher.FireMsg(SceneEvent.UPDATE_ACCOUNT_BIND_STATUE);
                break;
            // Without "idfa" no case matches, and the value already held stays.
            case SdkType.SetIDFA when result.HasKey("idfa"):
                Platform.Idfa = result["idfa"].GetText();
                break;
        }
    }

    public void kNdGameCenterExit()
    {
        // Repeated exit requests must not stack dialogs; a new one is made only once the last is
        // gone.
        if (exitConfirmDlg.Alive())
            return;
        var (title, question) = (LanguageTool.GetText("notice"), LanguageTool.GetText("is_quit_game"));
        exitConfirmDlg = ConfirmDlg.CreateWarning(Application.Quit, title, question,
            confirm: LanguageTool.GetText("login_quit"), cancel: LanguageTool.GetText("login_stay"));
    }

    private static JsonValue Read(string? text) => JsonValue.Parse(string.IsNullOrEmpty(text) ? "null" : text);

    private static void TakeAccount(JsonValue account)
    {
        var accounts = VeskAccountManager.GetInstance();
        var userId = account["userId"].GetText();
        // On the Mirk channel the message's own "accountType" is ignored.
        var type = Platform.GetPlatformType() == PlatformType.Mirk ? SdkType.Mirk : account.GetInt("accountType");
        // For Facebook the text is itself JSON, with the address under data and url; for others it
        // is the address. An empty one leaves the former picture.
        if (account["imageUrl"].GetText() is { Length: > 0 } image)
            accounts.ImageURL = type == SdkType.Facebook ? JsonValue.Parse(image)["data"]["url"].GetText() : image;
        var login = LoginManager.GetInstance();
        // Scene types are compared by order: LoadScene is 3 and MainScene 4, so the town and
        // battles count as playing. During a change, the coming scene decides.
        var isPlaying = login is { State: > LoginState.Idle } || SceneManager.GetCurrentScene().GetSceneType() > SVSceneType.LoadScene;
        // A running game is interrupted only on a build with isThirdSDK, and only for an account
        // that the session does not already have. Otherwise a repeated login message would throw
        // the player out.
        if (isPlaying && (!PlatformMetaData.Instance.isThirdSDK || SessionManager.GetInstance().HasLoginAccount(userId, type)))
            return;
        accounts.PostLogin(userId, account["userName"].GetText(), type);
        if (isPlaying)
        {
            SceneManager.Logout();
        }
        else if (login != null)
        {
            login.UpdateState(LoginState.AccountLoginFinish);
            StatManager.GetInstance().OnNetStat(DotNetType.AfterLogin);
        }
    }

    /// <summary>Each payment has its own tries, so that a second one never drops the first.</summary>
    private void ConfirmPayment(JsonValue receipt, int sendsLeft)
    {
        var command = new SocketPinponCommand(this, NetProtocol.ON_PAY_GOOGLE_PLAY, _ => Receipts.Forget(receipt), reply =>
        {
            // An order that this server does not know will not be known later.
            if (reply.GetInt(NetStatus.SC) == Refused.BadArguments)
                Receipts.Forget(receipt);
            else if (sendsLeft > 1)
                Run(ConfirmLater(receipt, sendsLeft - 1));
        });
        // The order goes out with all the receipt's members as strings, under their own keys.
        foreach (var (key, value) in receipt.Members)
            command[key] = value.GetString();
        command.SendToLoginServer();
    }

    private IEnumerator<Wait> ConfirmLater(JsonValue receipt, int sendsLeft)
    {
        // The wait is in real seconds, so a game clock that is stopped, as during loading, does
        // not hold the payment up.
        yield return Wait.RealSeconds(KOLVAR_PAY_RETRY_TIME_STEP);
        ConfirmPayment(receipt, sendsLeft);
    }
}
