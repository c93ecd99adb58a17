/*
 * Takes the login from the version check over the list of servers and the account to a login id.
 * The version check is no barrier: when it fails, the list is asked for all the same, and only a
 * forced update holds the player back. Without a server the state becomes ServerMaintain. A
 * platform's or guest's account is then exchanged for a login id, while an own account that
 * already has one skips that step, and CheckLoginId lets only a held id go on to SyncConfig.
 */
namespace Sixways.Game.App;

// The states that speak with the login server and the platform.
public sealed partial class LoginManager
{
    /// <summary>The version check found nobody there. If the list of servers meets the same silence, the player is told at once.</summary>
    private bool wasSilent;

    private void CheckVersion()
    {
        // Cleared on each check, so that an earlier silence does not shorten a new attempt.
        wasSilent = false;
        Report(DotNetType.VersionCheck);
        new SocketPinponCommand(this, NetProtocol.ON_GET_VERSION, WhileHere<JsonValue>(OnVersion), WhileHere<JsonValue>(OnNoVersion))
        {
            IsAddGID = false,
            DoGlobalHandle = false,
            BlockType = BlockType.BlockNoMask,
            Insists = false,
            ["versionCode"] = PlatformMetaData.Instance.versionCode,
            ["storeId"] = Platform.GetDevice(),
        }.SendToLoginServer();
    }

    private void OnNoVersion(JsonValue reply)
    {
        Report(DotNetType.VersionCheckFail);
        // Only a missing answer counts as silence; a refusal proves that the server is there, and
        // LoadServers then insists as usual.
        wasSilent = reply.GetInt(NetStatus.SC) == StatusCode.NoAnswer;
        UpdateState(LoginState.LoadServer);
    }

    private void OnVersion(JsonValue reply)
    {
        Report(DotNetType.VersionCheckSuccess);
        Session.UpgradeUrl = reply["upgradeUrl"].GetText();
        Session.IsForQA = reply.GetInt("openSocial") < 1;
        Session.ServerNumPerPage = reply.GetInt("pageNum");
        IOSADWebRequest.TakeVersionCheck(reply.GetString("channel"), reply["callback"].GetText());
        // Only a higher number on the server offers an update: 12 against the client's 11 does, 11
        // against 11 goes straight on to the servers.
        if (reply.GetInt("versionCode") > PlatformMetaData.Instance.versionCode)
            OfferUpdate(isForced: reply.GetInt("force") >= 1);
        else
            UpdateState(LoginState.LoadServer);
    }

    /// <summary>
    /// A forced update leaves no way into the game: accepting opens the store or page and asks
    /// again, declining quits. An optional one continues with the servers after either answer.
    /// </summary>
    private void OfferUpdate(bool isForced)
    {
        var (title, text) = (LanguageTool.GetText("notice"), LanguageTool.GetText("update_request_dlg"));
        var decline = LanguageTool.GetText(isForced ? "login_quit" : "login_update_later");
        var dialog = ConfirmDlg.CreateTwo(Update, Decline, title, text, confirm: LanguageTool.GetText("login_update"), cancel: decline);
        if (isForced)
            dialog.CloseBgClick();

        void Update()
        {
            // Without an address from the version check, the platform's rating page serves as the
            // way to the update.
            if (Session.UpgradeUrl == "")
                Platform.RateApp();
            else
                Platform.GoToURL(Session.UpgradeUrl);
            // The player may come back from the store without having updated, so the dialog is put
            // up again.
            if (isForced)
                OfferUpdate(isForced);
            else
                UpdateState(LoginState.LoadServer);
        }

        void Decline()
        {
            if (isForced)
                Platform.Exit();
            else
                UpdateState(LoginState.LoadServer);
        }
    }

    private void TellOfMaintenance()
    {
        // Tells a server that is down from a device without a connection by asking whether the
        // host can be reached.
        var reason = Application.CanReach(PlatformMetaData.Instance.Host) ? "dialog_server_maintain" : "network_not_reachable";
        // A refusal that has its own dialog, such as a wrong sign key, is not to be taken for maintenance.
        if (UIManager.Find<ConfirmDlg>() != null)
            screen.ShowNetFailure();
        else
            BasicWidgetFactory.Instance.CreateInfoDlg(screen.ShowNetFailure, reason);
    }

