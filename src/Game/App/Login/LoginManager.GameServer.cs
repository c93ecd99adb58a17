/*
 * Leads from a chosen server to the town. SyncConfig aims the short requests and loads the
 * modules, LogInPlayer shows the login id, and then an existing role has its data loaded while a
 * new player gets the creation screen. A failed module load or a refused login returns to Idle.
 */
namespace Sixways.Game.App;

// The states that speak with the chosen game server.
public sealed partial class LoginManager
{
    /// <summary>The player's data has come.</summary>
    public void EnterTown() => MainScene.Load();

    private void SyncConfig()
    {
        // Has to come before the loading, so that its short requests reach the chosen server. It
        // throws when no server is chosen.
        GameServerLogin.Aim();
        GameModuleLoadController.Create(WhileHere<bool>(isLoaded => UpdateState(isLoaded ? LoginState.PlayerLogin : LoginState.Idle)));
    }

    private void LogInPlayer()
    {
        GameServerLogin.LogIn(this, WhileHere<bool>(OnLoggedIn), WhileHere<JsonValue>(OnLoginRefused));
        // Sent without waiting for the login's answer; OnProducts touches nothing of the login's
        // state.
        ShopManager.Instance.SendRecharge(OnProducts);
    }

    private static void OnProducts(JsonValue reply)
    {
        ShopManager.Instance.ServerSuccess(reply);
        MobileSDK.LoadAppShop(JsonValue.Array(reply[NetStatus.GOODS].Select(product => product["iapId"])).ToJson());
    }

    private void OnLoggedIn(bool hasRole)
    {
        IOSADWebRequest.TakePlayerLogin(hasRole);
        Report(DotNetType.CreateRole);
        if (hasRole)
        {
            UpdateState(LoginState.LoadPlayerData);
            return;
        }
        // No state is set here for a new player, who stays on the creation screen; the message
        // below is sent without waiting for a reply.
        GameCreateCtrl.Create(this);
        new SocketPinponCommand(NetProtocol.ON_THIRD_CREATE_ROLE)
        {
            IsAddGID = false,
            BlockType = BlockType.NoBlock,
            ["uid"] = Session.GetLoginId(),
            ["areaId"] = Session.GetLastAreaId(),
        }.SendToLoginServer();
    }

    private void OnLoginRefused(JsonValue reply)
    {
        var status = reply.GetInt(NetStatus.SC);
        if (status == StatusCode.ContactSupport)
            WeakTipCtrl.CreateTip("account_is_ban");
        // A login id that the server does not know would be refused for ever.
        if (status == StatusCode.MustLogInAgain)
            Session.ClearSession();
        UpdateState(LoginState.Idle);
    }

    private void LoadPlayerData() => GameServerLogin.LoadUserData(this, WhileHere<bool>(isLoaded =>
    {
        if (isLoaded)
            EnterTown();
        else
            Abandon();
    }));
}
