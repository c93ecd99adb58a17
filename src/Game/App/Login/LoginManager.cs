namespace Sixways.Game.App;

/// <summary>Runs the login, from the version check to the town. Every failure ends where the player can try again.</summary>
public sealed partial class LoginManager : Component
{
    private static LoginManager? instance;

    private Dictionary<LoginState, Action> stateActions = null!;
    private EnterGameCtrl screen = null!;
    private int visits;
    private bool areNoticesDue;

    public LoginState State { get; private set; }

    private static SessionManager Session => SessionManager.GetInstance();

    private static GamePlatform Platform => GamePlatform.GetInstance();

    /// <summary>None outside the login scene.</summary>
    public static LoginManager? GetInstance() => instance.Alive() ? instance : null;

    public bool IsIdleState() => State == LoginState.Idle;

    /// <summary>Enters a state, which may at once enter the next.</summary>
    public void UpdateState(LoginState state)
    {
        WQDebug.Log($"[State] {state}");
        State = state;
        visits++;
        screen.Refresh();
        stateActions[state]();
    }

    /// <summary>Gives up the way into the game server, and waits for the player's next press.</summary>
    public void Abandon()
    {
        GameServerLogin.Leave();
        UpdateState(LoginState.Idle);
    }

    /// <summary>Makes the server the one to play on, and asks for its notices.</summary>
    public void ChooseServer(AreaServerInfo server)
    {
        Session.SetCurrentServer(server);
        Session.SetLastAreaId(server.Id);
        screen.Refresh();
        Session.LoadNotice(server.Id, OnNotices);
    }

    protected override void OnCreated()
    {
        instance = this;
        stateActions = new()
        {
            [LoginState.Init] = () => UpdateState(LoginState.VersionCheck),
            [LoginState.VersionCheck] = CheckVersion,
            [LoginState.ServerMaintain] = TellOfMaintenance,
            [LoginState.LoadServer] = LoadServers,
            [LoginState.AccountLogin] = AskForAccount,
            [LoginState.AccountLoginFinish] = () => UpdateState(Platform.IsLogined() ? LoginState.Idle : LoginState.AccountLogin),
            [LoginState.Idle] = AwaitPlayer,
            [LoginState.VeskLogin] = ExchangeAccount,
            [LoginState.VeskLoginFinish] = CheckLoginId,
            [LoginState.SyncConfig] = SyncConfig,
            [LoginState.PlayerLogin] = LogInPlayer,
            [LoginState.LoadPlayerData] = LoadPlayerData,
        };
        screen = EnterGameCtrl.Create(this);
        Platform.LoginStarted += OpenLoginPanel;
    }

    protected override void OnStarted() => UpdateState(LoginState.Init);

    protected override void OnDestroyed() => Platform.LoginStarted -= OpenLoginPanel;

    private static void Report(DotNetType step) => StatManager.GetInstance().OnNetStat(step);

    /// <summary>The callback, for as long as the machine stays in this visit of its state: a late answer moves nothing.</summary>
    private Action<T> WhileHere<T>(Action<T> callback)
    {
        var visit = visits;
        return value =>
        {
            if (visit == visits && screen.Alive())
                callback(value);
        };
    }

    private void AwaitPlayer()
    {
        ScreenWarmUp.Begin();
        ShowNotices();
    }

    private void OnNotices()
    {
        areNoticesDue = true;
        ShowNotices();
    }

    /// <summary>Notices wait until the player has an account and stands before the gate.</summary>
    private void ShowNotices()
    {
        if (!areNoticesDue || !IsIdleState() || !screen.Alive())
            return;
        areNoticesDue = false;
        NotifyController.Create();
    }
}