    private void LoadServers()
    {
        Report(DotNetType.LoginServer);
        // After a silent version check the request does not insist, which spares the player a
        // second long wait.
        Session.AskForServers(this, page: null, WhileHere<JsonValue>(OnServers), WhileHere<JsonValue>(OnNoServers), insists: !wasSilent);
    }

    private void OnServers(JsonValue reply)
    {
        Report(DotNetType.LoginServerSuccess);
        Session.InitServersInfo(reply);
        // The server last played on comes first, then the first of the list; null means that the
        // list offers none.
        var server = Session.GetLastLoginServer() ?? Session.GetFirstServer();
        // The server is chosen before the state moves on, because the exchange of the account
        // records the current server's id.
        if (server != null)
            ChooseServer(server);
        UpdateState(server == null ? LoginState.ServerMaintain : LoginState.AccountLogin);
    }

    private void OnNoServers(JsonValue reply)
    {
        // Clears the held session on this status only; other failures, such as silence, leave it
        // for the next attempt.
        if (reply.GetInt(NetStatus.SC) == StatusCode.UnknownError)
            Session.ClearSession();
        Report(DotNetType.LoginServerFail);
        UpdateState(LoginState.ServerMaintain);
    }

    /// <summary>
    /// An account that the platform already holds goes on at once. Otherwise the state stays as it
    /// is until the login is reported, as KolvarLoginController.Finish does by setting
    /// AccountLoginFinish.
    /// </summary>
    private void AskForAccount()
    {
        Report(DotNetType.AccountLoginStateAction);
        if (Platform.IsLogined())
        {
            UpdateState(LoginState.AccountLoginFinish);
            return;
        }
        Report(DotNetType.BeforeLogin);
        Platform.Login();
    }

    private void OpenLoginPanel(LoginRoute route)
    {
        // A logout in the idle state leads here, too.
        State = LoginState.AccountLogin;
        // State was set directly, without UpdateState, so the screen is refreshed by hand. A route
        // other than the three below opens no panel.
        screen.Refresh();
        if (route == LoginRoute.OwnAccount)
            KolvarLoginController.Create();
        else if (route == LoginRoute.TencentChooser)
            ChannelLoginController.Create(ChannelLoginController.TencentPanel);
        else if (route == LoginRoute.MirkChooser)
            ChannelLoginController.Create(ChannelLoginController.MirkPanel);
    }

    private void ExchangeAccount()
    {
        // UseOwnAccount has already stored the login id from the reply to the login or sign-up, so
        // there is nothing to exchange.
        if (Session.GetAccountType() == SdkType.Kolvar && Session.HasLoginId())
        {
            UpdateState(LoginState.VeskLoginFinish);
            return;
        }
        var refused = WhileHere<JsonValue>(_ => UpdateState(LoginState.Idle));
        new SocketPinponCommand(this, NetProtocol.ON_THIRD_LOGIN, WhileHere<JsonValue>(OnExchanged), refused)
        {
            IsAddGID = false,
            ["account"] = JsonValue.Text(Session.GetThirdId()),
            ["accountType"] = Session.GetAccountType(),
            ["channelVersion"] = Platform.GetChannelName(),
        }.SendToLoginServer();
    }

    private void OnExchanged(JsonValue reply)
    {
        Report(DotNetType.ChangeServerIdSuccess);
        Session.SetLoginId(reply.GetString("uid"));
        // Replaces the account's name with the login id, which is why EnterGameCtrl takes a
        // platform's user name from VeskAccountManager instead.
        Session.SetAccountName(reply.GetString("uid"));
        Session.SetUserAccount(reply);
        // The area id is set before Save, so the choice of server is kept together with the new
        // login id.
        Session.SetLastAreaId(Session.GetCurrentServerId());
        Session.Save();
        UpdateState(LoginState.VeskLoginFinish);
    }

    private void CheckLoginId()
    {
        // A reply can be accepted and still bring no usable id, so the id itself is checked before
        // the game server is approached.
        if (!Session.HasLoginId())
            WeakTipCtrl.CreateTip("login_failed");
        UpdateState(Session.HasLoginId() ? LoginState.SyncConfig : LoginState.Idle);
    }
}
