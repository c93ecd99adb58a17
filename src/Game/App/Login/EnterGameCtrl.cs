/*
 * Draws the gate from LoginManager's state and passes the player's choices back to it. Create ties
 * the screen to its login, and Refresh then derives what is visible from the current state, so it
 * has to run after a state change. Entering asks for an idle login, the agreement where the
 * platform needs it and an open server, and only then moves the state to VeskLogin. Failures of
 * the network are shown by ShowNetFailure and last until the next Refresh.
 */
namespace Sixways.Game.App;

/// <summary>The gate's picture with what the login's state allows: enter, change the server or the account, or try again.</summary>
public sealed class EnterGameCtrl : Component
{
    private const string GUI_PATH = "EnterGamePanel";
    private const int LOGIN_NAME_LENGTH = 18;
    private const int TapsToRepair = 12;
    private const float TapSeconds = 3;

    private SceneObject downObj = null!, netFailObj = null!, againLoginBtn = null!, logoutBtn = null!, waitObj = null!, changeLab = null!;
    private SceneObject stillGate = null!, arrivalObj = null!;
    private Label serverNameLab = null!, playerNameLab = null!, versionLab = null!, netFailLab = null!;
    private SceneObject[] lively = [];
    private MenuButton noticeBtn = null!;
    private UserAgreement agreement = null!;
    private LoginManager login = null!;
    private int netFailCount;
    private int taps;
    /// <summary>
    /// The moment, in seconds since the start, at which the present run of taps expires.
    /// </summary>
    private double tapsEnd;

    private static SessionManager Session => SessionManager.GetInstance();

    private static GamePlatform Platform => GamePlatform.GetInstance();

    /// <summary>It lies under the stack of screens, so closing all of those leaves it.</summary>
    public static EnterGameCtrl Create(LoginManager login)
    {
        var screen = UIComponent.Create<EnterGameCtrl>(GUI_PATH);
        screen.login = login;
        screen.versionLab.Text = $"{LanguageTool.GetText("examine1")} {Application.Version}";
        screen.versionLab.Object.Active = !PlatformMetaData.Instance.isCopy;
        screen.stillGate.Active = PlatformMetaData.Instance.isUseStaticLoginBg;
        // The still picture and the lively parts exclude each other.
        foreach (var part in screen.lively)
            part.Active = !screen.stillGate.Active;
        screen.agreement.Object.Active = Platform.IsFarsel();
        StatManager.GetInstance().OnNetStat(DotNetType.EnterGamePage);
        return screen;
    }

    /// <summary>
    /// Reads login, so it may be called only after Create has set it.
    /// </summary>
    public void Refresh()
    {
        var (state, isIdle) = (login.State, login.IsIdleState());
        downObj.Active = playerNameLab.Object.Active = noticeBtn.Object.Active = isIdle;
        // On a Farsel platform the button also needs the platform's support for logging out;
        // elsewhere being idle is enough.
        logoutBtn.Active = isIdle && (!Platform.IsFarsel() || Platform.IsSupportLogout());
        againLoginBtn.Active = state == LoginState.AccountLogin && PlatformMetaData.Instance.isThirdSDK;
        arrivalObj.Active = state is LoginState.PlayerLogin or LoginState.LoadPlayerData;
        // The waiting sign covers the busy states that have no display of their own here; the
        // states left out wait for the player, report maintenance or load the modules.
        waitObj.Active = !isIdle && !arrivalObj.Active
            && state is not (LoginState.AccountLogin or LoginState.ServerMaintain or LoginState.SyncConfig);
        netFailObj.Active = false;
        changeLab.Active = Session.HasOtherServers;
        serverNameLab.Text = Label.Plain(Session.GetCurrentServerName());
        playerNameLab.Text = Label.Plain(AccountName());
    }

    public void ShowNetFailure()
    {
        netFailObj.Active = true;
        // The count rises after the comparison, so the first failure gets the plain text and later
        // ones the text with the contact number. Refresh does not reset it.
        netFailLab.Text = netFailCount++ == 0
            ? LanguageTool.GetText("login_net_fail_dialog_2")
            : LanguageTool.GetText("login_net_fail_dialog_3", GlobalConfig.Instance.ordinaryQq);
    }

    protected override void OnFrame()
    {
        noticeBtn.Red = Session.HasNewNotice;
        // Enter counts only when no screen lies above the gate and nothing is loading, so a key
        // meant for a dialog does not start the game.
        if (Keys.Pressed(Key.Enter) && UIManager.GetInstance().GetUICount() == 0 && LoadingController.Instance == null)
            OnEnterGame();
    }

    private static string AccountName()
    {
        var type = Session.GetAccountType();
        // After the exchange the session's name of a platform's account is its login id, which is a secret.
        var name = type == SdkType.QuickGame ? LanguageTool.GetText("dialog_button_quick_game")
            : type == SdkType.Kolvar ? Session.GetLoginName()
            : VeskAccountManager.GetInstance().UserName;
        // Cuts without an ellipsis: a name of 20 characters keeps its first 18.
        return name.Length > LOGIN_NAME_LENGTH ? name[..LOGIN_NAME_LENGTH] : name;
    }

    /// <summary>
    /// Gives the key of the text that tells why, or null when the server may be entered. A local
    /// server skips the checks, and a deleted server is reported as deleted even if it is also
    /// under maintenance.
    /// </summary>
    private static string? WhyServerIsClosed() => PlatformMetaData.Instance.isUseLocalServer ? null : Session.GetCurrentServer() switch
    {
        null => "dialog_server_select",
        { IsDeleted: true } => "dialog_server_deleted",
        { IsMaintain: true } => "dialog_server_maintain",
        _ => null,
    };

    private void OnEnterGame()
    {
        // The agreement is demanded only when the login is idle and the platform is a Farsel one,
        // because the conditions stop at the first that decides.
        if (!login.IsIdleState() || (Platform.IsFarsel() && !agreement.Demand()))
            return;
        if (WhyServerIsClosed() is { } reason)
            WeakTipCtrl.CreateTip(reason);
        else
            login.UpdateState(LoginState.VeskLogin);
    }

    private void OnServerSwitch() => SelectServerCtrl.Create(login.ChooseServer);

    private void OnNotices() => NotifyController.Create();

    private void OnLogout() => Platform.Logout();

    private void OnAgainLogin() => Platform.Login();

    /// <summary>
    /// Trying again starts from the version check, not from the step that failed.
    /// </summary>
    private void OnNetFailBtn() => login.UpdateState(LoginState.VersionCheck);

    /// <summary>Twelve quick taps on the version throw the downloaded tables away.</summary>
    private void OnRemoveConfig()
    {
        // The time runs from the first tap and is not extended by later ones. With a first tap at
        // 10.0 the twelfth must come before 13.0; a tap at 13.0 starts again at one.
        if (Clock.SinceStart >= tapsEnd)
            (taps, tapsEnd) = (0, Clock.SinceStart + TapSeconds);
        // The comparison relies on the order of LoginState: in states after Idle the tables may be
        // in use, so the tap is only counted.
        if (++taps < TapsToRepair || login.State > LoginState.Idle)
            return;
        // Makes the next tap start a new count, so a thirteenth tap does not discard again.
        tapsEnd = 0;
        ConfigFileManager.DiscardDownloads();
        WeakTipCtrl.CreateTip("dialog_remove_config_success");
    }
}
